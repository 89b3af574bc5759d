#pragma once

#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::ui {

/// An element of the header that the pieces of a currency fly to. It gives a little jump
/// for each but the last.
class ResourceEffectTarget : public Component {
 public:
  virtual void OnResourceElementReaches(double amount, int index, int totalCount);
  /// With the number of pieces when the last one lands, then once more with 0.
  virtual void OnAllResourceElementsReached(int /*totalCount*/) {}
  /// Counts up to a balance that has already changed.
  virtual void ChangeValueWithTween(double /*targetValue*/, float /*duration*/) {}

 private:
  Inject<Tweens> _tweens;
};

}  // namespace ambervine::ui
