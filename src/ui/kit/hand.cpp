/*
 * Tells whether a mouse is in use, and picks the matching wording in a text.
 */
#include "ui/kit/hand.h"

#include "engine/view/input.h"

namespace ambervine::ui {

bool HasMouse(const Input& input) {
  return input.MousePosition() != Vector2(0, 0);
}

std::string ForHand(std::string text, const Input& input) {
  std::size_t end = 0;
  while (true) {
    // A sign that isn't found gives npos, which the next searches pass on, so an unfinished
    // bracket ends the loop.
    const std::size_t start = text.find('[', end), between = text.find('|', start);
    end = text.find(']', between);
    if (end == std::string::npos) return text;
    const std::string word = HasMouse(input) ? text.substr(between + 1, end - between - 1)
                                             : text.substr(start + 1, between - start - 1);
    text.replace(start, end + 1 - start, word);
    // Goes on behind the chosen word, so that isn't searched again.
    end = start + word.size();
  }
}

}  // namespace ambervine::ui
