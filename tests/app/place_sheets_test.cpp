/*
 * Opens the sheets of places in grown cities and measures where the camera, the place and the
 * sheet end up. The fixture loads a played save into a window of a given shape, and the tests
 * compare positions before and after a sheet is opened, closed, changed in shape or tapped. What
 * is expected depends on whether the window is wider than it is high: wide windows keep the map's
 * view for the player, tall ones move the camera with each sheet. Positions are read after the
 * engine has run for a while, since camera and sheets take time to settle.
 */
#include <string>
#include <tuple>

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

#include "app/start.h"
#include "ui/listeners/select_listener.h"
#include "ui/navigation/navigation_service.h"
#include "ui/services/places_in_sight.h"
#include "ui/services/ui_camera_service.h"
#include "ui/zones/menu/zone_menu.h"
#include "world/camera/camera_service.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/zones_events_listener.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

using testing::Values;

/// The sheets of a grown city's places, in a window of this size.
class PlaceSheets : public testing::TestWithParam<std::tuple<const char*, Vector2>> {
 protected:
  PlaceSheets() {
    PutSave(folder.GetPath(), PlayedSave(std::get<0>(GetParam())));
    // The game is made here and not as a plain member, because the save has to lie in the folder
    // first. The window gets its shape before the arrival, so the city is entered in the size
    // under test.
    start.emplace(folder.GetPath(), 2);
    start->engine.view.SetShape(std::get<1>(GetParam()));
    start->Arrive();
    start->engine.RunFor(1);
  }
  void Open(zones::ZoneController& zone) {
    // Reports the click to the zones' listeners without a tap, so a place that is out of view can
    // be opened too. The wait lets camera and sheet come to rest.
    start->Get<zones::IZonesEventsListenerProxy>().OnZoneClicked(zone);
    start->engine.RunFor(1.2);
  }
  Vector2 MiddleOf(const zones::ZoneController& zone) {
    auto& places = start->Get<ui::PlacesInSight>();
    return places.AreaOf(places.Find(zone.Model().id).value()).Center();
  }
  // The point of the world under the middle of the window, which serves as the measure of where
  // the camera looks.
  Vector3 View() { return start->Get<world::CameraService>().ViewportToWorldPoint({0.5f, 0.5f}); }

  TemporaryFolder folder;
  std::optional<Start> start;
};

TEST_P(PlaceSheets, LeaveTheirPlaceInSight) {
  auto& ui = start->Get<ui::AmbervineUISystem>();
  const Vector2 size = start->engine.view.Size();
  const Vector3 before = View();
  int opened = 0;
  for (auto* zone : start->Get<zones::IZonesSystem>().FindAll<zones::AmbervineZoneController>()) {
    if (!zone->IsUnlocked() || !zone->AmbervineView()) continue;
    bool isPhone = size.x < size.y;
    if (isPhone && zone->Model().staticModel.zoneType == "Warehouse") continue;  // its list is long
    SCOPED_TRACE(zone->Model().id);
    Open(*zone);
    if (!ui.TopMostMenu()) continue;  // such as a plot, which has none
    Vector2 middle = MiddleOf(*zone);
    EXPECT_TRUE((Rect{{0, 0}, size}.Contains(middle))) << middle.x << ", " << middle.y;
    EXPECT_FALSE(start->engine.view.IsOverInterface(middle)) << middle.x << ", " << middle.y;
    // In a wide window the sheets with odd numbers stay open, so the next place is opened while
    // one is up; the even ones are closed. This tries both ways of leaving a sheet. In a tall
    // window the count isn't touched and each sheet is closed.
    if (size.x > size.y && ++opened % 2 == 1) continue;  // the next one takes its turn
    // A loop, because more than one menu may be open over the map.
    while (ui.TopMostMenu()) {
      start->player.PressBack();
      start->engine.RunFor(0.6);
    }
  }
  if (size.x > size.y) {
    // After an odd number of sheets the last is still open, and this closes it. However many were
    // opened in between, the view must be back where it was before the first.
    start->player.PressBack();
    start->engine.RunFor(0.6);
    EXPECT_LT(glm::distance(before, View()), 0.2f) << "the player has his view again";
  }
}

TEST_P(PlaceSheets, LeaveTheMapWhereThePlayerWasLed) {
  const Vector2 size = start->engine.view.Size();
  if (size.x < size.y) return;  // there the camera moves with each sheet
  start->engine.input.Press(size / 3.0f);
  start->engine.Frame();
  // Drags the map in small moves with a frame for each, 30 further every time, so the last lies 19
  // * 30 = 570 from where it was pressed.
  for (int step = 0; step < 20; ++step) {
    start->engine.input.MoveTo(size / 3.0f + Vector2(0, 30 * step));
    start->engine.Frame();
  }
  start->engine.input.Release();
  // Lets the map come to rest, or its own movement would be measured as part of the navigation.
  start->engine.RunFor(1);
  const Vector3 before = View();
  start->Get<ui::NavigationService>().Navigate("", "", "QUEST",
                                               ui::NavigationConstants::TARGET_TYPE_TIP_JAR);
  start->engine.RunFor(1.5);
  const Vector3 shown = View();
  // If the player were not led far enough away, returning to the old view and staying at the new
  // one could not be told apart below.
  ASSERT_GT(glm::distance(before, shown), 1);
  Open(*start->Get<zones::IZonesSystem>().FindFirst<zones::AmbervineZoneController>(
      [](const auto& zone) { return zone.Model().id.ends_with("_COUNTER"); }));
  start->player.PressBack();
  start->engine.RunFor(1.2);
  EXPECT_LT(glm::distance(View(), shown), 0.2f);
}

