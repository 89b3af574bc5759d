#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"
#include "engine/records/record.h"
#include "world/scene/template_collection_loader.h"
#include "zones/zone/zone_view.h"

namespace ambervine {
class Animator;
}

namespace ambervine::shell {
class ITimeService;
}

namespace ambervine::world {
class IZonesWorldFxService;
}

namespace ambervine::zones {

class IZonesSystem;
class QueueView;

/// An empty spot can be seen only when another zone has reached a level.
struct ZoneViewVisibilityCondition {
  std::string requiredZoneId;
  int requiredZoneLevel = 0;
};
RECORD(ZoneViewVisibilityCondition);

/// A mark over a zone: can be built, can be levelled, is ready.
class IZoneIndicator {
 public:
  virtual ~IZoneIndicator() = default;
  virtual void Show() = 0;
  virtual void Hide() = 0;
};

/// Such a mark as an object of the scene. With an animator it takes a second to go.
class ZoneIndicator final : public Component, public IZoneIndicator {
 public:
  void Show() override;
  void Hide() override;

 private:
  Routine HideSlowly(Ref<Animator> animator);
  RoutineHandle _hiding;
};

/// Marks a point for the camera.
class ZoomPoint final : public Component {};

/// A zone as it stands in the city. It shows one look at a time: that of a level, of a building
/// site, or of a finished one that waits.
class AmbervineZoneView final : public Component, public IZoneView {
 public:
  static constexpr const char* ZONE_INAUGURATION_FX_DEFAULT_TYPE = "zone_inauguration";

  // Set by whoever builds the scene.
  std::string id, templateId;
  std::string templateFolder, templatePrefix;
  std::vector<ZoneViewVisibilityCondition> visibilityConditions;
  Ref<SceneObject> buildIndicatorPivot, timedJobPoint, alertsPivot, inaugurationFXPivot;
  std::string inaugurationFxType;
  Ref<IZoneIndicator> upgradeableIndicator, buildeableIndicator, completeBuildIndicator;
  bool hasQueue = false;
  bool queueShouldStartOpen = false;
  Ref<QueueView> queueView;

  std::string Id() const override { return id; }
  std::string ParentId() const override { return _parent ? _parent->Id() : ""; }
  std::string TemplateId() const override { return templateId; }
  Ref<IZoneView> ParentZoneView() const override { return _parent; }
  const std::vector<Ref<ISlotView>>& Slots() const override { return _slots; }
  void Initialize() override;
  void Dispose() override { _templateLoader.reset(); }
  void ShowLevel(int level) override;
  void ShowBuilding() override;
  void ShowBuilding(int level);
  /// The building site when there is no look of its own.
  void ShowOpening(int level);
  void Show() override;
  void Hide() override;
  /// The first entry caps the looks; a level above it looks the same.
  void SetVisualOverrides(const std::vector<int>& levels) override;
  /// The view's own slots first, then those of the look.
  void RefreshSlots() override;

  int Level() const { return _level; }
  Ref<SceneObject> SceneInstance() const;
  int GetVisualLevel(int level) const;
  /// Where the widgets over the zone stand.
  Ref<SceneObject> BuildIndicatorPivot() const { return buildIndicatorPivot; }

  void ShowBuildeable(bool show);
  void ShowUpgradable(bool show);
  void ShowReadyToComplete(bool show);
  void RefreshBuildeableIndicator() { ShowBuildeable(_isBuildeable); }
  void ShowNewBuidldeableIndicator() { ShowBuildeable(true); }
  void HideNewBuidldeableIndicator() { ShowBuildeable(false); }
  void ShowInaugurationFx();
  /// What the camera looks at when it visits the zone: a zoom point of the view, else of its look.
  Ref<SceneObject> FindZoomPoint() const;

 private:
  bool AreVisibilityRequirementsMet() const;
  void Load(const std::string& suffix);
  void UnregisterScheduledElements();
  void RegisterScheduledElements();

  Factory<world::TemplateCollectionLoader> _templateLoaderFactory;
  Inject<IZonesSystem> _zonesSystem;
  Inject<world::IZonesWorldFxService> _worldFxService;
  Inject<shell::ITimeService> _timeService;
  std::unique_ptr<world::TemplateCollectionLoader> _templateLoader;
  Ref<IZoneView> _parent;
  std::vector<Ref<ISlotView>> _slots;
  int _level = 0;
  int _maxVisualLevel = -1;  // no cap
  bool _isBuildeable = false;
};

}  // namespace ambervine::zones
