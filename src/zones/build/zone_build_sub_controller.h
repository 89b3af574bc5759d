#pragma once

#include <memory>
#include <vector>

#include "engine/container/inject.h"
#include "engine/records/record.h"
#include "zones/build/build_job_controller.h"
#include "zones/zone/zone_sub_controller.h"

namespace ambervine::zones {

/// Part of the settings of the zones: `content/settings/zones.json`.
struct ZoneSettings {
  /// By speed level. Every build runs at the first one.
  std::vector<float> buildSpeedFactors{1};
  bool disableUpgradeIndicator = false;
};
RECORD(ZoneSettings);

/// Hears what happens to zones. The game tells the other domains of it.
class IZonesEventsListenerProxy {
 public:
  virtual ~IZonesEventsListenerProxy() = default;
  virtual void OnZoneClicked(ZoneController&) {}
  virtual void OnZoneBuildStarted(ZoneController&) {}
  virtual void OnZoneBuildFinished(ZoneController&) {}
  virtual void OnZoneBuildCompleted(ZoneController&) {}
};

/// Wants to hear of the builds of all zones, after those whose order matters:
///
///     container.Listener<TipJars, zones::IZoneBuildListener>();
class IZoneBuildListener {
 public:
  virtual ~IZoneBuildListener() = default;
  virtual void OnZoneBuildStarted(const ZoneController&) {}
  virtual void OnZoneBuildFinished(const ZoneController&) {}   // the player still has to open it
  virtual void OnZoneBuildCompleted(const ZoneController&) {}  // it has its new level
};

/// The widget over a zone that is being built.
class IZoneBuildJobView {
 public:
  virtual ~IZoneBuildJobView() = default;
  /// Whose build it shows from now on.
  virtual void BindTo(ZoneController&) {}
  virtual void ShowSpeed(int /*speed*/) {}
  // While it is built.
  virtual void ShowProgress(float /*progress*/) {}      // from 0 to 1
  virtual void ShowRemainingTime(float /*seconds*/) {}  // at the current speed
};

class IZoneBuildJobViewsPool {
 public:
  virtual ~IZoneBuildJobViewsPool() = default;
  /// None where nothing is shown.
  virtual Ref<IZoneBuildJobView> Spawn() { return nullptr; }
  virtual void Despawn(const Ref<IZoneBuildJobView>&) {}
};

/// Builds the next level of a zone. What is built waits for the player, unless the zone completes
/// by itself or the build was an instant one.
class ZoneBuildSubController : public ZoneSubController, public IBuildJobListener {
 public:
  using ZoneSubController::ZoneSubController;

  bool CanLevelUp() const;
  bool IsUnderMaxLevel() const { return CanLevelUp(); }
  bool IsBuilding() const { return _buildJob && _buildJob->IsWorking(); }
  float Progress() const { return IsBuilding() ? _buildJob->Progress() : 1; }
  float RemainingTime() const { return IsBuilding() ? _buildJob->RemainingDuration() : 0; }
  int SpeedLevel() const { return _buildJob ? _buildJob->SpeedLevel() : 0; }
  /// Seconds, of the build that runs or of the next one.
  float Duration() const { return _buildJob ? _buildJob->Duration() : GetDurationWithBonus(); }
  float GetOriginalDurationWithoutBonus() const;

  void Dispose() { HideView(); }
  void Tick(float deltaTime);
  /// Refused while a build runs.
  void LevelUp(bool buildInstantly);
  void FinishBuildingProcess(bool buildInstantly);
  void CompleteBuildingProcess();
  /// Without a timer, events or a look at the highest level.
  void LevelUpInstantly();
  void SpeedUp();
  void SpeedDown();

  std::unique_ptr<BuildJobSaveModel> Save() const;
  /// Tells nobody of a build that goes on.
  void Load(const BuildJobSaveModel* saveModel);

  void OnBuildJobStarted() override;
  void OnBuildJobUpdated(float progress) override;
  void OnBuildJobSpeedChanged(int speedLevel) override;
  void OnBuildJobFinished(bool buildInstantly) override;

  virtual float GetDurationWithBonus() const { return GetOriginalDurationWithoutBonus(); }

 protected:
  virtual std::shared_ptr<BuildJobController> CreateBuildJob(float originalDuration);

  Inject<ZoneSettings> _settings;

 private:
  void ShowView();
  void HideView();

  Inject<IZoneBuildJobViewsPool> _viewsPool;
  Inject<IZonesEventsListenerProxy> _listener;
  std::shared_ptr<BuildJobController> _buildJob;  // while something is built
  Ref<IZoneBuildJobView> _view;
};

}  // namespace ambervine::zones
