/*
 * Adds up daily events by id until a later day is seen, passes other events straight to the
 * provider, and turns the whole state into a save record and back. AnalyticsService builds the
 * events and hands them to AnalyticsSystem, which alone talks to the provider. Totals leave only
 * through CheckSendDailyEvents, so it has to run on a new day before that day's events are added.
 */
#include "shell/analytics/game_analytics.h"

#include <algorithm>

#include "core/analytics/analytics_provider.h"
#include "economy/sessions/sessions_system.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "liveops/ads/videos_system.h"

namespace ambervine::shell {

RECORD_FIELDS(DailyPersistentData, EventId, Name, Value, Parameters, Categories)
RECORD_FIELDS(AnalyticsPersistentData, DailyEvents, DaysSinceFirstSession, UnlockedRawMaterials,
              MaxEmployeeHiredSent, QuestBatchesSent)

void AnalyticsSystem::Initialize() {
  _cumulativeEvents.clear();
  _unlockedRawMaterials.clear();
}

void AnalyticsSystem::Dispose() {
  Initialize();
}

void AnalyticsSystem::CheckSendDailyEvents() {
  int today = _sessionsSystem->GetDaysSinceFirstSession();
  // With 3 cached and 4 today, the totals go out once; a second call on day 4 finds the numbers
  // equal and sends nothing. Daily events added before this check would be sent with the earlier
  // day's.
  if (_cachedDaysSinceSession < today) {
    for (const auto& [id, total] : _cumulativeEvents) _analyticsProvider->SendEvent(total);
    _cumulativeEvents.clear();
  }
  _cachedDaysSinceSession = today;
}

void AnalyticsSystem::SendDailyEvent(const core::DesignDaily& designDaily) {
  // Values of 2 and 3 under one id become a single total of 5. Name, parameters and categories
  // stay those of the first event.
  if (core::DesignDaily* total = _cumulativeEvents.Find(designDaily.EventId)) {
    total->Value += designDaily.Value;
  } else {
    _cumulativeEvents.insert_or_assign(designDaily.EventId, designDaily);
  }
}

void AnalyticsSystem::SendEvent(const core::DesignEvent& designEvent) {
  _analyticsProvider->SendEvent(designEvent);
}

bool AnalyticsSystem::IsPendingUnlockedRaw(const std::string& rawMaterialId) const {
  return std::find(_unlockedRawMaterials.begin(), _unlockedRawMaterials.end(), rawMaterialId) ==
         _unlockedRawMaterials.end();
}

void AnalyticsSystem::AddUnlockedRaw(const std::string& rawMaterialId) {
  _unlockedRawMaterials.push_back(rawMaterialId);
}

void AnalyticsSystem::SetMaxEmployeeHired(int employeeHired) {
  // Only a strictly greater count is stored: after 5, both 5 and 4 are logged and leave it at 5.
  if (employeeHired > _maxEmployeeHiredSent) {
    _maxEmployeeHiredSent = employeeHired;
  } else {
    Log::Error("[AnalyticsSystem] employeeHired (" + std::to_string(employeeHired) +
               ") cannot be less than the previous value (" +
               std::to_string(_maxEmployeeHiredSent) + ")");
  }
}

Value AnalyticsSystem::GenerateSaveModel() const {
  AnalyticsPersistentData data;
  for (const auto& [id, total] : _cumulativeEvents) {
    data.DailyEvents.insert_or_assign(
        id, DailyPersistentData{id, total.Name, total.Value, total.Parameters, total.Categories});
  }
  data.DaysSinceFirstSession = _cachedDaysSinceSession;
  data.UnlockedRawMaterials = _unlockedRawMaterials;
  data.MaxEmployeeHiredSent = _maxEmployeeHiredSent;
  data.QuestBatchesSent = _questBatchesSent;
  return ToValue(data);
}

void AnalyticsSystem::LoadSaveModel(const Value& saved) {
  AnalyticsPersistentData data;
  FillFromSaved(saved, data);
  // SendDailyEvent adds to what is there, so without this a load would count running totals on top
  // of the saved ones.
  _cumulativeEvents.clear();
  for (const auto& [id, total] : data.DailyEvents) {
    // The saved EventId isn't passed on; the rebuilt event brings the id it is filed under.
    SendDailyEvent(core::DesignDaily(total.Name, total.Parameters, total.Categories, total.Value));
  }
  _cachedDaysSinceSession = data.DaysSinceFirstSession;
  _unlockedRawMaterials = data.UnlockedRawMaterials;
  _maxEmployeeHiredSent = data.MaxEmployeeHiredSent;
  _questBatchesSent = data.QuestBatchesSent;
}

void AnalyticsService::SendAnalytic(const std::string& eventName, const Categories& categories,
                                    std::optional<float> value) {
  // A given 0 is sent as 0; only an absent value becomes the day number.
  float sent = value.value_or(static_cast<float>(_sessionsSystem->GetDaysSinceFirstSession()));
  _analyticsSystem->SendEvent(core::DesignEvent(eventName, {}, categories, sent));
}

void AnalyticsService::SendDailyAnalytic(const std::string& eventName, const Categories& categories,
                                         float value) {
  _analyticsSystem->SendDailyEvent(core::DesignDaily(eventName, {}, categories, value));
}

void AnalyticsService::SendVideoAnalytic(const std::string& eventName, const std::string& vipId) {
  if (!_videosSystem->HasNoAds()) SendAnalytic(eventName, {"Video", vipId});
}

void AnalyticsService::SendInfluencerAnalytic(const std::string& eventName,
                                              const std::string& influencerId) {
  // Event "Seen" of influencer "inf1" goes out as "inf1_Seen", with the day number as its value.
  SendAnalytic(influencerId + "_" + eventName, {"Influencers", influencerId});
}

void AnalyticsInstaller::InstallBindings(Container& container) const {
  container.Single<AnalyticsSystem, AnalyticsSystem, IAnalyticsSystem>();
  // The system also takes part as a game service and a save part because it holds state; the
  // service has none.
  container.Role<AnalyticsSystem, core::IGameService>("analytics");
  container.Role<AnalyticsSystem, core::ISavePart>("analyticsPersistentData");
  container.Single<AnalyticsService, IAnalyticsService>();
}

}  // namespace ambervine::shell
