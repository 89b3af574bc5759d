#pragma once

#include <string>

#include "ui/guide/hand_commands.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::ui {

class Slider;

/// SCROLL target value [duration]: moves a list by itself, to its end (0) or its beginning (1).
class TxtCommandScroll final : public tutorial::TxtCommandTargetable {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  Inject<Tweens> _tweens;
  std::string _targetName;
  float _value = 0, _duration = 1;
};

/// SLIDER_VALUE target value: shows again and again how to drag it there, until the player has.
class TxtCommandSliderToValue final : public GuidingCommand {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;
  void OnFinish() override;

 private:
  static constexpr float SHOW_AGAIN_DELAY = 1;  // seconds
  bool IsReached(const Slider& slider) const;
  Routine LeadToValue(Ref<Slider> slider);
  void TickExample(const Slider& slider);

  Inject<world::ISelectService> _selection;
  int _wanted = 0;
  bool _isShowingExample = false;
  float _showAgainTimer = 0;
};

}  // namespace ambervine::ui
