#include "ui/menus/loading_curtain.h"

#include "engine/tweens/tweens.h"

namespace ambervine::ui {

namespace {
constexpr int kOrder = 1200;  // over all menus
constexpr int kStripes = 6;
constexpr float kFall = 0.35f, kNext = 0.05f, kPop = 0.28f;
constexpr float kHeight = 1150;  // points that a stripe is moved to be out of sight
}  // namespace

LoadingCurtain::LoadingCurtain() {
  order = kOrder;
  for (int i = 0; i < kStripes; ++i) {
    _stripes.push_back(&_cloths.Add<Cloth>("cloth"));
    if (i % 2 == 1) _stripes.back()->Wear("PaleCloth");
  }
  _mascot.name = "nigiri";
  _mascot.traits["face"] = "smile";
}

void LoadingCurtain::SetSign(float scale) {
  for (Widget* part : {static_cast<Widget*>(&_sign), static_cast<Widget*>(&_mascot)}) {
    part->Object().SetLocal({.scale = {scale, scale, scale}});
  }
}

Tween LoadingCurtain::MoveCloths(float from, float to) {
  Tween all = _tweens->Sequence();
  float at = 0;
  for (Cloth* cloth : _stripes) {
    all.Insert(
        at,
        _tweens->Change<float>(from, to, kFall, [cloth](float offset) { cloth->offset.y = offset; })
            .SetEase(Ease::OutCubic));
    at += kNext;
  }
  return all;
}

void LoadingCurtain::Show(std::function<void()> onFinished) {
  if (_isVisible) {
    if (onFinished) onFinished();
    return;
  }
  _tweens->KillAllOf(this);
  Object().SetActive(true);
  SetSign(0);
  for (Cloth* cloth : _stripes) cloth->offset.y = -kHeight;
  _tweens->Sequence()
      .SetTarget(this)
      .OnRealTime()
      .Append(MoveCloths(-kHeight, 0))
      .Append(_tweens->Change<float>(0, 1, kPop, [this](float scale) { SetSign(scale); })
                  .SetEase(Ease::OutBack))
      .Call([this, onFinished = std::move(onFinished)] {
        _isVisible = true;
        if (onFinished) onFinished();
      });
}

void LoadingCurtain::Hide(std::function<void()> onFinished) {
  _tweens->KillAllOf(this);
  if (!_isVisible) {
    Object().SetActive(false);
    if (onFinished) onFinished();
    return;
  }
  SetSign(0);
  _tweens->Sequence()
      .SetTarget(this)
      .OnRealTime()
      .Append(MoveCloths(0, -kHeight))
      .Call([this, onFinished = std::move(onFinished)] {
        _isVisible = false;
        Object().SetActive(false);
        if (onFinished) onFinished();
      });
}

Routine LoadingCurtain::ShowCoroutine() {
  Show();
  while (!_isVisible) co_await EndOfFrame();
}

Routine LoadingCurtain::HideCoroutine() {
  Hide();
  while (_isVisible) co_await EndOfFrame();
}

}  // namespace ambervine::ui
