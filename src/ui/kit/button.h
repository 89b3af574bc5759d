#pragma once

#include <string>
#include <vector>

#include "engine/base/observable.h"
#include "engine/container/inject.h"
#include "ui/kit/label.h"

namespace ambervine {
class Clock;
}

namespace ambervine::core {
class ISoundService;
}

namespace ambervine::ui {

/// Hears of all clicks, by the names of the buttons' objects.
class IButtonEventsListener {
 public:
  virtual ~IButtonEventsListener() = default;
  virtual void OnButtonClicked(const std::string& name) = 0;
};

/// Can be pressed, unless its state is `Disabled`. What costs too much still clicks: the game may
/// offer help. In a list it gives its touch away once that is a drag.
class Button : public Widget, public IPointerHandler {
 public:
  Signal<> onClick;
  Signal<> onPress, onRelease;  // for what shows while it is held

  std::string sound = "ui_button_click";
  bool isReported = true;  // to the listener of all buttons
  /// While held it clicks on and on, faster and faster.
  bool repeats = false;

  bool IsInteractable() const { return ShownState() != State::Disabled; }
  bool IsHeld() const { return _isHeld; }
  /// What a click does, without its sound: the back key clicks, too.
  void InvokeClick();

  bool CatchesPointers() const override { return true; }
  void OnPointerDown(const Pointer& pointer) override;
  void OnPointerDrag(const Pointer& pointer) override;
  void OnPointerUp(const Pointer& pointer) override;
  void OnPointerCancel(const Pointer& pointer) override;
  void OnPointerClick(const Pointer& pointer) override;
  bool LetsGo(const Pointer& pointer) const override;
  void OnEnable() override;
  void OnDisable() override;

 protected:
  bool IsPressed() const override { return _isHeld; }
  /// Whether the click goes on to those who listen.
  virtual bool AcceptsClick() { return true; }
  virtual void PlaySound();

 private:
  void Release();
  void Click();
  Routine Repeat();

  Inject<core::ISoundService> _sounds{Need::Optional};
  Inject<IButtonEventsListener> _listener{Need::Optional};
  Inject<Clock> _clock;
  double _lastClick = 0;  // game time
  double _lastSound = 0;
  std::int64_t _disabledAtFrame = 0;
  bool _isHeld = false;
  bool _willClick = false;
};

/// What lies behind a popup: a touch there means something, too.
class BackgroundButton final : public Button {};

/// A picture and a word; without one, it takes no room.
class TextButton : public Button {
 public:
  Icon& icon = Add<Icon>("icon");
  Label& label = Add<Label>("label");
  void Set(std::string picture, std::string word);
};

/// With a small number in its corner.
class BadgeButton : public TextButton {
 public:
  Label& badge = Add<Label>("badge");
  BadgeButton() { badge.SetShown(false); }
  /// 0 hides it; a negative one is a "!".
  void SetBadge(int number);
};

/// Something to pay.
struct Price {
  std::string icon;
  std::string amount;
  bool isExpensive = false;
};

/// Says what it does, and what that costs.
class PriceButton : public Button {
 public:
  Label& label = Add<Label>("label");
  Box& price = Add<Box>("price");
  void Set(std::string word, const std::vector<Price>& prices);

 private:
  struct Shown {
    Box* space;
    Icon* coin;
    Label* amount;
  };
  std::vector<Shown> _shown;
};

}  // namespace ambervine::ui
