/*
 * Names the fields of the message records for the engine's record layer, from single texts up to
 * the inbox.
 */
#include "kernel/data/records/inbox_model.h"

#include "engine/records/fields.h"

namespace ambervine::kernel {

RECORD_FIELDS(TextType, translate, key, translations)
RECORD_FIELDS(BodyType, text, loot, extra)
RECORD_FIELDS(Message, id, from, type, title, expiration, body, gacha)
RECORD_FIELDS(InBoxModel, last_refresh, messages, message_count)

}  // namespace ambervine::kernel
