#pragma once

#include <string>

#include "engine/base/enum_names.h"
#include "kernel/data/records/inbox_model.h"

namespace ambervine {
class Texts;
}

namespace ambervine::generic {

enum class MessageType {
  NONE = 0,
  MESSAGE = 1,
  REWARDS = 2,
  GACHA = 3,
  FRIEND_REQUEST = 4,
  MESSAGE_FROM = 5
};
ENUM_NAMES(MessageType, NONE, MESSAGE, REWARDS, GACHA, FRIEND_REQUEST, MESSAGE_FROM);

/// NONE for one that only a newer server knows.
MessageType GetType(const kernel::Message& message);

/// What the player reads: a text of the game, or the message's own in his language. One without it
/// is given in English.
std::string GetText(const kernel::TextType& text, const Texts& texts);

}  // namespace ambervine::generic
