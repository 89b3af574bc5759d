#include "ui/kit/canvas.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include <glm/common.hpp>

#include "engine/base/clock.h"
#include "engine/view/view.h"
#include "ui/kit/info_popup.h"
#include "ui/kit/layout.h"
#include "ui/kit/safe_area_fitter.h"
#include "ui/kit/style.h"

namespace ambervine::ui {

namespace {
constexpr float kMostEmpty = 90, kNothing = 0.1f;  // points of a sheet
constexpr double kSecondsToSee = 1.5;
constexpr float kLoweringSpeed = 12;  // per second

/// They stand over parts that have moved since the layout.
void PutBubblesRight(const Widget& screen) {
  for (Widget* part : screen.Parts()) {
    auto* bubble = part->IsShown() ? dynamic_cast<InfoPopupWidget*>(part) : nullptr;
    if (bubble) bubble->PutOverTarget();
  }
}

}  // namespace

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
    if (look.steady) KeepHeight(*part);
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
  if (!PartOfWindow()) _corner.reset();  // the window has become narrow
  if (_corner) return PutPartAt(*_corner);
  PutBubblesRight(*this);
}

/// What it has to spare stays empty; much of that goes when the player has had time to see it.
void Canvas::KeepHeight(Widget& part) {
  float& least = part.leastHeight;
  float kept = std::exchange(least, 0.0f);
  float needed = Layout::Measure(part, size.x).y;
  least = std::max(kept, needed);
  double now = _clock->UnscaledTime();
  if (kept - needed < (_isLowering ? kNothing : kMostEmpty)) {
    _emptySince = now;
    _isLowering = false;
  } else if (now - _emptySince > kSecondsToSee) {
    _isLowering = true;
    least = needed + (kept - needed) * std::exp(-kLoweringSpeed * _clock->UnscaledDeltaTime());
  }
}

void Canvas::OnDisable() {
  _corner.reset();
  for (Widget* part : Parts()) part->leastHeight = 0;
}

bool Canvas::IsWide() const {
  return Style::IsWide(_view->Size());
}

Widget* Canvas::PartOfWindow() const {
  auto part = std::ranges::find_if(Parts(), [](const Widget* each) {
    return each->IsShown() && each->GetLook().at && each->GetLook().ofWindow;
  });
  return part == Parts().end() ? nullptr : *part;
}

void Canvas::PutPartAt(const Vector2& corner) {
  _corner = corner;
  if (Widget* part = PartOfWindow()) part->position = FromScreen(corner) + part->size / 2.0f;
  PutBubblesRight(*this);
}

}  // namespace ambervine::ui
