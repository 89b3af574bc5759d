#pragma once

#include <memory>
#include <string>

#include "engine/container/inject.h"
#include "engine/objects/scene_object.h"
#include "zones/timed_jobs/timed_job_controller.h"

namespace ambervine {
class Random;
class Tweens;
}  // namespace ambervine
namespace ambervine::zones {
class ITimedJobsSystem;
}

namespace ambervine::people {

class CleanableElementController;
class CleanableElementView;
class DirtViewsPool;

/// What is to be known of something that gets dirty.
class CleanableElementModel {
 public:
  CleanableElementModel(std::string id, std::string ownerId)
      : ID(std::move(id)), OwnerID(std::move(ownerId)) {}
  virtual ~CleanableElementModel() = default;

  const std::string ID, OwnerID;
  /// The kind of dirt, as `content/settings/cleaning.json` names it.
  virtual std::string ViewType() const = 0;
  virtual float DirtProbability() const = 0;  // at each try
  virtual float CleaningTime() const = 0;     // seconds
};

/// Tells others what gets dirty and clean. What a save has made dirty is no news.
class ICleaningEventsEmitter {
 public:
  virtual ~ICleaningEventsEmitter() = default;
  virtual void OnElementHasBeenDirtied(const CleanableElementController&) {}
  virtual void OnElementHasBeenCleaned(const CleanableElementController&) {}
};

/// Something that gets dirty by chance, and that somebody cleans in a timed job.
class CleanableElementController : public Referable, public zones::ITimedJobEventsListener {
 public:
  explicit CleanableElementController(std::unique_ptr<CleanableElementModel> model);
  /// Stops the work and takes the dirt away.
  void Dispose();

  const CleanableElementModel& Model() const { return *_model; }
  bool IsDirty() const { return _isDirty; }

  void ForceSetDirty();
  /// By the model's probability.
  void TrySetDirty();
  /// As a save says: nobody hears of it.
  void LoadDirt();
  void SetViewTransform(const Ref<SceneObject>& place);
  /// The bar of the work follows the binding point. Refused while somebody is at it.
  void StartCleaning(Ref<SceneObject> bindingPoint);
  /// It stays dirty.
  void CancelProcess();
  void Tick(float deltaTime) { TickInternal(deltaTime); }

  void OnJobStarted(zones::TimedJobController& job) override;
  void OnJobProgress(zones::TimedJobController& job) override;
  void OnJobFinished(zones::TimedJobController& job) override;

 protected:
  void StartProcess();
  /// None: the work takes as long as the model says.
  virtual std::shared_ptr<zones::ITimedJobSpeedFactorService> MakeSpeedFactor() { return nullptr; }
  virtual void TickInternal(float /*deltaTime*/) {}
  virtual void OnCleaningProcessStarted(zones::TimedJobController& /*process*/) {}
  virtual void OnCleaningProcessFinished() { SetClean(); }
  virtual void OnCleaningProcessCanceled() {}

 private:
  void ShowDirt(bool isNew);
  void SetClean();
  void FollowBindingPoint(zones::TimedJobController& job) const;

  const std::unique_ptr<CleanableElementModel> _model;
  Ref<SceneObject> _bindingPoint;
  Ref<CleanableElementView> _view;
  std::shared_ptr<zones::TimedJobController> _process;
  bool _isDirty = false;

  Inject<zones::ITimedJobsSystem> _jobs;
  Inject<ICleaningEventsEmitter> _events;
  Inject<DirtViewsPool> _views;
  Inject<Random> _random;
  Inject<Tweens> _tweens;
};

}  // namespace ambervine::people
