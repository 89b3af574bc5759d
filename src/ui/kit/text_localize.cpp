#include "ui/kit/text_localize.h"

#include "engine/objects/scene.h"
#include "engine/texts/texts.h"
#include "engine/view/input.h"
#include "ui/kit/hand.h"
#include "ui/kit/label.h"

namespace ambervine::ui {

void TextLocalize::Localize() {
  auto label = Object().Get<Label>();
  if (!label) return;
  std::string text = key.empty() ? "" : sheet.empty() ? _texts->Get(key) : _texts->Get(key, sheet);
  label->text = ForHand(std::move(text), Object().GetScene().Services().Get<Input>());
}

void TextLocalize::OnInject() {
  _languageSwitched = _texts->OnLanguage([this](const std::string&) { Localize(); });
}

}  // namespace ambervine::ui
