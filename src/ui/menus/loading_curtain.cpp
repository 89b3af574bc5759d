/*
 * Drives a row of cloths and a sign through the states Away, Falls, Down and Rises. Show and Hide
 * first kill the tweens that have the curtain as their target, so that an earlier movement doesn't
 * pull at the same cloths. A movement changes the offset of a cloth, while Arrange sets its size
 * and position, so a new layout can come in the middle of a fall.
 */
#include "ui/menus/loading_curtain.h"

#include <algorithm>
#include <cmath>

#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "engine/view/view.h"

namespace ambervine::ui {

namespace {
constexpr int kOrder = 1200;                                    // over all menus
constexpr float kCloth = 90;                                    // points, about
constexpr float kFall = 0.35f, kOneByOne = 0.3f, kPop = 0.28f;  // seconds
constexpr float kHem = 46;     // points beyond the view at both ends
constexpr float kBelow = 190;  // points that a cloth may hang out of the view
}  // namespace

LoadingCurtain::LoadingCurtain() {
  order = kOrder;
  _mascot.name = "nigiri";
  _mascot.traits["face"] = "smile";
  _plate.SetShown(false);
}

void LoadingCurtain::SetCity(const std::string& cityId) {
  // With an empty id the plate is hidden and the labels keep their old texts. An id of "OSLO" asks
  // for "OSLO_NAME" and "OSLO_DESC".
  _plate.SetShown(!cityId.empty());
  if (cityId.empty()) return;
  _name.text = _texts->Get(cityId + "_NAME", "CITIES");
  _line.text = _texts->Get(cityId + "_DESC", "CITIES");
}

void LoadingCurtain::SetSign(float scale) {
  for (Widget* part : std::initializer_list<Widget*>{&_sign, &_mascot, &_plate}) {
    part->Object().SetLocal({.scale = {scale, scale, scale}});
  }
}

float LoadingCurtain::Height() const {
  return _view->Size().y + kBelow;
}

/// As many as fit. One that comes while the others move hangs as they do.
void LoadingCurtain::HangCloths() {
  // A view 400 points wide gives round(4.44) = 4 cloths of 100 points each, one of 420 gives
  // round(4.67) = 5 of 84.
  const float fitting = std::round(_view->Size().x / kCloth);
  while (static_cast<float>(_stripes.size()) < fitting) {
    auto& cloth = _cloths.Add<Cloth>("cloth");
    if (_stripes.size() % 2 == 1) cloth.Wear("PaleCloth");
    if (!_stripes.empty()) cloth.offset = _stripes.back()->offset;
    _stripes.push_back(&cloth);
  }
  // Divided by the number that fits, not by the number that hangs: a fifth cloth left from a wider
  // window spans 400 to 500 and so lies outside a view of 400.
  _clothWidth = _view->Size().x / fitting;
}

/// Together the cloths are as wide as the view, and so long that nobody sees their round ends.
void LoadingCurtain::Arrange() {
  HangCloths();
  Canvas::Arrange();
  for (std::size_t i = 0; i < _stripes.size(); ++i) {
    // The position is the middle of a cloth, so the extra length sticks out evenly, one hem above
    // and one below.
    _stripes[i]->size = {_clothWidth, _cloths.size.y + 2 * kHem};
    _stripes[i]->position = {_clothWidth * (static_cast<float>(i) + 0.5f), _cloths.size.y / 2};
  }
  _rod.size.x = std::max(_rod.size.x, _cloths.size.x);
}

Tween LoadingCurtain::MoveCloths(float to) {
  Tween all = _tweens->Sequence();
  // The delay from one cloth to the next. Four cloths of 100 points in a view of 400 start 0.075
  // seconds apart, the last at 0.225, and with the fall of 0.35 all are down after 0.575.
  const float next = kOneByOne * _clothWidth / _view->Size().x;
  float at = 0;
  for (Cloth* cloth : _stripes) {
    all.Insert(at, _tweens
                       ->Change<float>([cloth] { return cloth->offset.y; }, to, kFall,
                                       [cloth](float offset) { cloth->offset.y = offset; })
                       .SetEase(Ease::OutCubic));
    at += next;
  }
  return all;
}

void LoadingCurtain::Show(std::function<void()> onFinished) {
  if (IsVisible()) {
    if (onFinished) onFinished();
    return;
  }
  _tweens->KillAllOf(this);
  // Only a curtain that was away is lifted out of sight first; one that rises keeps its offsets
  // and turns round where it is. The cloths must hang before the loop, or there would be nothing
  // to lift.
  if (IsAway()) {
    HangCloths();
    Object().SetActive(true);
    for (Cloth* cloth : _stripes) cloth->offset.y = -Height();
  }
  _state = eState::Falls;
  SetSign(0);
  _tweens->Sequence()
      .SetTarget(this)
      .OnRealTime()
      .Append(MoveCloths(0))
      .Append(_tweens->Change<float>(0, 1, kPop, [this](float scale) { SetSign(scale); })
                  .SetEase(Ease::OutBack))
      .Call([this, onFinished = std::move(onFinished)] {
        // The state changes before the action runs, so an action that calls Hide gets a proper
        // rise and not the shortcut for a curtain still falling.
        _state = eState::Down;
        if (onFinished) onFinished();
      });
}

void LoadingCurtain::Hide(std::function<void()> onFinished) {
  _tweens->KillAllOf(this);
  auto leave = [this, onFinished = std::move(onFinished)] {
    _state = eState::Away;
    Object().SetActive(false);
    if (onFinished) onFinished();
  };
  // A curtain that already rises doesn't take this way: it starts a new rise from its present
  // offsets, with the new action at its end.
  if (_state == eState::Away || _state == eState::Falls) return leave();
  _state = eState::Rises;
  SetSign(0);
  _tweens->Sequence().SetTarget(this).OnRealTime().Append(MoveCloths(-Height())).Call(leave);
}

Routine LoadingCurtain::ShowCoroutine() {
  Show();
  while (!IsVisible()) co_await EndOfFrame();
}

}  // namespace ambervine::ui