TEST_P(PlaceSheets, StayNearTheirPlaceWhenTheWindowChanges) {
  auto* counter = start->Get<zones::IZonesSystem>()
                      .Find<zones::AmbervineZoneController>(
                          [](const auto& zone) { return zone.Model().id.ends_with("_COUNTER"); })
                      .front();
  auto& camera = start->Get<ui::UICameraService>();
  camera.ZoomTo(0.9f);
  start->engine.RunFor(1);
  // Read back once the camera has settled, since the factor reached is what has to be restored,
  // whether or not it is exactly 0.9.
  const float zoom = camera.ZoomFactor();
  Open(*counter);
  // The same sheet stays open through wide, tall and very wide shapes, so it has to adapt again
  // and again and not just when it opens.
  for (const Vector2& shape : {Vector2(1280, 960), Vector2(540, 960), Vector2(3072, 960),
                               Vector2(1120, 960), Vector2(1707, 960)}) {
    SCOPED_TRACE(shape.x);
    start->engine.view.SetShape(shape);
    start->engine.RunFor(2);
    const Vector2 size = start->engine.view.Size();
    auto* menu = start->Get<ui::AmbervineUISystem>().TopMostMenu();
    ASSERT_TRUE(menu);
    const ui::Widget* sheet = menu->PartOfWindow();
    // Wide windows give the sheet a part of the window, tall ones give null. At 540 by 960 there
    // is nothing to measure, and the round ends here.
    ASSERT_EQ(sheet != nullptr, shape.x > shape.y);
    if (!sheet) continue;
    auto& places = start->Get<ui::PlacesInSight>();
    const Rect place = places.AreaOf(places.Find(counter->Model().id).value());
    EXPECT_TRUE((Rect{{0, 0}, size}.Contains(place.Center())));
    // Shrinking by a negative amount widens the place by 60, so an overlap in width means that the
    // sheet is close by even if the two do not touch.
    EXPECT_GT(place.Shrunk(-60).Overlap(sheet->GetRect(size)).size.x, 0) << "near";
    EXPECT_FALSE(start->engine.view.IsOverInterface(place.Center()));
  }
  start->player.PressBack();
  start->engine.RunFor(1);
  EXPECT_NEAR(camera.ZoomFactor(), zoom, 0.01f) << "as it was";
}

TEST_P(PlaceSheets, StandStillWhenAnImprovementIsChosen) {
  const Vector2 size = start->engine.view.Size();
  if (size.x < size.y) return;  // there they stand on the window's lower edge
  int chosen = 0;
  for (const char* place : {"_CONVERTER__NIGIRI", "_COUNTER", "_TABLE_01", "_PARKING"}) {
    SCOPED_TRACE(place);
    Open(*start->Get<zones::IZonesSystem>().FindFirst<zones::AmbervineZoneController>(
        [&](const auto& zone) { return zone.Model().id.ends_with(place); }));
    auto* menu = start->Get<ui::AmbervineUISystem>().TopMostMenu();
    // The topmost menu may be missing or of another kind. Such places are passed over, as are
    // sheets without improvements.
    Ref<ui::ZoneMenu> sheet = menu ? menu->Object().Get<ui::ZoneMenu>() : nullptr;
    if (sheet && sheet->improvements.Count() > 0) {
      const Vector2 before = sheet->improvements.GetRect(size).position;
      start->engine.input.Tap(sheet->improvements[0].GetRect(size).Center());
      start->engine.RunFor(1);
      EXPECT_TRUE(sheet->detail.IsShown());
      // The detail appears in the sheet, yet the list may not move by more than 1, or the next
      // improvement would slip away from under the pointer.
      EXPECT_NEAR(sheet->improvements.GetRect(size).position.y, before.y, 1);
      ++chosen;
    }
    start->player.PressBack();
    start->engine.RunFor(0.6);
  }
  // Guards against an empty success: at least two of the four places must have had an improvement
  // to choose.
  EXPECT_GT(chosen, 1);
}

// Two saves times three windows make six runs of each test. In the tall window, 540 by 960, two of
// the tests return at once.
INSTANTIATE_TEST_SUITE_P(Grown, PlaceSheets,
                         testing::Combine(Values("vantry-113-minutes", "pellavy-55-minutes"),
                                          Values(Vector2(1707, 960), Vector2(3415, 960),
                                                 Vector2(540, 960))));

}  // namespace
}  // namespace ambervine::app
