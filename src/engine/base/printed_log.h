#pragma once

#include "engine/base/log.h"

namespace ambervine {

/// What is less important is not printed. Captures keep it all the same.
void PrintLogFrom(LogLevel level);

}  // namespace ambervine
