/*
 * Starts the whole application in one of three cities, raises the zones level by level and checks
 * what a player would meet there: free ways for walkers and vehicles, touches that open a fitting
 * menu, and vehicles that come and go outside the view. The fixture puts its own event services
 * and zone menus into the Game scene before the start, then travels and waits until the wanted
 * city is being played. BuildUpTo changes the scene and scans the ways anew, so blocks, places and
 * ways must be collected after it, once per level. The tests put what they find into one set of
 * sentences, which the fixture's destructor expects to be empty.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <set>

#include <glm/geometric.hpp>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/application.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/scenery/thing.h"
#include "engine/space/colliders.h"
#include "engine/space/ground.h"
#include "liveops/events/rotating_events_system.h"
#include "people/vehicles/parking_zone.h"
#include "shell/game/game_root.h"
#include "shell/screens/ui_ports.h"
#include "ui/player.h"
#include "ui/travel/travel_ui_service.h"
#include "world/camera/camera_service.h"
#include "world/city/city_system.h"
#include "world/city/city_view.h"
#include "world/selection/select_service.h"
#include "world/world_ports.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/table_seats.h"
#include "zones/queue/queue_view.h"
#include "zones/slots/slot_view.h"
#include "zones/suppliers/suppliers_zone.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

// Gives the trial a running event whatever the day, so that TravelToEventCity has somewhere to go.
// The city named here has to be the one that the constructor and the list of test values use.
struct Festival final : world::ICityRotatingEventsService,
                        liveops::IRotatingEventsPersistenceService {
  bool HasEvent() const override { return true; }
  std::string EventCityId() const override { return "LOMERRY_03"; }
  std::string GetCurrentEventID() const override { return "LOMERRY_FESTIVAL"; }
};

/// Tells whose menu was opened, instead of opening it.
struct Menus final : ui::IZoneMenus {
  // Keeps just the last id. Whoever wants to know what a single touch opened must clear it first.
  void Open(const std::string& /*screen*/, const std::string& id) override { opened = id; }
  std::string opened;
};

constexpr const char* kCity = "the city";  // what belongs to no zone
using Points = std::vector<Vector3>;

/// Who walks between the places of these zones.
struct Crew {
  std::string name;
  // Parts of zone ids, found anywhere in the id, so one entry can take in many zones. "_WAREHOUSE"
  // belongs to two crews, and its places are tried with both.
  std::vector<const char*> zones;
};
const Crew kCrews[] = {{"waiters", {"_ROOM", "_TABLE", "_DESK", "_COUNTER"}},
                       {"cooks", {"_KITCHEN", "_WAREHOUSE"}},
                       {"farmers", {"1_PATCH", "2_PATCH", "3_PATCH", "_WAREHOUSE"}}};

