/*
 * Looks up the texts of a message and its title, and gives the pace of typing.
 */
#include "ui/dialog/dialog_data.h"

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"

namespace ambervine::ui {

// An empty format skips Fill, so "{0}" would stay in the text.
std::string DialogMessageData::Message(const Texts& texts) const {
  std::string text = texts.Get(messageKey, sheet);
  return format.empty() ? text : core::StringExtensions::Fill(text, format);
}

float DialogMessageData::textSpeed() const {
  return speed == eTextSpeed::Slow ? 20.0f : speed == eTextSpeed::Fast ? 45.0f : 30.0f;
}

std::string DialogTitleData::Title(const Texts& texts) const {
  return texts.Get(titleKey, titleSheet);
}

}  // namespace ambervine::ui
