#pragma once

#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "engine/records/record.h"
#include "shell/game/world_views.h"

namespace ambervine {
class Sign;
class Tweens;
}  // namespace ambervine

namespace ambervine::zones {

/// How an amount of a resource looks.
struct IndicatorVisualData {
  std::string ID;  // "MONEY"
  std::string icon;
  Color textColor{1, 1, 1, 1};
};
RECORD(IndicatorVisualData);

/// `content/settings/world_indicators.json`.
struct ZoneWorldIndicatorSettings {
  std::vector<IndicatorVisualData> visualData;
  /// For an unknown id it is the first, with an error in the log.
  IndicatorVisualData GetIndicatorVisualData(const std::string& id) const;
};
RECORD(ZoneWorldIndicatorSettings);

/// Amounts that rise from a place in the world, and fade.
class IZonesWorldIndicatorsService {
 public:
  virtual ~IZonesWorldIndicatorsService() = default;
  virtual void SpawnIndicator(const Vector3& position, const std::string& resourceId,
                              int amount) = 0;
};

class ZoneWorldIndicatorWidget final : public Component {
 public:
  static void Build(SceneObject& root);
  void SetData(int amount, const std::string& icon, const Color& color);
  /// From 0 to 1.
  void ShowProgress(float progress);

 private:
  Ref<Sign> _sign;
};

class AmbervineZonesWorldIndicatorsService final : public IZonesWorldIndicatorsService,
                                                   public core::IGameService {
 public:
  /// Amounts that still rise end with the game.
  void Dispose() override { _indicatorPool.Dispose(); }
  void SpawnIndicator(const Vector3& position, const std::string& resourceId, int amount) override;

 private:
  Inject<ZoneWorldIndicatorSettings> _visualSettings;
  Inject<Tweens> _tweens;
  shell::WorldViews<ZoneWorldIndicatorWidget> _indicatorPool{"ZoneWorldIndicatorWidget", 4};
};

}  // namespace ambervine::zones
