#pragma once

#include "ui/kit/button.h"

namespace ambervine::ui {

/// Lies around a popup, which a touch beside it closes. No screen has one yet.
class ClosePopupWidget final : public Button {
 public:
  /// While it is off, touches reach what lies below.
  void EnableClosePopupButton(bool isEnabled) { _group.blocksPointers = isEnabled; }

 private:
  ElementGroup& _group = Object().Add<ElementGroup>();
};

}  // namespace ambervine::ui
