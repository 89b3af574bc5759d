#pragma once

#include <cstdint>
#include <string>

#include "engine/records/value.h"

namespace ambervine::server {

struct Call;

/// How good a player is against others.
std::int64_t EloOf(Call& call, const std::string& playerId);
/// All rankings, as the client reads them.
Value RankingData(Call& call);

}  // namespace ambervine::server
