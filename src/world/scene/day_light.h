#pragma once

#include "engine/base/math.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class Stage;
}

namespace ambervine::shell {
class ITimeService;
}

namespace ambervine::world {

/// Gives the world the light of the game's hour.
class DayLight final : public Component {
 public:
  /// From 0 to 1, a day long.
  static Color ColorAt(float day);
  void OnUpdate() override;
  void OnDisable() override;

 private:
  Inject<Stage> _stage;
  Inject<shell::ITimeService> _time;
};

}  // namespace ambervine::world
