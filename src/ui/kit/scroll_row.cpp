/*
 * Joins a scroll with two arrow buttons and dims entries whose pivot is outside the view. Each
 * placing sets the arrows and the opacity again from the scroll's current position.
 */
#include "ui/kit/scroll_row.h"

#include "ui/kit/rect_utils.h"

namespace ambervine::ui {

namespace {
constexpr float kArrowSeconds = 0.15f;
constexpr float kOutside = 0.5f;  // opacity
}  // namespace

ScrollRow::ScrollRow() {
  scroll.isSideways = true;
  toStart.Set("", "‹");
  toEnd.Set("", "›");
  _toStart = toStart.onClick.Subscribe([this] { scroll.MoveTo(0, kArrowSeconds); });
  // The range is read at the tap, since nothing is placed yet in the constructor.
  _toEnd = toEnd.onClick.Subscribe([this] { scroll.MoveTo(scroll.Range(), kArrowSeconds); });
}

void ScrollRow::OnPlaced() {
  toStart.SetShown(scroll.Position() > 0);
  toEnd.SetShown(scroll.Position() < scroll.Range());
  DimWhatIsOut();
}

void ScrollRow::DimWhatIsOut() const {
  auto isInside = scroll.isSideways ? &UIRectUtils::IsInsideViewportHorizontally
                                    : &UIRectUtils::IsInsideViewportVertically;
  for (const Widget* row : scroll.Parts()) {
    for (Widget* entry : row->Parts()) {
      if (!entry->IsShown()) continue;
      ElementGroup* group = entry->Object().GetElementGroup();
      // Made once, then found again at later placings.
      if (!group) group = &entry->Object().Add<ElementGroup>();
      // Through a function pointer the default argument is lost, so null is passed.
      bool isSeen = isInside(*entry, scroll, UIRectUtils::CheckMode::PivotInside, nullptr);
      group->opacity = isSeen ? 1 : kOutside;
    }
  }
}

}  // namespace ambervine::ui
