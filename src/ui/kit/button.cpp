#include "ui/kit/button.h"

#include <algorithm>

#include <glm/geometric.hpp>

#include "core/audio/sound_service.h"
#include "engine/base/clock.h"
#include "engine/view/input.h"
#include "engine/view/view.h"

namespace ambervine::ui {

namespace {

constexpr float kDragInches = 0.5f;
// Of a button that repeats its click, in seconds.
constexpr double kFirstDelay = 0.2, kSecondDelay = 0.5, kLastDelay = 0.05;
constexpr int kClicksToLastDelay = 25;
constexpr double kSoundDelay = 0.07;

}  // namespace

void Button::OnPointerDown(const Pointer&) {
  _willClick = false;
  if (!IsInteractable() || _isHeld) return;
  _isHeld = true;
  onPress.Notify();
  if (repeats && _isHeld) StartRoutine(Repeat());
}

void Button::OnPointerDrag(const Pointer& pointer) {
  if (!GetRect({View::kWidth, View::kHeight}).Contains(pointer.position)) Release();
}

void Button::OnPointerUp(const Pointer&) {
  _willClick = _isHeld && !repeats;
  Release();
}

void Button::OnPointerCancel(const Pointer&) {
  Release();
}

void Button::OnPointerClick(const Pointer&) {
  if (std::exchange(_willClick, false) && IsInteractable()) Click();
}

/// It lets go when the finger has left it, or has come so far that no tap is meant.
bool Button::LetsGo(const Pointer& pointer) const {
  return glm::distance(pointer.position, pointer.start) >= kDragInches * View::kPointsPerInch ||
         !GetRect({View::kWidth, View::kHeight}).Contains(pointer.position);
}

/// A screen that is filled anew may hide it for a moment, which the finger doesn't notice.
void Button::OnEnable() {
  if (_clock->FrameNumber() > _disabledAtFrame + 1) Release();
  if (_isHeld && repeats) StartRoutine(Repeat());
}

void Button::OnDisable() {
  _disabledAtFrame = _clock->FrameNumber();
}

void Button::Release() {
  if (std::exchange(_isHeld, false)) onRelease.Notify();
}

void Button::PlaySound() {
  if (_sounds) _sounds->PlaySound(sound);
}

void Button::Click() {
  if (!repeats || _clock->Time() >= _lastSound + kSoundDelay) {
    PlaySound();
    _lastSound = _clock->Time();
  }
  if (AcceptsClick()) InvokeClick();
  _lastClick = _clock->Time();
}

void Button::InvokeClick() {
  if (isReported && !repeats && _listener) _listener->OnButtonClicked(Object().Name());
  onClick.Notify();
}

Routine Button::Repeat() {
  int clicks = 0;
  double delay = kFirstDelay;
  while (_isHeld) {
    if (!IsInteractable()) {
      Release();
      break;
    }
    if (_clock->Time() >= _lastClick + (clicks == 1 ? kSecondDelay : delay)) {
      ++clicks;
      double part = std::min(1.0, static_cast<double>(clicks) / kClicksToLastDelay);
      delay = clicks == 2 ? kFirstDelay : kFirstDelay + (kLastDelay - kFirstDelay) * part;
      Click();
    }
    co_await NextFrame();
  }
}

void TextButton::Set(std::string picture, std::string word) {
  icon.picture = std::move(picture);
  label.text = std::move(word);
  icon.SetShown(!icon.picture.empty());
  label.SetShown(!label.text.empty());
}

void BadgeButton::SetBadge(int number) {
  badge.SetShown(number != 0);
  badge.text = number < 0 ? "!" : std::to_string(number);
}

void PriceButton::Set(std::string word, const std::vector<Price>& prices) {
  label.text = std::move(word);
  label.SetShown(!label.text.empty());
  price.SetShown(!prices.empty());
  while (_shown.size() < prices.size()) {
    Box* space = _shown.empty() ? nullptr : &price.Add<Box>("space");
    _shown.push_back({space, &price.Add<Icon>("coin"), &price.Add<Label>("amount")});
  }
  for (std::size_t i = 0; i < _shown.size(); ++i) {
    const Shown& shown = _shown[i];
    bool isUsed = i < prices.size();
    if (shown.space) shown.space->SetShown(isUsed);
    shown.coin->SetShown(isUsed);
    shown.amount->SetShown(isUsed);
    if (!isUsed) continue;
    shown.coin->picture = prices[i].icon;
    shown.amount->text = prices[i].amount;
    shown.amount->state = prices[i].isExpensive ? State::Expensive : State::None;
  }
}

}  // namespace ambervine::ui
