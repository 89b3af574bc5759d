/*
 * Keeps what the stage shows in lists that are ready for drawing. Update gathers things and
 * people, notes where each thing stands and hands those that aren't driving to Sort; Ground and
 * Lamps read the sorted lists. The lists hold plain pointers, so Update has to run after the stage
 * has changed and before they are read.
 */
#include "engine/scenery/arrangement.h"

#include <algorithm>
#include <ranges>

#include "engine/objects/scene_object.h"
#include "engine/scenery/order.h"
#include "engine/scenery/person_figure.h"
#include "engine/scenery/thing.h"
#include "engine/view/material.h"
#include "engine/view/stage.h"

namespace ambervine {

namespace {

int DepthOf(const SceneObject& object) {
  int depth = 0;
  for (Ref<SceneObject> above = object.Parent(); above; above = above->Parent()) ++depth;
  return depth;
}

}  // namespace

bool Arrangement::Update(const Stage& stage) {
  // The casts are made only when the stage's count of changes differs; places, models and
  // materials are compared at each call.
  if (_changes != stage.Changes()) {
    _changes = stage.Changes();
    _all.clear();
    _people.clear();
    _meadow = nullptr;
    for (const Drawable* drawable : stage.Drawables()) {
      if (const auto* thing = dynamic_cast<const Thing*>(drawable)) {
        _all.push_back(thing);
      } else if (const auto* person = dynamic_cast<const PersonFigure*>(drawable)) {
        _people.push_back(person);
      } else if (const auto* meadow = dynamic_cast<const Meadow*>(drawable)) {
        _meadow = meadow;
      }
    }
  }
  // Gathered anew even when the answer is false, as these things don't go through Sort.
  _driving.clear();
  std::vector<Standing> standing;
  standing.reserve(_all.size());
  for (const Thing* thing : _all) {
    if (!thing->model) continue;
    Standing one{thing, thing->model.get(), thing->material.get(), thing->Object().Position(),
                 thing->isCarried};
    (thing->isDriving ? _driving : standing).push_back(one);
  }
  Color meadow = _meadow ? _meadow->color : Meadow().color;
  bool hasNewMeadow = meadow != _meadowColor;
  if (standing == _standing && !hasNewMeadow) return false;
  // If a carried cup moves, everything is sorted again but the answer stays false. Picking it up
  // takes it out of this view, so that answers true.
  auto still = std::views::filter([](const Standing& one) { return !one.isCarried; });
  bool hasChanged = hasNewMeadow || !std::ranges::equal(standing | still, _standing | still);
  _meadowColor = meadow;
  // Copied before Sort fills in the depths: they stay 0 here, as in the list the next call
  // compares with this one.
  _standing = standing;
  Sort(std::move(standing));
  return hasChanged;
}

void Arrangement::Sort(std::vector<Standing> standing) {
  _floors.clear();
  std::vector<Bounds> boxes;
  std::vector<Standing> things;
  for (Standing& one : standing) {
    if (one.model->isFloor) {
      one.depth = DepthOf(one.thing->Object());
      _floors.push_back(one);
    } else {
      // Both lists grow in step, because DrawingOrder answers with indices into the boxes.
      boxes.push_back(one.GetBounds());
      things.push_back(one);
    }
  }
  // Floors of equal depth keep the stage's order.
  std::stable_sort(_floors.begin(), _floors.end(),
                   [](const Standing& a, const Standing& b) { return a.depth < b.depth; });
  _things.clear();
  for (int index : DrawingOrder(boxes)) _things.push_back(things[index]);
}

GroundScenery Arrangement::Ground() const {
  GroundScenery scenery{_meadowColor, {}, {}};
  for (const Standing& floor : _floors) {
    // What is only a preview is drawn over the ground.
    bool isPreview = floor.material && floor.material->opacity < 1;
    if (!isPreview) scenery.floors.push_back({floor.thing->model, floor.place});
  }
  for (const Standing& thing : _things) {
    // Carried things get no shadow here, in line with Update, which doesn't report their moves.
    if (!thing.isCarried && !thing.model->shapes.empty())
      scenery.shadows.push_back({thing.thing->model, thing.place});
  }
  return scenery;
}

std::vector<Lamp> Arrangement::Lamps() const {
  std::vector<Lamp> lamps;
  for (const auto* things : {&_things, &_driving}) {
    for (const Standing& thing : *things) {
      // A copy, so that moving the lamp to its thing's place leaves the model as it is.
      for (Lamp lamp : thing.model->lamps) {
        lamp.place += thing.place;
        lamps.push_back(lamp);
      }
    }
  }
  return lamps;
}

}  // namespace ambervine
