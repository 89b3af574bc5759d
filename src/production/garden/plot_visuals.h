#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/ref.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/records/record.h"
#include "zones/game/ambervine_zone_view.h"

namespace ambervine::shell {
class TemplateCollectionLoader;
}

namespace ambervine::production {

class PlotZoneController;

/// What is shown from a fraction of the growth on.
struct ProgressLook {
  float progress = 0;  // 0 to 1
  std::string suffix;
};
RECORD(ProgressLook);

/// The looks of a crop: templates that share a folder and a prefix.
struct CropVisualConfiguration {
  std::string cropType;  // the crop's id
  std::string folder;
  std::string prefix;
  std::string seededSuffix;
  std::vector<ProgressLook> suffixes;  // by rising progress

  const std::string& GetSuffix(float progress) const;
};
RECORD(CropVisualConfiguration);

struct PlotZoneViewSettings {
  std::vector<CropVisualConfiguration> cropConfigurations;
  /// The first one, with an error in the log, for an unknown crop; null when there is none at all.
  const CropVisualConfiguration* Get(const std::string& cropType) const;
};
RECORD(PlotZoneViewSettings);

/// A plot as it stands in the city. Its looks may have a wet variant: "plot_01_wet".
class PlotZoneView final : public zones::AmbervineZoneView {
 public:
  /// Finds the plot under a tool that is dragged over it.
  static constexpr const char* DRAG_LAYER = "DragHolder";
  PlotZoneView();
  /// What grows stands here.
  SceneObject& CropVisualsPivot();
  void ShowGround(bool isWet);

 private:
  Ref<SceneObject> _cropVisualsPivot;
};

/// Shows what grows on a plot, and whether it is watered.
class PlotVisualsSubController final {
 public:
  explicit PlotVisualsSubController(PlotZoneController& plot);
  ~PlotVisualsSubController();
  void Refresh();
  void Dispose();

 private:
  void ShowCrop(PlotZoneView& view, const std::string& cropId);

  PlotZoneController& _plot;
  Inject<PlotZoneViewSettings> _settings;
  Factory<shell::TemplateCollectionLoader> _loaders;
  std::unique_ptr<shell::TemplateCollectionLoader> _loader;
  std::string _cropId;  // whose looks the loader has
};

}  // namespace ambervine::production
