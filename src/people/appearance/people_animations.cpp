/*
 * Loads the animation graph of people and adds a state with the clip "stand" for each animation of
 * the drawings that the graph lacks; states it already has stay as they are.
 */
#include "people/appearance/people_animations.h"

#include "engine/assets/content.h"
#include "engine/records/value.h"

namespace ambervine::people {

std::shared_ptr<const AnimationGraph> LoadPeopleAnimations(Assets& assets) {
  auto graph =
      std::make_shared<AnimationGraph>(LoadContent<AnimationGraph>(assets, "animations/people"));
  Value drawings = LoadContent<Value>(assets, "people");
  for (const auto& [name, poses] : drawings["animations"].Members()) {
    if (!graph->states.contains(name)) graph->states[name].clip = "stand";
  }
  return graph;
}

}  // namespace ambervine::people
