#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine {
class Clock;
}

namespace ambervine::shell {

class ITimeService;

/// The developers' panel "Time": lets the game run faster, and the night come at once.
class TimeShortcuts final : public DeveloperPanel {
 public:
  TimeShortcuts() : DeveloperPanel("Time") {}
  void SetTimeScale(int scale);

 private:
  void Draw() override;
  Inject<Clock> _clock;
  Inject<ITimeService> _time;
};

}  // namespace ambervine::shell
