#pragma once

#include "engine/records/value.h"

namespace ambervine::server {

struct Call;

/// Under this the server keeps the ids of the player's friends.
inline constexpr const char* kFriends = "friends";
/// And under this what they see of him.
inline constexpr const char* kProfile = "profile";

/// The friends as the client reads them: `FriendModel`.
Value FriendRecords(Call& call);

}  // namespace ambervine::server
