/*
 * Declares how the game reports events and what must survive between sessions for that. Callers
 * use IAnalyticsService, whose implementation shapes the events and passes them to
 * IAnalyticsSystem. The system either forwards an event at once or adds it to a daily total, and
 * its totals, day number and markers of what was reported travel through AnalyticsPersistentData.
 * The markers are kept apart from sending: setting one reports nothing, so the caller does both.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/analytics/events.h"
#include "core/game/game_service.h"
#include "core/game/save_part.h"
#include "engine/base/table.h"
#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "engine/records/json.h"
#include "engine/records/record.h"

namespace ambervine::core {
class IAnalyticsProvider;
}

namespace ambervine::economy {
class ISessionsSystem;
}

namespace ambervine::liveops {
class IVideosSystem;
}

namespace ambervine::shell {

// One daily total as it is saved. Name, Value, Parameters and Categories are what loading rebuilds
// the event from.
struct DailyPersistentData {
  std::string EventId;
  std::string Name;
  float Value = 0;
  std::optional<Table<std::string, std::string>> Parameters;
  std::optional<std::vector<std::string>> Categories;
};
RECORD(DailyPersistentData);

/// The part of the save document that analytics keep.
struct AnalyticsPersistentData {
  Table<std::string, DailyPersistentData> DailyEvents;  // by EventId
  // The day of the last check, not of the save. Saved as 3 and loaded on day 5, it makes the next
  // check send the restored totals.
  int DaysSinceFirstSession = 0;
  std::vector<std::string> UnlockedRawMaterials;
  int MaxEmployeeHiredSent = 0;
  int QuestBatchesSent = 0;
};
RECORD(AnalyticsPersistentData);

/// Sums up events over the day, and remembers what was reported already and must not be again.
class IAnalyticsSystem {
 public:
  virtual ~IAnalyticsSystem() = default;
  /// Sends the totals of an earlier day. They are gone then, so a save must follow.
  virtual void CheckSendDailyEvents() = 0;
  // Sends nothing yet: the value joins the total of its EventId and waits for
  // CheckSendDailyEvents.
  virtual void SendDailyEvent(const core::DesignDaily& designDaily) = 0;
  virtual void SendEvent(const core::DesignEvent& designEvent) = 0;
  // True as long as the id hasn't been added, so also for one never heard of. Ask before
  // reporting, then call AddUnlockedRaw.
  virtual bool IsPendingUnlockedRaw(const std::string& rawMaterialId) const = 0;
  // Doesn't look for duplicates: an id added twice is stored and saved twice.
  virtual void AddUnlockedRaw(const std::string& rawMaterialId) = 0;
  virtual int GetMaxEmployeeHired() const = 0;
  // Takes only a number above GetMaxEmployeeHired, so compare before calling.
  virtual void SetMaxEmployeeHired(int employeeHired) = 0;
  virtual int GetQuestBatchSent() const = 0;
  virtual void IncrementQuestBatchSent() = 0;
};

// Its state reaches the save only when GenerateSaveModel is called; no method here asks for a save
// after a change.
class AnalyticsSystem final : public IAnalyticsSystem,
                              public core::IGameService,
                              public core::ISavePart {
 public:
  void Initialize() override;
  void Dispose() override;
  void CheckSendDailyEvents() override;
  void SendDailyEvent(const core::DesignDaily& designDaily) override;
  void SendEvent(const core::DesignEvent& designEvent) override;
  bool IsPendingUnlockedRaw(const std::string& rawMaterialId) const override;
  void AddUnlockedRaw(const std::string& rawMaterialId) override;
  int GetMaxEmployeeHired() const override { return _maxEmployeeHiredSent; }
  void SetMaxEmployeeHired(int employeeHired) override;
  int GetQuestBatchSent() const override { return _questBatchesSent; }
  void IncrementQuestBatchSent() override { ++_questBatchesSent; }

  // Starts a new player at day 0, with empty tables and zero counts.
  Value GenerateDefaultSaveModel() const override { return ToValue(AnalyticsPersistentData()); }
  Value GenerateSaveModel() const override;
  void LoadSaveModel(const Value& saved) override;

 private:
  Inject<economy::ISessionsSystem> _sessionsSystem;
  Inject<core::IAnalyticsProvider> _analyticsProvider;
  Table<std::string, core::DesignDaily> _cumulativeEvents;  // today's, by EventId
  std::vector<std::string> _unlockedRawMaterials;
  int _cachedDaysSinceSession = 0;
  int _maxEmployeeHiredSent = 0;
  int _questBatchesSent = 0;
};

/// What the game's domains report through. An event without a value gets the number of the day.
class IAnalyticsService {
 public:
  using Categories = std::vector<std::string>;

  virtual ~IAnalyticsService() = default;
  virtual void SendAnalytic(const std::string& eventName, const Categories& categories,
                            std::optional<float> value = {}) = 0;
  // The value is required here because it is added to a total, where a day number as a default
  // would distort the sum.
  virtual void SendDailyAnalytic(const std::string& eventName, const Categories& categories,
                                 float value) = 0;
  /// Nothing for players who have removed the adverts.
  virtual void SendVideoAnalytic(const std::string& eventName, const std::string& vipId) = 0;
  virtual void SendInfluencerAnalytic(const std::string& eventName,
                                      const std::string& influencerId) = 0;
};

// Keeps no state of its own. The video and influencer methods go through SendAnalytic without a
// value, so both report the day number.
class AnalyticsService final : public IAnalyticsService {
 public:
  void SendAnalytic(const std::string& eventName, const Categories& categories,
                    std::optional<float> value = {}) override;
  void SendDailyAnalytic(const std::string& eventName, const Categories& categories,
                         float value) override;
  void SendVideoAnalytic(const std::string& eventName, const std::string& vipId) override;
  void SendInfluencerAnalytic(const std::string& eventName,
                              const std::string& influencerId) override;

 private:
  Inject<IAnalyticsSystem> _analyticsSystem;
  Inject<economy::ISessionsSystem> _sessionsSystem;
  Inject<liveops::IVideosSystem> _videosSystem;
};

struct AnalyticsInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::shell
