#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"
#include "kernel/boot/task.h"

namespace ambervine::tutorial {

class ITutorialEventsListener;
class ITutorialsSystem;
class ITxtEventService;
class TxtCommandEngine;

/// From now on tutorials may begin, and the first one that can does.
class TaskTryStartTutorial final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<ITutorialsSystem> _tutorials;
};

/// The developers' panel "Tutorials": starts one, or plays any script.
class TutorialShortcuts final : public DeveloperPanel {
 public:
  TutorialShortcuts() : DeveloperPanel("Tutorials") {}

 private:
  void Draw() override;

  Inject<ITutorialsSystem> _tutorials;
  Inject<ITxtEventService> _events;
  Inject<TxtCommandEngine> _engine;
  Listeners<ITutorialEventsListener> _listeners;
  std::string _id = "NEW_TUT_INITIAL_1";
  std::string _event = "ClientReceived";
  std::string _script = "SPAWN OSSERY S01_COUNTER\nMOVE OSSERY S01_KITCHEN_CONVERTER__NIGIRI\n";
};

}  // namespace ambervine::tutorial
