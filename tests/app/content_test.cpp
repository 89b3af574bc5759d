/*
 * Loads the game's tables, cities, looks, styles and people and checks that what they name exists
 * and that their lists and ways fit together. The fixture installs the services and then reads the
 * tables of "game" into the shared static model, from which the tests take their rows. Faults come
 * in by two roads: through Expect, and through errors that the engine logs when it is asked for
 * something unknown. That is why some calls drop their result. The destructor joins both and
 * expects the list to be empty.
 */
#include "engine/assets/content.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <iterator>
#include <numbers>
#include <set>

#include <glm/common.hpp>
#include <glm/trigonometric.hpp>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "engine/storage/files.h"
#include "game/city/city_scene.h"
#include "game/system/game_installer.h"
#include "game/system/game_system.h"
#include "liveops/notifications/reminder_settings.h"
#include "people/vehicles/parking_zone.h"
#include "people/vehicles/vehicle_view.h"
#include "production/garden/fishing_patch.h"
#include "production/garden/plot_visuals.h"
#include "shell/data/game_static_model.h"
#include "world/city/city_static_model.h"
#include "world/city/city_system.h"
#include "world/looks/looks.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/data/zone_records.h"
#include "zones/game/zone_kinds.h"
#include "zones/slots/slot_view.h"

namespace ambervine {
namespace {

/// Collects everything that is wrong with the content, so that one run names all of it.
class Content : public testing::Test {
 protected:
  // The order matters: the installers provide the static model that ReadTable fills, and the
  // second one needs the GameSystem created just before it.
  Content() {
    Container& services = engine.Services();
    services.Install<shell::GameDataInstaller>();
    auto& world = engine.scenes.Main().Create("World").Add<game::GameSystem>();
    services.Install(game::AmbervineGameInstaller{engine.assets, world});
    for (const std::string& file : engine.assets.List("game")) ReadTable(file);
  }
  // Errors are gathered here, after the test body, so that those logged by the constructor and by
  // the test both count. Lower levels are ignored.
  ~Content() override {
    for (const LogCapture::Entry& entry : log.Entries()) {
      if (entry.level == LogLevel::Error) faults.push_back(entry.message);
    }
    EXPECT_THAT(faults, testing::IsEmpty());
  }
  // Goes on after a fault, unlike an ASSERT. The message is put together before the check even
  // when all is well, so it mustn't use a pointer that may be null.
  void Expect(bool isGood, const std::string& fault) {
    if (!isGood) faults.push_back(fault);
  }
  /// Members that the row's record doesn't know are faults: they would be read as nothing.
  void ReadTable(const std::string& file) {
    // "game/zones" becomes "zones", the name of the member that the table fills.
    std::string name = file.substr(file.find('/') + 1);
    // The file holds the bare table, while the reader expects the whole model. Wrapping it in an
    // object with a single member lets the record of the model decide how the rows are read.
    std::string table = "{\"" + name + "\": " + engine.assets.Load<TextAsset>(file)->text + "}";
    auto& data = engine.Services().Get<kernel::GameStaticModel>();
    // A broken table becomes a fault of its own, and the files after it are still read.
    try {
      ReadFromJson(table, KindOf<kernel::GameStaticModel>(), &data, {.refusesUnknown = true});
    } catch (const JsonError& error) {
      faults.push_back("game/" + name + ".json: " + error.what());
    }
  }
  /// A table of the game data.
  template <class Row>
  kernel::GameTable<Row>& Table(const char* name) {
    return engine.Services().Get<kernel::GameTable<Row>>(name);
  }
  bool HasText(const std::string& key, const std::string& sheet) {
    // A missing text comes back as its own key. A text that reads exactly like its key therefore
    // counts as missing.
    return engine.texts.Get(key, sheet) != key;
  }