/// Each city as it is seen at each level.
class EachCity : public testing::TestWithParam<const char*> {
 protected:
  // The replacements are registered before Start(), so that the Game scene has them from the
  // moment it comes up.
  EachCity() {
    engine.scenes.Extend("Game", [this](Scene& scene) {
      scene.Services().Instance<world::ICityRotatingEventsService>(festival).Instead();
      scene.Services().Instance<liveops::IRotatingEventsPersistenceService>(festival).Instead();
      scene.Services().Instance<ui::IZoneMenus>(menus).Instead();
    });
    application.Start();
    // The travel service lives in the Game scene, so the first city has to be up before anything
    // is asked of it.
    player.WaitUntil([this] { return player.IsHome() && !engine.scenes.IsLoaded("Splash"); }, 30);
    const std::string city = GetParam();
    auto& travel = Get<ui::TravelUIService>();
    // "VANTRY_01" matches neither line: that trial stays where the game begins, and the wait below
    // confirms that this is the right city.
    if (city == "PELLAVY_02") travel.TravelToNextCity(true);
    if (city == "LOMERRY_03") travel.TravelToEventCity();
    player.WaitUntil(
        [&] {
          // Must come first: Get() uses the Game scene without checking that it exists, and during
          // the journey it may be gone.
          if (!engine.scenes.IsLoaded("Game") || !player.IsHome()) return false;
          const world::City* here = Get<world::CitySystem>().CurrentLoadedCity();
          return here && here->staticModel.id == city && Get<shell::IGameRoot>().IsPlaying();
        },
        60);
  }
  // Runs even when an ASSERT has left the test early, so the faults gathered until then are still
  // reported.
  ~EachCity() override {
    engine.scenes.NotifyQuit();
    EXPECT_THAT(faults, testing::IsEmpty());
  }
  template <class T>
  T& Get() {
    return engine.scenes.Find("Game")->Services().Get<T>();
  }
  std::vector<zones::AmbervineZoneController*> Zones() {
    return Get<zones::IZonesSystem>().FindAll<zones::AmbervineZoneController>();
  }
  /// Answers false when no zone has that many.
  bool BuildUpTo(int level) {
    // Becomes true when at least one zone rose. If the highest zone ends at level 5, the call for
    // 5 answers true and the call for 6 false, which ends the loops over the levels. Zones already
    // at their top are passed over.
    bool isNew = false;
    // The list is taken once, so a zone that first appears while others rise has to wait for the
    // next call.
    for (zones::AmbervineZoneController* zone : Zones()) {
      while (zone->Model().level < level && !zone->IsAtMaxLevel()) {
        zone->LevelUp();
        isNew = true;
      }
    }
    // The scan comes last, after the engine has run on a little with the new levels; otherwise
    // ways would be sought in the city of the level before.
    engine.RunFor(0.1);
    engine.ways.Scan();
    return isNew;
  }
  static std::string OwnerOf(const SceneObject& object) {
    // An object below no ZoneView belongs to kCity, a name that contains none of the crews' zone
    // parts.
    auto zone = object.GetInParents<zones::ZoneView>();
    return zone ? zone->id : kCity;
  }

  /// Where those stand who work there.
  Points PlacesOf(const Crew& crew) {
    Points places;
    for (const auto& slot : engine.scenes.FindAll<zones::SlotView>()) {
      const std::string owner = OwnerOf(slot->Object());
      if (std::ranges::any_of(crew.zones, [&](const char* zone) {
            return owner.find(zone) != std::string::npos;
          })) {
        places.push_back(slot->Object().Position());
        auto* seat = dynamic_cast<const zones::TableSeatSlotView*>(slot.Get());
        if (seat) places.push_back(seat->WaiterTransform->Position());  // who cleans stands there
      }
    }
    return places;
  }

