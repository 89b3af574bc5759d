#pragma once

#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class View;
}

namespace ambervine::shell {
class ITimeService;
}

namespace ambervine::world {

/// Lets it get dark over the world in the evening.
class DayLight final : public Component {
 public:
  void OnUpdate() override;
  void OnDisable() override;

 private:
  Inject<View> _view;
  Inject<shell::ITimeService> _time;
};

}  // namespace ambervine::world
