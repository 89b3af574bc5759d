#include "generic/achievements/achievement_system.h"

#include <algorithm>

namespace ambervine::generic {

void AchievementSystem::RefreshAchievements(std::function<void()> onRefreshed) {
  if (!_platform->IsSignedIn()) return;
  _platform->Load([self = Ref<AchievementSystem>(this),
                   onRefreshed = std::move(onRefreshed)](auto achievements) {
    if (!self || !achievements) return;
    self->_achievements = std::move(achievements);
    if (onRefreshed) onRefreshed();
  });
}

std::string AchievementSystem::FindNativeId(const std::string& id) const {
  return id.empty() || !_platform->IsSignedIn() ? "" : _container->GetAchivementNativeId(id);
}

const PlatformAchievement* AchievementSystem::FindAchievement(const std::string& id) const {
  std::string nativeId = FindNativeId(id);
  if (nativeId.empty() || !_achievements) return nullptr;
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
  _platform->ReportProgress(nativeId, 100,
                            [self = Ref<AchievementSystem>(this), id, nativeId](bool isOk) {
                              if (!self || !isOk) return;
                              self->_messageBus->Notify(AchievementUnlockedEvent(id, nativeId));
                              self->RefreshAchievements();
                            });
  return true;
}

bool AchievementSystem::AddProgress(const std::string& id, int delta) {
  std::string nativeId = FindNativeId(id);
  if (nativeId.empty()) return false;
  SendProgress(nativeId, delta,
               [self = Ref<AchievementSystem>(this), id, nativeId, delta](bool isOk) {
                 if (!self || !isOk) return;
                 self->_messageBus->Notify(AchievementProgressUpdatedEvent(id, nativeId, delta));
                 self->RefreshAchievements([self, id] {
                   if (self->GetProgress(id) >= 100) self->Unlock(id);
                 });
               });
  return true;
}

}  // namespace ambervine::generic
