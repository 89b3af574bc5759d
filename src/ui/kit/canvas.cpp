#include "ui/kit/canvas.h"

#include "engine/view/view.h"
#include "ui/kit/layout.h"
#include "ui/kit/style.h"

namespace ambervine::ui {

void Canvas::Arrange() {
  Layout::Arrange(*this, *_styles, {View::kWidth, View::kHeight});
}

}  // namespace ambervine::ui
