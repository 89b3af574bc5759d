#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine {
class Preferences;
}

namespace ambervine::kernel {

/// The machine that the game runs on, as the server knows it.
class Device {
 public:
  std::string Name() const;
  std::string Model() const;
  /// Made up at the first start and kept in the preferences.
  std::string UniqueIdentifier() const;
  /// A desktop has no advertising id; its model stands in.
  std::string AdvertisingId() const { return Model(); }

 private:
  Inject<Preferences> _preferences;
};

}  // namespace ambervine::kernel
