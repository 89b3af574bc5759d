/*
 * Lets a few words grow at a point of the screen and shrink away at the next release or back key.
 * Show and Hide each kill the other's tween first, so a late end of Hide can't switch off a
 * tooltip that has just been shown again.
 */
#include "ui/popups/tooltip.h"

#include <algorithm>

#include "engine/tweens/tweens.h"
#include "engine/view/input.h"
#include "engine/view/view.h"

namespace ambervine::ui {

namespace {
constexpr int kOrder = 1300;  // over all menus
constexpr float kMargin = 50;
constexpr double kSeconds = 0.2, kBefore = 0.05;
}  // namespace

Tooltip::Tooltip() {
  order = kOrder;
  Object().Add<ElementGroup>().blocksPointers = false;
}

void Tooltip::Show(std::string words, const Vector2& place) {
  text.text = std::move(words);
  _place = place;
  _isVisible = _isFresh = true;
  Object().SetActive(true);
  _tweens->KillAllOf(this);
  text.Object().SetLocal({.scale = {0, 0, 1}});
  _tweens->Sequence().SetTarget(this).OnRealTime().Wait(kBefore).Append(
      _tweens->Scale(text.Object(), {1, 1, 1}, kSeconds));
}

void Tooltip::Hide(bool isInstant) {
  _isVisible = false;
  _tweens->KillAllOf(this);
  _tweens->Sequence()
      .SetTarget(this)
      .OnRealTime()
      .Append(_tweens->Scale(text.Object(), {0, 0, 1}, isInstant ? 0 : kSeconds))
      .Call([this] { Object().SetActive(false); });
}

void Tooltip::OnUpdate() {
  if (!_isVisible || std::exchange(_isFresh, false)) return;
  if (_input->WasReleased() || _input->WasBackPressed()) Hide();
}

void Tooltip::OnPlaced() {
  float half = text.size.x / 2 + kMargin;
  Vector2 place = FromScreen(_place);
  // With a width of 720 and words 200 wide, x stays within 150 and 570. The max keeps the upper
  // bound from falling below the lower when the words are too wide, which std::clamp doesn't
  // allow.
  place.x = std::clamp(place.x, half, std::max(half, size.x - half));
  text.offset = place - text.position;
}

}  // namespace ambervine::ui
