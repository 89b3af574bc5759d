#pragma once

#include <functional>
#include <string>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "kernel/server/calls.h"

namespace ambervine {
class Behaviour;
}

namespace ambervine::core {
class IAnalyticsProvider;
}

namespace ambervine::kernel {
class GameDynamicModel;
class UserModel;
struct GameSettings;
}  // namespace ambervine::kernel

namespace ambervine::tutorial {

/// Beside a tutorial's controller: may forbid it.
class ITutorialCondition {
 public:
  virtual ~ITutorialCondition() = default;
  virtual bool CanEnableTutorial() const = 0;
};

/// A tutorial whose steps are the states of a behaviour graph, and whose progress the server keeps.
/// It goes on at the state that the player had come to. Its graph waits, switched off, until then.
class TutorialController : public Component {
 public:
  static constexpr int COMPLETED_PROGRESS_LEVEL = 100000;
  Ref<Behaviour> fsm;
  std::string tutorialId;
  std::function<void()> finishCallback;

  std::string progressId() const { return "tutorial_" + tutorialId; }
  /// The steps that analytics know of.
  std::string trackingProgressId() const { return "tutorial_track_" + tutorialId; }
  bool isRunning() const { return _isRunning; }

  bool CanBeEnabled() const;
  /// With no state to go on at, it is completed at once.
  void Enable();
  /// Ends it where it is.
  void Disable();
  virtual void ResetTutorial() {}
  /// Leaves out the steps that are left.
  virtual void SkipTutorial();

  int GetProgress() const;  // -1 before the first step
  int GetTrackingProgress() const;
  // Both answer whether the server was asked to keep it. Progress only grows.
  bool SetProgress(int level);
  bool SetTrackingProgress(int level);
  bool IsTutorialCompleted() const { return GetProgress() == COMPLETED_PROGRESS_LEVEL; }
  void TrackTutorialCompletion() const;
  /// Tells analytics of all steps up to this one, each once.
  void TrackStep(int step);

  /// Takes away the player's filter, and tells that he has done it.
  void Finish();

 private:
  /// The state that it goes on at; empty for none. The graph's end is told to call this back.
  std::string PrepareStates();
  void OnFinished();
  void Stop();
  void SetRunning(bool isRunning);
  void Send(const std::string& id, int level) const;

  bool _isRunning = false;
  kernel::Calls _calls;
  Inject<core::IAnalyticsProvider> _analytics;
  Inject<kernel::GameDynamicModel> _data;
  Inject<kernel::GameSettings> _settings;
  Inject<kernel::UserModel> _user;
};

}  // namespace ambervine::tutorial
