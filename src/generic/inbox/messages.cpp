/*
 * Reads a message's type and picks the text to show for it.
 */
#include "generic/inbox/messages.h"

#include "engine/base/log.h"
#include "engine/texts/reading.h"
#include "engine/texts/texts.h"
#include "generic/stats/enum_base_type.h"
#include "rules/numbers.h"

namespace ambervine::generic {

MessageType GetType(const kernel::Message& message) {
  try {
    return EnumBaseType::Parse<MessageType>(message.type);
  } catch (const std::invalid_argument&) {
    // Parse throws on a name it does not know; other exceptions pass through.
    return MessageType::NONE;
  }
}

std::string GetText(const kernel::TextType& text, const Texts& texts) {
  if (!text.translate) {
    const std::string* own = text.translations.Find(texts.Language());
    if (!own) own = text.translations.Find(std::string(Texts::kSourceLanguage));
    return own ? *own : "";
  }
  if (text.key.empty()) {
    Log::Info(
        "#InBox# The translation key of the title is empty or null, but the 'translate' field is "
        "set to true.");
    return "";
  }
  // A key may carry its group: "SHOP/title" looks up "title" in "SHOP", while "title" alone is
  // looked up in "MESSAGES". Parts after the second are ignored.
  auto parts = Split(text.key, "/");
  return parts.size() < 2 ? texts.Get(text.key, "MESSAGES") : texts.Get(parts[1], parts[0]);
}

}  // namespace ambervine::generic
