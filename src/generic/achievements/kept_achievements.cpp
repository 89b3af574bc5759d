/*
 * Keeps a table of percentages as JSON text in the preferences and plays the part of a platform
 * service on top of it. Changes are written at once, while the answers to callers come a frame
 * later through a routine.
 */
#include "generic/achievements/kept_achievements.h"

#include <algorithm>
#include <utility>

#include "core/startup/authentication_system.h"
#include "engine/records/json.h"
#include "engine/routines/routines.h"
#include "engine/storage/preferences.h"

namespace ambervine::generic {

bool KeptAchievements::IsSignedIn() const {
  return _authentication->IsAuthenticated();
}

std::string KeptAchievements::Key() const {
  // The user id in the key keeps the achievements of different accounts apart.
  return "Achievements_" + _authentication->GetUserId();
}

KeptAchievements::Percents KeptAchievements::Read() const {
  std::string kept = _preferences->GetText(Key());
  return kept.empty() ? Percents() : FromJson<Percents>(kept);
}

// The function is taken by value, so the suspended routine owns it after the caller's temporary is
// gone.
Routine KeptAchievements::Answer(std::function<void()> answer) {
  co_await NextFrame();
  answer();
}

void KeptAchievements::Load(OnLoaded onLoaded) {
  std::vector<PlatformAchievement> achievements;
  for (const auto& [id, percent] : Read()) achievements.push_back({id, percent >= 100, percent});
  _routines->Start(Answer([onLoaded = std::move(onLoaded), achievements = std::move(achievements)] {
    onLoaded(achievements);
  }));
}

void KeptAchievements::ReportProgress(const std::string& nativeId, double percent,
                                      OnReported onReported) {
  Percents percents = Read();
  percents[nativeId] = std::clamp(percent, 0.0, 100.0);
  _preferences->SetText(Key(), ToJson(percents));
  _routines->Start(Answer([onReported = std::move(onReported)] { onReported(true); }));
}

void KeptAchievements::Increment(const std::string& nativeId, int steps, OnReported onReported) {
  // ReportProgress does the limiting: 95 kept plus 10 steps makes 105, stored as 100.
  ReportProgress(nativeId, Read()[nativeId] + steps, std::move(onReported));
}

}  // namespace ambervine::generic
