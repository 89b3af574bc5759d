#include "engine/view/stage.h"

#include "engine/base/clock.h"

namespace ambervine {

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
