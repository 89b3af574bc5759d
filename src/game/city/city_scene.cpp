/*
 * Turns the authored record of a city into scene objects under one tagged root. BuildCity makes
 * the root and its CityView first, then the ground, the surroundings and finally the zones, tip
 * jars, managers and tutorial marks. The helpers hang their objects below the root, and those for
 * clouds and scheduled things enter them in the CityView that they look up there. Zones may hold
 * zones, so AddZone calls itself.
 */
#include "game/city/city_scene.h"

#include <glm/gtc/quaternion.hpp>

#include "economy/tips/tip_jar_view.h"
#include "engine/assets/assets.h"
#include "engine/objects/scene.h"
#include "engine/records/fields.h"
#include "engine/scenery/person_figure.h"
#include "engine/scenery/thing.h"
#include "engine/scenery/varied_look.h"
#include "engine/space/ground.h"
#include "engine/view/marks.h"
#include "engine/view/material.h"
#include "people/clients/clients_services.h"
#include "people/managers/managers_system.h"
#include "tutorial/script/targetable.h"
#include "world/city/city_system.h"
#include "world/city/city_view.h"
#include "world/effects/cloud.h"
#include "world/effects/clouds_parallax.h"
#include "world/looks/looks.h"
#include "world/scene/day_light.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/zone_marks.h"
#include "zones/game/zone_sign.h"

