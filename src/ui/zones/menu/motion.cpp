/*
 * Eases the height of a panel whenever the height that it needs changes. Open and Close only set
 * the goal or handle a panel that nobody sees; OnPlaced compares the needed height with the
 * current goal and starts the motion.
 */
#include "ui/zones/menu/motion.h"

#include <utility>

#include "engine/tweens/tweens.h"
#include "ui/kit/layout.h"

namespace ambervine::ui {

void EasedPanel::Open() {
  bool wasHidden = !IsShown();
  _isOpen = true;
  if (!wasHidden) return;
  SetShown(true);
  // Starts at minus the column's gap: with a gap of 8 it is -8, so panel and gap together take no
  // room.
  if (IsSeen()) height = _end = Nothing();
}

void EasedPanel::Close() {
  _isOpen = false;
  if (!IsSeen() || !height) SetShown(false);
}

float EasedPanel::NeededHeight() {
  if (!_isOpen) return Nothing();
  // A set height would be measured instead of the contents, so it is taken away for the moment.
  auto kept = std::exchange(height, std::nullopt);
  float needed = Layout::Measure(*this, size.x).y;
  height = kept;
  return needed;
}

void EasedPanel::OnPlaced() {
  constexpr double kSeconds = 0.5;
  float needed = NeededHeight();
  // Without a height there is nothing to ease from, so the first one is taken at once.
  if (!height) height = _end = needed;
  if (needed == _end) return;
  _end = needed;
  clipsChildren = true;
  _way.Kill();
  // Starts from the present height, so a goal that changes midway causes no jump.
  _way = _tweens->Change<float>(*height, needed, kSeconds, [this](float now) { height = now; })
             .SetTarget(this)
             .OnRealTime()
             .OnComplete([this] {
               clipsChildren = false;
               if (!_isOpen) SetShown(false);
             });
}

void EasedPanel::Reset() {
  _way.Kill();
  height.reset();
  clipsChildren = false;
}

}  // namespace ambervine::ui
