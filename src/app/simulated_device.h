#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/records/record.h"
#include "engine/view/view.h"

namespace ambervine::app {

enum class eScreenOrientation { Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight };
ENUM_NAMES(eScreenOrientation, Portrait, PortraitUpsideDown, LandscapeLeft, LandscapeRight);

/// The part of a screen that nothing hides, in pixels from its upper left corner.
struct PixelArea {
  float x = 0, y = 0;
  float width = 0, height = 0;  // 0: all of it
};
RECORD(PixelArea);

struct OrientationData {
  eScreenOrientation orientation = eScreenOrientation::Portrait;
  PixelArea SafeArea;
};
RECORD(OrientationData);

/// A device whose screen the program can stand for, with its notch and round corners. The list is
/// `content/settings/devices.json`.
struct SimulatedDeviceData {
  std::string deviceName;
  int width = 0, height = 0;  // pixels, as one holds it upright
  std::vector<OrientationData> orientationData{{eScreenOrientation::Portrait, {}},
                                               {eScreenOrientation::PortraitUpsideDown, {}},
                                               {eScreenOrientation::LandscapeLeft, {}},
                                               {eScreenOrientation::LandscapeRight, {}}};
  std::string notes;

  View::Device Portrait() const { return Held(eScreenOrientation::Portrait); }
  View::Device PortraitUpsideDown() const { return Held(eScreenOrientation::PortraitUpsideDown); }
  View::Device LandscapeLeft() const { return Held(eScreenOrientation::LandscapeLeft); }
  View::Device LandscapeRight() const { return Held(eScreenOrientation::LandscapeRight); }
  View::Device Held(eScreenOrientation orientation) const;
};
RECORD(SimulatedDeviceData);

std::vector<SimulatedDeviceData> SimulatedDevices();
/// "Phone", or "Phone,LandscapeLeft". None for an unknown one.
std::optional<View::Device> FindDevice(std::string_view name);

}  // namespace ambervine::app
