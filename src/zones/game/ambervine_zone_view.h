#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"
#include "engine/records/record.h"
#include "zones/zone/zone_view.h"

namespace ambervine {
class Mark;
class Tweens;
}  // namespace ambervine

namespace ambervine::world {
class IZonesWorldFxService;
}

namespace ambervine::zones {

class IZonesSystem;
class QueueView;
struct PlacesRecord;

/// An empty spot can be seen only when another zone has reached a level.
struct ZoneViewVisibilityCondition {
  std::string requiredZoneId;
  int requiredZoneLevel = 0;
};
RECORD(ZoneViewVisibilityCondition);

/// A mark over a zone: can be built, can be levelled, is ready. A sign grows as it comes, and fades
/// before it goes, a second later.
class ZoneIndicator : public Component {
 public:
  virtual void Show();
  virtual void Hide();
  /// When what it says may have changed.
  virtual void Refresh() {}

 protected:
  bool IsGoing() const { return _hiding.IsRunning(); }

 private:
  Routine HideSlowly(Ref<Mark> mark);

  Inject<Tweens> _tweens;
  RoutineHandle _hiding;
};

/// Marks a point for the camera, and how near it comes: from 0, the nearest, to 1.
class ZoomPoint final : public Component {
 public:
  float zoom = 0.5f;
};

/// What a look adds to its zone.
class AmbervineZoneVisualData final : public Component {
 public:
  Ref<ZoneIndicator> zoneIndicator;      // the next level needs nothing but its price
  Ref<SceneObject> buildIndicatorPivot;  // instead of the view's
};

/// A zone as it stands in the city. Beside its levels it has looks for a building site and for a
/// finished one that waits, and marks for what can be done with it.
class AmbervineZoneView : public ZoneView {
 public:
  static constexpr const char* ZONE_INAUGURATION_FX_DEFAULT_TYPE = "zone_inauguration";

  // Set by whoever builds the scene.
  std::vector<ZoneViewVisibilityCondition> visibilityConditions;
  Ref<SceneObject> timedJobPoint, alertsPivot, inaugurationFXPivot;
  std::string inaugurationFxType;
  Ref<ZoneIndicator> upgradeableIndicator, buildeableIndicator, completeBuildIndicator;
  /// They stand right above what is below them in the present look.
  std::vector<Ref<SceneObject>> marksOverLook;
  bool hasQueue = false;
  bool queueShouldStartOpen = false;
  Ref<QueueView> queueView;

  /// What a kind has of its own in the places of its look; the common ones stand already.
  virtual void TakePlaces(const PlacesRecord& /*places*/) {}
  /// Whether the empty spot may be seen.
  bool AreVisibilityRequirementsMet() const;
  /// Shows a hidden spot once its conditions are met; answers whether it did.
  bool RefreshVisibility();
  /// The game data tell which zones are there from the start.
  int InitialLevel() const override { return 0; }
  void ShowLevel(int level) override;
  void ShowBuilding() override;
  void ShowBuilding(int level);
  /// The building site when there is no look of its own.
  void ShowOpening(int level);
  // The look only; the marks stay.
  void Show() override;
  void Hide() override;
  /// The first entry caps the looks; a level above it looks the same.
  void SetVisualOverrides(const std::vector<int>& levels) override;
  void ClearVisualOverrides() override {}
  int GetVisualLevel(int level) const;

  /// Where the widgets over the zone stand, in its present look.
  Ref<SceneObject> BuildIndicatorPivot() const;
  // The mark of the look, if it has one.
  bool HasNewBuildeableIndicator() const;
  void ShowNewBuidldeableIndicator();
  void HideNewBuidldeableIndicator();
  void ShowBuildeable(bool show);
  void ShowUpgradable(bool show);
  void ShowReadyToComplete(bool show);
  void RefreshBuildeableIndicator();
  void ShowInaugurationFx();
  void RefreshZoneViewData() override;
  /// What the camera looks at when it visits the zone: a zoom point of the view, else of its look.
  Ref<ZoomPoint> FindZoomPoint() const;

 protected:
  std::vector<Ref<ISlotView>> OwnSlots() const override;

 private:
  Inject<IZonesSystem> _zonesSystem;
  Inject<world::IZonesWorldFxService> _worldFxService;
  Ref<AmbervineZoneVisualData> _visualData;  // of the present look
  int _maxVisualLevel = -1;                  // no cap
  bool _isWaiting = false;                   // an empty spot that is hidden
};

}  // namespace ambervine::zones
