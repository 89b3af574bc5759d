#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine {
class Clock;
}

namespace ambervine::shell {

/// The developers' panel "Time": lets the game run faster.
class TimeShortcuts final : public DeveloperPanel {
 public:
  TimeShortcuts() : DeveloperPanel("Time") {}
  void SetTimeScale(int scale);

 private:
  void Draw() override;
  Inject<Clock> _clock;
};

}  // namespace ambervine::shell
