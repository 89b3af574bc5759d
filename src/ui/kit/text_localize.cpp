#include "ui/kit/text_localize.h"

#include "engine/texts/texts.h"
#include "ui/kit/label.h"

namespace ambervine::ui {

void TextLocalize::Localize() {
  auto label = Object().Get<Label>();
  if (!label) return;
  label->text = key.empty() ? "" : sheet.empty() ? _texts->Get(key) : _texts->Get(key, sheet);
}

void TextLocalize::OnInject() {
  _languageSwitched = _texts->OnLanguage([this](const std::string&) { Localize(); });
}

}  // namespace ambervine::ui
