#pragma once

#include <memory>
#include <vector>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/scenery/person_look.h"
#include "people/person/people_default_view.h"

namespace ambervine {
class Clock;
class Random;
class Ways;
}  // namespace ambervine
namespace ambervine::shell {
class UnitWalkSystem;
}

namespace ambervine::sample {

/// Lets the characters of the town take a walk on the meadow, one after the other.
class Strollers final : public Component, public people::IPeopleNavigationEventsListener {
 public:
  static constexpr float kMeadow = 2.5f;  // metres from its middle to where things stand
  // Set before it starts.
  std::vector<PersonLook> looks;
  std::unique_ptr<people::PeopleViewsPoolDefaultService> views;

  ~Strollers() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnDestroy() override;
  void OnTargetPointReached(people::PeopleController& person) override;

 private:
  void GoSomewhere(people::PeopleController& person) const;

  Inject<shell::UnitWalkSystem> _walkSystem;
  Inject<Clock> _clock;
  Inject<Random> _random;
  Inject<Ways> _ways;
  std::vector<std::unique_ptr<people::PeopleController>> _people;
};

}  // namespace ambervine::sample
