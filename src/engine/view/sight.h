#pragma once

#include <optional>

#include <glm/geometric.hpp>

#include "engine/view/camera.h"
#include "engine/view/view.h"

namespace ambervine {

/// Whether the player sees that place of the world now.
inline bool IsInView(const View& view, const Vector3& place) {
  Ref<Camera> camera = view.MainCamera();
  return camera && Rect{{0, 0}, view.Size()}.Contains(camera->WorldToScreen(place));
}

/// How much softer than beside one's ear a sound from there is, in decibels: one hears from the
/// middle of the picture. None: it isn't heard, since the place isn't seen.
inline std::optional<float> FindLoudness(const View& view, const Vector3& place) {
  constexpr float kPerMetre = -0.5f;
  if (!IsInView(view, place)) return std::nullopt;
  const Vector3 listener = view.MainCamera()->ScreenToGround(view.Size() / 2.0f);
  return kPerMetre * glm::distance(place, listener);
}

}  // namespace ambervine
