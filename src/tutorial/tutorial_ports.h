#pragma once

#include <string>

namespace ambervine::tutorial {

// What other domains use of the tutorials. A port does nothing until its
// owner binds the real one.

class ITutorialsSystem {
 public:
  virtual ~ITutorialsSystem() = default;
  virtual void UpdateTutorialVisuals() {}
  virtual bool IsAnyTutorialRunning() const { return false; }
  /// Answers whether it has begun: another one may run, or it was done before.
  virtual bool TryStartTutorial(const std::string& /*tutorialId*/) { return false; }
  /// Starts the first one whose conditions hold now.
  virtual void TryStartAnyTutorial() {}
  virtual bool IsRunning(const std::string& /*tutorialId*/) const { return false; }
  /// Names the city's bounds for how far the player has come.
  virtual std::string GetCurrentCameraId() const { return ""; }
  virtual bool IsTutorialRunning(const std::string& /*tutorialId*/) const { return false; }
};

/// Events that tutorial scripts wait for, such as "ZONE/BUILD/FINISHED/S01_ROOM".
class ITxtEventService {
 public:
  virtual ~ITxtEventService() = default;
  virtual void SendEvent(const std::string& /*name*/) {}
};

/// What a running tutorial holds back: "LOCK_CLEAN_TABLE" and so on.
class ITutorialsFlagsService {
 public:
  virtual ~ITutorialsFlagsService() = default;
  virtual bool HasFlag(const std::string& /*flag*/) const { return false; }
};

class ITutorialProgressService {
 public:
  virtual ~ITutorialProgressService() = default;
  /// Without tutorials the player has none before him.
  virtual bool IsCompleted(const std::string& /*tutorialId*/) const { return true; }
  /// Whether this player gets tutorials at all.
  virtual bool CanDoTutorials() const { return true; }
};

}  // namespace ambervine::tutorial
