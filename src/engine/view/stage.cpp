/*
 * Holds bare pointers, so whatever enters has to leave before it is destroyed; they stay in the
 * order of entering, and that decides which camera is the main one.
 */
#include "engine/view/stage.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/view/camera.h"

namespace ambervine {

Camera* Stage::MainCamera() const {
  auto found = std::ranges::find_if(_cameras, [](const Camera* one) { return !one->picture; });
  return found == _cameras.end() ? nullptr : *found;
}

double Stage::Time() const {
  return _clock.Time();
}

void Stage::Enter(Drawable& drawable) {
  _drawables.push_back(&drawable);
  ++_changes;
}

void Stage::Leave(Drawable& drawable) {
  std::erase(_drawables, &drawable);
  ++_changes;
}

}  // namespace ambervine
