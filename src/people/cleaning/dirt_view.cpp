/*
 * Shows dirt as one randomly chosen template of its kind. The settings say where a kind's
 * templates are, and loading them counts the variants. `DirtViewsPool::Spawn` gives a pooled view
 * its kind, which has to happen before `Show` can load anything. A kind that the settings lack
 * leaves the view without a loader, and `Show` and `Hide` then do nothing.
 */
#include "people/cleaning/dirt_view.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "engine/assets/content.h"
#include "engine/base/random.h"
#include "engine/records/fields.h"
#include "engine/scenery/thing.h"
#include "engine/tweens/tweens.h"
#include "engine/view/material.h"

namespace ambervine::people {

RECORD_FIELDS(CleanableElementVisual, dirtViewType, folder, prefix)
RECORD_FIELDS(CleaningSettings, values)

CleaningSettings LoadCleaningSettings(Assets& assets) {
  auto settings = LoadContent<CleaningSettings>(assets, "settings/cleaning");
  for (CleanableElementVisual& visual : settings.values) {
    // The look's name is the prefix up to its last underscore: "dirt_" gives "dirt". A prefix
    // without one is taken whole.
    const std::string look =
        visual.folder + "/" + visual.prefix.substr(0, visual.prefix.rfind('_'));
    visual.variants = static_cast<int>(LoadContent<Value>(assets, look).Members().size());
  }
  return settings;
}

void CleanableElementView::SetDirtType(const std::string& viewType) {
  auto visual = std::find_if(
      _settings->values.begin(), _settings->values.end(),
      [&](const CleanableElementVisual& each) { return NameOf(each.dirtViewType) == viewType; });
  const bool isKnown = visual != _settings->values.end();
  _variants = isKnown ? visual->variants : 0;
  _variantLoader =
      isKnown ? _loaderFactory.Create(visual->folder, visual->prefix, Object()) : nullptr;
}

void CleanableElementView::Show(bool isNew) {
  constexpr double kSeconds = 0.3;
  if (!_variantLoader) return;
  // Variants count from 1: with 3 of them the call is `Range(1, 4)`, and a 2 loads "02".
  const int variant = _random->Range(1, _variants + 1);
  Ref<SceneObject> dirt = _variantLoader->Load(core::IntExtensions::ToTwoDigits(variant));
  if (!dirt) return;
  dirt->SetActive(true);
  // One new material for all parts, so that the single tween below fades them together and leaves
  // other dirt alone.
  auto material = std::make_shared<Material>(Material{.name = "dirt", .opacity = isNew ? 0.0f : 1});
  for (const Ref<Thing>& part : dirt->GetAllInChildren<Thing>()) part->material = material;
  if (!isNew) return;
  _tweens->Change<float>(0, 1, kSeconds,
                         [material](float opacity) { material->opacity = opacity; });
}

void CleanableElementView::Hide() {
  const Ref<SceneObject> dirt = _variantLoader ? _variantLoader->InstanceInScene() : nullptr;
  if (dirt) dirt->SetActive(false);
}

DirtViewsPool::DirtViewsPool() : _views("CleanableElements", 8) {}

Ref<CleanableElementView> DirtViewsPool::Spawn(const std::string& viewType) {
  Ref<CleanableElementView> view = _views.Spawn();
  // Set at each spawn, as a view used before still has the loader of its last kind.
  view->SetDirtType(viewType);
  return view;
}

}  // namespace ambervine::people
