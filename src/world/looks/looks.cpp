#include "world/looks/looks.h"

#include <algorithm>

#include <glm/gtc/quaternion.hpp>

#include "core/formatting/number_formatting.h"
#include "engine/assets/assets.h"
#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/templates.h"
#include "engine/records/fields.h"
#include "engine/scenery/hues.h"
#include "engine/scenery/person_figure.h"
#include "engine/scenery/thing.h"
#include "engine/space/colliders.h"
#include "engine/space/ground.h"
#include "world/selection/select_service.h"

namespace ambervine::world {

DERIVED_RECORD_FIELDS(LookThingRecord, ThingRecord, like, without, person, animation)

namespace {

constexpr int kHighestLevel = 20;
constexpr int kDeepest = 8;  // a look that takes over itself ends here
constexpr std::string_view kFolder = "looks/";

/// A person who belongs to a look: everybody there is somebody else.
void AddPerson(SceneObject& parent, const LookThingRecord& record, PeopleArtist& artist) {
  SceneObject& object = parent.AddChild("Person");
  Transform place;
  place.position = ToVector(record.place);
  place.rotation =
      glm::angleAxis(glm::radians(90.0f * static_cast<float>(record.turn)), Vector3(0, 1, 0));
  object.SetLocal(place);
  auto& figure = object.Add<PersonFigure>();
  figure.animation = record.animation;
  figure.look.body = record.person;
  Vector3 there = object.Position();
  int seed = static_cast<int>(100 * (there.x + 7 * there.z));
  auto pick = [&](const auto& choices, int turn) {
    if (choices.empty()) return std::string();
    auto index = static_cast<std::size_t>(Variety(seed, turn) * static_cast<float>(choices.size()));
    return std::next(choices.begin(), std::min(index, choices.size() - 1))->first;
  };
  const PeopleRecord& people = artist.Data();
  figure.look.skin = pick(people.skins, 1);
  figure.look.hair = pick(people.hairColors, 2);
  for (const char* category : {"head", "eye", "hair"}) {
    if (const auto* known = people.complements.Find(category)) {
      figure.look.complements[category] = pick(*known, category[0]);
    }
  }
}

/// All that stands in a look can be tapped.
void MakeTappable(SceneObject& thing, const Model& model) {
  if (model.shapes.empty()) return;
  thing.SetLayer(SelectService::LAYER_MASK_NAME);
  Vector3 size = model.bounds.max - model.bounds.min;
  thing.Add<BoxCollider>(size).center = model.bounds.min + size / 2.0f;
}

struct Prepared {
  LookThingRecord record;
  std::shared_ptr<const Model> model;  // none for people
};

void AddModel(SceneObject& parent, const ThingRecord& record,
              const std::shared_ptr<const Model>& model, bool isTappable) {
  Vector3 place = ToVector(record.place), step = ToVector(record.step);
  for (int i = 0; i < record.count; ++i, place += step) {
    SceneObject& object = parent.AddChild("Thing");
    object.SetLocalPosition(place);
    object.Add<Thing>(model);
    if (isTappable) MakeTappable(object, *model);
    if (!record.isInTheWay) continue;
    Vector3 size = model->bounds.max - model->bounds.min;
    SceneObject& obstacle = object.AddChild("Obstacle");
    obstacle.SetLocalPosition(model->bounds.min + Vector3(size.x / 2, 0, size.z / 2));
    obstacle.Add<Obstacle>(Vector2(size.x, size.z));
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
  if (!own || depth > kDeepest) {
    return Log::Error("There is no look " + look + "/" + level);
  }
  for (const LookThingRecord& thing : *own) {
    if (thing.like.empty()) {
      things.push_back(thing);
      continue;
    }
    std::string other = thing.like == "present" ? present : thing.like;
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
      Vector3 place = ToVector(things[i].place) + ToVector(thing.place);
      things[i].place = {place.x, place.y, place.z};
    }
  }
}

void RegisterLooks(Templates& templates, Assets& assets, PeopleArtist& people) {
  Looks looks(assets);
  ModelMaker maker(assets);
  auto registerLook = [&](const std::string& path, const std::vector<LookThingRecord>& things) {
    std::vector<Prepared> prepared;
    for (const LookThingRecord& thing : things) {
      prepared.push_back({thing, thing.person.empty() ? maker.Make(thing) : nullptr});
    }
    templates.Register(std::string(kFolder) + path, [prepared, &people](SceneObject& root) {
      for (const Prepared& one : prepared) {
        if (one.model) {
          AddModel(root, one.record, one.model, true);
        } else {
          AddPerson(root, one.record, people);
        }
      }
    });
  };
  for (const auto& [look, levels] : looks.All()) {
    auto has = [&](const std::string& level) { return levels.contains(level); };
    std::string level, opening;
    for (int number = 0; number <= kHighestLevel; ++number) {
      std::string suffix = core::IntExtensions::ToTwoDigits(number);
      if (has(suffix)) level = suffix;
      if (has(suffix + "_opening")) opening = suffix + "_opening";
      if (level.empty()) continue;
      std::string path = look + "_" + suffix;
      registerLook(path, looks.Resolve(look, level));
      std::string site = has(suffix + "_building") ? suffix + "_building" : "building";
      registerLook(path + "_building", looks.Resolve(look, has(site) ? site : level, level));
      if (!opening.empty()) registerLook(path + "_opening", looks.Resolve(look, opening, level));
    }
    registerLook(look + "_Hidden",
                 has("Hidden") ? looks.Resolve(look, "Hidden") : std::vector<LookThingRecord>());
    for (const auto& [name, things] : levels) {  // those that are no numbers: "small", "01_wet"
      if (!templates.Find(std::string(kFolder) + look + "_" + name)) {
        registerLook(look + "_" + name, looks.Resolve(look, name, level));
      }
    }
  }
}

void AddThings(SceneObject& parent, const ThingRecord& thing, ModelMaker& maker) {
  AddModel(parent, thing, maker.Make(thing), false);
}

}  // namespace ambervine::world
