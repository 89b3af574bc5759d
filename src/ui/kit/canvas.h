#pragma once

#include "engine/container/inject.h"
#include "ui/kit/widget.h"

namespace ambervine {
class View;
}

namespace ambervine::ui {

/// The outermost widget of whatever stands on the screen by itself. It fills the view, and places
/// its parts anew in every frame.
class Canvas : public Widget {
 public:
  void OnLateUpdate() override { Arrange(); }
  /// Places everything now, for whoever must know where it stands.
  void Arrange();

 private:
  Inject<Style> _styles;
  Inject<View> _view;
};

}  // namespace ambervine::ui
