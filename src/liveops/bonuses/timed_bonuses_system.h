#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/save_part.h"
#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"

namespace ambervine::liveops {

/// Multipliers that hold for some seconds of play, such as those that a video brings.
class ITimedBonusesSystem {
 public:
  static constexpr const char* KITCHEN = "VIDEO_BOOST_KITCHEN_MULTIPLIER";
  static constexpr const char* CROPS = "VIDEO_BOOST_CROP_MULTIPLIER";
  static constexpr const char* FISH = "VIDEO_BOOST_FISH_MULTIPLIER";
  static constexpr const char* MONEY = "VIDEO_BOOST_MONEY_MULTIPLIER";

  virtual ~ITimedBonusesSystem() = default;
  /// One that runs gets more time, and keeps its value.
  virtual void ActivateTimedBonus(const std::string& /*bonusId*/, float /*duration*/,
                                  float /*value*/) {}
  /// 1 for one that doesn't run.
  virtual float GetTimedBonusValue(std::string_view /*bonusId*/) const { return 1; }
  /// The seconds that are left.
  virtual float GetTimedBonusDuration(const std::string& /*bonusId*/) const { return 0; }
  /// The seconds that there were when time was last added.
  virtual float GetTimedBonusBaseDuration(const std::string& /*bonusId*/) const { return 0; }
  virtual std::vector<std::string> GetActiveBonusesIDs() const { return {}; }
};

/// Shows how long a bonus lasts.
class ITimedBonusesEventsEmitter {
 public:
  virtual ~ITimedBonusesEventsEmitter() = default;
  virtual void OnTimedBonusStarted(const std::string& /*bonusId*/) {}
  virtual void OnTimedBonusFinished(const std::string& /*bonusId*/) {}
};

struct TimedBonusPersistentData {
  std::string bonusID;
  float duration = 0;  // seconds that are left
  float baseDuration = 0;
  float value = 0;
};
RECORD(TimedBonusPersistentData);

class TimedBonusesSystem final : public ITimedBonusesSystem,
                                 public core::IGameService,
                                 public core::ISavePart {
 public:
  void Initialize() override { _active.clear(); }
  void Dispose() override { _active.clear(); }
  void Tick(float deltaTime) override;
  void ActivateTimedBonus(const std::string& bonusId, float duration, float value) override;
  float GetTimedBonusValue(std::string_view bonusId) const override;
  float GetTimedBonusDuration(const std::string& bonusId) const override;
  float GetTimedBonusBaseDuration(const std::string& bonusId) const override;
  std::vector<std::string> GetActiveBonusesIDs() const override;
  Value GenerateSaveModel() const override;
  void LoadSaveModel(const Value& saved) override;

 private:
  Inject<ITimedBonusesEventsEmitter> _events;
  Table<std::string, TimedBonusPersistentData> _active;
};

struct TimedBonusesInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::liveops
