#pragma once

#include <string>

#include "engine/base/observable.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class Input;
class Texts;
}  // namespace ambervine

namespace ambervine::ui {

/// Beside a label that always says the same, in the player's language.
class TextLocalize final : public Component {
 public:
  /// Without a sheet, the text comes from the first one that has the key.
  explicit TextLocalize(std::string itsKey, std::string itsSheet = "UI")
      : key(std::move(itsKey)), sheet(std::move(itsSheet)) {}
  std::string key, sheet;
  void Localize();
  void OnInject() override;

 private:
  Inject<Input> _input;
  Inject<Texts> _texts;
  Subscription _languageSwitched;
};

}  // namespace ambervine::ui
