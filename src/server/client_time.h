#pragma once

#include <cstdint>
#include <string_view>

namespace ambervine::server {

struct Call;

/// When the player did something to a record, in Unix seconds, as the client says in a parameter.
/// When that is in the future, or more than ten seconds ago, the time is that of the server. It is
/// never before the record's last change.
int ClientTime(const Call& call, std::string_view parameter, std::int64_t lastChange);

}  // namespace ambervine::server
