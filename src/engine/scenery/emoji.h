#pragma once

#include <memory>
#include <string>

#include "engine/scenery/canvas.h"

namespace ambervine {

/// An emoji as large as its font has it; empty where there is no font. On any thread.
std::shared_ptr<const Canvas> EmojiCanvas(const std::string& emoji);

}  // namespace ambervine
