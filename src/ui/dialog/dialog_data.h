#pragma once

#include <string>

#include "engine/base/math.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

// What a dialog is told to show.

enum class eCharacterAlignment { Left, Right, Center };

/// "DEFAULT" for somebody who speaks, or "NARRATOR".
inline constexpr const char* DEFAULT_COLOR_CODE = "DEFAULT";
inline constexpr const char* NARRATOR_COLOR_CODE = "NARRATOR";

struct DialogCharacterData {
  std::string characterId, expression;
  std::string colorCode;                                       // of the message's box
  bool focus = false;                                          // he speaks
  bool flipped = false;                                        // he looks the other way
  eCharacterAlignment entryPoint = eCharacterAlignment::Left;  // the side that he comes from
  eCharacterAlignment alignment = eCharacterAlignment::Left;   // where he stands
  Vector2 offset{0, 0};                                        // beside that, in points
};

struct DialogMessageData {
  enum class eTextSpeed { Normal, Slow, Fast };

  std::string messageKey, sheet;
  std::string format;  // takes the place of "{0}" in the text
  std::string colorCode = DEFAULT_COLOR_CODE;
  eTextSpeed speed = eTextSpeed::Normal;

  std::string Message(const Texts& texts) const;
  float textSpeed() const;  // letters a second
};

/// The name over the message.
struct DialogTitleData {
  std::string titleKey, titleSheet;
  eCharacterAlignment alignment = eCharacterAlignment::Left;
  bool isSpeakerSeen = true;  // the name points at him
  std::string Title(const Texts& texts) const;
};

}  // namespace ambervine::ui
