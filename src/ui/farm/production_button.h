#pragma once

#include <string>

#include "ui/kit/draggable_button.h"

namespace ambervine::ui {

/// A process that can be dragged to where it is to run. No screen has one yet.
class ProductionButton final : public DraggableButton {
 public:
  Icon& icon = face.Add<Icon>("icon");
  void Fill(const std::string& processId, const std::string& picture) {
    id = processId;
    icon.picture = picture;
    state = State::None;
  }
};

}  // namespace ambervine::ui
