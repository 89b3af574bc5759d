#pragma once

#include <string>

#include "engine/base/log.h"
#include "engine/base/type_key.h"
#include "engine/container/inject.h"
#include "engine/objects/scenes.h"

namespace ambervine::world {

class SceneFinderService {
 public:
  /// The T of the active object with this tag; none, with an error in the log, when it is missing.
  template <class T>
  Ref<T> FindImplementationWithTag(const std::string& tag) const {
    Ref<SceneObject> object = _scenes->FindByTag(tag);
    Ref<T> found = object ? object->Get<T>() : nullptr;
    if (!found) {
      Log::Error("FATAL: Unable to find gameobject with tag " + tag +
                 (object ? " with type " + std::string(KeyOf<T>()->name) : ""));
    }
    return found;
  }

 private:
  Inject<Scenes> _scenes;
};

}  // namespace ambervine::world
