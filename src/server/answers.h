#pragma once

#include <optional>
#include <string>

#include "engine/records/value.h"

namespace ambervine::server {

struct Call;

/// The answer that the player was given to an earlier request with this id, if it has changed
/// anything. What it tells of him is as it is now.
std::optional<Value> AnswerGiven(Call& call, const std::string& requestId);

}  // namespace ambervine::server
