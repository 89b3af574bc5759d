/*
 * Two script commands that work on interface controls. One moves a list to a given place with a
 * tween; the other repeats a drag example until the player has set a slider to the wanted value.
 * Both take their arguments in Parse, which has to run before Process.
 */
#include "ui/guide/control_commands.h"

#include <algorithm>
#include <utility>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "engine/tweens/tweens.h"
#include "tutorial/script/pointer_service_adapter.h"
#include "ui/kit/controls.h"
#include "ui/kit/scroll.h"
#include "world/world_ports.h"

namespace ambervine::ui {

// SCROLL

void TxtCommandScroll::Parse(const std::string& line) {
  TxtCommandTargetable::Parse(line);
  auto fields = GetParsedLine(line);
  _targetName = Field(fields, 1);
  if (!TryParseFloat(Field(fields, 2), _value) ||
      (fields.size() > 3 && !TryParseFloat(fields[3], _duration))) {
    throw tutorial::BadLine("it has a word for a number");
  }
}

Routine TxtCommandScroll::Process() {
  ParseTarget(_targetName);
  Ref<Scroll> scroll = Target ? Target->Get<Scroll>() : nullptr;
  // A missing target, or one without a list, ends the command quietly.
  if (!scroll) co_return;
  // The value runs against the position: 1 gives position 0, and 0.25 with a range of 800 gives
  // 600. Values outside 0 to 1 are clamped, so the list can't be sent past its ends.
  float end = (1 - std::clamp(_value, 0.0f, 1.0f)) * scroll->Range();
  Tween move = _tweens->Change<float>(scroll->Position(), end, _duration,
                                      [scroll](float now) { scroll->SetPosition(now); });
  move.SetTarget(scroll.Get()).OnRealTime();
  co_await move.End();
}

// SLIDER_VALUE

void TxtCommandSliderToValue::Parse(const std::string& line) {
  TxtCommandTargetable::Parse(line);
  auto fields = GetParsedLine(line);
  _targetName = Field(fields, 1);
  _wanted = ToInt(Field(fields, 2));
}

Routine TxtCommandSliderToValue::Process() {
  FindFirst();
  while (Target) {
    Ref<Slider> slider = Target->Get<Slider>();
    if (!slider) {
      Log::Error("#TUTORIAL# Target with name " + _targetName + " do not have a slider");
      break;
    }
    _selection->Lock(*Target);
    co_await LeadToValue(slider);
    // The wait also ends when the target is lost, so the slider is tested again before use.
    if (slider && IsReached(*slider)) {
      slider->LetGo();
      break;
    }
    // Were this still set, TickExample would return at once and the slider found next would get no
    // example.
    _isShowingExample = false;
    co_await FindAgain();
  }
  OnFinish();
}

bool TxtCommandSliderToValue::IsReached(const Slider& slider) const {
  return slider.steps > 0 ? slider.Amount() == _wanted
                          : slider.Value() == static_cast<float>(_wanted);
}

/// Until the player is there, or the slider has gone.
Routine TxtCommandSliderToValue::LeadToValue(Ref<Slider> slider) {
  while (IsTargetThere() && !IsReached(*slider)) {
    TickExample(*slider);
    co_await NextFrame();
  }
}

void TxtCommandSliderToValue::TickExample(const Slider& slider) {
  if (_isShowingExample) return;
  // The timer starts at zero, so the first example comes at once. It counts only between examples,
  // which makes the delay a pause after each drag.
  _showAgainTimer -= _clock->DeltaTime();
  if (_showAgainTimer > 0) return;
  // With 10 steps and 4 wanted, the hand drags to 0.4. Without steps the divisor is 1, so the
  // wanted number is used as it is.
  float wanted = static_cast<float>(_wanted) / static_cast<float>(std::max(1, slider.steps));
  _isShowingExample = true;
  PointAcross(slider.PlaceOf(slider.Value()), slider.PlaceOf(wanted), [this] {
    _showAgainTimer = SHOW_AGAIN_DELAY;
    _isShowingExample = false;
  });
}

void TxtCommandSliderToValue::OnFinish() {
  // Clearing the flag here makes a second call harmless, since Process calls this too.
  if (std::exchange(_isShowingExample, false)) _hands->HidePointers({});
}

}  // namespace ambervine::ui
