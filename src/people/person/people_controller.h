#pragma once

#include <memory>
#include <string>

#include "engine/base/ref.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "people/person/people_animation.h"
#include "people/person/people_model.h"
#include "people/person/people_navigation.h"
#include "people/person/people_timed_job.h"

namespace ambervine::shell {
class Fsm;
class UnitWalkSystem;
}  // namespace ambervine::shell

namespace ambervine::people {

/// A person. It may enter the world, where it has a view and behaves, and leave it, any number of
/// times. Kinds of people derive from it and extend what is virtual; each calls its base first
/// when it begins something, and last when it ends it.
class PeopleController : public Referable {
 public:
  explicit PeopleController(std::unique_ptr<PeopleModel> model);
  ~PeopleController() override;

  PeopleModel& Model() const { return *_model; }
  int Id() const { return _model->id; }
  /// None while the person is out of the world.
  const Ref<IPeopleView>& BaseView() const { return _baseView; }
  Ref<shell::Fsm> Fsm() const;

  // Null before `Initialize`.
  std::unique_ptr<PeopleNavigationSubController> Navigation;
  std::unique_ptr<PeopleAnimationSubController> Animation;
  std::unique_ptr<PeopleTimedJobSubController> TimedJob;

  void Initialize();
  void Dispose();
  void Tick(float deltaTime);
  void SpawnInWorld();
  void DespawnFromWorld();
  /// To its behaviour; out of the world nobody hears it.
  void SendEvent(const std::string& eventName);

 protected:
  virtual void TickInternal(float /*deltaTime*/) {}
  virtual void InitializeInternal() {}
  virtual void DisposeInternal() {}
  virtual void SpawnInWorldInternal() {}
  /// Also when there is no view.
  virtual void DespawnFromWorldInternal() {}
  virtual void InitializeViewInternal(const Ref<IPeopleView>& /*view*/) {}
  virtual void DisposeViewInternal(const Ref<IPeopleView>& /*view*/) {}

 private:
  std::unique_ptr<PeopleModel> _model;
  Ref<IPeopleView> _baseView;
  Inject<IPeopleViewsPoolService> _viewsPool;
  Inject<shell::UnitWalkSystem> _walkSystem;
  Factory<PeopleNavigationSubController> _navigationFactory;
  Factory<PeopleAnimationSubController> _animationFactory;
  Factory<PeopleTimedJobSubController> _timedJobFactory;
};

}  // namespace ambervine::people
