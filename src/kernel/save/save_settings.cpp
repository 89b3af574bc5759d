#include "kernel/save/save_settings.h"

#include "engine/records/fields.h"

namespace ambervine::kernel {

RECORD_FIELDS(SaveSettings, minSecondsBetweenRemoteSaves, localSaveFilePath, remoteSaveFilePath,
              encodeKey, encodeSalt)
RECORD_FIELDS(GamePersistentModelBase, timestamp)

}  // namespace ambervine::kernel
