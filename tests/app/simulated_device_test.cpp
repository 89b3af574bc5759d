/*
 * Checks that in each of four orientations a simulated device's safe area fits the view, and that
 * devices are found by name.
 */
#include "app/simulated_device.h"

#include <algorithm>

#include <gtest/gtest.h>

#include "engine/engine.h"

namespace ambervine::app {
namespace {

TEST(SimulatedDevice, HasItsScreenByItsName) {
  Engine engine;
  for (const SimulatedDeviceData& device : SimulatedDevices()) {
    for (const View::Device& held : {device.Portrait(), device.PortraitUpsideDown(),
                                     device.LandscapeLeft(), device.LandscapeRight()}) {
      engine.view.ShowAsOn(held);
      const Rect safe = engine.view.SafeArea();
      EXPECT_GE(std::min(safe.position.x, safe.position.y), 0) << device.deviceName;
      EXPECT_LE(safe.End().x, engine.view.Size().x) << device.deviceName;
      EXPECT_GT(safe.size.y, 0.8f * engine.view.Size().y) << device.deviceName;
    }
  }
  // By name alone the 96 is at the top; with LandscapeLeft it moves to the left. An unknown
  // orientation or a bare size finds nothing.
  EXPECT_EQ(FindDevice("LongPhone")->top, 96);
  EXPECT_EQ(FindDevice("LongPhone,LandscapeLeft")->left, 96);
  EXPECT_FALSE(FindDevice("LongPhone,Sideways"));
  EXPECT_FALSE(FindDevice("1080x1920"));
}

}  // namespace
}  // namespace ambervine::app
