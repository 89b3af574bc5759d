/*
 * Runs showing and hiding as tween sequences around the hooks of the subclasses. _isTransitioning
 * is set when Show or Hide is called and cleared by the last callback, where _isVisible changes
 * too, so the two flags together tell coming from leaving. Focus is separate from both and decides
 * when the menu listens to its events.
 */
#include "ui/menus/menu.h"

#include <string>

#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "engine/tweens/tweens.h"
#include "ui/kit/button.h"

namespace ambervine::ui {

namespace {

std::string About(const Menu& menu) {
  return "#UI# Element " + menu.Object().Name();
}

}  // namespace

void Menu::Initialize() {
  if (_isInitialized) return;
  InitializeInternal();
  // Read after InitializeInternal, so a hook that switches the object on or off is taken into
  // account.
  _isVisible = Object().IsActiveInTree();
  _isInitialized = true;
}

void Menu::Dispose() {
  UnSubscribeToEvents();
  DisposeInternal();
  _isInitialized = false;
}

void Menu::SubscribeToCommonEvents() {
  if (closeButton) Listen(*closeButton, [this] { OnCloseButtonClicked(); });
}

Tween Menu::Refuse(const char* why) {
  // The caller gets a sequence here too and can chain it like a real one. The text is held as a
  // bare pointer until the callback runs, so it must live that long, as a literal does.
  return _tweens->Sequence().SetTarget(&Object()).OnRealTime().Call(
      [this, why] { Log::Warning(About(*this) + why); });
}

Tween Menu::Show() {
  if (_isTransitioning) return Refuse(" is transitioning. Show operation ignored.");
  if (_isVisible) return Refuse(" is already visible. Show operation ignored.");
  // Set at the call and not in the first callback, so that a second Show before the sequence has
  // begun is refused.
  _isTransitioning = true;
  // ShowInternal is called while the sequence is being built, so it runs before PreShow. An
  // override that depends on what PreShow prepares has to read it in a callback.
  return _tweens->Sequence()
      .SetTarget(&Object())
      .OnRealTime()
      .Call([this] {
        Log::Info("#UI# Trying to show element " + Object().Name());
        PreShow();
        _canvasGroup->isInteractable = false;
        _canvasGroup->blocksPointers = true;
      })
      .Append(ShowInternal())
      .Call([this] {
        Log::Info(About(*this) + " finished showing.");
        // Both flags are settled before PostShow and the listeners, so any of them may call Hide
        // at once without being refused.
        _isVisible = true;
        _isTransitioning = false;
        _canvasGroup->isInteractable = true;
        _visibleElapsedTime = 0;
        PostShow();
        onShow.Notify(*this);
      });
}

Tween Menu::Hide() {
  if (_isTransitioning) return Refuse(" is transitioning. Hide operation ignored.");
  if (!_isVisible) return Refuse(" is already hidden. Hide operation ignored.");
  _isTransitioning = true;
  return _tweens->Sequence()
      .SetTarget(&Object())
      .OnRealTime()
      .Call([this] {
        Log::Info("#UI# Trying to hide element " + Object().Name());
        PreHide();
        // blocksPointers stays as it is until the end, so the leaving menu takes no input but
        // still holds touches off what lies behind it.
        _canvasGroup->isInteractable = false;
      })
      .Append(HideInternal())
      .Call([this] {
        Log::Info(About(*this) + " finished hidding.");
        _isVisible = false;
        _isTransitioning = false;
        _canvasGroup->isInteractable = true;
        _canvasGroup->blocksPointers = false;
        PostHide();
        onHide.Notify(*this);
      });
}

Tween Menu::ShowInternal() {
  return _tweens->Sequence().OnRealTime();
}

Tween Menu::HideInternal() {
  return _tweens->Sequence().OnRealTime();
}

void Menu::BecomeInstantly(bool isVisible) {
  // Otherwise the last callback of that sequence could overwrite the flags set below.
  _tweens->KillAllOf(&Object());  // of a show or hide under way
  _isVisible = isVisible;
  _isTransitioning = false;
  _canvasGroup->isInteractable = true;
  _canvasGroup->blocksPointers = isVisible;
}

void Menu::ShowInstantly() {
  // The hooks come in the same order as in Show, but onShow isn't notified on this way.
  PreShow();
  BecomeInstantly(true);
  ShowInstantlyInternal();
  PostShow();
}

void Menu::HideInstantly() {
  PreHide();
  BecomeInstantly(false);
  HideInstantlyInternal();
  PostHide();
}

void Menu::GainFocus() {
  _hasFocus = true;
  SubscribeToEvents();
  GainFocusInternal();
}

void Menu::LoseFocus() {
  _hasFocus = false;
  UnSubscribeToEvents();
  LoseFocusInternal();
}

void Menu::Tick(float deltaTime) {
  if (!_isVisible) return;
  _visibleElapsedTime += deltaTime;
  TickInternal(deltaTime);
}

void Menu::OnAndroidBackButtonClicked() {
  if (closeButton) {
    closeButton->InvokeClick();
  } else {
    OnCloseButtonClicked();
  }
}

}  // namespace ambervine::ui
