#include "sample/level/strollers.h"

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/objects/scene.h"
#include "engine/scenery/person_figure.h"
#include "engine/space/ways.h"
#include "people/person/people_controller.h"
#include "shell/walk/unit_walk_system.h"

namespace ambervine::sample {

Strollers::~Strollers() = default;

void Strollers::OnStart() {
  _ways->Scan();
  _walkSystem->Initialize(_clock->Time());
  Container& services = Object().GetScene().Services();
  for (const PersonLook& look : looks) {
    int id = static_cast<int>(_people.size()) + 1;
    auto model = std::make_unique<people::PeopleModel>(id, people::PeopleStaticModel{});
    auto& person = *_people.emplace_back(services.Make<people::PeopleController>(std::move(model)));
    person.Initialize();
    person.SpawnInWorld();
    person.BaseView()->Visual()->Get<PersonFigure>()->look = look;
    person.Navigation->AddExternalEventsListener(*this);
    GoSomewhere(person);
  }
}

void Strollers::GoSomewhere(people::PeopleController& person) const {
  const Vector3 middle(-0.5f, 0, -0.2f);
  const Vector3 way(_random->Range(-kMeadow, kMeadow), 0, _random->Range(-kMeadow, kMeadow));
  person.Navigation->MoveTo(middle + way);
}

void Strollers::OnTargetPointReached(people::PeopleController& person) {
  GoSomewhere(person);
}

void Strollers::OnUpdate() {
  _walkSystem->EndJob();
  _walkSystem->Tick(static_cast<float>(_clock->DeltaTime()));
}

void Strollers::OnDestroy() {
  _walkSystem->EndJob();
  for (const auto& person : _people) person->Dispose();
}

}  // namespace ambervine::sample
