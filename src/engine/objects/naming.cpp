/*
 * Reads a path from its end: the last name must be the object's own, and the rest is tried on each
 * ancestor in turn, so levels may be skipped.
 */
#include "engine/objects/naming.h"

#include "engine/objects/scene_object.h"

namespace ambervine {

bool IsCalled(const SceneObject& object, std::string_view path) {
  auto slash = path.rfind('/');
  bool isAlone = slash == std::string_view::npos;
  if (object.Name() != path.substr(isAlone ? 0 : slash + 1)) return false;
  if (isAlone) return true;
  for (Ref<SceneObject> above = object.Parent(); above; above = above->Parent()) {
    if (IsCalled(*above, path.substr(0, slash))) return true;
  }
  return false;
}

}  // namespace ambervine
