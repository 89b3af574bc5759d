#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class Animator;
class Collider;
class Scenes;
}  // namespace ambervine

namespace ambervine::world {

/// The animator of its object opens and closes it.
class DoorView final : public Component {
 public:
  static constexpr const char* OPEN_ANIM = "open";
  static constexpr const char* CLOSE_ANIM = "close";
  void Open() { Play(OPEN_ANIM); }
  void Close() { Play(CLOSE_ANIM); }

 private:
  void Play(const char* state) const;
};

/// Opens a door while anything is in front of it, in the volume of its collider.
class DoorSensor final : public Component {
 public:
  std::string activatorLayer = "Characters";  // of the colliders for which it opens
  // Those of its object, when they aren't set.
  Ref<Collider> areaCollider;
  Ref<DoorView> view;

  void OnInitialize() override;
  void OnFixedStep() override;

 private:
  void Refresh();
  Inject<Scenes> _scenes;
  std::vector<Ref<Collider>> _activators;
};

}  // namespace ambervine::world
