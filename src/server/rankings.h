#pragma once

#include <cstdint>
#include <string>

namespace ambervine::server {

struct Call;

/// How good a player is against others.
std::int64_t EloOf(Call& call, const std::string& playerId);

}  // namespace ambervine::server
