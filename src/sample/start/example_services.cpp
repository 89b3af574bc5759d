/*
 * Counts new buildings towards an achievement, hands a frame rate to the kernel and makes two
 * numbered notifications.
 */
#include "sample/start/example_services.h"

#include "engine/base/wall_clock.h"
#include "generic/buildings/buildings_events_dispatcher.h"
#include "kernel/boot/kernel.h"

namespace ambervine::sample {

void TownAchievement::OnCreate() {
  // Each event adds 20 percent, so the fifth brings the sum to 100.
  constexpr int kPercent = 20;
  _created = _messageBus->Subscribe<generic::BuildingCreatedEvent>(
      [this](const auto&) { _achievements->AddProgress(kId, kPercent); });
}

void SetupTargetFrameRate::OnCreate() {
  _kernel->frameRate = frameRate;
}

std::vector<liveops::PendingNotification> TestNotificationGenerator::GenerateNotifications() {
  std::vector<liveops::PendingNotification> notifications;
  for (int i = 0; i < 2; ++i) {
    std::string number = std::to_string(i);
    // The due time grows with the index: `TITLE_0` is due 5 seconds from now, `TITLE_1` 10
    // seconds.
    notifications.push_back({"TITLE_" + number, "SUBTITLE_" + number, "TEST_" + number,
                             _clock->UtcNow() + std::chrono::seconds(5 * (i + 1))});
  }
  return notifications;
}

}  // namespace ambervine::sample
