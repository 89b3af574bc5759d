#pragma once

#include "engine/tweens/tween.h"
#include "ui/kit/button.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::ui {

/// Switches something on and off.
class Toggle final : public Button {
 public:
  Signal<bool> onChanged;  // by the player
  std::string soundOn = "ui_button_click", soundOff = "ui_button_click";

  bool IsOn() const { return _isOn; }
  /// Tells nobody.
  void SetOn(bool isOn, bool isInstant = true);

 protected:
  bool AcceptsClick() override;
  void PlaySound() override;
  void DrawContent(Painter& painter, const Rect& rect) const override;

 private:
  Box& _knob = Add<Box>("knob");
  Color _before{0, 0, 0, 0};  // the ground that it had, while that fades
  Inject<Tweens> _tweens;
  bool _isOn = false;
};

/// A tab that is switched on and off. Only while it is on, it is wide enough for its name.
class ButtonToggle final : public Button {
 public:
  Icon& icon = Add<Icon>("icon");
  Label& name = Add<Label>("name");
  Signal<bool> onSelected, onDeselected;  // always with true

  ButtonToggle();
  bool IsSelected() const { return _isSelected; }
  void Select() { SetSelected(true); }
  void Deselect() { SetSelected(false); }

 protected:
  bool AcceptsClick() override;

 private:
  void SetSelected(bool isSelected);

  ElementGroup& _nameGroup = name.Object().Add<ElementGroup>();
  bool _isSelected = false;
  Inject<Tweens> _tweens;
};

/// Chooses a value by a touch anywhere on it.
class Slider final : public Widget, public IPointerHandler {
 public:
  Signal<float> onChanged;  // by the player
  int steps = 0;            // how many values it can have beside 0; 0: any

  float Value() const { return _value; }  // from 0 to 1
  /// Tells nobody.
  void SetValue(float value);
  // The same as a whole number, from 0 to the steps.
  int Amount() const;
  void SetAmount(int amount, int most);
  /// The middle of the knob on the screen when it has this value, from 0 to 1.
  Vector2 PlaceOf(float value) const;
  /// The finger on it moves it no more, and it keeps its value.
  void LetGo() { _isHeld = false; }

  bool CatchesPointers() const override { return true; }
  void OnPointerDown(const Pointer& pointer) override;
  void OnPointerDrag(const Pointer& pointer) override;
  void OnPointerCancel(const Pointer& pointer) override;
  bool LetsGo(const Pointer& pointer) const override;

 protected:
  void OnPlaced() override;

 private:
  void MoveTo(float value);

  Bar& _bar = Add<Bar>("bar");
  Box& _knob = Add<Box>("knob");
  float _value = 0;
  float _before = 0;  // when it was touched
  bool _isHeld = false;
};

/// Tabs of which one is selected, and wider than the others. The first is, to begin with. After a
/// change the others take no presses for a moment.
class TabButtonsGroup {
 public:
  Signal<int> onTabSelected;  // by the player

  void Add(Button& tab);
  int Selected() const { return _selected; }
  /// Tells nobody. Does nothing when there is no such tab.
  void SelectInstantly(int index);

 private:
  void Select(int index);

  std::vector<Button*> _tabs;
  std::vector<Subscription> _clicks;
  int _selected = -1;
  Tween _growing;
  Inject<Clock> _clock;
  Inject<Tweens> _tweens;
};

}  // namespace ambervine::ui