  /// What stands so high that nobody steps over it, and so low that nobody passes below. Plants
  /// don't count: who keeps off their beds may brush them.
  struct Block {
    std::string owner;
    Bounds bounds;
  };
  // Takes the shapes that reach into the heights between the two limits. For 0.5 to 1.4, a step
  // from 0 to 0.4 is left out, a counter from 0 to 0.9 is taken, and a sign from 2 to 3 is left
  // out.
  std::vector<Block> Blocks(float from, float to) {
    std::vector<Block> blocks;
    for (const Ref<Thing>& thing : engine.scenes.FindAll<Thing>()) {
      // What drives or is carried has no lasting place, so it can't count as standing in the way.
      if (thing->isDriving || thing->isCarried || !thing->model) continue;
      const std::string owner = OwnerOf(thing->Object());
      if (owner.find("_PLOT_") != std::string::npos) continue;
      for (const Shape& shape : thing->model->shapes) {
        const Bounds bounds = shape.GetBounds().MovedBy(thing->Object().Position());
        if (bounds.max.y > from && bounds.min.y < to) blocks.push_back({owner, bounds});
      }
    }
    return blocks;
  }
  /// Where things grow, without the edges.
  std::vector<Block> Beds() {
    constexpr float kEdge = 0.15f;
    std::vector<Block> beds;
    for (const auto& obstacle : engine.scenes.FindAll<Obstacle>()) {
      // The bed shrinks by the edge on all four sides: one of 1 by 2 metres keeps halves of 0.35
      // and 0.85. A bed no wider than 0.3 has nothing left and is dropped below.
      const Vector3 half(obstacle->size.x / 2 - kEdge, 0, obstacle->size.y / 2 - kEdge);
      const Vector3 place = obstacle->Object().Position();
      if (obstacle->kind == Barrier::Soft && std::min(half.x, half.z) > 0) {
        beds.push_back({OwnerOf(obstacle->Object()), {place - half, place + half}});
      }
    }
    return beds;
  }
  /// Names what a body of such a width meets; both ends of the way are free.
  void ExpectFree(const std::string& who, const Points& way, const std::vector<Block>& blocks,
                  float halfWidth, float ends) {
    constexpr float kStep = 0.1f;
    // A way without a stretch can't meet anything, and front() and back() need at least one point.
    if (way.size() < 2) return;
    for (std::size_t i = 1; i < way.size(); ++i) {
      const float length = glm::distance(way[i - 1], way[i]);
      // Two equal points give a length of 0, so the loop body, which divides by the length, isn't
      // entered.
      for (float at = 0; at < length; at += kStep) {
        const Vector3 place = way[i - 1] + (way[i] - way[i - 1]) * (at / length);
        // Measured in a straight line from the first and the last point, not along the way. With
        // ends of 0 nothing is left out, as no distance is below 0.
        if (glm::distance(place, way.front()) < ends || glm::distance(place, way.back()) < ends) {
          continue;
        }
        for (const Block& block : blocks) {
          const auto& [low, high] = block.bounds;
          // A quick test against the widened box, before the exact one. Heights don't matter here,
          // since Blocks has already chosen by them.
          if (place.x < low.x - halfWidth || place.x > high.x + halfWidth ||
              place.z < low.z - halfWidth || place.z > high.z + halfWidth) {
            continue;  // nearly all of them
          }
          const Vector3 nearest = glm::clamp(place, block.bounds.min, block.bounds.max);
          // Rounds the corners of the widened box. With a half width of 0.4, a place 0.35 off a
          // corner in both directions passes the test above but is 0.49 away, so it is free. With
          // a half width of 0, just places on or inside the block count.
          if (std::hypot(nearest.x - place.x, nearest.z - place.z) > halfWidth) continue;
          const Vector3 middle = (block.bounds.min + block.bounds.max) / 2.0f;
          // The text names the block and not the place on the way, so many ways through the same
          // block make one fault in the set.
          faults.insert(who + " through " + block.owner + " at " + std::to_string(middle.x) + ", " +
                        std::to_string(middle.z));
          // One fault per way is enough; whatever lies behind it shows up once this one is gone.
          return;
        }
      }
    }
  }

  /// Guests come from their cars and go back to them where no car drives.
  void ExpectSafeGuests(const std::string& who, people::ParkingZoneController& parking,
                        const std::vector<Block>& blocks) {
    constexpr float kApart = 0.6f;  // half a car and half a guest
    const Vector3 head = parking.Queue().View()->GetQueueWorldPosition(0);
    std::vector<Block> lanes;
    for (int spot = 0; spot < parking.GetTotalSpots(); ++spot) {
      for (const Points& way : {parking.CreatePathToEnterParkingSpot(spot, head),
                                parking.CreatePathToExitParking(spot)}) {
        for (std::size_t i = 1; i < way.size(); ++i) {
          // Each stretch becomes the box around its two points. A straight one along an axis is a
          // line without width, which kApart widens to 1.2 metres; a slanted one from (0, 0) to
          // (2, 3) blocks that whole rectangle.
          lanes.push_back({"a lane", {glm::min(way[i - 1], way[i]), glm::max(way[i - 1], way[i])}});
        }
      }
    }
    const Points tables = PlacesOf({"guests", {"_TABLE"}});
    for (int spot = 0; spot < parking.GetTotalSpots(); ++spot) {
      Points way = parking.CreatePathFromSpotToSideway(spot);
      // Each spot sends its guests home from another place, starting over when the places run out:
      // with 4 places, spot 5 uses place 1. There has to be at least one.
      const Way home = engine.ways.Find(tables[spot % tables.size()], way.front());
      // Sought before the insertion below, while back() is still the end of the path from the car.
      const Way in = engine.ways.Find(way.back(), tables[0]);
      way.insert(way.end(), in.points.begin(), in.points.end());
      for (const Points& each : {way, home.points}) {
        // Near furniture the ends are left free, as guests start and stop right beside something.
        // The lanes get no such allowance: a guest mustn't stand in one even at the ends.
        ExpectFree(who, each, blocks, 0, 0.6f);
        ExpectFree(who, each, lanes, kApart, 0);
      }
    }
  }

