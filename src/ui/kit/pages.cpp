/*
 * Turns a row of cards by dragging, tapping or from code, and shows which one is chosen as dots.
 * _position is a page number with fractions that drags and tweens change; OnPlaced turns it into
 * offsets and scales. _current is the chosen page, and Settle brings the position to it. When all
 * cards fit on a wide screen, the row stands still in the middle and pointers don't turn it.
 */
#include "ui/kit/pages.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/tweens/tweens.h"
#include "engine/view/input.h"
#include "engine/view/view.h"
#include "ui/kit/style.h"

namespace ambervine::ui {

namespace {
constexpr float kLeastDrag = 150;  // points that turn a page even when the old one is still nearer
constexpr float kMostOfTap = 10;   // points that a finger moves while it only taps
constexpr float kSettleSeconds = 0.3f;
constexpr float kSideScale = 0.9f;
constexpr double kRefreshSeconds = 0.1;  // away, and as much to come back
}  // namespace

int Pages::Count() const {
  return static_cast<int>(std::ranges::count_if(Cards(), &Widget::IsShown));
}

bool Pages::ShowsAll() const {
  float width = _view->Size().x;
  return Style::IsWide({width, 0}) && _step * static_cast<float>(Count()) <= width;
}

void Pages::OnPlaced() {
  const Widget& row = *Parts().at(0);
  // Must come before ShowsAll, which reads the step.
  if (Count() > 0) _step = Cards().front()->GetLook().size.x + row.GetLook().gap;
  bool isAll = ShowsAll();
  // The middle of the row: 2 for five cards, 1.5 for four.
  if (isAll) _position = static_cast<float>(Count() - 1) / 2;
  if (std::exchange(_showedAll, isAll) && !isAll) _position = static_cast<float>(_current);
  // The row can be pulled half a page past its ends, with three pages from -0.5 to 2.5. The max
  // keeps the bounds in order when there is no page.
  _position = std::clamp(_position, -0.5f, std::max(0.0f, static_cast<float>(Count()) - 0.5f));
  int index = 0;
  for (Widget* page : Cards()) {
    if (!page->IsShown()) continue;
    float distance = static_cast<float>(index++) - _position;
    page->offset.x = -_position * _step;
    // The chosen page has its full size, one half a page away 0.95, and those a page or more away
    // 0.9.
    float scale = isAll ? 1 : 1 - (1 - kSideScale) * std::min(1.0f, std::abs(distance));
    Transform place = page->Object().Local();
    place.scale = {scale, scale, scale};
    page->Object().SetLocal(place);
  }
}

void Pages::Select(int index, bool isInstant) {
  // Set before Settle compares it, so a selection from code doesn't notify onSelected; Refresh
  // does that itself.
  _current = std::clamp(index, 0, std::max(0, Count() - 1));
  _tweens->KillAllOf(this);
  if (isInstant) {
    _position = static_cast<float>(_current);
  } else {
    Settle(_current);
  }
}

void Pages::Refresh(int index) {
  SceneObject& row = Parts().at(0)->Object();
  ElementGroup& group = row.GetElementGroup() ? *row.GetElementGroup() : row.Add<ElementGroup>();
  _tweens->KillAllOf(&group);
  group.opacity = 0;
  // Its target is the group and not this, because Select kills all tweens of this and would stop
  // the sequence that is calling it.
  _tweens->Sequence()
      .SetTarget(&group)
      .OnRealTime()
      .Wait(kRefreshSeconds)
      .Call([this, index] {
        Select(index);
        onSelected.Notify(_current);
      })
      .Append(_tweens->Change<float>(0, 1, kRefreshSeconds,
                                     [&group](float opacity) { group.opacity = opacity; }));
}

/// A button may have had the first part of the drag.
void Pages::OnPointerDown(const Pointer& pointer) {
  _tweens->KillAllOf(this);
  _dragged = pointer.position.x - pointer.start.x;
}

void Pages::OnPointerDrag(const Pointer& pointer) {
  if (Count() < 2 || ShowsAll()) return;
  _dragged += pointer.moved.x;
  // A finger that goes right brings earlier pages, and one step of points is one page.
  _position -= pointer.moved.x / _step;
}

int Pages::NeighbourAt(const Pointer& pointer) const {
  if (ShowsAll()) return 0;
  float middle = GetRect({View::kWidth, View::kHeight}).Center().x;
  // With a step of 300, a tap 310 to the right of the middle gives 1, the next page.
  auto away = static_cast<int>(std::lround((pointer.start.x - middle) / _step));
  int page = _current + away;
  return page >= 0 && page < Count() ? away : 0;
}

void Pages::OnPointerUp(const Pointer& pointer) {
  if (Count() < 2 || ShowsAll()) return;
  int nearest = static_cast<int>(std::lround(_position));
  if (std::abs(_dragged) < kMostOfTap) nearest = _current + NeighbourAt(pointer);
  bool slides = behaviourWhenSameElement == ePaginationMode::Slide;
  // With a step of 400, a drag of 160 to the left ends at 0.4 of a page, still nearest to the old
  // one, but turns it because 160 is over 150.
  if (slides && nearest == _current && std::abs(_dragged) > kLeastDrag)
    nearest += _dragged > 0 ? -1 : 1;
  Settle(std::clamp(nearest, 0, Count() - 1));
}

void Pages::OnPointerCancel(const Pointer& pointer) {
  // Without this the row would stay between two pages.
  OnPointerUp(pointer);
}

void Pages::Settle(int index) {
  _tweens
      ->Change<float>(_position, static_cast<float>(index), kSettleSeconds,
                      [this](float position) { _position = position; })
      .SetEase(Ease::OutBack)
      .SetTarget(this)
      .OnRealTime();
  // Notified as the slide starts, and only when the page is another one.
  if (std::exchange(_current, index) != index) onSelected.Notify(index);
}

bool Pages::TakesDrag(const Vector2& way) const {
  return Count() > 1 && !ShowsAll() && std::abs(way.x) > std::abs(way.y);
}

bool Pages::LetsGo(const Pointer& pointer) const {
  return IPointerHandler::LetsGo(pointer) && !TakesDrag(pointer.position - pointer.start);
}

void PaginationDotsWidget::SetNumDots(int count) {
  while (static_cast<int>(_dots.size()) < count) _dots.push_back(&Add<Box>("dot"));
  // Spare dots are hidden and used again later.
  for (int i = 0; i < static_cast<int>(_dots.size()); ++i) _dots[i]->SetShown(i < count);
}

void PaginationDotsWidget::SelectDot(int index, std::string_view look) {
  // An index that no dot has, such as -1, leaves none selected.
  for (int i = 0; i < static_cast<int>(_dots.size()); ++i) {
    _dots[i]->state = i == index ? State::Selected : State::None;
    _dots[i]->Wear(i == index ? look : "");
  }
}

}  // namespace ambervine::ui
