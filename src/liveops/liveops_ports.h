#pragma once

#include <functional>
#include <string>

#include "engine/records/value.h"

namespace ambervine::liveops {

// What other domains use of the live operations. A port does nothing until
// its owner binds the real one.

enum class eSound {
  GardenToolSeedUse = 3,
  GardenToolWaterUse = 4,
  GardenToolHarvestUse = 5,
  ZoneBuildStarted = 14,
  ZoneBuildFinished = 15,
  ZoneBuildCompleted = 16,
  EmployeeHired = 22,
  EmployeeFired = 23,
  FishingFarmToolSeedUse = 25,
  FishingFarmToolHarvestUse = 27,
};

/// Boosts that last for a while, such as "VIDEO_BOOST_MONEY_MULTIPLIER".
class ITimedBonusesSystem {
 public:
  virtual ~ITimedBonusesSystem() = default;
  /// 1 while none of that id is active.
  virtual float GetTimedBonusValue(const std::string& /*bonusId*/) const { return 1; }
};

class ISoundService {
 public:
  virtual ~ISoundService() = default;
  virtual void PlaySound(eSound) {}
  virtual float Volume() const { return 1; }
  virtual void SetVolume(float) {}
};

class ITimeToGemsService {
 public:
  virtual ~ITimeToGemsService() = default;
  virtual int GetGemsCost(float /*seconds*/) const { return 0; }
};

class IPurchaseService {
 public:
  virtual ~IPurchaseService() = default;
  /// Runs the action once the server has confirmed.
  virtual void TryToSpendGems(int /*price*/, const std::string& /*type*/, const std::string& /*id*/,
                              std::function<void()> /*onSpent*/) {}
};

/// What happened while the player was away.
class IAwayGameService {
 public:
  virtual ~IAwayGameService() = default;
  virtual void SimulateAway(std::function<void()> onComplete) { onComplete(); }
};

class RotatingEventsUseCases {
 public:
  virtual ~RotatingEventsUseCases() = default;
  /// Whether an event runs, and the player is in its city.
  virtual bool IsValidEventCity() const { return false; }
  virtual void AddBaseEventPoints(int /*amount*/) {}
};
class IRotatingEventsPersistenceService {
 public:
  virtual ~IRotatingEventsPersistenceService() = default;
  /// Whether a saved event has ended or its progress was erased.
  virtual bool LoadPersistentModel(const Value&) { return false; }
  virtual bool ShouldLoadPreviousEventProgress(const std::string& /*previousEventID*/) const {
    return false;
  }
  virtual std::string GetCurrentEventID() const { return {}; }
};

}  // namespace ambervine::liveops
