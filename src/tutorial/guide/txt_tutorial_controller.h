#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine {
class Assets;
}

namespace ambervine::tutorial {

class ITutorialProgressService;
class ITutorialsSystem;
class ITxtEventService;
class TutorialComponent;
class TxtCommandEngine;

/// One tutorial: its conditions, and its script, `content/tutorials/<id>.txt`.
class TxtTutorialController final {
 public:
  explicit TxtTutorialController(std::string id);

  const std::string& Id() const { return _id; }
  bool IsCompleted() const;
  bool ShouldStart() const;
  bool ShouldBeCompleted() const;
  std::string PromisedZone() const;
  /// Plays the script. Its end completes the tutorial that runs.
  void StartTutorial();
  void Complete();
  /// Tells the script of an event.
  void Event(const std::string& name) const;

 private:
  std::string _id;
  Inject<TutorialComponent> _component;
  Inject<Assets> _assets;
  Inject<ITutorialProgressService> _progress;
  Inject<ITutorialsSystem> _tutorials;
  Inject<ITxtEventService> _events;
  Inject<TxtCommandEngine> _engine;
};

}  // namespace ambervine::tutorial
