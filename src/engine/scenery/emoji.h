#pragma once

#include <string>

#include "engine/scenery/canvas.h"

namespace ambervine {

/// An emoji as large as its font has it. Kept for good; empty where there is no font.
const Canvas& EmojiCanvas(const std::string& emoji);

}  // namespace ambervine
