#pragma once

#include <initializer_list>
#include <string>

namespace ambervine::tutorial {

// What everybody else uses of the tutorials.

class TxtTutorialController;

/// Decides which tutorial runs. There is one at a time.
class ITutorialsSystem {
 public:
  virtual ~ITutorialsSystem() = default;
  /// None runs before this.
  virtual void Enable() {}
  /// The one that runs, or null.
  virtual TxtTutorialController* ActiveTutorial() const { return nullptr; }
  bool IsAnyTutorialRunning() const { return ActiveTutorial() != nullptr; }
  virtual bool IsRunning(const std::string& /*tutorialId*/) const { return false; }
  /// Whether it runs or was done.
  virtual bool HasBegun(const std::string& /*tutorialId*/) const { return true; }
  /// Whether a tutorial has promised to pay what the player lacks to build this place.
  virtual bool IsPromised(const std::string& /*zoneId*/) const { return false; }
  /// Answers whether it has begun: another one may run, or it was done before.
  virtual bool TryStartTutorial(const std::string& /*tutorialId*/) { return false; }
  /// The first of them that can begin.
  bool TryStartTutorial(std::initializer_list<const char*> tutorialIds) {
    for (const char* id : tutorialIds) {
      if (TryStartTutorial(std::string(id))) return true;
    }
    return false;
  }
  /// The same a frame later, for what happens by a tap that may also open a screen. The tutorial
  /// then waits until that is closed.
  virtual void TryStartTutorialSoon(const std::string& /*tutorialId*/) {}
  /// The first one of all whose conditions hold now.
  virtual bool TryStartAnyTutorial() { return false; }
  virtual void TryStartAnyTutorialSoon() {}
  virtual void CompleteActiveTutorial() {}
  /// The city's bounds and its clouds, for how far the player has come.
  virtual void UpdateTutorialVisuals() {}
  /// Names the city's bounds for how far the player has come.
  virtual std::string GetCurrentCameraId() const { return ""; }
};

/// Which tutorials the player has done.
class ITutorialProgressService {
 public:
  virtual ~ITutorialProgressService() = default;
  /// Without tutorials the player has none before him.
  virtual bool IsCompleted(const std::string& /*tutorialId*/) const { return true; }
  /// The restaurant is open: until then the first lessons show how it works.
  bool HasRestaurantOpened() const { return IsCompleted("NEW_TUT_INITIAL_3"); }
  virtual void Complete(const std::string& /*tutorialId*/) {}
  /// Whether this player gets tutorials at all.
  virtual bool CanDoTutorials() const { return true; }
  bool ShouldCompleteTutorials() const { return !CanDoTutorials(); }
  /// Not while the player is led from one screen to another.
  virtual bool CanStartTutorial() const { return true; }
};

/// What a running tutorial holds back: "LOCK_CLEAN_TABLE" and so on.
class ITutorialsFlagsService {
 public:
  virtual ~ITutorialsFlagsService() = default;
  virtual bool HasFlag(const std::string& /*flag*/) const { return false; }
  virtual void SetFlag(const std::string& /*flag*/) {}
  virtual void ClearFlag(const std::string& /*flag*/) {}
  /// Clears them all.
  virtual void Dispose() {}
};

/// Waits for events. It may add and remove listeners while it hears of one.
class ITxtEventReceiver {
 public:
  virtual ~ITxtEventReceiver() = default;
  virtual void OnEvent(const std::string& name) = 0;
};

/// What happens in the game, for the scripts of tutorials that wait for it, such as
/// "ZONE/BUILD/FINISHED/S01_ROOM".
class ITxtEventService {
 public:
  virtual ~ITxtEventService() = default;
  virtual void AddListener(ITxtEventReceiver& /*receiver*/) {}
  virtual void RemoveListener(ITxtEventReceiver& /*receiver*/) {}
  virtual void SendEvent(const std::string& /*name*/) {}
  /// Whether it was sent since the game's scene began.
  virtual bool HasBeenFired(const std::string& /*name*/) const { return false; }
};

}  // namespace ambervine::tutorial
