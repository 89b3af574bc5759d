/*
 * Turns the state of a plot into what stands on it. The plot calls Refresh after a change of state
 * and as its job progresses; Refresh picks the template of the crop for that stage and, on land,
 * wet or dry ground. One loader is kept per plot and replaced when the crop changes.
 */
#include "production/garden/plot_visuals.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/space/colliders.h"
#include "production/garden/patch_zone.h"
#include "production/garden/plot_zone.h"
#include "shell/templates/template_collection_loader.h"
#include "zones/game/zone_job.h"

namespace ambervine::production {

namespace {
const Vector3 kPlotSize(0.82f, 0.3f, 0.62f);
}

RECORD_FIELDS(ProgressLook, progress, suffix)
RECORD_FIELDS(CropVisualConfiguration, cropType, folder, prefix, seededSuffix, suffixes)
RECORD_FIELDS(PlotZoneViewSettings, cropConfigurations)

const std::string& CropVisualConfiguration::GetSuffix(float progress) const {
  // Without growth steps the crop keeps its seeded look to the end.
  if (suffixes.empty()) return seededSuffix;
  const std::string* suffix = &suffixes.front().suffix;
  // The last step reached wins, which needs the list in rising order. With steps at 0, 0.3 and
  // 0.7, a progress of 0.5 gives the one at 0.3. Before the first step is reached, its look is
  // used anyway.
  for (const ProgressLook& look : suffixes) {
    if (look.progress > progress) break;
    suffix = &look.suffix;
  }
  return *suffix;
}

const CropVisualConfiguration* PlotZoneViewSettings::Get(const std::string& cropType) const {
  for (const auto& configuration : cropConfigurations) {
    if (configuration.cropType == cropType) return &configuration;
  }
  Log::Error("#GARDEN# no looks for crop with id = " + cropType);
  return cropConfigurations.empty() ? nullptr : &cropConfigurations.front();
}

PlotZoneView::PlotZoneView() {
  // The collider sits on a child, so that the view's own object keeps its layer.
  SceneObject& holder = Object().AddChild(DRAG_LAYER);
  holder.SetLayer(DRAG_LAYER);
  holder.Add<BoxCollider>(kPlotSize);
}

SceneObject& PlotZoneView::CropVisualsPivot() {
  if (!_cropVisualsPivot) _cropVisualsPivot = Object().AddChild("Crop");
  return *_cropVisualsPivot;
}

void PlotZoneView::ShowGround(bool isWet) {
  constexpr const char* kWet = "_wet";
  Ref<SceneObject> look = SceneInstance();
  // The name of the loaded look tells whether the ground is wet, so repeated refreshes don't load
  // it again.
  if (!look || look->Name().ends_with(kWet) == isWet) return;
  const std::string level = core::IntExtensions::ToTwoDigits(GetVisualLevel(Level()));
  if (!isWet) {
    Load(level);
  } else if (HasLook(level + kWet)) {
    Load(level + kWet);
  } else {
    Log::Error("#GARDEN# " + look->Name() + " has no wet ground");
  }
}

PlotVisualsSubController::PlotVisualsSubController(PlotZoneController& plot) : _plot(plot) {}
// Defined here because the header merely declares the loader's class, which unique_ptr must know
// in full to delete it.
PlotVisualsSubController::~PlotVisualsSubController() = default;

void PlotVisualsSubController::Dispose() {
  _loader.reset();
}

void PlotVisualsSubController::Refresh() {
  auto* view = dynamic_cast<PlotZoneView*>(_plot.AmbervineView());
  if (!view) return;
  ePlotState state = _plot.PlotModel().State;
  const PatchZoneController* patch = _plot.Patch();
  if (state == ePlotState::IDLE || !patch || !patch->PatchModel().HasCropAssigned()) {
    // The loader shows that a crop stood here, so it is tested before it goes; a plot that was
    // already empty is left alone.
    if (_loader) view->ShowGround(false);
    _loader.reset();
    return;
  }
  ShowCrop(*view, patch->PatchModel().CropId());
  const bool isOnLand = _plot.Model().staticModel.zoneType == "Plot2";
  // Dry while SEEDED; wet when IRRIGATED, GROWING or HARVESTABLE.
  if (isOnLand) view->ShowGround(state != ePlotState::SEEDED);
}

void PlotVisualsSubController::ShowCrop(PlotZoneView& view, const std::string& cropId) {
  const CropVisualConfiguration* looks = _settings->Get(cropId);
  if (!looks) return;
  if (!_loader || _cropId != cropId) {
    _loader = nullptr;  // the old crop goes first
    _loader = _loaders.Create(looks->folder, looks->prefix, view.CropVisualsPivot());
    _cropId = cropId;
  }
  ePlotState state = _plot.PlotModel().State;
  bool isYoung = state == ePlotState::SEEDED || state == ePlotState::IRRIGATED;
  // The job is asked for its progress only while GROWING; a ripe crop counts as 1.
  _loader->Load(isYoung
                    ? looks->seededSuffix
                    : looks->GetSuffix(state == ePlotState::GROWING ? _plot.Job->Progress() : 1));
}

}  // namespace ambervine::production
