#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::shell {
class IBonusesSystem;
}

namespace ambervine::production {

class IWaterController;
class IWaterDataProvider;

/// The developers' panel "Water": fills and empties the tank, and lets it refill faster.
class WaterShortcuts final : public DeveloperPanel {
 public:
  WaterShortcuts() : DeveloperPanel("Water") {}

  void AddWater() const;
  void RemoveWater() const;
  void PrintAllTokens() const;
  void AddWaterSpeedBonus() const;

 private:
  void Draw() override;
  void LogFill(const char* what) const;

  Inject<IWaterController> _water;
  Inject<IWaterDataProvider> _provider;
  Inject<shell::IBonusesSystem> _bonuses;
  int _waterToAdd = 2;
  int _waterToRemove = 3;
  float _speedBonusToAdd = 0.05f;
};

}  // namespace ambervine::production
