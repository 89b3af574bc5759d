#pragma once

#include <string>

#include "engine/base/ref.h"
#include "engine/container/inject.h"

namespace ambervine {
class SceneObject;
class Scenes;
class View;
}  // namespace ambervine

namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::tutorial {

class TargetableService;

/// Finds what scripts name.
class TargetFinderService final {
 public:
  /// In this order: what has the name for its key (`Targetable`); a zone by its id, which answers
  /// what a finger can tap of it; an element of the interface; any other object. The last two may
  /// be told from others by the names above them: "NotBuiltMenu/build". Only what is there to be
  /// seen counts, the topmost first; else none.
  Ref<SceneObject> FindTarget(const std::string& name) const;

 private:
  Ref<SceneObject> FindZone(const std::string& id) const;
  Ref<SceneObject> FindElement(const std::string& path) const;
  Ref<SceneObject> FindObject(const std::string& path) const;

  Inject<Scenes> _scenes;
  Inject<TargetableService> _targetables;
  Inject<View> _view;
  Inject<zones::IZonesSystem> _zones{Need::Optional};
};

}  // namespace ambervine::tutorial
