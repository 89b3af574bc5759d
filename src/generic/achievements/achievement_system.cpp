/*
 * Turns the game's achievement ids into the platform's, sends progress there and answers questions
 * from the list that was loaded last. A confirmed change is first told on the message bus, then
 * the list is loaded anew, so the queries show it once that load has succeeded.
 */
#include "generic/achievements/achievement_system.h"

#include <algorithm>

#include "engine/base/if_there.h"

namespace ambervine::generic {

void AchievementSystem::RefreshAchievements(std::function<void()> onRefreshed) {
  if (!_platform->IsSignedIn()) return;
  _platform->Load(IfThere(this, [this, onRefreshed = std::move(onRefreshed)](auto achievements) {
    // A failed load keeps the former list and drops onRefreshed.
    if (!achievements) return;
    _achievements = std::move(achievements);
    if (onRefreshed) onRefreshed();
  }));
}

std::string AchievementSystem::FindNativeId(const std::string& id) const {
  return id.empty() || !_platform->IsSignedIn() ? "" : _container->GetAchivementNativeId(id);
}

const PlatformAchievement* AchievementSystem::FindAchievement(const std::string& id) const {
  std::string nativeId = FindNativeId(id);
  if (nativeId.empty() || !_achievements) return nullptr;
  // The pointer leads into _achievements, which the next successful load replaces, so callers must
  // not keep it.
  auto found = std::ranges::find(*_achievements, nativeId, &PlatformAchievement::nativeId);
  return found == _achievements->end() ? nullptr : &*found;
}

bool AchievementSystem::IsUnlocked(const std::string& id) const {
  const PlatformAchievement* achievement = FindAchievement(id);
  return achievement && achievement->isCompleted;
}

double AchievementSystem::GetProgress(const std::string& id) const {
  const PlatformAchievement* achievement = FindAchievement(id);
  return achievement ? achievement->percentCompleted : 0;
}

bool AchievementSystem::Unlock(const std::string& id) {
  std::string nativeId = FindNativeId(id);
  if (nativeId.empty()) return false;
  // The 100 is a percentage, which completes the achievement in one report.
  _platform->ReportProgress(nativeId, 100, IfThere(this, [this, id, nativeId](bool isOk) {
                              if (!isOk) return;
                              _messageBus->Notify(AchievementUnlockedEvent(id, nativeId));
                              RefreshAchievements();
                            }));
  return true;
}

bool AchievementSystem::AddProgress(const std::string& id, int delta) {
  std::string nativeId = FindNativeId(id);
  if (nativeId.empty()) return false;
  SendProgress(nativeId, delta, IfThere(this, [this, id, nativeId, delta](bool isOk) {
                 if (!isOk) return;
                 _messageBus->Notify(AchievementProgressUpdatedEvent(id, nativeId, delta));
                 RefreshAchievements([this, id] {
                   // This runs after the reload, so GetProgress sees the new value: 95 percent
                   // plus a confirmed 5 gives 100 and leads to Unlock. Unlock refreshes without a
                   // follow-up, which ends the chain.
                   if (GetProgress(id) >= 100) Unlock(id);
                 });
               }));
  return true;
}

}  // namespace ambervine::generic
