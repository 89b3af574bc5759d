#pragma once

#include <functional>
#include <string>

#include "core/game/game_service.h"
#include "engine/records/value.h"

namespace ambervine::liveops {

// What the world root and the save document use of the live operations. A port does nothing until
// its owner binds the real one.

struct IVipsGameService : core::IGameService {};
struct IVideosGameService : core::IGameService {};
struct IRotatingEventsGameService : core::IGameService {};
struct ILiveopsOffersService : core::IGameService {};
struct ITimedBonusesGameService : core::IGameService {};
struct IVideoPathsService : core::IGameService {};
struct ISpinsGameService : core::IGameService {};

enum class eSound { ZoneBuildStarted = 14, ZoneBuildFinished = 15, ZoneBuildCompleted = 16 };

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

class IRotatingEventsPersistenceService {
 public:
  virtual ~IRotatingEventsPersistenceService() = default;
  /// Whether a saved event has ended or its progress was erased.
  virtual bool LoadPersistentModel(const Value&) { return false; }
  virtual Value GeneratePersistentModel() const { return {}; }
  virtual bool ShouldLoadPreviousEventProgress(const std::string& /*previousEventID*/) const {
    return false;
  }
  virtual std::string GetCurrentEventID() const { return {}; }
};

/// A module's part of the save document.
class IModulePersistenceSystem {
 public:
  virtual ~IModulePersistenceSystem() = default;
  virtual Value GenerateDefaultPersistentData() const { return {}; }
  virtual Value GeneratePersistentData() const { return {}; }
  virtual void LoadPersistentData(const Value&) {}
};
struct ILiveopsOffersPersistenceSystem : IModulePersistenceSystem {};
struct IVideoPathsPersistenceSystem : IModulePersistenceSystem {};
struct ITimedBonusesPersistenceSystem : IModulePersistenceSystem {};
struct ISpinsPersistenceSystem : IModulePersistenceSystem {};

}  // namespace ambervine::liveops
