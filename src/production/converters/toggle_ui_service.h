#pragma once

#include "engine/container/inject.h"

namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::production {

/// Whether the widgets over the kitchen stations are to be seen; not when the game starts.
class ToggleUIService final {
 public:
  bool IsConvertersUIVisible() const { return _isConvertersUIVisible; }
  void ToggleConvertersUI();

 private:
  Inject<zones::IZonesSystem> _zones;
  bool _isConvertersUIVisible = false;
};

}  // namespace ambervine::production