  // Both come before the engine and are therefore destroyed after it, since its scene works with
  // these very objects. The application and the player hold on to the engine and so come after it.
  Festival festival;
  Menus menus;
  LogCapture log;
  Engine engine;
  Application application{engine};
  ui::Player player{engine};
  std::set<std::string> faults;
};

TEST_P(EachCity, HasWaysThatLeadThroughNothing) {
  for (int level = 1; BuildUpTo(level); ++level) {
    const std::string suffix = " (level " + std::to_string(level) + ")";
    const auto inRoom = Blocks(0.5f, 1.4f), inStreet = Blocks(0.15f, 1), beds = Beds();
    for (const Crew& crew : kCrews) {
      const Points places = PlacesOf(crew);
      // Too few places would let the loops below pass without having tried much.
      ASSERT_GT(places.size(), 5u) << crew.name;
      for (std::size_t i = 0; i < places.size(); ++i) {
        // Three strides stand in for all pairs. With 20 places, place 18 is joined with places 1,
        // 5 and 17.
        for (std::size_t step : {3u, 7u, 19u}) {
          const Way way = engine.ways.Find(places[i], places[(i + step) % places.size()]);
          if (way.HasError()) faults.insert(crew.name + suffix + " can't reach a place");
          ExpectFree(crew.name + suffix, way.points, inRoom, 0, 0.6f);
          ExpectFree(crew.name + suffix + " step", way.points, beds, 0, 0.6f);
        }
      }
    }
    for (auto* parking : Get<zones::IZonesSystem>().FindAll<people::ParkingZoneController>()) {
      const Vector3 head = parking->Queue().View()->GetQueueWorldPosition(0);
      for (int spot = 0; spot < parking->GetTotalSpots(); ++spot) {
        ExpectFree("cars" + suffix, parking->CreatePathToEnterParkingSpot(spot, head), inStreet,
                   0.4f, 0);
        ExpectFree("leaving cars" + suffix, parking->CreatePathToExitParking(spot), inStreet, 0.4f,
                   0);
      }
      const Transform from =
          Get<world::CitySystem>().CurrentLoadedCity()->View->VehiclesSpawnPoint->World();
      Points street = parking->CreatePathFromStreet(from.position);
      street.push_back(head);
      const Vector3 ahead = from.rotation * Vector3(0, 0, 1);
      // 0.95 is the cosine of about 18 degrees: a car may set off that far from where it faces at
      // the spawn point, but no further.
      if (glm::dot(glm::normalize(street[1] - street[0]), ahead) < 0.95f) {
        faults.insert("cars arrive turned aside");
      }
      ExpectFree("arriving cars" + suffix, street, inStreet, 0.4f, 0);
      ExpectSafeGuests("guests" + suffix, *parking, inRoom);
    }
    for (const auto& yard : engine.scenes.FindAll<zones::SuppliersZoneView>()) {
      ExpectFree("lorries" + suffix, yard->LorryWay(), inStreet, 0.45f, 0);
    }
  }
}

