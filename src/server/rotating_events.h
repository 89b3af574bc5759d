#pragma once

#include "engine/records/value.h"

namespace ambervine::server {

struct Call;

/// The run of an event that was announced last, as the client reads it. None without events. Every
/// event has one run a week; its id ends with the week's number.
Value LatestEvent(const Call& call);

}  // namespace ambervine::server
