#pragma once

#include <memory>

#include "engine/base/ref.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "zones/zone/i_zone_view.h"
#include "zones/zone/zone_model.h"
#include "zones/zone/zone_sub_controller.h"

namespace ambervine::zones {

class ZoneBuildSubController;
class ZoneHierarchySubController;
class ZoneSlotsSubController;
class ZoneTimedJobsSubController;

/// A building spot of the city: a counter, a table, a plot. Kinds of zones derive from it and
/// extend what is virtual.
class ZoneController : public Referable {
 public:
  explicit ZoneController(std::unique_ptr<ZoneModel> model);
  ~ZoneController() override;

  std::unique_ptr<ZoneBuildSubController> Build;
  std::unique_ptr<ZoneHierarchySubController> Hierarchy;
  std::unique_ptr<ZoneSlotsSubController> Slots;
  std::unique_ptr<ZoneTimedJobsSubController> TimedJobs;

  ZoneModel& Model() const { return *_model; }
  const Ref<IZoneView>& BaseView() const { return _baseView; }

  /// At level 1 or above, in parents that are built too.
  bool IsBuilt() const;
  bool IsParentBuilt() const;
  /// Being built, or built and waiting for the player: paid for in any case.
  bool IsNextLevelBegun() const;
  bool IsEmptySpot() const { return !IsBuilt() && !IsNextLevelBegun(); }
  bool IsAtMaxLevel() const;
  // Summed up over the zone and all below it.
  int GetCurrentHierarchyLevel() const;
  int GetMaxHierarchyLevel() const;
  /// From 0 to 1.
  float ZoneProgress() const { return GetZoneProgress(0); }
  float GetZoneProgress(int addedLevels) const;

  virtual void Initialize();
  virtual void Dispose();
  virtual void Tick(float deltaTime);
  /// What is built, and being built. Comes first, for all zones of a city: one that looks at others
  /// would build what it misses.
  void LoadLevel(const ZoneSaveModel& saveModel);
  void Load(const ZoneSaveModel& saveModel);
  std::unique_ptr<ZoneSaveModel> Save() const;
  void BindView(Ref<IZoneView> view);
  void UnbindView();
  /// The level, the building site, or the empty spot of a parent that is built.
  virtual void ShowViewCurrentLevel();
  /// After a change from outside.
  void RefreshZoneLogic();
  /// The end of a build.
  void LevelUp();

 protected:
  virtual std::unique_ptr<ZoneBuildSubController> CreateBuild();
  virtual std::unique_ptr<ZoneTimedJobsSubController> CreateTimedJobs();
  virtual void LoadInternal(const ZoneSaveModel& /*saveModel*/) {}
  virtual std::unique_ptr<ZoneSaveModel> SaveInternal() const {
    return std::make_unique<ZoneSaveModel>();
  }
  virtual void BindViewInternal(const Ref<IZoneView>& /*view*/) {}
  virtual void UnbindViewInternal() {}
  virtual void RefreshZoneLogicInternal() {}

 private:
  std::unique_ptr<ZoneModel> _model;
  Ref<IZoneView> _baseView;
  Factory<ZoneBuildSubController> _buildFactory;
  Factory<ZoneSlotsSubController> _slotsFactory;
  Factory<ZoneTimedJobsSubController> _timedJobsFactory;
};

}  // namespace ambervine::zones
