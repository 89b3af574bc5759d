#pragma once

#include <string>

namespace ambervine {
class Input;
}

namespace ambervine::ui {

/// Whether the player has a mouse in his hand. It has moved then; fingers don't move it.
bool HasMouse(const Input& input);
/// "[Tap|Click] here" says the first to who has fingers, the second to who has a mouse.
std::string ForHand(std::string text, const Input& input);

}  // namespace ambervine::ui
