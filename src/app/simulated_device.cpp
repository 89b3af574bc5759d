/*
 * Reads the list of known devices and turns an entry, held in some orientation, into a screen size
 * with the margins that are hidden. The list is read anew for each search.
 */
#include "app/simulated_device.h"

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "engine/storage/files.h"

namespace ambervine::app {

RECORD_FIELDS(PixelArea, x, y, width, height)
RECORD_FIELDS(OrientationData, orientation, SafeArea)
RECORD_FIELDS(SimulatedDeviceData, deviceName, width, height, orientationData, notes)

View::Device SimulatedDeviceData::Held(eScreenOrientation orientation) const {
  // The sizes in the list are for upright holding, so lying down swaps them: 1125x2436 becomes
  // 2436x1125. The safe area is measured on the screen as it is held, which is why the swap comes
  // first.
  View::Device device{{width, height}};
  const bool isUpright = orientation == eScreenOrientation::Portrait ||
                         orientation == eScreenOrientation::PortraitUpsideDown;
  if (!isUpright) std::swap(device.pixels.x, device.pixels.y);
  auto held = std::ranges::find(orientationData, orientation, &OrientationData::orientation);
  // An orientation without an entry hides nothing.
  if (held == orientationData.end()) return device;
  const PixelArea& safe = held->SafeArea;
  device.left = safe.x;
  device.top = safe.y;
  // What the safe area leaves over at the far side: 2436 wide with an area from 132 that is 2172
  // wide leaves 132 at the right. A width of 0 means no limit, and the margin keeps its default.
  if (safe.width > 0) device.right = device.pixels.x - safe.x - safe.width;
  if (safe.height > 0) device.bottom = device.pixels.y - safe.y - safe.height;
  return device;
}

std::vector<SimulatedDeviceData> SimulatedDevices() {
  // Without the file the list is empty, and no name is found.
  auto text = ReadFile(FindContentFolder() / "settings" / "devices.json");
  return FromJson<std::vector<SimulatedDeviceData>>(text.value_or("[]"));
}

std::optional<View::Device> FindDevice(std::string_view name) {
  // Without a comma both bounds fall back to the length of the name, so the part after it is empty
  // and means Portrait. "Phone,LandscapeLeft" splits at 5.
  const std::size_t comma = std::min(name.find(','), name.size());
  const std::string_view held = name.substr(std::min(comma + 1, name.size()));
  for (const SimulatedDeviceData& device : SimulatedDevices()) {
    if (device.deviceName != name.substr(0, comma)) continue;
    if (held.empty()) return device.Portrait();
    for (const auto& [orientation, value] :
         EnumNamesOf(static_cast<eScreenOrientation*>(nullptr))) {
      if (orientation == held) return device.Held(value);
    }
  }
  return std::nullopt;
}

}  // namespace ambervine::app
