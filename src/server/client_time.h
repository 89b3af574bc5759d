#pragma once

#include <string_view>

namespace ambervine::server {

struct Call;

/// When the player acted, in Unix seconds, as the client says in a parameter. When that is in the
/// future, or more than ten seconds ago, the time is that of the server.
int ClientTime(const Call& call, std::string_view parameter);

}  // namespace ambervine::server
