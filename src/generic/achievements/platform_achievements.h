#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace ambervine::generic {

/// How far the player is with an achievement, as the platform's game services tell it.
struct PlatformAchievement {
  std::string nativeId;
  bool isCompleted = false;
  double percentCompleted = 0;
};

/// The achievements of the platform's game services. A desktop has none, and nobody is signed in
/// there. All answers come later, on the main thread.
class PlatformAchievements {
 public:
  using OnReported = std::function<void(bool isOk)>;
  /// None when they couldn't be loaded.
  using OnLoaded = std::function<void(std::optional<std::vector<PlatformAchievement>>)>;

  virtual ~PlatformAchievements() = default;
  virtual bool IsSignedIn() const { return false; }
  virtual void Load(OnLoaded) {}
  virtual void ReportProgress(const std::string& /*nativeId*/, double /*percent*/, OnReported) {}
  /// Only some services count steps.
  virtual void Increment(const std::string& /*nativeId*/, int /*steps*/, OnReported) {}
};

}  // namespace ambervine::generic
