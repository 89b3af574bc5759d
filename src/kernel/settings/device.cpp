/*
 * Describes the machine by what uname tells, with fixed names if that fails, and by a stored
 * random id.
 */
#include "kernel/settings/device.h"

#include <sys/utsname.h>

#include "engine/crypto/crypto.h"
#include "engine/storage/preferences.h"

namespace ambervine::kernel {

std::string Device::Name() const {
  utsname system{};
  return uname(&system) == 0 ? system.sysname : "Desktop";
}

std::string Device::Model() const {
  utsname system{};
  return uname(&system) == 0 ? system.machine : "PC";
}

std::string Device::UniqueIdentifier() const {
  constexpr const char* key = "device_id";
  // Only the first call draws 16 bytes, kept as 32 hexadecimal digits.
  if (!_preferences->Has(key)) {
    _preferences->SetText(key, crypto::ToHex(crypto::RandomBytes(16)));
  }
  return _preferences->GetText(key);
}

}  // namespace ambervine::kernel
