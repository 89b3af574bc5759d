#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "shell/game/world_views.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/timed_jobs/timed_job_default_view.h"

namespace ambervine {
class Dial;
class Gauge;
class Texts;
class Tweens;
}  // namespace ambervine

namespace ambervine::core {
class IAssetProvider;
}

namespace ambervine::zones {

/// Over a place where work is done: a disc that fills, and for the other kinds a bar with the time
/// that is left. That of "boostKitchen" runs backwards.
class AmbervineTimedJobView final : public TimedJobDefaultView {
 public:
  static void Build(SceneObject& root);  // its template

  void SetJob(TimedJobController& job);
  /// What is being done: the text "COOK_JOB_TEXT" and the picture "cook_job_icon" for "cook".
  void SetContext(const std::string& context);
  /// By how much the kitchen is faster.
  void SetMultiplier(double multiplier);

  void ShowStart() override;
  void ShowProgress(float progress) override;
  void ShowFinish() override;
  void OnLateUpdate() override;  // writes the time that is left

 private:
  static constexpr int kNothing = -2;

  Inject<Tweens> _tweens;
  Inject<Texts> _texts;
  Inject<core::IAssetProvider> _assets;
  Ref<Dial> _dial;
  Ref<Gauge> _gauge;
  Ref<TimedJobController> _job;
  std::string _text;
  int _writtenTenths = kNothing;  // of its seconds; -1 where none are told
};

class AmbervineTimedJobViewsPool final : public ITimedJobViewsPool {
 public:
  Ref<ITimedJobView> Spawn(TimedJobController& job) override;
  void Despawn(const Ref<ITimedJobView>& view) override;

 private:
  shell::WorldViews<AmbervineTimedJobView> _views{"TimedJobView", 10};
};

/// The bar over a zone that is being built, with the time that is left.
class AmbervineZoneBuildJobView final : public Component, public IZoneBuildJobView {
 public:
  static void Build(SceneObject& root);  // its template

  void BindTo(ZoneController& zone) override;
  void OnLateUpdate() override;

 private:
  Ref<ZoneController> _zone;
  Ref<Gauge> _gauge;
  Inject<Texts> _texts;
  int _seconds = -1;  // that are written
};

class AmbervineZoneBuildJobViewsPool final : public IZoneBuildJobViewsPool {
 public:
  Ref<IZoneBuildJobView> Spawn() override;
  void Despawn(const Ref<IZoneBuildJobView>& view) override;

 private:
  shell::WorldViews<AmbervineZoneBuildJobView> _views{"ZoneBuildJobView", 4};
};

}  // namespace ambervine::zones
