#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/container/inject.h"
#include "ui/farm/crops_ui_service.h"

namespace ambervine::liveops {
class IVideosSystem;
}
namespace ambervine::production {
class ManualToolsUseCases;
class PlotZoneController;
struct CropGameStaticModel;
}  // namespace ambervine::production
namespace ambervine::world {
class WorldFxSystem;
}

namespace ambervine::ui {

class AmbervineUISystem;
class ParticleEffectsService;
enum class eParticleEffectType;

/// Works on plots with the player's tools, and lets the city show it.
class ManualToolsUIService final {
 public:
  struct Outcome {
    const char* lack = nullptr;  // the text that says what is missing
    int stored = 0;              // units that the warehouse has got
  };
  Outcome Use(eManualTool tool, const std::string& plotId) const;
  /// The ids of a patch's beds, and where they are.
  std::vector<std::pair<std::string, Vector3>> PlotsOf(const std::string& patchId) const;

 private:
  /// Where no bed is yet, the nearest one is meant. Null when there is none.
  const production::PlotZoneController* FindBed(const std::string& plotId) const;
  Outcome Harvest(const production::PlotZoneController& plot) const;
  void ShowBurst(eParticleEffectType type, const production::PlotZoneController& plot) const;
  void ShowMoney(const production::PlotZoneController& plot, double amount) const;
  /// To where the screen shows the storage.
  void ShowFlight(const production::PlotZoneController& plot,
                  const production::CropGameStaticModel& crop) const;

  Inject<AmbervineUISystem> _uiSystem;
  Inject<ParticleEffectsService> _particles;
  Inject<liveops::IVideosSystem> _videos;
  Inject<production::ManualToolsUseCases> _tools;
  Inject<world::WorldFxSystem> _effects;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
