#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/behaviour/behaviour_action.h"
#include "engine/container/inject.h"

namespace ambervine::core {
class ISoundService;
}

namespace ambervine::ui {
class IFilteredInputModule;
}

namespace ambervine::tutorial {

class TutorialController;

// What the states of a tutorial's graph do. The graph stands on the object of the tutorial's
// controller.

/// A step that the tutorial can go on at, if a derived one says so.
struct ResumableTutorialStep : BehaviourAction {
  GraphValue<int> tutorialStep{-1, ""};
  void OnEnter() override { Finish(); }
  virtual bool ShouldResume() const { return false; }
  /// The player leaves the rest out: what must be there afterwards is made.
  virtual void SkipTutorialStep() {}
};
RECORD(ResumableTutorialStep);

struct TutorialAction : BehaviourAction {
 protected:
  TutorialController& Controller() const;
};
RECORD(TutorialAction);

/// The tutorial's end. Its progress is `SetTutorialProgress`' matter.
struct FinishTutorial : TutorialAction {
  std::function<void()> finishCallback;
  void OnEnter() override;
  virtual void DoFinishTutorial();

 private:
  Inject<ui::IFilteredInputModule> _input;
};
RECORD(FinishTutorial);

/// Lets the player touch one object only. What he does is sent to the graph as "OnTouchHandled" or
/// "OnTouchUnhandled".
struct FilterInput final : TutorialAction {
  GraphValue<std::string> clickableObject{"fdsagdfhgfdhdgasd", ""};  // no object has this name
  std::vector<GraphValue<std::string>> clickableWithoutCallbackObjects;
  void OnEnter() override;

 private:
  Inject<ui::IFilteredInputModule> _input;
};
RECORD(FilterInput);

struct UnfilterInput final : TutorialAction {
  void OnEnter() override;

 private:
  Inject<ui::IFilteredInputModule> _input;
};
RECORD(UnfilterInput);

struct PlaySound final : TutorialAction {
  GraphValue<std::string> soundName;
  void OnEnter() override;

 private:
  Inject<core::ISoundService> _sounds;
};
RECORD(PlaySound);

struct SetTutorialProgress final : TutorialAction {
  GraphValue<int> progressLevel;
  void OnEnter() override;
};
RECORD(SetTutorialProgress);

/// Tells analytics how far the player has come.
struct TrackTutorialStep final : TutorialAction {
  GraphValue<int> tutorialStep;
  void OnEnter() override;
};
RECORD(TrackTutorialStep);

}  // namespace ambervine::tutorial