namespace ambervine::game {

RECORD_FIELDS(CityZoneRecord, id, templateId, look, place, sign, docking, riding, dockingTurn,
              places, visibilityConditions, zones)
RECORD_FIELDS(PondRecord, place, size)
RECORD_FIELDS(BystanderRecord, place, body, animation, turn)
RECORD_FIELDS(CityCloudRecord, place, width, until)
DERIVED_RECORD_FIELDS(ScheduledThingRecord, ThingRecord, from, to)
RECORD_FIELDS(CityRecord, groundSize, groundColor, walkableSize, ponds, cameras, clientsSpawnPoint,
              clientsEntryPoint, vehiclesSpawnPoint, vehiclesSpawnTurn, blocks, bystanders, wheels,
              clouds, scheduled, zones, tipJars, managers, marks)

namespace {

// Made once, on the first call, and shared by the zones; const keeps one zone from changing the
// look of the others.
std::shared_ptr<const Material> Placeholder() {
  static const auto material = std::make_shared<const Material>(
      Material{"placeholder", {0.62f, 0.88f, 1, 0.6f}, 0.85f, 0.25f});
  return material;
}
std::shared_ptr<const Material> Highlight() {
  static const auto material =
      std::make_shared<const Material>(Material{"highlight", {1, 0.88f, 0.74f, 0.7f}, 1, 0.22f});
  return material;
}

// Builds the zone's object, view and signs, then the zones inside it. Places are relative to the
// parent: an inner zone at 1, 0, 0 in one at 4, 0, 2 stands at 5, 0, 2 of the city.
void AddZone(SceneObject& parent, const CityZoneRecord& record) {
  SceneObject& object = parent.AddChild(record.id);
  object.SetLocalPosition(ToVector(record.place));
  auto& view = zones::AddZoneView(object, record.templateId, record.look, record.places);
  view.id = record.id;
  view.visibilityConditions = record.visibilityConditions;
  view.placeholderMaterial = Placeholder();
  view.highlightMaterial = Highlight();
  SceneObject& pivot = object.AddChild("BuildIndicator");
  // With the default sign at a height of 1.7 the pivot is at 0.95.
  pivot.SetLocalPosition(ToVector(record.sign) - Vector3(0, 0.75f, 0));
  view.buildIndicatorPivot = pivot;
  // Each sign has an object of its own, switched off at first, so one can be shown without the
  // others.
  auto addSign = [&](const char* name, const Vector3& place, int rank, Color plate) -> Sign& {
    SceneObject& mark = object.AddChild(name);
    mark.SetLocalPosition(place);
    mark.SetActive(false);
    Sign& sign = mark.Add<Sign>();
    sign.rank = rank;
    sign.plate = plate;
    return sign;
  };
  Sign& arrow = addSign("Upgradeable", ToVector(record.sign), 1, marks::kLeaf);
  arrow.symbol = Sign::Symbol::Arrow;
  view.upgradeableIndicator = arrow.Object().Add<zones::ZoneIndicator>();
  Sign& complete =
      addSign("ReadyToComplete", ToVector(record.sign), Mark::kAlwaysStays, marks::kHoney);
  complete.symbol = Sign::Symbol::Star;
  complete.height = 16;
  complete.color = marks::kHoneyText;
  auto& readyToComplete = complete.Object().Add<zones::ZoneReadyToCompleteIndicator>();
  readyToComplete.zoneId = record.id;
  readyToComplete.nextLevelLabel = complete;
  view.completeBuildIndicator = readyToComplete;
  view.marksOverLook = {arrow.Object(), complete.Object()};
  // The parent is asked, so that the view just added to this zone doesn't count. Directly under
  // the city's root there is none, and the zone gets a title.
  if (!parent.GetInParents<zones::IZoneView>()) {  // what stands in others is small
    // Keeps the sign's x and z but lies near the ground: 1, 1.7, 3 becomes 1, 0.2, 3.
    const Vector3 overPrice(ToVector(record.sign).x, 0.2f, ToVector(record.sign).z);
    Sign& title = addSign("Buildeable", overPrice, 2, marks::kSteel);
    title.lift = 17;
    auto& buildeable = title.Object().Add<zones::SpecialZoneBuildeableIndicator>();
    buildeable.zoneId = record.id;
    buildeable.title = title;
    view.buildeableIndicator = buildeable;
  }
  using zones::AddPoint;
  if (!record.docking.empty()) AddPoint(object, "Docking", record.docking, record.dockingTurn);
  if (!record.riding.empty()) AddPoint(object, "Riding", record.riding);
  zones::ZoneSign::AddTo(object, record.id, ToVector(record.sign), arrow);
  // Comes last, when this zone's view is in place: an inner zone finds it through GetInParents and
  // so goes without a title.
  for (const CityZoneRecord& inner : record.zones) AddZone(object, inner);
}

void AddBystander(SceneObject& parent, const BystanderRecord& record, int seed) {
  SceneObject& object = parent.AddChild("Bystander");
  // The record gives the turn in degrees, while glm takes radians; it goes round the upright axis.
  object.SetLocal({.position = ToVector(record.place),
                   .rotation = glm::angleAxis(glm::radians(record.turn), Vector3(0, 1, 0))});
  auto& figure = object.Add<PersonFigure>();
  const PeopleRecord& people = parent.GetScene().Services().Get<PeopleArtist>().Data();
  figure.look = MakeVariedLook(people, record.body, seed);
  figure.animation = record.animation;
}

// Needs the CityView on the root already. BuildCity calls this only for a city with clouds, so
// elsewhere the view's Clouds is left as it was.
void AddClouds(SceneObject& root, const CityRecord& city) {
  auto& clouds = root.AddChild("Clouds").Add<world::CityClouds>();
  clouds.Object().Add<world::CloudsParallax>();
  for (const CityCloudRecord& record : city.clouds) {
    SceneObject& cloud = clouds.Object().AddChild("Cloud");
    cloud.SetLocalPosition(ToVector(record.place));
    cloud.Add<world::Cloud>(record.width);
    cloud.SetActive(false);  // until it is known how far the player has come
    clouds.Add(cloud, record.until);
  }
  root.Get<world::CityView>()->Clouds = clouds;
}

// The things are hung below the object before Initialize runs, and only then is it entered in the
// view. Needs the CityView on the root.
void AddScheduled(SceneObject& root, const ScheduledThingRecord& record, ModelMaker& maker) {
  SceneObject& object = root.AddChild("Scheduled");
  auto& scheduled = object.Add<world::ScheduledThings>(record.from, record.to);
  world::AddThings(object, record, maker);
  scheduled.Initialize();
  root.Get<world::CityView>()->TimeScheduledElements.push_back(scheduled);
}

}  // namespace

void BuildCity(Scene& scene, const CityRecord& city) {
  auto& maker = scene.Services().Get<ModelMaker>();
  SceneObject& root = scene.Create("City");
  root.SetTag(world::CitySystem::CITY_TAG);
  // Added this early because AddClouds and AddScheduled fetch it from the root.
  auto& view = root.Add<world::CityView>();
  using zones::AddPoint;
  // Kept in no field of the view, unlike the two below: it goes by the name that
  // ClientsDataProvider defines.
  AddPoint(root, people::ClientsDataProvider::SPAWN_POINT_NAME, city.clientsSpawnPoint);
  view.ClientsEntryPoint = AddPoint(root, "ClientsEntryPoint", city.clientsEntryPoint);
  view.VehiclesSpawnPoint =
      AddPoint(root, "VehiclesSpawnPoint", city.vehiclesSpawnPoint, city.vehiclesSpawnTurn);

  for (const world::CameraRecord& camera : city.cameras) {
    view.camerasViewData.push_back(world::AddCameraView(root, camera));
  }

  root.Add<world::DayLight>();
  SceneObject& ground = root.AddChild("Ground");
  ground.Add<Meadow>(maker.FindColor(city.groundColor));
  // A size with fewer than two numbers makes at() throw instead of reading past its end.
  ground.Add<WalkableGround>(Vector2(city.walkableSize.at(0), city.walkableSize.at(1)));
  for (const PondRecord& pond : city.ponds) {
    AddPoint(root, "Pond", pond.place)
        .Add<WalkableGround>(Vector2(pond.size.at(0), pond.size.at(1)), Surface::Water);
  }

  for (const ThingRecord& block : city.blocks) world::AddThings(root, block, maker);
  int seed = 0;
  // Seeds count from 1 in the order of the list, so a bystander put in the middle shifts the seeds
  // of those behind him.
  for (const BystanderRecord& one : city.bystanders) AddBystander(root, one, ++seed);
  for (const world::BigWheelRecord& wheel : city.wheels) {
    world::BigWheel::AddTo(root, wheel, maker);
  }
  if (!city.clouds.empty()) AddClouds(root, city);
  for (const ScheduledThingRecord& thing : city.scheduled) AddScheduled(root, thing, maker);
  for (const CityZoneRecord& zone : city.zones) AddZone(root, zone);
  for (const auto& [id, place] : city.tipJars) {
    economy::TipJarView::AddTo(root, id, ToVector(place));
  }
  for (const auto& [id, place] : city.managers) {
    people::ManagerViewData::AddTo(root, id, ToVector(place));
  }
  for (const auto& [id, mark] : city.marks) {
    // The key serves twice: as the object's name and as the id of its target.
    AddPoint(root, id, mark.place, mark.turn).Add<tutorial::Targetable>(id);
  }
}

}  // namespace ambervine::game
