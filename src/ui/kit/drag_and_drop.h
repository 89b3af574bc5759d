#pragma once

#include <string>

#include "engine/base/ref.h"

namespace ambervine::ui {

/// Something that a dragged item can be dropped on.
class IItemDropable {
 public:
  virtual ~IItemDropable() = default;
  virtual void OnItemDrop(const std::string& itemId) = 0;
};

/// Knows what is dragged from the interface at present: one thing at a time, by its id. So a second
/// finger can't drag another.
class DragAndDropHandlerService final {
 public:
  const std::string& ItemId() const { return _currentItem; }
  bool HasItem() const { return !_currentItem.empty(); }
  /// Does nothing while something is held.
  void OnItemStartDrag(const std::string& itemId) {
    if (!HasItem()) _currentItem = itemId;
  }
  /// Gives it to what it was dropped on.
  void OnItemEndDrag() {
    Ref<IItemDropable> target = _selectedSlot;
    std::string item = _currentItem;
    ResetDrag();
    if (!item.empty() && target) target->OnItemDrop(item);
  }
  void OnItemSlotEnter(Ref<IItemDropable> target) {
    if (HasItem()) _selectedSlot = target;
  }
  void OnItemSlotExit() { _selectedSlot = nullptr; }
  void TryResetDrag(const std::string& itemId) {
    if (_currentItem == itemId) ResetDrag();
  }
  void ResetDrag() {
    _selectedSlot = nullptr;
    _currentItem.clear();
  }

 private:
  std::string _currentItem;
  Ref<IItemDropable> _selectedSlot;
};

}  // namespace ambervine::ui
