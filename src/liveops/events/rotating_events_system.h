#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/kept_records.h"
#include "core/game/save_part.h"
#include "engine/base/table.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "kernel/data/record_table.h"
#include "liveops/events/rotating_event.h"
#include "world/world_ports.h"

namespace ambervine::economy {
class ISessionsSystem;
}
namespace ambervine::shell {
class AmbervineGameDynamicModel;
class GlobalsSystem;
class ITimeService;
}  // namespace ambervine::shell
namespace ambervine::world {
class CitySystem;
}

namespace ambervine::liveops {

class RotatingEventResetProgressService;
class RotatingEventsRewardsService;
struct RotatingEventsSettings;

/// How a claim has ended.
struct RotatingEventRewardCallback {
  bool Success = false;
  int ErrorCode = 0;
  std::vector<RotatingEventRewardModel> Prizes;

  /// By the reward's id. Null when there is none, which is logged.
  const RotatingEventRewardModel* GetPrize(const std::string& rewardId) const;
};

/// Festivals and the like: the server names one run at a time, and the player earns its prizes in a
/// city of its own.
class IRotatingEventsSystem {
 public:
  using OnClaimed = std::function<void(const RotatingEventRewardCallback&)>;

  virtual ~IRotatingEventsSystem() = default;
  /// The one to show: it is announced, it runs, or it is over and has prizes left to give. Null
  /// when there is none.
  virtual RotatingEventController* GetCurrentEvent() const { return nullptr; }
  /// Whether the current event runs.
  virtual bool HasAnyActiveEvent() const { return false; }
  /// When the player can be at an event next: 0 seconds while one runs. None when nobody knows.
  virtual std::optional<int> SecondsToNextEvent() const { return std::nullopt; }
  /// By the run's id; null when there is none.
  virtual RotatingEventController* FindEvent(const std::string& /*uniqueId*/) const {
    return nullptr;
  }
  /// Gives what a run that has finished has earned, and forgets the run. The call-back may be
  /// missing.
  virtual void ClaimRewards(const std::string& /*uniqueId*/, const OnClaimed& /*onClaimed*/) {}
  /// After its statistics have changed.
  virtual void RefreshCurrentEventObjectives() {}
  /// The event that was over when the player wanted to be there; empty: none. Until he was told.
  virtual std::string MissedEvent() const { return {}; }
  virtual void ForgetMissedEvent() {}
};

/// What the screens hear of events; they bind theirs as listeners.
class IRotatingEventsEventsListener {
 public:
  virtual ~IRotatingEventsEventsListener() = default;
  virtual void OnRotatingEventReadyToShow(const RotatingEventController&) {}
  virtual void OnRotatingEventStarted(const RotatingEventController&) {}
  virtual void OnRotatingEventFinished(const RotatingEventController&) {}
  virtual void OnObjectivesRefreshed() {}
  /// Before `OnObjectivesRefreshed`. He gets it when the event is over.
  virtual void OnPrizeReached(const RotatingEventRewardModel&) {}
};

/// What loading and saving ask of the events.
class IRotatingEventsPersistenceService {
 public:
  virtual ~IRotatingEventsPersistenceService() = default;
  /// Comes before the city is chosen. Answers whether the player has to leave the event's city:
  /// what was saved of an event is over.
  virtual bool LoadPersistentModel(const Value&) { return false; }
  /// He has left it.
  virtual void OnSentHome() {}
  /// Whether what was saved of the event's city belongs to the current run.
  virtual bool ShouldLoadPreviousEventProgress(const std::string& /*previousEventID*/) const {
    return false;
  }
  /// The id of the run that is on, or an empty text. Whoever is there stays, though the clock may
  /// be set back to before it began.
  virtual std::string GetCurrentEventID() const { return {}; }
};

struct RotatingEventPersistentModel {
  std::string uniqueID;
  std::string templateID;
  std::vector<std::string> claimedRewards;
  std::int64_t finishTimestamp = 0, showTimestamp = 0, startTimestamp = 0;
};
RECORD(RotatingEventPersistentModel);

class RotatingEventsSystem final : public IRotatingEventsSystem,
                                   public IRotatingEventsPersistenceService,
                                   public world::ICityRotatingEventsService,
                                   public core::IGameService,
                                   public core::ISavePart {
 public:
  /// An id that older saves give to events that don't run.
  static constexpr const char* NOT_VALID_EVENT_ID = "NONE";
  static constexpr const char* ROTATING_EVENTS_DAYS_TO_UNLOCK_ID = "ROTATING_EVENTS_DAYS_TO_UNLOCK";
  static constexpr int DAYS_TO_UNLOCK_FALLBACK_VALUE = 3;

  RotatingEventController* GetCurrentEvent() const override { return _current; }
  bool HasAnyActiveEvent() const override;
  std::optional<int> SecondsToNextEvent() const override;
  RotatingEventController* FindEvent(const std::string& uniqueId) const override;
  void ClaimRewards(const std::string& uniqueId, const OnClaimed& onClaimed) override;
  void RefreshCurrentEventObjectives() override;
  std::string MissedEvent() const override { return _missed; }
  void ForgetMissedEvent() override { _missed.clear(); }

  bool HasEvent() const override { return HasAnyActiveEvent(); }
  std::string EventCityId() const override;

  void Initialize() override;
  void Dispose() override { Initialize(); }
  void Tick(float deltaTime) override;

  bool LoadPersistentModel(const Value& saved) override;
  void OnSentHome() override { _missed = _over; }
  bool ShouldLoadPreviousEventProgress(const std::string& previousEventID) const override;
  std::string GetCurrentEventID() const override;
  Value GenerateSaveModel() const override;
  void PostLoad() override;

 private:
  using Run = shell::RotatingEventGameDynamicModel;
  enum class eEventState { NOT_SHOWN = 0, SHOWN = 1, ACTIVE = 2, OVER = 3 };
  struct Event {
    std::unique_ptr<RotatingEventController> controller;
    eEventState state = eEventState::OVER;
  };

  bool AreEventsEnabled() const;
  /// The run that the server names, or the simulated one, if it is one of this event.
  std::optional<Run> FindRun(const std::string& templateId) const;
  /// The rows of the game data; null for an unknown id, which is logged.
  std::shared_ptr<const RotatingEventGameStaticModel> GetStaticModel(const std::string& id) const;
  const RotatingEventRewardGameStaticModel* GetReward(const std::string& id) const;

  /// Once a load has allowed events, they stay.
  void UpdateEventsAvailability();
  /// Null when the game data lack a prize.
  std::unique_ptr<RotatingEventController> MakeEvent(const Run& run) const;
  RotatingEventController* AddEvent(const Run& run);
  /// Forgets the run, and lets the next one begin at nothing.
  void EndEvent(const RotatingEventController& event);
  void ChooseCurrentEvent();
  /// Takes those that are due from a state to the next.
  void AdvanceEvents(eEventState state);
  /// The player's clock was set back, and the server names a run that is over. The saved one goes
  /// on until another has really begun.
  bool WasSetBack(const RotatingEventPersistentModel& saved, const Run& named) const;
  /// What a saved run that the server no longer names has earned stays owed. Answers false for one
  /// that goes on.
  bool EndOldRun(const RotatingEventPersistentModel& saved);
  /// Answers false when the game data lack it.
  bool RestoreRun(const RotatingEventPersistentModel& saved);

  Inject<RotatingEventsRewardsService> _rewardsService;
  Inject<RotatingEventResetProgressService> _progress;
  Inject<kernel::GameTable<RotatingEventGameStaticModel>> _templates{"rotatingEvents"};
  Inject<kernel::GameTable<RotatingEventRewardGameStaticModel>> _rewards{"rotatingEventsRewards"};
  Inject<shell::AmbervineGameDynamicModel> _dynamicData;
  Inject<RotatingEventsSettings> _settings;
  Inject<shell::GlobalsSystem> _globals;
  Inject<shell::ITimeService> _time;
  Inject<economy::ISessionsSystem> _sessions;
  Inject<world::CitySystem> _city;
  Listeners<IRotatingEventsEventsListener> _listeners;
  Factory<RotatingEventController> _factory;
  Table<std::string, Event> _events;  // by the run's id
  core::KeptRecords _kept;            // of runs that the game data lack
  RotatingEventController* _current = nullptr;
  bool _isEnabled = false;
  std::string _over;    // one of those that were loaded; empty: none
  std::string _missed;  // he wanted to be there
};

}  // namespace ambervine::liveops
