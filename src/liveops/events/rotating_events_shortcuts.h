#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"
#include "kernel/data/record_table.h"

namespace ambervine::kernel {
class RestartManager;
}
namespace ambervine::shell {
class ITimeService;
}

namespace ambervine::liveops {

class IRotatingEventsSystem;
class RotatingEventsUseCases;
struct RotatingEventGameStaticModel;
struct RotatingEventsSettings;

/// The developers' panel "Festival": how far it is, points for nothing, and one at any time.
class RotatingEventsShortcuts final : public DeveloperPanel {
 public:
  RotatingEventsShortcuts() : DeveloperPanel("Festival") {}

  int pointsToAdd = 50;  // by one click
  void AddBaseEventPoints() const;
  /// Whatever day it is, for one day and for everybody. The game starts over with it.
  void SimulateEvent() const;

 private:
  void Draw() override;

  Inject<IRotatingEventsSystem> _events;
  Inject<RotatingEventsSettings> _settings;
  Inject<kernel::GameTable<RotatingEventGameStaticModel>> _templates{"rotatingEvents"};
  Inject<kernel::RestartManager> _restart;
  Inject<shell::ITimeService> _time;
  Inject<RotatingEventsUseCases> _useCases;
};

}  // namespace ambervine::liveops
