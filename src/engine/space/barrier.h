#pragma once

#include "engine/base/enum_names.h"

namespace ambervine {

/// How ways over land lead around something.
enum class Barrier {
  Block,  // they keep away from it
  Fence,  // one passes close by
  Soft,   // one doesn't walk over it, but somebody may have to stand there
};
ENUM_NAMES(Barrier, Block, Fence, Soft);

}  // namespace ambervine
