#pragma once

#include <deque>
#include <utility>

#include "engine/container/inject.h"
#include "engine/tweens/tween.h"
#include "ui/system/ambervine_menu.h"

namespace ambervine::ui {

/// Opens and closes a screen through the UI system. Subclasses fill it in a `ShowMenu` of their
/// own, which then calls this one.
class AmbervineMenuControllerBase : public EventSubscriber {
 public:
  virtual ~AmbervineMenuControllerBase() = default;
  void Initialize();
  void Dispose();
  void Tick(float deltaTime);
  bool Controls(const Menu& menu) const { return &TheMenu() == &menu; }
  Tween ShowMenu();
  Tween HideMenu();

 protected:
  virtual AmbervineMenu& TheMenu() const = 0;
  virtual void InitializeInternal() {}
  virtual void DisposeInternal() {}
  /// Every frame while the screen is visible.
  virtual void TickInternal(float /*deltaTime*/) {}
  /// Every frame while it is closed.
  virtual void TickClosed() {}
  // Also around a show or hide that is refused.
  virtual void PreShow() {}
  virtual void PostShow() {}
  virtual void PreHide() {}
  virtual void PostHide() {}

  Inject<AmbervineUISystem> _uiSystem;
};

template <class MENU>
class AmbervineMenuController : public AmbervineMenuControllerBase {
 public:
  using Menu = MENU;
  Inject<MENU> menu;

 protected:
  AmbervineMenu& TheMenu() const override { return *menu; }
};

/// A screen for what comes by itself. Whoever asks while it is open waits for his turn.
template <class MENU, class CONTENT>
class TurnsMenuController : public AmbervineMenuController<MENU> {
 protected:
  void ShowInTurn(CONTENT content) {
    _waiting.push_back(std::move(content));
    if (!this->menu->IsVisible() && !this->menu->IsTransitioning()) TickClosed();
  }
  void TickClosed() override {
    if (!_waiting.empty() && CanCome() && FillWithNext()) this->ShowMenu();
  }
  /// False: that was the last one.
  bool FillWithNext() {
    if (_waiting.empty()) return false;
    CONTENT next = std::move(_waiting.front());
    _waiting.pop_front();
    Fill(std::move(next));
    return true;
  }
  virtual void Fill(CONTENT content) = 0;
  virtual bool CanCome() const { return true; }

 private:
  std::deque<CONTENT> _waiting;
};

}  // namespace ambervine::ui
