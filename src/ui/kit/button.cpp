/*
 * Turns touches on a button into clicks, with the scale, colour, sound and particles that go with
 * them. A press begins a hold, and lifting the finger decides whether the click event that follows
 * counts; a repeating button clicks from its routine instead, as long as the hold lasts. Either
 * way Click gives feedback, then asks AcceptsClick, then the question about gems, before listeners
 * hear of it. Holds and fades run on real time, repeats and effects on game time.
 */
#include "ui/kit/button.h"

#include <algorithm>

#include <glm/geometric.hpp>

#include "core/audio/sound_service.h"
#include "engine/base/clock.h"
#include "engine/tweens/tweens.h"
#include "engine/view/input.h"
#include "engine/view/view.h"
#include "shell/screens/ui_ports.h"
#include "ui/effects/particle_effects_service.h"
#include "ui/kit/canvas.h"
#include "ui/popups/tooltip.h"

namespace ambervine::ui {

namespace {

constexpr float kDragInches = 0.5f;
// Of a button that repeats its click, in seconds.
constexpr double kFirstDelay = 0.2, kSecondDelay = 0.5, kLastDelay = 0.05;
constexpr int kClicksToLastDelay = 25;
constexpr double kFxDelay = 0.07;
constexpr double kPriceIsSeen = 0.65;  // seconds after the button has begun to come
// How it gives way.
constexpr double kPressSeconds = 0.2, kColorSeconds = 0.1;
constexpr float kPressedScale = 0.9f, kRepeatedScale = 0.95f, kFlashes = 2;

/// A quarter of the way to black.
Color Darkened(Color color) {
  return color.a > 0 ? Blend(color, {0, 0, 0, 1}, 0.25f) : color;
}

}  // namespace

template <class T>
T Button::Change<T>::At(double now) const {
  // A flash goes there and back, so it ends where it began. A change of 0 seconds returns here,
  // before the division below.
  if (now >= start + seconds) return ease == Ease::Flash ? from : to;
  auto part = static_cast<float>((now - start) / seconds);
  return Blend(from, to,
               ease == Ease::Flash ? Evaluate(ease, part, kFlashes) : Evaluate(ease, part));
}

void Button::ScaleTo(float scale, double seconds, Ease ease) {
  double now = _clock->UnscaledTime();
  _scale = {_scale.At(now), scale, now, seconds, ease};
}

Color Button::FaceColor() const {
  return _color ? _color->At(_clock->UnscaledTime()) : Widget::FaceColor();
}

void Button::OnPlaced() {
  double now = _clock->UnscaledTime();
  shrunkTo = _scale.At(now);
  if (subject != _lastSubject) {
    _lastSubject = subject;
    _cameAt = now;
  }
  Color color = Widget::FaceColor();
  if (_isHeld && animatesOnClick) color = Darkened(color);
  bool isPress = std::exchange(_wasHeld, _isHeld) != _isHeld;
  // The first colour is taken at once. Later ones are compared with the goal of the running fade,
  // not with what is seen, or each layout would begin the fade again.
  if (!_color) {
    _color = {color, color};
  } else if (color != _color->to) {
    _color = {_color->At(now), color, now, isPress ? kPressSeconds : kColorSeconds};
  }
}

/// Nobody can have seen its price yet.
bool Button::HasJustCome() const {
  if (!HasPrice() && !isAboutGems) return false;
  const Widget* whole = this;
  while (whole->Whole()) whole = whole->Whole();
  auto* canvas = dynamic_cast<const Canvas*>(whole);
  // Counts from the later moment: come at 10.0 and uncovered at 12.0, it has just come until
  // 12.65.
  const double seenAt = std::max(_cameAt, canvas ? canvas->uncoveredAt : 0);
  return _clock->UnscaledTime() < seenAt + kPriceIsSeen;
}

/// Each purchase with gems is another one.
std::string Button::Meaning() const {
  // Click counts before it asks, so agreeing to an old question can't pay for a later click: "oak
  // 3" no longer matches "oak 4".
  return GemsToPay() > 0 ? subject + " " + std::to_string(_clicks) : subject;
}

void Button::OnPointerDown(const Pointer& pointer) {
  _willClick = false;
  const bool rests = _clock->UnscaledTime() < restsUntil;
  if (!IsInteractable() || _isHeld || pointer.isHasty || rests) return;
  _isHeld = true;
  if (animatesOnClick) ScaleTo(kPressedScale, kPressSeconds, Ease::OutQuad);
  onPress.Notify();
  if (repeats && _isHeld) StartRoutine(Repeat());
}

void Button::OnPointerDrag(const Pointer& pointer) {
  if (!GetRect({View::kWidth, View::kHeight}).Contains(pointer.position)) Release();
}

void Button::OnPointerUp(const Pointer&) {
  // Has to be read before Release clears the hold. A finger that has left the face was released in
  // OnPointerDrag, so it doesn't click.
  _willClick = _isHeld && !repeats;
  Release();
}

void Button::OnPointerCancel(const Pointer&) {
  Release();
}

void Button::OnPointerClick(const Pointer&) {
  bool isMeant = std::exchange(_willClick, false);
  // Refuses even when the press was never accepted, which is how BuyButton gets to explain what is
  // missing.
  if (!IsInteractable()) return OnRefused();
  if (isMeant) Click();
}

/// It lets go when the finger has left it, or has come so far that no tap is meant.
bool Button::LetsGo(const Pointer& pointer) const {
  return glm::distance(pointer.position, pointer.start) >= kDragInches * View::kPointsPerInch ||
         !GetRect({View::kWidth, View::kHeight}).Contains(pointer.position);
}

/// A screen that is filled anew may hide it for a moment, which the finger doesn't notice.
void Button::OnEnable() {
  // Hidden in frame 100 and back in 101, it is still held; back in 102, the hold ends and its
  // price counts as unseen again.
  if (_clock->FrameNumber() > _disabledAtFrame + 1) {
    Release();
    _cameAt = _clock->UnscaledTime();
  }
  if (_isHeld && repeats) StartRoutine(Repeat());
}

void Button::OnDisable() {
  _disabledAtFrame = _clock->FrameNumber();
  _color.reset();
}

void Button::Release() {
  // Several ways lead here, but only the first call in a hold does anything, so onRelease is
  // notified once.
  if (!std::exchange(_isHeld, false)) return;
  ScaleTo(1, kPressSeconds, Ease::OutBack);
  _tweens->CallAfter(kPressSeconds, [this] { onClickReleased.Notify(); })
      .SetTarget(this)
      .OnRealTime();
  onRelease.Notify();
}

void Button::Explain(std::string words) {
  Rect face = GetRect({View::kWidth, View::kHeight});
  if (_tooltip) _tooltip->Show(std::move(words), face.Center() - Vector2(0, face.size.y));
}

void Button::PlaySound() {
  if (_sounds && !sound.empty()) _sounds->PlaySound(sound);
}

void Button::ShowClickFxFeedback() {
  if (!clickFx.empty() && _particles) {
    _particles->SpawnPieces(clickFx, GetRect({View::kWidth, View::kHeight}).Center());
  }
  PlaySound();
}

void Button::Click() {
  if (repeats) ScaleTo(kRepeatedScale, _clickDelay, Ease::Flash);
  // Fast repeats don't each get an effect: with clicks 0.05 seconds apart, effects come at 0, 0.10
  // and 0.20.
  if (!repeats || _clock->Time() >= _lastFx + kFxDelay) {
    ShowClickFxFeedback();
    _lastFx = _clock->Time();
  }
  ++_clicks;
  if (AcceptsClick() && !AsksAboutGems()) InvokeClick();
  _lastClick = _clock->Time();
}

bool Button::AsksAboutGems() {
  const int gems = GemsToPay();
  if (gems == 0 || !_question) return false;
  return _question->Ask(gems, [self = Ref(this), gems, meaning = Meaning()] {
    // By the time of the answer the button may be gone, hidden or about something else. Asked
    // about 50 gems, a price of 40 still goes on, 60 doesn't.
    bool isStillMeant = self && self->Object().IsActiveInTree() && self->Meaning() == meaning &&
                        self->GemsToPay() <= gems;
    if (isStillMeant) self->InvokeClick();
  });
}

void Button::InvokeClick() {
  if (isReported && !repeats && _listener) _listener->OnButtonClicked(Object().Name());
  onClick.Notify();
}

// The first click comes at once, unless the last one was under 0.2 seconds ago; the second waits
// 0.5, so that a tap gives just one. Then the wait shrinks from 0.2: it is 0.182 after the third
// click and 0.05 from the 25th on.
Routine Button::Repeat() {
  int clicks = 0;
  _clickDelay = kFirstDelay;
  while (_isHeld) {
    if (!IsInteractable()) {
      Release();
      break;
    }
    if (_clock->Time() >= _lastClick + (clicks == 1 ? kSecondDelay : _clickDelay)) {
      ++clicks;
      double part = std::min(1.0, static_cast<double>(clicks) / kClicksToLastDelay);
      _clickDelay = clicks == 2 ? kFirstDelay : kFirstDelay + (kLastDelay - kFirstDelay) * part;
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
  // Rows are added when needed and never removed, only hidden. Each but the first has a space
  // before it, so three prices have two.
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
    shown.coin->Wear(prices.size() > 1 ? "SmallCoin" : "");
    shown.amount->Wear(prices.size() > 1 ? "SmallAmount" : "");
    shown.coin->picture = prices[i].icon;
    shown.coin->SetShown(!prices[i].icon.empty());
    shown.amount->text = prices[i].amount;
    shown.amount->state = prices[i].isExpensive ? State::Expensive : State::None;
  }
}

}  // namespace ambervine::ui
