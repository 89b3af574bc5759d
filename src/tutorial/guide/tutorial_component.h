#pragma once

#include <string>

namespace ambervine::tutorial {

/// What a tutorial needs and brings. It is bound under the tutorial's id, in the order in which
/// tutorials are tried, in `tutorial_catalogue.cpp`. Conditions are easier said in `TutorialRules`.
/// They are asked at the start, when a screen closes and when another tutorial has ended. Whoever
/// brings about one of them otherwise calls `ITutorialsSystem::TryStartTutorial`.
class TutorialComponent {
 public:
  virtual ~TutorialComponent() = default;
  virtual bool ShouldStart() const = 0;
  /// Whether it counts as done without being played.
  virtual bool ShouldBeCompleted() const { return false; }
  /// Before its script begins.
  virtual void OnStart() {}
  /// Before it counts as completed.
  virtual void OnComplete() {}
  /// A place for which it promises to pay what the player lacks.
  virtual std::string PromisedZone() const { return ""; }
};

/// For a lesson without conditions.
class DefaultTutorialComponent : public TutorialComponent {
 public:
  bool ShouldStart() const override { return true; }
};

}  // namespace ambervine::tutorial
