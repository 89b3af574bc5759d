#pragma once

#include <string>

#include "engine/base/ref.h"
#include "shell/walk/navigation_unit.h"

namespace ambervine {
class Animator;
}
namespace ambervine::shell {
class Fsm;
class UnitWalkController;
class UnitWalkSystem;
}  // namespace ambervine::shell

namespace ambervine::people {

class PeopleController;

class IPeopleAnimationEventsListener {
 public:
  virtual ~IPeopleAnimationEventsListener() = default;
  virtual void OnAnimationFinished() = 0;
};

/// Follows one person's walk.
class IPeopleNavigationEventsListener {
 public:
  virtual ~IPeopleNavigationEventsListener() = default;
  virtual void OnTargetPointReached(PeopleController& /*person*/) {}
  virtual void OnPathNodeReached(PeopleController& /*person*/,
                                 const Vector3& /*directionNextNode*/) {}
  virtual void OnLookDirectionReached(PeopleController& /*person*/) {}
  virtual void OnNavigationError(const std::string& /*errorMessage*/) {}
};

/// A person as it is seen in the city. It passes on what its walk tells.
class IPeopleView : public shell::INavigationUnit, public shell::INavigationEventsListener {
 public:
  virtual Ref<shell::Fsm> Fsm() const = 0;
  /// Null before `Initialize`.
  virtual shell::UnitWalkController* Walk() const = 0;
  /// None without a body.
  virtual Ref<ambervine::Animator> Animator() const = 0;

  virtual void Initialize(shell::UnitWalkSystem& walkSystem) = 0;
  virtual void Dispose() = 0;
  virtual void Show() = 0;
  virtual void Hide() = 0;
  virtual void ListenToNavigationEvents(shell::INavigationEventsListener& listener) = 0;
  virtual void StopListeningToNavigationEvents() = 0;
  virtual void ListenToAnimationEvents(IPeopleAnimationEventsListener& listener) = 0;
  virtual void StopListeningToAnimationEvents() = 0;
};

class IPeopleViewsPoolService {
 public:
  virtual ~IPeopleViewsPoolService() = default;
  virtual void Initialize() = 0;
  virtual void Dispose() = 0;
  /// None for a type without a pool.
  virtual Ref<IPeopleView> Spawn(const std::string& peopleType) = 0;
  virtual void Despawn(const Ref<IPeopleView>& view) = 0;
};

}  // namespace ambervine::people
