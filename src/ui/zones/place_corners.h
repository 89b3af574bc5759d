#pragma once

#include "engine/container/inject.h"
#include "engine/scenery/model.h"
#include "engine/view/marks.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::ui {

/// Four corners on the ground around the place that a screen is about.
class PlaceCorners final : public Mark {
 public:
  PlaceCorners() { staysInMenus = true; }
  /// They close in on it.
  void ShowAround(const Bounds& bounds);
  /// And go again, once they were noticed.
  void ShowBrieflyAround(const Bounds& bounds);

  Rect FindArea(const MarkSight& sight) const override;
  void Draw(Painter& painter, const Rect& area, const MarkSight& sight) const override;

 private:
  Bounds Around() const;

  Bounds _bounds;
  float _away = 0;  // metres
  Inject<Tweens> _tweens;
};

}  // namespace ambervine::ui
