#pragma once

#include <vector>

#include "engine/container/inject.h"
#include "engine/tweens/tween.h"
#include "ui/kit/widget.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::tutorial {
class ITutorialsSystem;
}

namespace ambervine::ui {

/// One of the pages of a screen, which take each other's place.
class SubMenu : public Widget {
 public:
  bool IsVisible() const { return IsShown(); }
  Tween Show();
  Tween Hide();
  void ShowInstantly();
  void HideInstantly();
  virtual void Refresh() {}
  virtual void Tick(float /*deltaTime*/) {}

 protected:
  virtual void SubscribeToEvents() {}
  virtual void UnSubscribeToEvents() {}
  virtual void PreShow() {}
  virtual void PostShow() {}
  virtual void PreHide() {}
  virtual void PostHide() {}

 private:
  void Begin();
  void End();
  ElementGroup& _group = Object().Add<ElementGroup>();
  Inject<Tweens> _tweens;
};

/// Switches between the pages of a screen. The first one is current, to begin with.
class SubMenusController {
 public:
  void Initialize(std::vector<SubMenu*> pages);
  SubMenu* CurrentSubMenu() const { return _current; }
  // Both end a switch that is under way at once.
  void OnSubMenuSelected(int index, Tweens& tweens);
  void SelectInstantly(int index);
  void Tick(float deltaTime) {
    if (_current) _current->Tick(deltaTime);
  }

 private:
  void SetCurrent(SubMenu& page);

  std::vector<SubMenu*> _pages;
  SubMenu* _current = nullptr;
  Tween _sequence;
  Inject<tutorial::ITutorialsSystem> _tutorials;
};

}  // namespace ambervine::ui
