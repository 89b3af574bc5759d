#pragma once

#include <string>

#include "engine/tweens/tween.h"

namespace ambervine::ui {

/// A screen that shows a zone. `AmbervineUISystem::AddMenu` offers its controller under the name of
/// the screen, which kinds of zones use: see `zones::ZoneKinds`.
class IZoneScreen {
 public:
  virtual ~IZoneScreen() = default;
  virtual Tween ShowMenu(const std::string& zoneId) = 0;
};

}  // namespace ambervine::ui
