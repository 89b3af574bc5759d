#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "tutorial/script/txt_command_base.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::world {
class CameraService;
class ISelectService;
}  // namespace ambervine::world

namespace ambervine::tutorial {

/// WAIT seconds, of game time.
class TxtCommandWait final : public TxtCommandBase {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;
  bool IsStep() const override { return true; }

 private:
  float _time = 0;
};

/// WAIT_EVENT event [lock] [CHECK_HISTORY]: with "true" for the lock the player can touch nothing.
/// An event that was sent before the command began counts only with CHECK_HISTORY.
class TxtCommandWaitEvent final : public TxtCommandBase, public ITxtEventReceiver {
 public:
  eLockType BlockType() const override { return eLockType::None; }
  void Parse(const std::string& line) override;
  Routine Process() override;
  void OnEvent(const std::string& name) override { _isReached |= name == _event; }

 private:
  Inject<ITxtEventService> _events;
  Inject<world::CameraService> _camera;
  Inject<world::ISelectService> _selection;
  std::string _event;
  bool _locksInput = false, _checksHistory = false, _isReached = false;
};

/// WAIT_MULTI_EVENT event1 event2 ...: until one of them is sent.
class TxtCommandWaitMultipleEvents final : public TxtCommandBase, public ITxtEventReceiver {
 public:
  eLockType BlockType() const override { return eLockType::None; }
  void Parse(const std::string& line) override;
  Routine Process() override;
  void OnEvent(const std::string& name) override;

 private:
  Inject<ITxtEventService> _eventService;
  std::vector<std::string> _events;
  bool _isReached = false;
};

}  // namespace ambervine::tutorial
