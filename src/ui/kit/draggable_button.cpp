/*
 * Decides whether a finger on the button scrolls the list around it or takes the face out. Until
 * that is clear, the list gets the pointer's events through the button. Once the face is out, the
 * list is let go, the drag service holds the id, and the face follows the finger. Letting go hands
 * the item to the service's target and sends the face home.
 */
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
constexpr float kSelectSeconds = 0.12f, kReleaseSeconds = 0.1f;
}  // namespace

Ref<Scroll> DraggableButton::ScrollAround() const {
  for (Widget* around = Whole(); around; around = around->Whole()) {
    auto* scroll = dynamic_cast<Scroll*>(around);
    // A list that has nothing to scroll doesn't count, so the button in it drags as if it stood
    // alone.
    if (scroll && scroll->Range() > 0) return *scroll;
  }
  return nullptr;
}

float DraggableButton::ThresholdBeforeDragDetection() const {
  return ScrollAround() ? kDragOutOfScroll : kDrag;
}

bool DraggableButton::IsDrag(const Pointer& pointer) const {
  Vector2 way = pointer.position - pointer.start;
  Ref<Scroll> scroll = ScrollAround();
  // In a list only the way across it counts: in an upright one, 50 to the side is over 45 and a
  // drag, but 50 down is not. Without a list 20 in any direction will do.
  float out = !scroll ? glm::length(way) : scroll->isSideways ? std::abs(way.y) : std::abs(way.x);
  return out > ThresholdBeforeDragDetection();
}

/// After a long way along the list it can't become a drag any more.
bool DraggableButton::LetsGo(const Pointer& pointer) const {
  // Once the face is out, the finger stays with the button however far it goes.
  if (!_list || _isDragging || pointer.id != _finger) return false;
  Vector2 way = pointer.position - pointer.start;
  return std::abs(_list->isSideways ? way.x : way.y) > kBlocked;
}

void DraggableButton::LetGoOfList(const Pointer& pointer) {
  if (_list) _list->OnPointerUp(pointer);
  _list = nullptr;
}

/// One that is off can't be dragged, but still tells why.
void DraggableButton::OnPointerDown(const Pointer& pointer) {
  // A second finger must not replace the one that handles it.
  if (_isHandled) return;
  _finger = pointer.id;
  _list = ScrollAround();
  if (_list) _list->OnPointerDown(pointer);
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
  if (!_isHandled || pointer.id != _finger || !IsInteractable()) return;
  if (!_isDragging) {
    // While another item is held, the face stays in and the list goes on scrolling.
    if (!IsDrag(pointer) || _dragAndDrop->HasItem()) {
      if (_list) _list->OnPointerDrag(pointer);
      return;
    }
    if (_list) _list->SetPosition(_list->Position());  // it stands still
    // The list gets its end of the touch here, and no later movement reaches it.
    LetGoOfList(pointer);
    _isDragging = true;
    face.isLifted = true;
    _dragAndDrop->OnItemStartDrag(id);
  }
  // Measured from where the touch began, so the face keeps its place under the finger.
  face.offset = pointer.position - pointer.start;
  onDrag.Notify(pointer.position);
}

void DraggableButton::OnPointerUp(const Pointer& pointer) {
  if (pointer.id != _finger) return;
  LetGoOfList(pointer);
  Release();
}

void DraggableButton::OnPointerCancel(const Pointer& pointer) {
  OnPointerUp(pointer);
}

/// Also when it was disabled meanwhile. The face flies home, and is put down there.
void DraggableButton::Release() {
  // Makes a second call harmless: the item is dropped once and onPointerUp is told once.
  if (!std::exchange(_isHandled, false)) return;
  if (std::exchange(_isDragging, false)) _dragAndDrop->OnItemEndDrag();
  _tweens->KillAllOf(&face);
  // The killed tween may have left the face larger or smaller, so its scale is put right here.
  face.Object().SetLocal({});
  _tweens
      ->Change<Vector2>(face.offset, {0, 0}, kReleaseSeconds,
                        [this](Vector2 offset) { face.offset = offset; })
      .SetEase(Ease::OutQuad)
      .SetTarget(&face)
      .OnRealTime()
      .OnComplete([this] { face.isLifted = false; });
  onPointerUp.Notify();
}

void DraggableButton::HideDragInstantly() {
  LetGoOfList({});
  _tweens->KillAllOf(&face);
  face.offset = {0, 0};
  face.Object().SetLocal({});
  face.isLifted = false;
  _isHandled = _isDragging = false;
  // Resets the service only if it holds this id, so hiding one button doesn't end the drag of
  // another.
  _dragAndDrop->TryResetDrag(id);
}

}  // namespace ambervine::ui
