/*
 * Turns the look records of the content into scene objects. `Looks` reads the files and flattens a
 * level, with what it takes over from others, into one list of things. `LookMaker` gives these
 * their models, and `AddLook` hangs them below a root, under a parent chosen by when they are to
 * be seen. `RegisterLooks` registers the templates and lets a level also serve the higher numbers
 * that lack one; resolving and model making wait until a template is used.
 */
#include "world/looks/looks.h"

#include <algorithm>
#include <memory>
#include <optional>
#include <utility>

#include <glm/gtc/quaternion.hpp>

#include "core/formatting/number_formatting.h"
#include "engine/assets/assets.h"
#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/templates.h"
#include "engine/records/fields.h"
#include "engine/scenery/thing.h"
#include "engine/space/colliders.h"
#include "engine/space/ground.h"
#include "world/city/city_view.h"
#include "world/selection/select_service.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/slots/slot_view.h"
#include "zones/warehouse/storage_zone_view.h"

namespace ambervine::world {

DERIVED_RECORD_FIELDS(LookThingRecord, ThingRecord, like, without, builder, full, from, to,
                      isBuildMark, pivot, isShelf)

namespace {

constexpr int kHighestLevel = 20;
// The level asked for has depth 0, so nine nested ones are read and the tenth is logged instead.
constexpr int kDeepest = 8;  // a look that takes over itself ends here
constexpr std::string_view kFolder = "looks/";

SceneObject& AddPivot(SceneObject& parent, const std::string& name, const LookThingRecord& record) {
  SceneObject& object = parent.AddChild(name);
  // `turn` counts quarter turns about the y axis: 2 is 180 degrees.
  float angle = glm::radians(90.0f * static_cast<float>(record.turn));
  object.SetLocal({ToVector(record.place), glm::angleAxis(angle, Vector3(0, 1, 0))});
  return object;
}

/// Where a builder works while this look is seen.
void AddWorkplace(SceneObject& parent, const LookThingRecord& record) {
  SceneObject& object = AddPivot(parent, "Builder", record);
  auto& slot = object.Add<zones::SlotView>(zones::eSlotType::BUILDER);
  slot.hasAnimationAssociated = true;
  slot.animationName = record.builder;
}

/// The goods that are seen from so many percent on.
SceneObject& GoodsOf(SceneObject& look, int full) {
  Ref<zones::AmbervineStorageCapacityView> gauge = look.Get<zones::AmbervineStorageCapacityView>();
  if (!gauge) {
    gauge = look.Add<zones::AmbervineStorageCapacityView>();
    gauge->objectsByStates.emplace_back();  // an empty storage
  }
  auto& limits = gauge->capacityStatesPercentages;
  auto limit = std::ranges::lower_bound(limits, full);
  // The 1 skips the entry of the empty storage, which has no limit. With limits 30 and 60, a
  // `full` of 50 finds index 1, so its goods go in at index 2, between the other two. Both lists
  // must keep the same order.
  auto goods = gauge->objectsByStates.begin() + 1 + (limit - limits.begin());
  if (limit != limits.end() && *limit == full) return **goods;
  limits.insert(limit, full);
  return **gauge->objectsByStates.insert(goods, look.AddChild("Goods"));
}

SceneObject& ScheduledIn(SceneObject& look, const LookThingRecord& record) {
  return look.AddChild("Scheduled").Add<ScheduledThings>(record.from, record.to).Object();
}

using Boxes = std::vector<BoxesCollider::Box>;

zones::AmbervineZoneVisualData& VisualDataOf(SceneObject& look) {
  auto data = look.Get<zones::AmbervineZoneVisualData>();
  return data ? *data : look.Add<zones::AmbervineZoneVisualData>();
}

SceneObject& BuildMarkOf(SceneObject& look) {
  auto& data = VisualDataOf(look);
  // Made for the first such thing and shared by the later ones.
  if (!data.zoneIndicator) {
    SceneObject& mark = look.AddChild("BuildMark");
    mark.SetActive(false);
    data.zoneIndicator = mark.Add<zones::ZoneIndicator>();
  }
  return data.zoneIndicator->Object();
}

/// All that stands in a look can be tapped, but not what is seen through it.
std::shared_ptr<const Boxes> FindTappable(const Model& model) {
  auto boxes = std::make_shared<Boxes>();
  for (const Shape& shape : model.shapes) {
    const Bounds bounds = shape.GetBounds();
    boxes->emplace_back(bounds.min, bounds.max);
  }
  return boxes;
}

struct Prepared {
  LookThingRecord record;
  std::shared_ptr<const Model> model;  // none for what is no thing
};

/// What people walk around. Awnings and lanterns hang over their heads, and between the posts of a
/// gate they pass.
std::vector<Bounds> FindObstacles(const Model& model, const ThingRecord& record) {
  constexpr float kHeadroom = 1.5f;  // metres above the ground
  std::vector<Bounds> obstacles;
  if (!record.isInTheWay) return obstacles;
  for (const Shape& shape : model.shapes) {
    const Bounds bounds = shape.GetBounds();
    // The thing's own height counts, too: a shape whose bottom is at 1 is left out once the thing
    // stands at 0.5.
    if (ToVector(record.place).y + bounds.min.y >= kHeadroom) continue;
    // A fence keeps a box for each shape, so the gaps stay open; otherwise one box grows around
    // all the low shapes.
    if (obstacles.empty() || record.barrier == Barrier::Fence) {
      obstacles.push_back(bounds);
    } else {
      obstacles[0].Include(bounds);
    }
  }
  return obstacles;
}

void AddModel(SceneObject& parent, const ThingRecord& record,
              const std::shared_ptr<const Model>& model, bool isTappable) {
  Vector3 place = ToVector(record.place), step = ToVector(record.step);
  const auto tappable = isTappable ? FindTappable(*model) : nullptr;
  const std::vector<Bounds> obstacles = FindObstacles(*model, record);
  // With `count` 3 and a step of 2 along x, the copies stand 0, 2 and 4 from `place`.
  for (int i = 0; i < record.count; ++i, place += step) {
    SceneObject& object = parent.AddChild("Thing");
    object.SetLocalPosition(place);
    object.Add<Thing>(model);
    if (tappable && !tappable->empty()) {
      object.SetLayer(SelectService::LAYER_MASK_NAME);
      object.Add<BoxesCollider>(tappable);
    }
    for (const auto& [low, high] : obstacles) {
      const Vector3 size = high - low;
      SceneObject& obstacle = object.AddChild("Obstacle");
      // The obstacle is centred in x and z but starts at the bottom of its box: from 1 to 3 along
      // x it stands at 2.
      obstacle.SetLocalPosition(low + Vector3(size.x / 2, 0, size.z / 2));
      obstacle.Add<Obstacle>(Vector2(size.x, size.z), record.barrier);
    }
  }
}

/// What looks are made of.
struct LookMaker {
  LookMaker(Assets& assets, ModelMaker& maker) : looks(assets), models(maker) {}
  /// Without a level there is nothing to be seen.
  std::vector<Prepared> Prepare(const std::string& look, const std::string& level,
                                const std::string& present) {
    std::vector<Prepared> prepared;
    if (level.empty()) return prepared;
    for (const LookThingRecord& thing : looks.Resolve(look, level, present)) {
      // `AddLook` takes a null model as the sign of a pivot, a shelf or a builder's place, so a
      // new kind without a model has to be named here as well.
      const bool isThing = thing.builder.empty() && thing.pivot.empty() && !thing.isShelf;
      prepared.push_back({thing, isThing ? models.Make(thing) : nullptr});
    }
    return prepared;
  }
  Looks looks;
  ModelMaker& models;
};

void AddLook(SceneObject& root, const std::vector<Prepared>& things) {
  for (const Prepared& one : things) {
    if (one.model) {
      // The first match wins: a build mark ignores `full` and the times, and goods ignore the
      // times. Equal `from` and `to`, the default, put no limit on the time of day.
      SceneObject& parent = one.record.isBuildMark             ? BuildMarkOf(root)
                            : one.record.full > 0              ? GoodsOf(root, one.record.full)
                            : one.record.from != one.record.to ? ScheduledIn(root, one.record)
                                                               : root;
      AddModel(parent, one.record, one.model, true);
    } else if (const std::string& name = one.record.pivot; !name.empty()) {
      SceneObject& pivot = AddPivot(root, name, one.record);
      if (name == kBuildPivot) VisualDataOf(root).buildIndicatorPivot = pivot;
    } else if (one.record.isShelf) {
      SceneObject& shelf = root.AddChild("Shelf");
      shelf.SetLocalPosition(ToVector(one.record.place));
      shelf.Add<zones::WarehouseShelfView>();
    } else {
      AddWorkplace(root, one.record);
    }
  }
}

}  // namespace

Looks::Looks(Assets& assets) {
  for (const std::string& file : assets.List("looks")) {
    _looks.insert_or_assign(file.substr(kFolder.size()), LoadContent<LookRecord>(assets, file));
  }
}

std::vector<LookThingRecord> Looks::Resolve(const std::string& look, const std::string& level,
                                            const std::string& present) const {
  std::vector<LookThingRecord> things;
  Add(things, look, level, present, 0);
  return things;
}

void Looks::Add(std::vector<LookThingRecord>& things, const std::string& look,
                const std::string& level, const std::string& present, int depth) const {
  const LookRecord* levels = _looks.Find(look);
  const auto* own = levels ? levels->Find(level) : nullptr;
  // A missing level ends just this branch; what was gathered before stays in the list.
  if (!own || depth > kDeepest) {
    return Log::Error("There is no look " + look + "/" + level);
  }
  for (const LookThingRecord& thing : *own) {
    if (thing.like.empty()) {
      things.push_back(thing);
      continue;
    }
    std::string other = thing.like == "present" ? present : thing.like;
    // Without a slash it is a level of the look at hand. `first` marks where the things that this
    // entry takes over begin.
    std::size_t slash = other.find('/'), first = things.size();
    if (slash == std::string::npos) {
      Add(things, look, other, present, depth + 1);
    } else {
      Add(things, other.substr(0, slash), other.substr(slash + 1), present, depth + 1);
    }
    std::erase_if(things, [&, index = std::size_t{0}](const LookThingRecord& taken) mutable {
      return index++ >= first && std::ranges::count(thing.without, taken.prop) > 0;
    });
    for (std::size_t i = first; i < things.size(); ++i) {
      // Nested levels have added their shifts by now, so places sum up: a thing at x 1, taken over
      // with x 2 and then with x 3, ends at 6. The entry's `turn` has no effect on them.
      Vector3 place = ToVector(things[i].place) + ToVector(thing.place);
      things[i].place = {place.x, place.y, place.z};
    }
  }
}

void RegisterLooks(Templates& templates, Assets& assets, ModelMaker& models) {
  // The registered functions share the maker, so the records live on after this returns. `models`
  // is held by reference and must outlive them.
  auto maker = std::make_shared<LookMaker>(assets, models);
  const Looks& looks = maker->looks;
  auto registerLook = [&](const std::string& path, const std::string& look,
                          const std::string& level, const std::string& present = "") {
    // Most looks are never seen, so each is prepared when it is.
    templates.Register(
        std::string(kFolder) + path,
        [=, prepared = std::optional<std::vector<Prepared>>()](SceneObject& root) mutable {
          if (!prepared) prepared = maker->Prepare(look, level, present);
          AddLook(root, *prepared);
        });
  };
  for (const auto& [look, levels] : looks.All()) {
    auto has = [&](const std::string& level) { return levels.contains(level); };
    // Both carry over from number to number: with just 01 and 03, 02 shows 01, and 04 to 20 show
    // 03, while 00 gets no template.
    std::string level, opening;
    for (int number = 0; number <= kHighestLevel; ++number) {
      std::string suffix = core::IntExtensions::ToTwoDigits(number);
      if (has(suffix)) level = suffix;
      if (has(suffix + "_opening")) opening = suffix + "_opening";
      if (level.empty()) continue;
      std::string path = look + "_" + suffix;
      registerLook(path, look, level);
      // A site falls back from "02_building" to "building" and then to the plain level. That level
      // is also passed as `present`, so one shared site can keep what is being enlarged.
      std::string site = has(suffix + "_building") ? suffix + "_building" : "building";
      registerLook(path + "_building", look, has(site) ? site : level, level);
      if (!opening.empty()) registerLook(path + "_opening", look, opening, level);
    }
    // Without "Hidden" the level is empty, so the template exists but adds nothing.
    registerLook(look + "_Hidden", look, has("Hidden") ? "Hidden" : "");
    for (const auto& [name, things] : levels) {  // those that are no numbers: "small", "01_wet"
      // Skips what is registered above. Numbers over 20, such as "35", come in here, under their
      // own name alone. `level` is now the highest one found up to 20.
      if (!templates.Find(std::string(kFolder) + look + "_" + name)) {
        registerLook(look + "_" + name, look, name, level);
      }
    }
  }
}

void AddThings(SceneObject& parent, const ThingRecord& thing, ModelMaker& maker) {
  // Such things get no collider for taps, but still obstacles if they are in the way.
  AddModel(parent, thing, maker.Make(thing), false);
}

}  // namespace ambervine::world
