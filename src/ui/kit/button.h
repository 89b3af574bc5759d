#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/observable.h"
#include "engine/container/inject.h"
#include "engine/tweens/ease.h"
#include "ui/kit/label.h"

namespace ambervine {
class Clock;
class Tweens;
}  // namespace ambervine

namespace ambervine::core {
class ISoundService;
}

namespace ambervine::ui {

class IGemsQuestion;
class ParticleEffectsService;
class Tooltip;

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
  Signal<> onClickReleased;     // it has come up again, with or without a click

  std::string sound = "ui_button_click";
  std::string clickFx;          // pieces of this picture fly off with each click; empty: none
  bool animatesOnClick = true;  // it gives way under the finger
  bool isReported = true;       // to the listener of all buttons
  std::string subject;          // whom or what a click is about, where that changes
  bool isAboutGems = false;     // it has no price itself, but leads to spending them
  bool isFinal = false;         // what it does, or asks about, can't be undone
  bool isMain = false;          // what its screen is about: keys begin there
  double restsUntil = 0;        // real time; presses before don't count
  /// While held it clicks on and on, faster and faster.
  bool repeats = false;

  virtual bool IsInteractable() const { return ShownState() != State::Disabled; }
  bool IsHeld() const { return _isHeld; }
  /// What a click does, without its sound: the back key clicks, too.
  void InvokeClick();

  /// Who plays by keys has to go there himself.
  bool NeedsCare() const { return isFinal || isAboutGems || GemsToPay() > 0; }
  /// What costs gems waits until nobody can have pressed it by mistake.
  double RestsFor() const override { return isAboutGems || GemsToPay() > 0 ? 1.5 : 0.5; }
  bool HasJustCome() const override;
  std::string Meaning() const override;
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
  virtual int GemsToPay() const { return 0; }
  virtual bool HasPrice() const { return GemsToPay() > 0; }
  /// It changes gently.
  Color FaceColor() const override;
  void OnPlaced() override;
  /// Whether the click goes on to those who listen.
  virtual bool AcceptsClick() { return true; }
  virtual void PlaySound();
  /// It was pressed while it can't be.
  virtual void OnRefused() {}
  /// Says something over it, until the player touches something else.
  void Explain(std::string words);

  Inject<Tweens> _tweens;
  Inject<core::ISoundService> _sounds{Need::Optional};

 private:
  /// A change that began at a moment of real time.
  template <class T>
  struct Change {
    Change(T first, T last, double began = 0, double lasts = 0, Ease how = Ease::OutQuad)
        : from(first), to(last), start(began), seconds(lasts), ease(how) {}
    T At(double now) const;
    T from, to;
    double start, seconds;
    Ease ease;
  };
  void ScaleTo(float scale, double seconds, Ease ease);
  void Release();
  void Click();
  /// Whether the player is asked first. The click goes on when he agrees.
  bool AsksAboutGems();
  void ShowClickFxFeedback();
  Routine Repeat();

  Change<float> _scale{1, 1};
  std::optional<Change<Color>> _color;  // none until it is seen
  Inject<ParticleEffectsService> _particles{Need::Optional};
  Inject<Tooltip> _tooltip{Need::Optional};
  Inject<IButtonEventsListener> _listener{Need::Optional};
  Inject<IGemsQuestion> _question{Need::Optional};
  Inject<Clock> _clock;
  double _cameAt = 0;     // real time
  double _lastClick = 0;  // game time
  double _lastFx = 0;
  double _clickDelay = 0;  // seconds until it repeats
  std::int64_t _disabledAtFrame = 0;
  std::string _lastSubject;  // at the last layout
  int _clicks = 0;
  bool _isHeld = false;
  bool _willClick = false;
  bool _wasHeld = false;  // at the last layout
};

/// What lies behind a popup: a touch there means something, too.
class BackgroundButton final : public Button {
 public:
  BackgroundButton() { animatesOnClick = false; }
};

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
  /// Several prices are shown smaller.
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
