#pragma once

#include "engine/container/inject.h"
#include "engine/tweens/tween.h"
#include "ui/kit/canvas.h"
#include "ui/menus/event_subscriber.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::ui {

class Button;

/// Something that is shown and hidden by an animation, with or without the player's attention
/// (focus). Subclasses say in the `...Internal` hooks what is special about them.
class Menu : public Canvas, public EventSubscriber {
 public:
  Signal<Menu&> onShow, onHide, onCloseButtonClicked;
  Ref<Button> closeButton;

  bool IsInitialized() const { return _isInitialized; }
  bool IsVisible() const { return _isVisible; }  // fully shown
  bool IsTransitioning() const { return _isTransitioning; }
  bool IsComing() const { return _isTransitioning && !_isVisible; }
  bool IsLeaving() const { return _isTransitioning && _isVisible; }
  bool IsThere() const { return IsComing() || (_isVisible && !IsLeaving()); }
  bool HasFocus() const { return _hasFocus; }
  float VisibleElapsedTime() const { return _visibleElapsedTime; }
  /// Half of the element's order, so that the header finds room between two menus.
  int SortingOrder() const { return order / 2; }

  void Initialize();
  virtual void Dispose();
  /// Both answer the animation. Asked at the wrong time, that only logs a warning.
  Tween Show();
  Tween Hide();
  void ShowInstantly();
  void HideInstantly();
  void GainFocus();
  void LoseFocus();
  /// Counts the seconds while it is visible.
  void Tick(float deltaTime);
  /// Nothing but the player's answer, or that of the server, closes it.
  virtual bool MustBeAnswered() const { return false; }
  /// The player would lose what he has chosen there, so he is asked before he leaves it.
  virtual bool HoldsChoice() const { return false; }
  /// The back key does what the close button does.
  virtual void OnAndroidBackButtonClicked();
  void OnCloseButtonClicked() { onCloseButtonClicked.Notify(*this); }
  void ChangeSortOrder(int newOrder) { order = 2 * newOrder; }

 protected:
  virtual void InitializeInternal() {}
  virtual void DisposeInternal() {}
  void SubscribeToCommonEvents() override;
  virtual Tween ShowInternal();
  virtual Tween HideInternal();
  virtual void ShowInstantlyInternal() {}
  virtual void HideInstantlyInternal() {}
  virtual void PreShow() {}
  virtual void PostShow() {}
  virtual void PreHide() {}
  virtual void PostHide() {}
  virtual void TickInternal(float /*deltaTime*/) {}
  virtual void GainFocusInternal() {}
  virtual void LoseFocusInternal() {}

  Ref<ElementGroup> _canvasGroup = Object().Add<ElementGroup>();
  Inject<Tweens> _tweens;

 private:
  Tween Refuse(const char* why);
  void BecomeInstantly(bool isVisible);

  bool _isInitialized = false;
  bool _isVisible = false;
  bool _isTransitioning = false;
  bool _hasFocus = false;
  float _visibleElapsedTime = 0;
};

}  // namespace ambervine::ui
