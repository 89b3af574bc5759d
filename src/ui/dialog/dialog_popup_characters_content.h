#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/tweens/tween.h"
#include "ui/dialog/dialog_data.h"
#include "ui/kit/widget.h"

namespace ambervine {
class Clock;
class Random;
class Tweens;
}  // namespace ambervine

namespace ambervine::core {
class ISoundService;
}

namespace ambervine::ui {

class Canvas;
class DialogCharacters;
class Portrait;
class Style;

/// Those who speak, behind the message. Who has the focus stands in front, the others are dimmed.
class DialogPopupCharactersContent final : public Widget {
 public:
  explicit DialogPopupCharactersContent(Canvas& canvas) : _canvas(canvas) {}

  /// He comes in at his entry point, unless he is here already.
  void ShowCharacter(const DialogCharacterData& data);
  /// He leaves by that side.
  void HideCharacter(const std::string& characterId, eCharacterAlignment exitPoint);
  void ClearAll();
  /// He moves the mouth until nobody talks.
  void SetTalking(std::string characterId);
  void OnUpdate() override;

 protected:
  bool OnlyGroups() const override { return true; }

 private:
  /// A portrait that is free has no id, and isn't shown. One that leaves has no id any more.
  struct Shown {
    Portrait& portrait;
    ElementGroup& group;
    std::string characterId;
    Tween sequence;
    std::string expression = {};
  };
  Shown* Find(const std::string& characterId);
  Shown& Spawn(const std::string& characterId);
  Tween Move(Shown& shown, eCharacterAlignment place, const Vector2& beside, float opacity);
  void RefreshCharacter(Shown& shown, const DialogCharacterData& data);
  void Speak(const DialogCharacterData& data);

  Canvas& _canvas;
  std::vector<Shown> _shown;
  std::string _talking;  // an id; empty: nobody
  Inject<Clock> _clock;
  Inject<DialogCharacters> _characters;
  Inject<Random> _random;
  Inject<Style> _style;
  Inject<Tweens> _tweens;
  Inject<core::ISoundService> _sounds{Need::Optional};
};

}  // namespace ambervine::ui
