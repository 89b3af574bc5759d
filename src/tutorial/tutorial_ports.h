#pragma once

#include <string>

#include "core/game/game_service.h"
#include "engine/records/value.h"

namespace ambervine::tutorial {

// What the world root and the save document use of the tutorials. A port does nothing until its
// owner binds the real one.

struct ITutorialsSystem : core::IGameService {
  virtual void UpdateTutorialVisuals() {}
  /// Answers whether it has begun: another one may run, or it was done before.
  virtual bool TryStartTutorial(const std::string& /*tutorialId*/) { return false; }
  /// Names the city's bounds for how far the player has come.
  virtual std::string GetCurrentCameraId() const { return ""; }
};

/// Events that tutorial scripts wait for, such as "ZONE/BUILD/FINISHED/S01_ROOM".
class ITxtEventService {
 public:
  virtual ~ITxtEventService() = default;
  virtual void SendEvent(const std::string& /*name*/) {}
};

class ITutorialProgressService {
 public:
  virtual ~ITutorialProgressService() = default;
  virtual bool IsCompleted(const std::string& /*tutorialId*/) const { return false; }
  virtual void LoadPersistentData(const Value&) {}
  virtual Value GeneratePersistentData() const { return {}; }
};

}  // namespace ambervine::tutorial
