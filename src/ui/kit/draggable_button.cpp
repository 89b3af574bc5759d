#include "ui/kit/draggable_button.h"

#include <cmath>

#include <glm/geometric.hpp>

#include "engine/tweens/tweens.h"
#include "engine/view/input.h"
#include "ui/kit/drag_and_drop.h"
#include "ui/kit/scroll.h"

namespace ambervine::ui {

namespace {
// Points.
constexpr float kDrag = 20, kDragOutOfScroll = 45, kBlocked = 200;
constexpr float kSelectSeconds = 0.12f, kReleaseSeconds = 0.25f;
}  // namespace

Scroll* DraggableButton::ScrollAround() const {
  for (Widget* around = Whole(); around; around = around->Whole()) {
    auto* scroll = dynamic_cast<Scroll*>(around);
    if (scroll && scroll->Range() > 0) return scroll;
  }
  return nullptr;
}

float DraggableButton::ThresholdBeforeDragDetection() const {
  return ScrollAround() ? kDragOutOfScroll : kDrag;
}

bool DraggableButton::IsDrag(const Pointer& pointer) const {
  Vector2 way = pointer.position - pointer.start;
  const Scroll* scroll = ScrollAround();
  float out = !scroll ? glm::length(way) : scroll->isSideways ? std::abs(way.y) : std::abs(way.x);
  return out > ThresholdBeforeDragDetection();
}

/// A long way along the list can't become a drag any more.
bool DraggableButton::LetsGo(const Pointer& pointer) const {
  const Scroll* scroll = ScrollAround();
  if (!scroll || _isDragging) return false;
  Vector2 way = pointer.position - pointer.start;
  float along = std::abs(scroll->isSideways ? way.x : way.y);
  return along > kBlocked || (IPointerHandler::LetsGo(pointer) && scroll->TakesDrag(way) &&
                              along > ThresholdBeforeDragDetection());
}

/// One that is off can't be dragged, but still tells why.
void DraggableButton::OnPointerDown(const Pointer&) {
  _isHandled = true;
  _isDragging = false;
  _tweens->KillAllOf(&face);
  face.offset = {0, 0};
  auto grow = [this](float scale) {
    return _tweens->Scale(face.Object(), {scale, scale, scale}, kSelectSeconds)
        .SetEase(Ease::OutBack);
  };
  _tweens->Sequence().SetTarget(&face).OnRealTime().Append(grow(1.1f)).Append(grow(1));
  onPointerDown.Notify();
}

void DraggableButton::OnPointerDrag(const Pointer& pointer) {
  if (!_isHandled || !IsInteractable()) return;
  if (!_isDragging) {
    if (!IsDrag(pointer) || _dragAndDrop->HasItem()) return;
    _isDragging = true;
    face.isLifted = true;
    _dragAndDrop->OnItemStartDrag(id);
  }
  face.offset = pointer.position - pointer.start;
  onDrag.Notify(pointer.position);
}

void DraggableButton::OnPointerUp(const Pointer&) {
  Release();
}

void DraggableButton::OnPointerCancel(const Pointer&) {
  Release();
}

/// Also when it was disabled meanwhile. The face flies home, and is put down there.
void DraggableButton::Release() {
  if (!std::exchange(_isHandled, false)) return;
  if (std::exchange(_isDragging, false)) _dragAndDrop->OnItemEndDrag();
  _tweens->KillAllOf(&face);
  face.Object().SetLocal({});
  _tweens
      ->Change<Vector2>(face.offset, {0, 0}, kReleaseSeconds,
                        [this](Vector2 offset) { face.offset = offset; })
      .SetEase(Ease::OutBack)
      .SetTarget(&face)
      .OnRealTime()
      .OnComplete([this] { face.isLifted = false; });
  onPointerUp.Notify();
}

void DraggableButton::HideDragInstantly() {
  _tweens->KillAllOf(&face);
  face.offset = {0, 0};
  face.isLifted = false;
  _isHandled = _isDragging = false;
  _dragAndDrop->TryResetDrag(id);
}

}  // namespace ambervine::ui
