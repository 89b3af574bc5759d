#pragma once

#include <string>

#include "engine/scenery/canvas.h"

namespace ambervine {

/// An emoji as large as its font has it; empty where there is no font. The reference holds until
/// the next call.
const Canvas& EmojiCanvas(const std::string& emoji);

}  // namespace ambervine
