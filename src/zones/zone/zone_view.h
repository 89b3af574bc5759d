#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"
#include "shell/templates/template_collection_loader.h"
#include "zones/zone/i_zone_view.h"
#include "zones/zone/zone_level_override_service.h"

namespace ambervine {
struct Material;
}

namespace ambervine::shell {
class Fsm;
class ITimeService;
class MaterialChanger;
}  // namespace ambervine::shell

namespace ambervine::zones {

/// A zone as it stands in a scene. It shows one look at a time: the template of a level,
/// "looks/table_03", or the building site, "looks/table_Building".
class ZoneView : public Component, public IZoneView {
 public:
  // Set by whoever builds the scene.
  std::string id, templateId;
  int initialLevel = 0;
  std::string templateFolder, templatePrefix;
  Ref<SceneObject> buildIndicatorPivot;  // where the widgets over the zone stand
  std::shared_ptr<const Material> placeholderMaterial, highlightMaterial;

  ZoneView();
  ~ZoneView() override;

  std::string Id() const override { return id; }
  std::string ParentId() const override { return _parent ? _parent->Id() : ""; }
  std::string TemplateId() const override { return templateId; }
  int InitialLevel() const override { return initialLevel; }
  Ref<IZoneView> ParentZoneView() const override { return _parent; }
  const std::vector<Ref<ISlotView>>& Slots() const override { return _slots; }
  void Initialize() override;
  void Dispose() override;
  void ShowLevel(int level) override;
  void ShowBuilding() override;
  void Show() override { Object().SetActive(true); }
  void Hide() override { Object().SetActive(false); }
  void SetVisualOverrides(const std::vector<int>& levels) override;
  void ClearVisualOverrides() override { _levelOverrides.Clear(); }
  /// The view's own slots first, then those of the look.
  void RefreshSlots() override;

  bool HasLook(const std::string& suffix) const { return _templateLoader->Has(suffix); }
  std::vector<std::string> Looks() const { return _templateLoader->Members(); }
  /// Any look, such as "03_opening": for trying it out.
  void Load(const std::string& suffix);
  /// The last one that was shown.
  int Level() const { return _level; }
  /// None before the first look, and when its template is missing.
  Ref<SceneObject> SceneInstance() const;

  /// Level 1 as it would stand on the empty spot.
  void ShowPlaceholder();
  void HidePlaceholder();
  void ShowSelectionHighlight() { CoverWith(highlightMaterial); }
  void HideSelectionHighlight() { Uncover(); }

  /// After each change of the look: finds again what a kind of zone shows in it.
  virtual void RefreshZoneViewData() {}

  // What the look's behaviour graph, if it has one, learns.
  virtual void Tick(float deltaTime);
  void OnStartUsing();
  void OnFinishUsing();

 protected:
  /// The slots that belong to the view itself.
  virtual std::vector<Ref<ISlotView>> OwnSlots() const;
  /// Those of the look, but for what is switched off in it, such as seats that a table lacks yet.
  virtual std::vector<Ref<ISlotView>> LookSlots() const;
  void SetLevel(int level) { _level = level; }
  /// The look of a level, which follows the time of day.
  void LoadLevel(int visualLevel);

 private:
  /// Shadows stay as they are.
  void CoverWith(const std::shared_ptr<const Material>& material);
  void Uncover();
  Ref<shell::Fsm> Behaviour() const;
  void UnregisterScheduledElements();
  void RegisterScheduledElements();

  Factory<shell::TemplateCollectionLoader> _templateLoaderFactory;
  Inject<shell::ITimeService> _timeService;
  std::unique_ptr<shell::TemplateCollectionLoader> _templateLoader;
  std::unique_ptr<shell::MaterialChanger> _materialChanger;
  ZoneLevelOverrideService _levelOverrides;
  Ref<IZoneView> _parent;
  std::vector<Ref<ISlotView>> _slots;
  int _level = 0;
};

}  // namespace ambervine::zones
