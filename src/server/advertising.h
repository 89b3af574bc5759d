#pragma once

#include "engine/records/value.h"

namespace ambervine::server {

struct Call;

/// Adds to a player's record how he has found the game, once that is known.
void TellAttribution(Call& call, Value& user);

}  // namespace ambervine::server
