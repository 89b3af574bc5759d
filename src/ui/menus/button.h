#pragma once

#include "engine/base/observable.h"
#include "engine/objects/component.h"
#include "engine/view/element.h"

namespace ambervine::ui {

/// Makes an element, and what is in it, clickable.
class Button final : public Component, public IPointerHandler {
 public:
  Signal<> onClick;
  bool isInteractable = true;
  void OnPointerClick(const Pointer&) override {
    if (isInteractable) onClick.Notify();
  }
};

}  // namespace ambervine::ui
