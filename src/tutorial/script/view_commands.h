#pragma once

#include <string>

#include "engine/base/math.h"
#include "tutorial/script/txt_command_targetable.h"

namespace ambervine {
class Clock;
}

namespace ambervine::ui {
class IPlaceMarker;
}

namespace ambervine::world {
class CameraService;
class ISelectService;
struct WorldFxSettings;
}  // namespace ambervine::world

namespace ambervine::tutorial {

// What the player sees of the city. The camera stays locked until CAMERA UNLOCK. Where the screen
// has room it never zooms, and what is in sight is marked instead.

/// CAMERA UNLOCK
/// CAMERA LOCK [target [time [offset]]]             follows the target; the time isn't used
/// CAMERA CENTER target [time [offset]] [NO_WAIT] [NO_MARK]
/// CAMERA ZOOM factor [time [offset]] [NO_WAIT]     from 0, the nearest, to 1
class TxtCommandCamera final : public TxtCommandTargetable {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  Inject<world::CameraService> _camera;
  Inject<ui::IPlaceMarker> _places;
  std::string _action, _targetName;
  float _time = 0, _zoom = 1;
  Vector3 _offset{0, 0, 0};
  bool _shouldWait = true, _shouldMark = true;
};

/// FILTER name: only what is called that can be touched from now on.
class TxtCommandFilterInput final : public TxtCommandBase {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  Inject<world::CameraService> _camera;
  Inject<world::ISelectService> _selection;
  std::string _objectName;
};

/// PARTICLE PLAY effect target [offset]: one of the city's effects, such as "money_collect".
class TxtCommandParticle final : public TxtCommandTargetable {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  void Play();

  Inject<world::WorldFxSettings> _effects;
  std::string _action, _effect, _targetName;
  Vector3 _offset{0, 0, 0};
};

}  // namespace ambervine::tutorial
