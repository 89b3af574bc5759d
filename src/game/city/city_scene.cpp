#include "game/city/city_scene.h"

#include <charconv>

#include "core/formatting/number_formatting.h"
#include "economy/tips/tip_jar_view.h"
#include "engine/assets/assets.h"
#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/objects/scene.h"
#include "engine/objects/templates.h"
#include "engine/records/fields.h"
#include "engine/space/colliders.h"
#include "engine/space/ground.h"
#include "engine/view/drawable.h"
#include "engine/view/material.h"
#include "world/city/city_system.h"
#include "world/city/city_view.h"
#include "world/scene/day_light.h"
#include "world/selection/select_service.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/zone_places.h"
#include "zones/game/zone_sign.h"

namespace ambervine::game {

RECORD_FIELDS(BlockRecord, place, size, color, icon, isInTheWay)
RECORD_FIELDS(CityZoneRecord, id, templateId, look, place, sign, visibilityConditions, zones)
RECORD_FIELDS(CityRecord, groundSize, groundColor, walkableSize, cameras, clientsEntryPoint,
              vehiclesSpawnPoint, blocks, zones, tipJars)

namespace {

constexpr int kHighestLook = 20;

std::shared_ptr<const Material> Placeholder() {
  static const auto material =
      std::make_shared<const Material>(Material{"placeholder", {0.6f, 0.85f, 1, 0.7f}, 0.6f});
  return material;
}
std::shared_ptr<const Material> Highlight() {
  static const auto material =
      std::make_shared<const Material>(Material{"highlight", {1, 0.9f, 0.4f, 0.45f}, 1});
  return material;
}

Vector3 ToVector(const std::vector<float>& values) {
  auto at = [&](std::size_t index) { return index < values.size() ? values[index] : 0; };
  return {at(0), at(1), at(2)};
}

Color ToColor(const std::string& text) {
  unsigned value = 0;
  if (text.size() == 7) std::from_chars(text.data() + 1, text.data() + 7, value, 16);
  auto part = [&](int shift) { return static_cast<float>(value >> shift & 0xff) / 255; };
  return {part(16), part(8), part(0), 1};
}

void AddBlock(SceneObject& parent, const BlockRecord& record) {
  SceneObject& object = parent.AddChild("Block");
  object.SetLocalPosition(ToVector(record.place));
  Vector3 size = ToVector(record.size);
  if (!record.icon.empty()) {
    Icon& icon = object.Add<Icon>();
    icon.emoji = record.icon;
    icon.height = size.y;
  } else if (size.y == 0) {
    GroundArea& area = object.Add<GroundArea>();
    area.size = {size.x, size.z};
    area.color = ToColor(record.color);
  } else {
    Box& box = object.Add<Box>();
    box.size = size;
    box.color = ToColor(record.color);
  }
  if (record.isInTheWay) object.Add<Obstacle>(Vector2(size.x, size.z));
}

/// A block of a zone's look. It can be tapped.
void AddLookBlock(SceneObject& look, const BlockRecord& record) {
  AddBlock(look, record);
  SceneObject& block = *look.Child(look.ChildCount() - 1);
  Vector3 size = ToVector(record.size);
  block.SetLayer(world::SelectService::LAYER_MASK_NAME);
  block.Add<BoxCollider>(size).center = {0, size.y / 2, 0};
}

/// The ground of the look with a crane on it.
std::vector<BlockRecord> MakeBuildingSite(const std::vector<BlockRecord>& look) {
  std::vector<BlockRecord> site;
  for (const BlockRecord& block : look) {
    if (!block.icon.empty()) continue;
    site.push_back(block);
    Vector3 size = ToVector(block.size);
    if (size.y > 0) {
      site.back().size = {size.x, std::min(size.y, 0.25f), size.z};
      site.back().color = "#D9B47A";
    }
  }
  site.push_back({.size = {1, 1.1f, 1}, .icon = "🏗️"});
  return site;
}

/// Stands over an empty spot when the player may build there.
void AddBuildMark(SceneObject& look) {
  SceneObject& mark = look.AddChild("BuildMark");
  mark.SetLocalPosition({0, 0.75f, 0});
  Icon& icon = mark.Add<Icon>();
  icon.emoji = "🔨";
  icon.height = 0.45f;
  icon.layer = Drawable::Layer::Signs;
  mark.SetActive(false);
  look.Add<zones::AmbervineZoneVisualData>().zoneIndicator = mark.Add<zones::ZoneIndicator>();
}

void RegisterLook(Templates& templates, const std::string& path, std::vector<BlockRecord> blocks) {
  templates.Register(path, [path, blocks = std::move(blocks)](SceneObject& root) {
    for (const BlockRecord& block : blocks) AddLookBlock(root, block);
    if (path.ends_with("_00") && !blocks.empty()) AddBuildMark(root);
  });
}

void AddZone(SceneObject& parent, const CityZoneRecord& record) {
  SceneObject& object = parent.AddChild(record.id);
  object.SetLocalPosition(ToVector(record.place));
  auto& view = zones::AddZoneView(object, record.templateId, record.look);
  view.id = record.id;
  view.visibilityConditions = record.visibilityConditions;
  view.placeholderMaterial = Placeholder();
  view.highlightMaterial = Highlight();
  SceneObject& pivot = object.AddChild("BuildIndicator");
  pivot.SetLocalPosition(ToVector(record.sign) - Vector3(0, 0.75f, 0));
  view.buildIndicatorPivot = pivot;
  auto addIndicator = [&](const char* name, const char* icon) {
    SceneObject& mark = object.AddChild(name);
    mark.SetLocalPosition(ToVector(record.sign) + Vector3(0, 0.45f, 0));
    mark.Add<Icon>().emoji = icon;
    mark.Get<Icon>()->height = 0.5f;
    mark.Get<Icon>()->layer = Drawable::Layer::Signs;
    mark.SetActive(false);
    return Ref<zones::IZoneIndicator>(&mark.Add<zones::ZoneIndicator>());
  };
  view.upgradeableIndicator = addIndicator("Upgradeable", "🔼");
  view.completeBuildIndicator = addIndicator("ReadyToComplete", "🎉");
  zones::ZoneSign::AddTo(object, record.id, ToVector(record.sign));
  for (const CityZoneRecord& inner : record.zones) AddZone(object, inner);
}

}  // namespace

void RegisterLooks(Templates& templates, Assets& assets) {
  for (const std::string& file : assets.List("looks")) {
    auto looks = LoadContent<LookRecord>(assets, file);
    std::string path = file + "_";
    std::vector<BlockRecord> look, site, opening;
    for (int level = 0; level <= kHighestLook; ++level) {
      std::string suffix = core::IntExtensions::ToTwoDigits(level);
      if (const auto* own = looks.Find(suffix)) {
        look = *own;
        site = MakeBuildingSite(look);
      }
      if (const auto* own = looks.Find(suffix + "_building")) site = *own;
      if (const auto* own = looks.Find(suffix + "_opening")) opening = *own;
      if (!opening.empty()) RegisterLook(templates, path + suffix + "_opening", opening);
      RegisterLook(templates, path + suffix, look);
      RegisterLook(templates, path + suffix + "_building", site);
    }
    const auto* hidden = looks.Find("Hidden");
    RegisterLook(templates, path + "Hidden", hidden ? *hidden : std::vector<BlockRecord>());
  }
}

void BuildCity(Scene& scene, const CityRecord& city) {
  SceneObject& root = scene.Create("City");
  root.SetTag(world::CitySystem::CITY_TAG);
  auto& view = root.Add<world::CityView>();
  auto addPoint = [&](const char* name, const std::vector<float>& place) -> SceneObject& {
    SceneObject& point = root.AddChild(name);
    point.SetLocalPosition(ToVector(place));
    return point;
  };
  view.ClientsEntryPoint = addPoint("ClientsEntryPoint", city.clientsEntryPoint);
  view.VehiclesSpawnPoint = addPoint("VehiclesSpawnPoint", city.vehiclesSpawnPoint);

  for (const world::CameraRecord& camera : city.cameras) {
    view._camerasViewData.push_back(world::AddCameraView(root, camera));
  }

  root.Add<world::DayLight>();
  SceneObject& ground = root.AddChild("Ground");
  GroundArea& area = ground.Add<GroundArea>();
  area.layer = Drawable::Layer::Terrain;
  area.size = {city.groundSize.at(0), city.groundSize.at(1)};
  area.color = ToColor(city.groundColor);
  ground.Add<WalkableGround>(Vector2(city.walkableSize.at(0), city.walkableSize.at(1)));

  for (const BlockRecord& block : city.blocks) AddBlock(root, block);
  for (const CityZoneRecord& zone : city.zones) AddZone(root, zone);
  for (const auto& [id, place] : city.tipJars) {
    economy::TipJarView::AddTo(root, id, ToVector(place));
  }
}

}  // namespace ambervine::game
