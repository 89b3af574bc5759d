/*
 * Wraps a screen's life in hooks: events are subscribed before the show is asked for and dropped
 * before the hide, while the `Post` hooks wait for the tween.
 */
#include "ui/system/ambervine_menu_controller.h"

#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

void AmbervineMenuControllerBase::Initialize() {
  TheMenu().Initialize();
  InitializeInternal();
  TheMenu().HideInstantly();
}

void AmbervineMenuControllerBase::Dispose() {
  DisposeInternal();
  TheMenu().Dispose();
}

void AmbervineMenuControllerBase::Tick(float deltaTime) {
  // A screen that is neither visible nor at rest gets no tick at all, so `TickClosed` can't reopen
  // it halfway through a transition.
  if (TheMenu().IsVisible()) {
    TickInternal(deltaTime);
  } else if (!TheMenu().IsTransitioning()) {
    TickClosed();
  }
}

Tween AmbervineMenuControllerBase::ShowMenu() {
  PreShow();
  SubscribeToEvents();
  return _uiSystem->ShowMenu(TheMenu()).Call([this] { PostShow(); });
}

Tween AmbervineMenuControllerBase::HideMenu() {
  PreHide();
  UnSubscribeToEvents();
  return _uiSystem->HideMenu(TheMenu()).Call([this] { PostHide(); });
}

}  // namespace ambervine::ui
