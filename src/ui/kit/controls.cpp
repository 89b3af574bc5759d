/*
 * Runs a switch, a tab that widens for its name, a slider and a group of tabs. A change stores the
 * new value and state first, then tweens on real time lead the look there from where it was. The
 * earlier tween is killed before that, so an old one can't write over a new one. The player's
 * changes come in through clicks and pointers and end in a signal, while the setters of the
 * switch, the slider and the group tell nobody.
 */
#include "ui/kit/controls.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/tweens/tweens.h"
#include "engine/view/input.h"
#include "engine/view/painter.h"
#include "engine/view/view.h"

namespace ambervine::ui {

namespace {
constexpr float kKnobWay = 38, kKnobSeconds = 0.2f;
constexpr float kSlop = 10;
// Also the time for which the other tabs rest after a click, so a longer growth keeps them shut
// for longer too.
constexpr double kTabSeconds = 0.2;
constexpr float kSelectedGrowth = 1.3f;
constexpr const char* kTabSound = "ui_button_click";
}  // namespace

void Toggle::SetOn(bool isOn, bool isInstant) {
  // Being told the value it already has must not cut short a slide that still runs.
  if (std::exchange(_isOn, isOn) == isOn) return;
  state = isOn ? State::Selected : State::None;
  _tweens->KillAllOf(&_knob);
  // Clearing both here lets an instant change end cleanly in the middle of a slide.
  _knob.offset.x = 0;
  _before.a = 0;
  if (isInstant) return;
  // The offset begins one way back and runs to 0: from -38 when it goes on, from 38 when it goes
  // off.
  _knob.offset.x = isOn ? -kKnobWay : kKnobWay;
  _before = GetLook().fill;
  _tweens->Sequence()
      .SetTarget(&_knob)
      .OnRealTime()
      .Append(_tweens
                  ->Change<float>(_knob.offset.x, 0, kKnobSeconds,
                                  [this](float offset) { _knob.offset.x = offset; })
                  .SetEase(Ease::InOutCubic))
      .Join(_tweens->Change<float>(_before.a, 0, kKnobSeconds,
                                   [this](float opacity) { _before.a = opacity; }));
}

void Toggle::DrawContent(Painter& painter, const Rect& rect) const {
  float radius = 0;
  Rect face = Face(rect, &radius);
  if (_before.a > 0) painter.FillRect(face, _before, radius);
}

/// The sound comes first in a click, and already tells the new value.
void Toggle::PlaySound() {
  SetOn(!_isOn, false);
  sound = _isOn ? soundOn : soundOff;
  Button::PlaySound();
}

bool Toggle::AcceptsClick() {
  // PlaySound has switched the value by now. Switching here again would undo the click.
  onChanged.Notify(_isOn);
  return true;
}

ButtonToggle::ButtonToggle() {
  name.growth = _nameGroup.opacity = 0;
}

void ButtonToggle::SetSelected(bool isSelected) {
  // Selecting twice stops here, so the signals tell of real changes alone.
  if (std::exchange(_isSelected, isSelected) == isSelected) return;
  state = isSelected ? State::Selected : State::None;
  auto grow = [this, isSelected](double seconds) {
    return _tweens
        ->Change<float>(name.growth, isSelected ? 1 : 0, seconds,
                        [this](float growth) { name.growth = growth; })
        .SetEase(Ease::OutQuad);
  };
  Tween fade = _tweens->Change<float>(_nameGroup.opacity, isSelected ? 1 : 0, kTabSeconds / 4,
                                      [this](float opacity) { _nameGroup.opacity = opacity; });
  // The name is seen only while there is room for it.
  _tweens->KillAllOf(&name);
  Tween change = _tweens->Sequence().SetTarget(&name).OnRealTime();
  if (isSelected) {
    // Growth takes 0 to 0.2 s, and the name fades in from 0.15 to 0.2 s.
    change.Append(grow(kTabSeconds)).Insert(kTabSeconds * 3 / 4, fade);
  } else {
    // The other way round, the name is gone by 0.05 s, while the shrinking runs from 0.02 to 0.2
    // s.
    change.Append(fade).Insert(kTabSeconds / 10, grow(kTabSeconds * 9 / 10));
  }
  (isSelected ? onSelected : onDeselected).Notify(true);
}

bool ButtonToggle::AcceptsClick() {
  SetSelected(!_isSelected);
  return true;
}

void Slider::SetValue(float value) {
  value = std::clamp(value, 0.0f, 1.0f);
  // With 4 steps, 0.6 becomes round(2.4) / 4 = 0.5. Without steps the value stays as it is.
  _value =
      steps > 0 ? std::round(value * static_cast<float>(steps)) / static_cast<float>(steps) : value;
  _bar.value = _value;
  OnPlaced();
}

int Slider::Amount() const {
  return static_cast<int>(std::lround(_value * static_cast<float>(steps)));
}

void Slider::SetAmount(int amount, int most) {
  // The steps must be set before SetValue, which rounds by them. With none the value is 0, and
  // nothing is divided by zero.
  steps = std::max(0, most);
  SetValue(steps > 0 ? static_cast<float>(amount) / static_cast<float>(steps) : 0);
}

void Slider::OnPlaced() {
  // The knob's own width is taken off its way, so at 1 it ends flush with the edge: 200 wide with
  // a knob of 40, 0.5 gives 80.
  _knob.offset.x = _value * (size.x - _knob.size.x);
}

void Slider::MoveTo(float value) {
  float before = _value;
  SetValue(value);
  // Compared after rounding, so a finger that moves within one step causes no signal.
  if (_value != before) onChanged.Notify(_value);
}

Vector2 Slider::PlaceOf(float value) const {
  Rect rect = GetRect({View::kWidth, View::kHeight});
  float knob = _knob.size.x;
  return {rect.position.x + knob / 2 + value * (rect.size.x - knob), rect.Center().y};
}

void Slider::OnPointerDown(const Pointer& pointer) {
  _isHeld = true;
  _before = _value;
  OnPointerDrag(pointer);
}

void Slider::OnPointerDrag(const Pointer& pointer) {
  if (!_isHeld || ShownState() == State::Disabled) return;
  // The inverse of PlaceOf: with a start of 20 and a room of 160, a finger at 100 means 0.5.
  // Beyond the ends SetValue clamps.
  float start = PlaceOf(0).x, room = PlaceOf(1).x - start;
  if (room > 0) MoveTo((pointer.position.x - start) / room);
}

void Slider::OnPointerCancel(const Pointer&) {
  // Goes back to the value before the touch, and tells of it if that differs. After LetGo the
  // value stays.
  if (_isHeld) MoveTo(_before);
}

/// A list may have what goes up or down.
bool Slider::LetsGo(const Pointer& pointer) const {
  Vector2 way = pointer.position - pointer.start;
  return std::abs(way.y) > kSlop && std::abs(way.y) > std::abs(way.x);
}

void TabButtonsGroup::Add(Button& tab) {
  int index = static_cast<int>(_tabs.size());
  _tabs.push_back(&tab);
  _clicks.push_back(tab.onClick.Subscribe([this, index] {
    if (index == _selected) return;
    Select(index);
    for (Button* other : _tabs) {
      if (other != _tabs[static_cast<std::size_t>(index)]) {
        other->restsUntil = _clock->UnscaledTime() + kTabSeconds;
      }
    }
    onTabSelected.Notify(index);
  }));
  // The first tab added finds -1 here and becomes the selected one.
  if (_selected < 0) SelectInstantly(0);
}

void TabButtonsGroup::SelectInstantly(int index) {
  if (index < 0 || index >= static_cast<int>(_tabs.size())) return;
  _growing.Kill();
  _selected = index;
  for (int i = 0; i < static_cast<int>(_tabs.size()); ++i) {
    _tabs[i]->state = i == index ? State::Selected : State::None;
    _tabs[i]->sound = i == index ? "" : kTabSound;
    _tabs[i]->growth = i == index ? kSelectedGrowth : 1;
  }
}

void TabButtonsGroup::Select(int index) {
  std::vector<float> before;
  // Taken before SelectInstantly overwrites the sizes. After a quick second click the tabs thus go
  // on from the size they had reached.
  for (const Button* tab : _tabs) before.push_back(tab->growth);
  SelectInstantly(index);
  auto grow = [this, before](float part) {
    for (std::size_t i = 0; i < _tabs.size(); ++i) {
      float after = static_cast<int>(i) == _selected ? kSelectedGrowth : 1;
      _tabs[i]->growth = Blend(before[i], after, part);
    }
  };
  // Puts the old sizes back at once, so the final ones aren't seen before the tween begins.
  grow(0);
  _growing = _tweens->Change<float>(0, 1, kTabSeconds, grow);
  _growing.SetTarget(_tabs[0]).OnRealTime();
}

}  // namespace ambervine::ui
