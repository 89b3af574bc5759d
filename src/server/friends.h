#pragma once

#include "engine/records/value.h"

namespace ambervine::server {

struct Call;

// The player's friends are kept by id, each with the day of the last gift to him.
inline constexpr const char* kFriends = "friends";

/// The friends as the client reads them: `FriendModel`.
Value FriendRecords(Call& call);

}  // namespace ambervine::server
