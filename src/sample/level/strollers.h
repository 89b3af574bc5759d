#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/scenery/person_look.h"
#include "people/person/people_factories.h"
#include "people/person/people_view.h"

namespace ambervine {
class Clock;
class Random;
class Ways;
}  // namespace ambervine
namespace ambervine::people {
class PeopleSystem;
}
namespace ambervine::shell {
class UnitWalkSystem;
}

namespace ambervine::sample {

/// Lets the characters of the town take a walk on the meadow, one after the other.
class Strollers final : public Component,
                        public people::IPeopleStaticModelsService,
                        public people::IPeopleNavigationEventsListener {
 public:
  static constexpr float kMeadow = 2.5f;  // metres from its middle to where things stand
  struct Kind {
    people::PeopleStaticModel character;
    PersonLook look;
  };
  std::vector<Kind> kinds;  // one of each; set before it starts

  const people::PeopleStaticModel* FindPeopleStaticModel(const std::string& id) const override;
  void OnStart() override;
  void OnUpdate() override;
  void OnDestroy() override;
  void OnTargetPointReached(people::PeopleController& person) override;

 private:
  void GoSomewhere(people::PeopleController& person) const;

  Inject<people::PeopleSystem> _people;
  Inject<shell::UnitWalkSystem> _walkSystem;
  Inject<Clock> _clock;
  Inject<Random> _random;
  Inject<Ways> _ways;
};

}  // namespace ambervine::sample
