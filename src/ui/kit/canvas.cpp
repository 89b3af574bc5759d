#include "ui/kit/canvas.h"

#include <algorithm>

#include <glm/common.hpp>

#include "engine/view/view.h"
#include "ui/kit/layout.h"
#include "ui/kit/safe_area_fitter.h"
#include "ui/kit/style.h"

namespace ambervine::ui {

void Canvas::OnLateUpdate() {
  Arrange();
}

void Canvas::Arrange() {
  Rect area = _safeArea->Area();
  _beside = std::max(0.0f, area.size.x - View::kWidth) / 2;
  area.position.x += _beside;
  area.size.x -= 2 * _beside;
  _styles->SetScreen(_view->Size());
  Layout::Arrange(*this, *_styles, area);
  float below = _view->Size().y - area.End().y;
  for (Widget* part : Parts()) {
    if (!part->IsShown()) continue;
    const Look& look = part->GetLook();
    if (look.at && look.ofWindow) part->position.x += _beside * (2 * look.at->x - 1);
    const Vector2& fixed = look.size;
    if (fixed.x >= View::kWidth && fixed.y >= View::kHeight) {  // covers everything
      Vector2 from = glm::min(part->position - part->size / 2.0f, -area.position);
      Vector2 to = glm::max(part->position + part->size / 2.0f, _view->Size() - area.position);
      part->size = to - from;
      part->position = (from + to) / 2.0f;
    } else if (part->position.y + part->size.y / 2 > size.y) {  // hangs on the lower edge
      part->size.y += below;
      part->position.y += below / 2;
    }
  }
}

}  // namespace ambervine::ui