TEST_P(EachCity, OpensWhatIsTouched) {
  auto& listener = Get<world::ISelectServiceEventsListener>();
  auto& camera = Get<world::CameraService>().Camera();
  auto& zones = Get<zones::IZonesSystem>();
  auto standsIn = [&](const std::string& inner, const std::string& outer) {
    // Climbs from the inner zone to its parents until it meets the outer one. A zone stands in
    // itself, and an unknown inner id gives false.
    const zones::ZoneController* zone = zones.Find(inner);
    while (zone && zone->Model().id != outer) zone = zone->Hierarchy->ParentZone();
    return zone != nullptr;
  };
  for (int level = 1; BuildUpTo(level); ++level) {
    std::set<std::string> reached;
    for (const Ref<Thing>& thing : engine.scenes.FindAll<Thing>()) {
      if (!thing->model || thing->Object().Layer() != world::SelectService::LAYER_MASK_NAME)
        continue;
      for (const Shape& shape : thing->model->shapes) {
        const Vector3 top = thing->Object().Position() + shape.place + Vector3(0, shape.size.y, 0);
        std::vector<Ref<SceneObject>> touched;
        // Looks from the camera through the spot on the screen where the top appears, as a finger
        // would. Whatever stands in front is hit too, and touched[0] is taken as what the player
        // sees.
        for (const RayHit& hit :
             CastRay(engine.scenes, camera.ScreenToRay(camera.WorldToScreen(top)),
                     world::SelectService::LAYER_MASK_NAME)) {
          touched.push_back(hit.collider->Object());
        }
        if (touched.empty()) continue;
        menus.opened.clear();
        listener.OnSceneObjectSelected(touched);
        const std::string seen = OwnerOf(*touched[0]);
        reached.insert(menus.opened);
        // A touch may open the zone itself, one around it or one within it: a table may open its
        // room. Just a menu from elsewhere is a fault.
        if (seen != kCity && !menus.opened.empty() && !standsIn(menus.opened, seen) &&
            !standsIn(seen, menus.opened)) {
          faults.insert(seen + " opens " + menus.opened);
        }
      }
    }
    for (const zones::AmbervineZoneController* zone : Zones()) {
      const std::string& id = zone->Model().id;
      const bool hasScreen = std::ranges::none_of(
          std::array{"PLOT", "WORKSTATION", "DESK"},
          [&](const char* part) { return id.find(part) != std::string::npos; });
      // The set starts empty at each level, so a zone that grows in front of another and hides it
      // is noticed at that level.
      if (hasScreen && zone->IsUnlocked() && !reached.contains(id)) {
        faults.insert(id + " can't be touched at level " + std::to_string(level));
      }
    }
  }
}

TEST_P(EachCity, LetsNobodyComeOrGoInSight) {
  // Repeated until nothing rises any more, because zones that appear on the way are found by the
  // next call.
  while (BuildUpTo(1)) {
  }
  struct End {
    const char* who;
    Vector3 place;
    float length;  // metres
  };
  std::vector<End> ends;
  for (auto* parking : Get<zones::IZonesSystem>().FindAll<people::ParkingZoneController>()) {
    const auto& view = *Get<world::CitySystem>().CurrentLoadedCity()->View;
    ends.push_back({"cars come", view.VehiclesSpawnPoint->Position(), 2});
    ends.push_back({"cars vanish", parking->CreatePathToExitParking(0).back(), 2});
  }
  for (const auto& yard : engine.scenes.FindAll<zones::SuppliersZoneView>()) {
    const Points way = yard->LorryWay();
    if (!way.empty()) ends.push_back({"lorries come", way.front(), 3});
  }
  auto& world = Get<world::CameraService>();
  world.SetZoomFactor(1);
  // The height stays the same while the width grows from a tall phone's 9:16 to about 32:9, as a
  // wider view shows more to the sides.
  for (const Vector2& screen : {Vector2(540, 960), Vector2(1280, 960), Vector2(1707, 960),
                                Vector2(2276, 960), Vector2(3413, 960)}) {
    engine.view.SetShape(screen);
    engine.Frame();
    // Far out along both axes, since an end that is hidden from the middle of the city may show
    // from its border.
    for (const Vector3& corner :
         {Vector3(90, 0, 0), Vector3(-90, 0, 0), Vector3(0, 0, 90), Vector3(0, 0, -90)}) {
      world.CenterOn(corner, 0);
      const Camera& camera = world.Camera();
      for (const End& end : ends) {
        const Vector2 place = camera.WorldToScreen(end.place);
        const Vector2 margin(end.length / 2 * camera.PixelsPerMetre());
        // The screen grown by half a vehicle on every side, as its middle may be outside while its
        // nose is visible. At 50 pixels per metre a car of 2 metres adds 50: a screen of 540 by
        // 960 becomes 640 by 1060, starting at (-50, -50).
        if (Rect{-margin, screen + 2.0f * margin}.Contains(place)) {
          faults.insert(std::string(end.who) + " in sight at " + std::to_string(end.place.x) +
                        ", " + std::to_string(end.place.z));
        }
      }
    }
  }
}

// Seven letters keep the names distinct: VANTRY_, PELLAVY and LOMERRY.
INSTANTIATE_TEST_SUITE_P(Trial, EachCity, testing::Values("VANTRY_01", "PELLAVY_02", "LOMERRY_03"),
                         [](const auto& info) { return std::string(info.param).substr(0, 7); });

}  // namespace
}  // namespace ambervine::app
