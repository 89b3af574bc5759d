/*
 * Ties a bubble to the opening and closing of a menu, with a touch area around it that closes
 * both.
 */
#include "ui/popups/bubble_menu.h"

#include "engine/tweens/tweens.h"

namespace ambervine::ui {

namespace {
constexpr double kBubbleSeconds = 0.15;  // that the bubble takes to go
}

BubbleMenu::BubbleMenu() {
  _ignoreHeader = true;
  closeButton = around;
}

void BubbleMenu::PreShow() {
  AmbervineMenu::PreShow();
  Bubble().HideInstantly();
  Bubble().Show(_target ? *_target : around);
}

void BubbleMenu::PreHide() {
  Bubble().Hide();
  onClosing.Notify();
}

Tween BubbleMenu::HideInternal() {
  // The menu waits for the bubble to go before it hides itself.
  return _tweens->Sequence()
      .OnRealTime()
      .Wait(kBubbleSeconds)
      .Append(AmbervineMenu::HideInternal());
}

}  // namespace ambervine::ui
