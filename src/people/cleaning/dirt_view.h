#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/records/record.h"
#include "shell/game/world_views.h"
#include "shell/templates/template_collection_loader.h"
#include "zones/game/table_seats.h"

namespace ambervine {
class Assets;
class Random;
class Tweens;
}  // namespace ambervine

namespace ambervine::people {

/// The looks of a kind of dirt: templates of a folder, numbered from 01.
struct CleanableElementVisual {
  zones::eDirtViewType dirtViewType = zones::eDirtViewType::UNKNOWN;
  std::string folder;
  std::string prefix;  // that of a look of `content/looks/`, such as "dirt_"
  int variants = 0;    // counted there
};
RECORD(CleanableElementVisual);

/// `content/settings/cleaning.json`
struct CleaningSettings {
  std::vector<CleanableElementVisual> values;
};
RECORD(CleaningSettings);
CleaningSettings LoadCleaningSettings(Assets& assets);

/// Dirt as it lies on a table: each time one of its kind's looks.
class CleanableElementView final : public Component {
 public:
  static void Build(SceneObject& root) { root.Add<CleanableElementView>(); }
  void SetDirtType(const std::string& viewType);
  /// New dirt comes up gently; other dirt has been there.
  void Show(bool isNew);
  void Hide();

 private:
  Factory<shell::TemplateCollectionLoader> _loaderFactory;
  Inject<CleaningSettings> _settings;
  Inject<Random> _random;
  Inject<Tweens> _tweens;
  std::unique_ptr<shell::TemplateCollectionLoader> _variantLoader;  // null: nothing to be seen
  int _variants = 0;
};

class DirtViewsPool {
 public:
  DirtViewsPool();
  Ref<CleanableElementView> Spawn(const std::string& viewType);
  void Despawn(const Ref<CleanableElementView>& view) { _views.Despawn(view); }

 private:
  shell::WorldViews<CleanableElementView> _views;
};

}  // namespace ambervine::people
