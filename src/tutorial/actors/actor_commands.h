#pragma once

#include <optional>
#include <string>

#include "tutorial/script/txt_command_targetable.h"

namespace ambervine::tutorial {

class DummiesSystem;

// Who plays in scripts. Places are looked up when the script is launched; what comes into being
// later isn't found.

/// SPAWN actor place: nothing when he is there already.
class TxtCommandSpawn final : public TxtCommandTargetable {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  Inject<DummiesSystem> _actors;
  std::string _actorId;
};

/// DESPAWN actor
class TxtCommandDespawn final : public TxtCommandBase {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  Inject<DummiesSystem> _actors;
  std::string _actorId;
};

/// MOVE actor place [NO_WAIT]: walks there.
class TxtCommandMove final : public TxtCommandTargetable {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  Inject<DummiesSystem> _actors;
  std::string _actorId;
  bool _shouldWait = true;
};

/// TELEPORT place anything actor: the word between them isn't read.
class TxtCommandTeleport final : public TxtCommandTargetable {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  Inject<DummiesSystem> _actors;
  std::string _actorId;
};

/// ANIMATE actor animation [seconds] [rotation]: a name with spaces stands in double quotes; the
/// rotation, in degrees around x, y and z, may also come alone.
class TxtCommandAnimate final : public TxtCommandBase {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  Inject<DummiesSystem> _actors;
  std::string _actorId, _animation;
  float _duration = 0;
  std::optional<Vector3> _rotation;
};

}  // namespace ambervine::tutorial