  // Comes before the engine, so that it is already there when the engine is made.
  LogCapture log;
  Engine engine;
  std::vector<std::string> faults;
};

TEST_F(Content, OfRemindersHasTexts) {
  const auto& reminders = engine.Services().Get<liveops::ReminderSettings>();
  auto expectTexts = [this](const auto& list) {
    // An empty list would pass the loop without a word.
    EXPECT_FALSE(list.empty());
    for (const auto& each : list) {
      for (const std::string& key : {each.titleKey, each.tickerKey}) {
        Expect(HasText(key, "NATIVE"), "A reminder lacks the text " + key);
      }
    }
  };
  expectTexts(reminders.playNotifications);
  expectTexts(reminders.wakeUpNotifications);
}

TEST_F(Content, OfPacksHasAShelf) {
  for (const auto& [id, pack] : engine.Services().Get<kernel::GameStaticModel>().inGames) {
    const std::string& bought = pack->result_resource;
    // These two resources are the ones that count as having a shelf. A pack that gives anything
    // else is a fault until it is added here.
    Expect(bought == "builder" || bought == "research_tokens", id + " stands on no shelf");
  }
}

TEST_F(Content, OfZonesFitsTogether) {
  auto& kinds = engine.Services().Get<zones::ZoneKinds>();
  auto& zoneTable = Table<zones::AmbervineZoneStaticModel>("zones");
  auto& attributes = Table<zones::GameZoneAttributeStaticModel>("zoneAttributes");
  // With few or no rows the checks below would prove nothing, so the test stops here.
  ASSERT_GT(zoneTable.size(), 10u);
  for (const auto& [id, zone] : zoneTable) {
    Expect(id == zone->id, id + " has the id " + zone->id);
    // The result isn't needed: the logged error reaches the faults through the destructor.
    kinds.Find(zone->controllerType, "model");  // logs an unknown one
    const std::string& key = zone->localizationKey;
    // A zone with the key "BAR" needs BAR, BAR_NAME, BAR_DESC, NOT_BUILT_BAR_TITLE and
    // NOT_BUILT_BAR_DESC.
    for (const std::string& text : {key, key + "_NAME", key + "_DESC",
                                    "NOT_BUILT_" + key + "_TITLE", "NOT_BUILT_" + key + "_DESC"}) {
      Expect(HasText(text, "ZONES"), id + " lacks the text " + text);
    }
    // Both lists have one entry per level, so a zone with a maxLevel of 3 needs three prices and
    // three durations. A negative maxLevel turns into a huge number here and fails the comparison.
    auto levels = static_cast<std::size_t>(zone->maxLevel);
    Expect(zone->buildCost.size() == levels && zone->buildDuration.size() == levels,
           id + " lacks a price or a duration for a level");
    for (float cost : zone->buildCost) Expect(cost >= 0, id + " has a negative price");
    for (float seconds : zone->buildDuration) {
      // 86400 seconds are one day, the longest that a single level may take.
      Expect(seconds >= 0 && seconds <= 86400, id + " takes too long to build");
    }
  }
  for (const auto& [id, progress] :
       Table<zones::GameZoneProgressAttributesStaticModel>("zonesProgress")) {
    Expect(zoneTable.Get(progress->owner), id + " is of no zone");
    Expect(progress->level >= 1, id + " has no level");
    // The three lists belong together by index: entry 2 of each speaks of the same attribute. A
    // shorter one would leave an attribute without a value or without its visibility.
    Expect(progress->attributes.size() == progress->values.size() &&
               progress->values.size() == progress->visibleAttributes.size(),
           id + " has lists of different lengths");
    for (const std::string& attribute : progress->attributes) {
      Expect(attributes.Get(attribute), id + " has the unknown attribute " + attribute);
    }
  }
  for (const auto& [id, attribute] : attributes) {
    Expect(HasText(attribute->localizationKey, "ZONES"), id + " has no name");
  }
  auto settings = LoadContent<zones::ZoneSettings>(engine.assets, "settings/zones");
  // The size is tested first, since the first factor can't be read from an empty list.
  Expect(!settings.buildSpeedFactors.empty() && settings.buildSpeedFactors[0] > 0,
         "nothing would ever be built");
}

TEST_F(Content, OfCitiesFitsTogether) {
  auto& zoneTable = Table<zones::AmbervineZoneStaticModel>("zones");
  auto& cities = Table<world::CityStaticModel>("cities");
  ASSERT_FALSE(cities.empty());
  for (const auto& [id, city] : cities) {
    auto scene = LoadContent<game::CityRecord>(engine.assets, "cities/" + city->sceneName);
    // Begins anew for each city, so ids have to be unique within a city, inner zones included, but
    // may return in another.
    std::vector<std::string> ids;
    // A std::function rather than a plain lambda, because it calls itself for the zones inside a
    // zone.
    std::function<void(const game::CityZoneRecord&)> check = [&](const game::CityZoneRecord& zone) {
      Expect(std::find(ids.begin(), ids.end(), zone.id) == ids.end(), zone.id + " is there twice");
      ids.push_back(zone.id);
      const auto* zoneData = zoneTable.Get(zone.templateId);
      Expect(zoneData, zone.id + " is of the unknown kind " + zone.templateId);
      Expect(engine.assets.Load<TextAsset>("looks/" + zone.look) != nullptr,
             zone.id + " has no look");
      for (const auto& inner : zone.zones) check(inner);
    };
    for (const auto& zone : scene.zones) check(zone);
    Expect(!ids.empty(), id + " has no zones");
  }
}

TEST_F(Content, OfWaysFitsTogether) {
  for (const std::string& file : engine.assets.List("cities")) {
    // Builds the city for real, because boats are sent over the scanned scene below. The scan has
    // to follow the building.
    game::BuildCity(engine.scenes.Main(), LoadContent<game::CityRecord>(engine.assets, file));
    engine.ways.Scan();
    for (const auto& parking : engine.scenes.FindAll<people::ParkingZoneView>()) {
      const std::string& id = parking->Object().Name();
      const people::ParkingRecord& ways = parking->Places();
      Expect(parking->hasQueue, id + " has no line for cars");
      Expect(!ways.lanes.empty() && !ways.exit.empty(), id + " has no lanes or no way out");
      // All points of the car park go into one list, so that a single check covers them, wherever
      // they were written.
      std::vector<people::Point> points = ways.displays;
      if (!ways.entry.empty()) points.push_back(ways.entry);  // not every car park needs one
      for (const auto& way : {ways.ways, ways.exit}) {
        points.insert(points.end(), way.begin(), way.end());
      }
      for (const people::ParkingLaneRecord& lane : ways.lanes) {
        points.insert(points.end(), {lane.in, lane.out});
        points.insert(points.end(), lane.walkway.begin(), lane.walkway.end());
        for (const people::ParkingSpotRecord& spot : lane.spots) {
          points.insert(points.end(), {spot.in, spot.parked, spot.out, spot.walk});
        }
      }
      // A point is a list of numbers, and one that was left out has none. It fails here, except
      // for the entry, which joins the list only when it is given.
      bool areWhole =
          std::ranges::all_of(points, [](const auto& each) { return each.size() == 3; });
      Expect(areWhole, id + " has a way with a point that isn't three numbers");
    }
    for (const auto& patch : engine.scenes.FindAll<production::FishingPatchZoneView>()) {
      const std::string& id = patch->Object().Name();
      Ref<SceneObject> dock = patch->DockingPoint();
      Expect(dock && patch->RidingPoint(), id + " has no place where the boat lies or is boarded");
      for (const auto& plot : patch->Object().GetAllInChildren<production::PlotZoneView>()) {
        for (const auto& slot : plot->Object().GetAllInChildren<zones::SlotView>()) {
          Vector3 there = slot->Object().Position();
          // Without a dock the way starts at the slot itself, so that nothing is read through an
          // empty reference. The lack of a dock has been reported above.
          Way way = engine.ways.Find(dock ? dock->Position() : there, there, Surface::Water);
          // The error is asked for first, as a failed way may have no last point. The distance
          // catches a way that is found but stops short of the slot, such as at the bank.
          Expect(!way.HasError() && glm::distance(way.points.back(), there) < 0.1f,
                 plot->Object().Name() + " can't be reached by boat");
        }
      }
    }
    // The next city is built into the same scene, and FindAll would mix the two. The frame lets
    // the engine finish the removal before that.
    engine.scenes.FindByTag(world::CitySystem::CITY_TAG)->Destroy();
    engine.Frame();
  }
}

/// Seen from as far as one can zoom out, at the edge of where the camera may go, on a tablet.
bool CanBeSeen(const Vector3& place, const world::CameraRecord& camera) {
  // Half the height is 22.4 metres and half the width three quarters of it, 16.8.
  constexpr float kHalfHeight = 14 * 1.6f, kHalfWidth = kHalfHeight * 3 / 4;  // metres
  // The ground is seen at a slant of 40 degrees, so the view covers more of it up and down than
  // its own height: 22.4 / 0.643 is about 34.8 metres each way.
  const float foreshortened = kHalfHeight / std::sin(glm::radians(40.0f));
  const Vector3 way = place - ToVector(camera.point);
  // The view is turned by 45 degrees against the axes of the city. A place 10 metres along both x
  // and z from the camera's point is 0 to the right and about 14.1 up.
  const float right = (way.x - way.z) / std::numbers::sqrt2_v<float>;
  const float up = (way.x + way.z) / std::numbers::sqrt2_v<float>;
  // The camera may move by its limits, and half the view is added to them. With a left limit of 5,
  // a place is out of sight from 21.8 metres to the left.
  return right > -camera.left - kHalfWidth && right < camera.right + kHalfWidth &&
         up > -camera.bottom - foreshortened && up < camera.top + foreshortened;
}

TEST_F(Content, OfStreetsAndRiversEndsOutOfSight) {
  constexpr float kLong = 20;  // metres
  for (const std::string& file : engine.assets.List("cities")) {
    const auto city = LoadContent<game::CityRecord>(engine.assets, file);
    std::vector<ThingRecord> streets;
    // Picks the flat strips of asphalt or water whose longer side exceeds kLong. Shorter ones,
    // such as yards or ponds, may end in plain view.
    std::ranges::copy_if(city.blocks, std::back_inserter(streets), [](const ThingRecord& block) {
      const Vector3 size = ToVector(block.size);
      return (block.color == "asphalt" || block.pattern == "water") && size.y == 0 &&
             std::max(size.x, size.z) > kLong;
    });
    Expect(!streets.empty(), file + " has no street");
    for (const ThingRecord& street : streets) {
      const Vector3 half = ToVector(street.size) / 2.0f;
      // The ends lie on the longer side: a street of 40 by 6 metres around the origin ends at x =
      // -20 and x = 20.
      const Vector3 end = half.x > half.z ? Vector3(half.x, 0, 0) : Vector3(0, 0, half.z);
      for (const Vector3& place : {ToVector(street.place) - end, ToVector(street.place) + end}) {
        // An end that lies on another street, its border included, is a junction and may be seen.
        // The street itself is left out, since it covers both of its own ends and would excuse
        // them.
        const bool goesOn = std::ranges::any_of(streets, [&](const ThingRecord& other) {
          const Vector3 way = glm::abs(place - ToVector(other.place));
          return &other != &street && way.x <= ToVector(other.size).x / 2 &&
                 way.z <= ToVector(other.size).z / 2;
        });
        // One camera of the city that shows the end is enough for a fault.
        const bool isSeen = std::ranges::any_of(
            city.cameras, [&](const auto& camera) { return CanBeSeen(place, camera); });
        Expect(goesOn || !isSeen, file + " shows the end of " + street.color + " at " +
                                      std::to_string(place.x) + ", " + std::to_string(place.z));
      }
    }
  }
}

TEST_F(Content, OfLooksFitsTogether) {
  // Making them all logs the names that nobody knows: props, colours, patterns, other looks.
  world::RegisterLooks(engine.templates, engine.assets, engine.models);
  for (const Template* look : engine.templates.InFolder("looks")) {
    // Being made is the whole test, so each look is destroyed at once and they don't pile up in
    // the lasting scene.
    look->Instantiate(engine.scenes.Lasting()).Destroy();
  }
  auto& zoneTable = Table<zones::AmbervineZoneStaticModel>("zones");
  ModelMaker maker(engine.assets);
  const auto& cars = engine.Services().Get<people::VehicleVisualSettings>();
  Expect(!cars.props.empty() && !cars.colors.empty(), "cars have no look");
  // Results are dropped here and below: an unknown prop or colour counts through the error that it
  // logs.
  for (const std::string& prop : cars.props) maker.Make({.prop = prop});
  for (const std::string& color : cars.colors) maker.FindColor(color);
  for (const std::string& file : engine.assets.List("cities")) {
    auto city = LoadContent<game::CityRecord>(engine.assets, file);
    maker.FindColor(city.groundColor);
    for (const ThingRecord& block : city.blocks) maker.Make(block);
    std::function<void(const game::CityZoneRecord&)> check = [&](const game::CityZoneRecord& zone) {
      // Looks are numbered by level, and "_01" is the one that a zone needs at the least.
      Expect(engine.templates.Find("looks/" + zone.look + "_01"), zone.id + " has no look");
      const auto* kind = zoneTable.Get(zone.templateId);
      // The two opening looks are needed only where building takes its own step. An unknown kind
      // is passed over here, because the test of the cities names it.
      Expect(!kind || kind->autoCompleteBuild ||
                 (engine.templates.Find("looks/" + zone.look + "_00_opening") &&
                  engine.templates.Find("looks/" + zone.look + "_01_opening")),
             zone.id + " looks as if it were being built when it is finished");
      for (const auto& inner : zone.zones) check(inner);
    };
    for (const auto& zone : city.zones) check(zone);
  }
}

TEST_F(Content, NamesIconsThatCanBeDrawn) {
  ModelMaker maker(engine.assets);
  const auto listed = engine.assets.List("style/drawings");
  const std::set<std::string> drawings(listed.begin(), listed.end());
  // Walks through any content file without knowing its record. The place grows with each member,
  // as in "game/zones/KITCHEN/icon", so that a fault tells where to look; items of a list share
  // the place of the list.
  std::function<void(const std::string&, const Value&)> check = [&](const std::string& place,
                                                                    const Value& value) {
    for (const Value& item : value.Items()) check(place, item);
    for (const auto& [name, member] : value.Members()) {
      const std::string icon = member.AsText();
      const bool isIcon =
          name.find("icon") != std::string::npos || name.find("Icon") != std::string::npos;
      if (isIcon && !icon.empty()) {
        // Emoji begin with a byte above 127 in UTF-8, which is negative as a signed char, while
        // plain letters are positive. Emoji are not looked up.
        const bool isLetters = static_cast<signed char>(icon[0]) > 0;  // no emoji
        if (place.starts_with("game/spins") && drawings.contains("style/drawings/" + icon)) {
          continue;  // boxes are drawn larger
        }
        // A name may stand for a prop or for a person's head, so both are tried before it counts
        // as unknown.
        Expect(!isLetters || maker.MakeProp(icon) || engine.peopleArtist.Data().heads.Find(icon),
               place + " has the unknown icon " + icon);
      }
      check(place + "/" + name, member);
    }
  };
  for (const char* folder : {"game", "settings", "style", "looks"}) {
    for (const std::string& file : engine.assets.List(folder)) {
      check(file, LoadContent<Value>(engine.assets, file));
    }
  }
}

TEST_F(Content, HasNoSoundThatIsNeverHeard) {
  const Path folder = FindContentFolder();
  std::string all;  // that may name one
  // Sounds may be named by the data or by the code, so both folders are searched.
  for (const Path& place : {folder, folder.parent_path() / "src"}) {
    for (const auto& file : std::filesystem::recursive_directory_iterator(place)) {
      const std::string kind = file.path().extension().string();
      const bool isRead = kind == ".json" || kind == ".txt" || kind == ".cpp" || kind == ".h";
      // The list names every sound, and reading it would make each of them look used.
      const bool isList = file.path().filename() == "sounds.h";  // of all
      // Everything is joined into one text, so that each sound needs a single search. A file that
      // can't be read adds nothing.
      if (isRead && !isList) all += ReadFile(file.path()).value_or("");
    }
  }
  for (const auto& file : std::filesystem::directory_iterator(folder / "sounds")) {
    // The name without its folder and ending, as a file "door.wav" is called "door" where it is
    // played.
    const std::string name = file.path().stem().string();
    Expect(all.find(name) != std::string::npos, "nothing plays the sound " + name);
  }
}

TEST_F(Content, OfPeopleFitsTogether) {
  const PeopleRecord& people = engine.peopleArtist.Data();
  ASSERT_FALSE(people.bodies.empty());
  for (const auto& [id, body] : people.bodies) {
    // A body may go without a hat, but a hat that is named has to exist.
    Expect(body.hat.empty() || people.hats.contains(body.hat), id + " has an unknown hat");
    for (const auto& part : body.parts) {
      Expect(people.clothes.contains(part), id + " wears unknown clothes: " + part);
    }
    PersonLook look{id, "light", "black", {}};
    for (const auto& [category, complements] : people.complements) {
      Expect(people.layers.contains(category), category + " has no layer");
      // Takes the first complement of each category, so a category must have at least one. The
      // person drawn below thus wears something on every layer that is named here.
      look.complements[category] = complements.begin()->first;
    }
    MadePicture picture = engine.peopleArtist.Draw({look, "stand"}, {30, 1});  // logs colours
    // Drawing also proves that the parts give a picture: one that is 30 pixels high or less counts
    // as unseen.
    Expect(picture.pixels.height > 30, id + " can't be seen");
  }
  for (const auto& [id, animation] : people.animations) {
    // An animation names one pose for standing and one for moving, and both have to exist.
    for (const std::string& pose : {animation.pose, animation.moving}) {
      Expect(people.poses.contains(pose), id + " has the unknown pose " + pose);
    }
  }
  for (const auto& [id, pose] : people.poses) {
    for (const std::string& mood : pose.mood) {
      Expect(people.moods.contains(mood), id + " has the unknown mood " + mood);
    }
  }
}

}  // namespace
}  // namespace ambervine
