#pragma once

#include <vector>

#include "engine/container/inject.h"
#include "engine/records/record.h"

namespace ambervine::liveops {

/// What the rest of a wait costs, for players who don't want to wait.
class ITimeToGemsService {
 public:
  virtual ~ITimeToGemsService() = default;
  virtual int GetGemsCost(float /*seconds*/) const { return 0; }
};

/// The price runs straight from point to point, and stays flat before the first and after the last.
class TimeToGemsService final : public ITimeToGemsService {
 public:
  struct Settings {
    std::vector<int> secondsIntervals;         // ascending
    std::vector<int> gemsPerSecondsIntervals;  // the whole price of each
  };
  int GetGemsCost(float seconds) const override;

 private:
  Inject<Settings> _settings;
};
RECORD(TimeToGemsService::Settings);

}  // namespace ambervine::liveops
