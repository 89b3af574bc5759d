#pragma once

#include <functional>
#include <string>

#include "ui/kit/button.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::ui {

class DragAndDropHandlerService;
class Scroll;

/// Its face can be taken out and dragged over the world: a tool of the farm, say. In a list, a
/// movement along that scrolls, and one across it takes the face out, unless the finger has gone a
/// long way already.
class DraggableButton : public Widget, public IPointerHandler {
 public:
  Signal<> onPointerDown, onPointerUp;
  /// While it is dragged, with the finger's place on the screen.
  Signal<const Vector2&> onDrag;

  /// What a key does with it, which can't drag. Without that, keys don't lead here.
  std::function<void()> onKey;

  std::string id;
  Box& slot = Add<Box>("slot");  // stays, empty, while the face is away
  Box& face = slot.Add<Box>("face");

  bool IsInteractable() const { return ShownState() != State::Disabled; }
  bool IsBeingHandled() const { return _isHandled; }
  bool IsDragging() const { return _isDragging; }
  bool IsSelectedWithoutDragging() const { return _isHandled && !_isDragging; }
  /// Back to its place at once.
  void HideDragInstantly();

  bool CatchesPointers() const override { return true; }
  void OnPointerDown(const Pointer& pointer) override;
  void OnPointerDrag(const Pointer& pointer) override;
  void OnPointerUp(const Pointer& pointer) override;
  void OnPointerCancel(const Pointer& pointer) override;
  bool LetsGo(const Pointer& pointer) const override;
  void OnDisable() override { HideDragInstantly(); }

 protected:
  bool IsPressed() const override { return IsSelectedWithoutDragging(); }
  virtual float ThresholdBeforeDragDetection() const;

 private:
  Ref<Scroll> ScrollAround() const;
  bool IsDrag(const Pointer& pointer) const;
  void Release();
  void LetGoOfList(const Pointer& pointer);

  Inject<DragAndDropHandlerService> _dragAndDrop;
  Inject<Tweens> _tweens;
  Ref<Scroll> _list;  // follows the finger until the face is out
  int _finger = 0;    // that handles it; others count for nothing meanwhile
  bool _isHandled = false;
  bool _isDragging = false;
};

}  // namespace ambervine::ui
