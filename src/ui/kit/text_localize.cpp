/*
 * Puts the text of a key, passed through ForHand, into the label on the same object, and does so
 * again whenever the language is switched.
 */
#include "ui/kit/text_localize.h"

#include "engine/texts/texts.h"
#include "ui/kit/hand.h"
#include "ui/kit/label.h"

namespace ambervine::ui {

void TextLocalize::Localize() {
  auto label = Object().Get<Label>();
  if (!label) return;
  std::string text = key.empty() ? "" : sheet.empty() ? _texts->Get(key) : _texts->Get(key, sheet);
  label->text = ForHand(std::move(text), *_input);
}

void TextLocalize::OnInject() {
  _languageSwitched = _texts->OnLanguage([this](const std::string&) { Localize(); });
}

}  // namespace ambervine::ui
