#pragma once

#include <string>

#include "engine/records/value.h"

namespace ambervine::server {

struct Call;

/// Draws from a lottery of server/gachas.json. Throws when there is none of that name.
Value::List DrawPrizes(const Call& call, const std::string& gacha);
/// Gives prizes as the client reads them (`GachaPrizesModel`). The records that change become part
/// of `changes`. Throws for one that can't be given.
void GivePrizes(Call& call, const Value::List& prizes, Value& changes);

}  // namespace ambervine::server
