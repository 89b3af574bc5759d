#pragma once

#include <memory>

#include "engine/container/inject.h"
#include "zones/game/ambervine_zone_controller.h"

namespace ambervine::liveops {
class ITimedBonusesSystem;
}

namespace ambervine::production {

/// The kitchen that the stations stand in. Its job is the boost that makes all of them faster.
class ConverterParentZoneController final : public zones::AmbervineZoneController {
 public:
  using AmbervineZoneController::AmbervineZoneController;
  bool HasActiveBooster() const;
  float BoosterMultiplier() const;

  void OnJobStarted(zones::TimedJobController& job) override;
  void SlowerTick(float accumulatedTime) override;

 protected:
  /// Without its job, which follows from the bonus.
  std::unique_ptr<zones::ZoneSaveModel> SaveInternal() const override;

 private:
  Inject<liveops::ITimedBonusesSystem> _timedBonuses;
};

}  // namespace ambervine::production
