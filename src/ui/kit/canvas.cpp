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

/// In a window that is wider than a phone, its own look says where its column stands: `at` a place,
/// or in the middle. With `ofWindow` it takes the whole width.
void Canvas::Arrange() {
  _styles->SetScreen(_view->Size());
  Rect area;
  float left = 0;
  auto arrange = [&] {
    area = _safeArea->Area();
    const Look& look = GetLook();
    _beside = look.ofWindow ? 0 : std::max(0.0f, area.size.x - View::kWidth) / 2;
    left = 2 * _beside * (look.at ? look.at->x : 0.5f);
    area.position.x += left;
    area.size.x -= 2 * _beside;
    Layout::Arrange(*this, *_styles, area);
  };
  const Look* lastLook = &GetLook();
  arrange();
  if (&GetLook() != lastLook) arrange();
  float below = _view->Size().y - area.End().y;
  for (Widget* part : Parts()) {
    if (!part->IsShown()) continue;
    const Look& look = part->GetLook();
    if (look.at && look.ofWindow) part->position.x += 2 * _beside * look.at->x - left;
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
