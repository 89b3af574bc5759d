/*
 * Spawns one person of each kind and keeps them walking. OnStart sends them off, and an arrival
 * comes back through OnTargetPointReached, which picks the next target. OnUpdate then drives both
 * the people and the walk system.
 */
#include "sample/level/strollers.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/scenery/person_figure.h"
#include "engine/space/ways.h"
#include "people/game/ambervine_people_system.h"
#include "shell/walk/unit_walk_system.h"

namespace ambervine::sample {

const people::PeopleStaticModel* Strollers::FindPeopleStaticModel(const std::string& id) const {
  auto found = std::ranges::find(kinds, id, [](const Kind& kind) { return kind.character.id; });
  // Points into kinds, so a later change to that vector can leave the result dangling.
  return found == kinds.end() ? nullptr : &found->character;
}

void Strollers::OnStart() {
  _ways->Scan();
  _walkSystem->Initialize(_clock->Time());
  for (const Kind& kind : kinds) {
    auto& person = *_people->Spawn(_people->GenerateUniqueId(), kind.character.id);
    person.SpawnInWorld();
    person.BaseView()->Visual()->Get<PersonFigure>()->look = kind.look;
    // Listening starts before the first walk, since an arrival is what sets off the next one.
    person.Navigation->AddExternalEventsListener(*this);
    GoSomewhere(person);
  }
}

void Strollers::GoSomewhere(people::PeopleController& person) const {
  const Vector3 middle(-0.5f, 0, -0.2f);
  const Vector3 way(_random->Range(-kMeadow, kMeadow), 0, _random->Range(-kMeadow, kMeadow));
  // With kMeadow at 2.5, x falls between -3 and 2 and z between -2.7 and 2.3.
  person.Navigation->MoveTo(middle + way);
}

void Strollers::OnTargetPointReached(people::PeopleController& person) {
  GoSomewhere(person);
}

void Strollers::OnUpdate() {
  // The walk job ends before Tick changes the people; OnDestroy keeps the same order before it
  // despawns them.
  _walkSystem->EndJob();
  const auto deltaTime = static_cast<float>(_clock->DeltaTime());
  _people->Tick(deltaTime);
  _walkSystem->Tick(deltaTime);
}

void Strollers::OnDestroy() {
  _walkSystem->EndJob();
  // Their views stay for the next visit.
  for (const auto* person : _people->Find([](const auto&) { return true; })) {
    _people->Despawn(person->Id());
  }
}

}  // namespace ambervine::sample
