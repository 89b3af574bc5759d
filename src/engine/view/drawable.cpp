/*
 * Pairs each enabling with `Enter` and each disabling with `Leave`, so overrides must call these.
 */
#include "engine/view/drawable.h"

#include "engine/view/stage.h"

namespace ambervine {

void Drawable::OnEnable() {
  _stage->Enter(*this);
}

void Drawable::OnDisable() {
  _stage->Leave(*this);
}

}  // namespace ambervine
