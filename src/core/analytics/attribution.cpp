/*
 * Runs the startup steps for attribution, push messaging and launch tracking, and reads the player
 * figures for attribution reports. TaskAttribution starts AttributionSystem while no session is on
 * record, then completes at once. The system goes on by itself, sending the device's attribution
 * id to the server at intervals until the user model holds a campaign or the time is used up.
 */
#include "core/analytics/attribution.h"

#include "core/analytics/analytics_providers.h"
#include "core/analytics/analytics_settings.h"
#include "core/startup/push_messaging_controller.h"
#include "engine/base/if_there.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_static_model.h"
#include "kernel/user/user_calls.h"
#include "kernel/user/user_controller.h"
#include "kernel/user/user_model.h"

namespace ambervine::core {

void AttributionSystem::Initialize() {
  // Stopping the old routine first means that a second call restarts the tries instead of running
  // two loops side by side.
  _tries.Stop();
  _tries = StartRoutine(TryDoingAttribution());
}

void AttributionSystem::Dispose() {
  _tries.Stop();
}

Routine AttributionSystem::TryDoingAttribution() {
  auto remaining = _gameDynamicModel->GetVariableLong(TRY_TO_ATTRIBUTE_GAME_VARIABLE, 0);
  // The campaign is read afresh after each pause. With 45 seconds allowed, remaining goes 45, 15,
  // -15, so requests are due at 0 and 30 seconds; 0 allows none.
  while (remaining > 0 && _userModel->campaign.empty()) {
    std::string id = _attributionProvider->GetAttributionId();
    if (!id.empty()) {
      _calls.Send<kernel::CallResolveAttribution>([&](auto& call) {
        call.AttributionId(id);
        call.ResolveTestAB(1);
      });
    }
    // An empty id uses up its turn as well, so a device without one can't keep the loop going for
    // good.
    remaining -= kSecondsBetweenTries;
    co_await Seconds(kSecondsBetweenTries);
  }
}

void TaskInitializeAttribution::DoStart() {
  _attributionProvider->Initialize();
  Complete();
}

void TaskStartAttribution::DoStart() {
  _attributionProvider->StartAnalytics();
  Complete();
}

void TaskInitializePushMessaging::DoStart() {
  _controller->Initialize(IfThere(this, [this] { Complete(); }));
}

void TaskTrackAppLaunch::DoStart() {
  _analyticsProvider->SetUserId(_gameData->LocalUserId());
  // The user id goes out even when analytics are off; only the resources depend on the setting.
  if (_user->isfirstSessionOfDay && _settings->areAnalyticsEnabled()) SendResources();
  Complete();
}

void TaskTrackAppLaunch::SendResources() {
  EventParameters amounts;
  for (const auto& [id, resource] : _gameData->resources) {
    amounts.emplace_back(id, std::to_string(_userController->GetResourceAmount(id)));
  }
  _appAnalytics->SendWithParameters(DesignEvent("SESSION", std::move(amounts), {}, 0.0f));
}

void TaskAttribution::DoStart() {
  auto* sessions = _gameDynamicModel->statistics.Get("NUM_SESSIONS");
  // A missing record counts as no sessions yet.
  if (!sessions || sessions->GetIntValue() == 0) _attributionSystem->Initialize();
  Complete();
}

int AttributionStatisticsCollector::Int(const std::string& statistic) const {
  auto* record = _gameDynamicModel->statistics.Get(statistic);
  return record ? record->GetIntValue() : 0;
}

float AttributionStatisticsCollector::Float(const std::string& statistic) const {
  auto* record = _gameDynamicModel->statistics.Get(statistic);
  return record ? record->GetFloatValue() : 0;
}

std::string AttributionPlayerTagCollector::GetPlayerTag1() const {
  return _player->player_tag_1();
}

}  // namespace ambervine::core
