#pragma once

#include "engine/view/camera.h"
#include "engine/view/view.h"

namespace ambervine {

/// Whether the player sees that place of the world now.
inline bool IsInView(const View& view, const Vector3& place) {
  Ref<Camera> camera = view.MainCamera();
  return camera && Rect{{0, 0}, view.Size()}.Contains(camera->WorldToScreen(place));
}

}  // namespace ambervine
