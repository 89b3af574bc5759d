/*
 * Shows a bubble above a target widget and takes it away again, with tweens in real time. Show and
 * Hide flip _isVisible and start a sequence whose target is this widget, so one can stop what the
 * other began. Once the layout has placed the widget, OnPlaced finds the offset over the target
 * and the arrow's place, which DrawContent reads later.
 */
#include "ui/kit/info_popup.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/tweens/tweens.h"
#include "engine/view/painter.h"
#include "engine/view/view.h"
#include "ui/kit/rect_utils.h"

namespace ambervine::ui {

namespace {
constexpr float kSeconds = 0.15f, kBeforeFade = 0.1f;
constexpr float kArrow = 7;              // points below the bubble
constexpr float kGap = 8, kMargin = 12;  // points over the target, and to the sides of the screen
}  // namespace

InfoPopupWidget::InfoPopupWidget() {
  _group.blocksPointers = false;
  SetShown(false);
}

void InfoPopupWidget::Show(const Widget& target) {
  _target = target;
  // The target is stored before this return, so a bubble that is already up finds its new place
  // without growing again.
  if (std::exchange(_isVisible, true)) return;
  // A Hide that is still under way would end in SetShown(false) and take the new bubble away.
  _tweens->KillAllOf(this);
  _group.opacity = 0;
  Object().SetLocal({});
  SetShown(true);
  _tweens->Sequence().SetTarget(this).OnRealTime().Append(ShowInternal());
}

void InfoPopupWidget::Hide() {
  if (!std::exchange(_isVisible, false)) return;
  _tweens->KillAllOf(this);
  _tweens->Sequence().SetTarget(this).OnRealTime().Append(HideInternal()).Call([this] {
    SetShown(false);
  });
}

void InfoPopupWidget::HideInstantly() {
  _tweens->KillAllOf(this);
  _isVisible = false;
  SetShown(false);
}

Tween InfoPopupWidget::ShowInternal() {
  Object().SetLocal({.scale = {0, 0, 0}});
  return _tweens->Sequence()
      .Append(_tweens->Scale(Object(), {1, 1, 1}, kSeconds).SetEase(Ease::OutBack))
      .Join(FadeIn());
}

Tween InfoPopupWidget::HideInternal() {
  return _tweens->Sequence()
      .Append(_tweens->Scale(Object(), {0, 0, 0}, kSeconds).SetEase(Ease::OutCubic))
      .Join(FadeOut());
}

Tween InfoPopupWidget::FadeIn() {
  return _tweens->Change<float>(0, 1, kSeconds, [this](float now) { _group.opacity = now; });
}

/// Along a quarter of a circle, from what is seen of it by now.
Tween InfoPopupWidget::FadeOut() {
  return _tweens->Change<float>(0, 1, kSeconds, [this, from = _group.opacity](float part) {
    // After a fifth of the time the root is 0.6, so 0.4 of the opacity is left: it falls fastest
    // at the start.
    _group.opacity = from * (1 - std::sqrt(part * (2 - part)));
  });
}

Tween ContainedInfoPopupWidget::ShowInternal() {
  return _tweens->Sequence().Wait(kBeforeFade).Append(FadeIn());
}

void InfoPopupWidget::OnPlaced() {
  pivot = {0.5f, 0.5f};
  PutOverTarget();
}

void InfoPopupWidget::PutOverTarget() {
  // FindPlace reckons from the middle, so the pivot that the last call left at the arrow goes back
  // first.
  UIRectUtils::SetPivot(*this, {0.5f, 0.5f});
  if (_target) FindPlace();
  // It grows from there.
  UIRectUtils::SetPivot(*this, {_target && _arrow > 0 ? _arrow / size.x : 0.5f, 1});
}

void InfoPopupWidget::FindPlace() {
  const Vector2 screen = _view->Size();
  Rect target = _target->GetRect(screen), around = Whole()->GetRect(screen);
  Vector2 place(target.Center().x, target.position.y - kGap);
  float half = size.x / 2 + kMargin;
  // The inner max keeps the upper bound from falling below the lower one when the bubble is wider
  // than the screen.
  place.x = std::clamp(place.x, half, std::max(half, screen.x - half));
  // A bubble 60 high needs its lower edge at 72 or more. A target whose top is at 70 gives 62, so
  // the bubble is pushed down to 72 and loses its arrow.
  bool isOver = place.y >= size.y + kMargin;
  place.y = std::max(place.y, size.y + kMargin);
  offset = place - Vector2(0, size.y / 2) - around.position - position;
  float room = GetLook().radius + kArrow;
  // The arrow keeps clear of the round corners: with a width of 100 and a radius of 10 it stays
  // between 17 and 83.
  _arrow = !isOver ? -1
                   : std::clamp(target.Center().x - place.x + size.x / 2, room,
                                std::max(room, size.x - room));
}

void InfoPopupWidget::DrawContent(Painter& painter, const Rect& rect) const {
  const Look& look = GetLook();
  if (_arrow < 0 || look.edge.a == 0) return;
  auto draw = [&](float half, float lift, Color color) {
    Vector2 tip(rect.position.x + _arrow, rect.End().y + kArrow - lift);
    std::array corners{tip, tip - Vector2(half, half), tip + Vector2(half, -half)};
    painter.FillShape(corners, color);
  };
  // The edge comes first and the fill covers it a little higher, which leaves a rim along the two
  // slopes.
  draw(kArrow + look.edgeWidth, 0, look.edge);
  draw(kArrow + look.edgeWidth, 1.5f * look.edgeWidth, look.fill);
}

}  // namespace ambervine::ui
