#pragma once

#include "core/game/game_service.h"
#include "core/game/save_part.h"
#include "engine/container/inject.h"

namespace ambervine::economy {
class IImprovementsSystem;
}

namespace ambervine::shell {
class IBonusesSystem;
}

namespace ambervine::ui {
class IZoneMenus;
}

namespace ambervine::zones {

class IZonesSystem;

/// The city's balance of energy, which limits what can be built. It is summed up when something has
/// changed, not every frame.
class EnergySystem final : public core::IGameService, public core::ISavePart {
 public:
  static constexpr const char* ENERGY_ID = "ENERGY";

  int TotalEnergy() const { return _totalEnergy; }
  int UsedEnergy() const { return _usedEnergy; }
  int AvailableEnergy() const;
  void Initialize() override { RefreshValues(); }
  void RefreshValues();
  /// Nothing is saved; the sums follow the zones that were loaded.
  void LoadSaveModel(const Value&) override { RefreshValues(); }
  bool HasEnoughAvailableEnergy(int energyAmount) const {
    return AvailableEnergy() >= energyAmount;
  }

 private:
  int GetTotalEnergy() const;
  int GetUsedEnergy() const;

  Inject<IZonesSystem> _zonesSystem;
  Inject<shell::IBonusesSystem> _bonusesSystem;
  Inject<economy::IImprovementsSystem> _improvements;
  Inject<ui::IZoneMenus> _screens;
  int _totalEnergy = 0;
  int _usedEnergy = 0;
};

}  // namespace ambervine::zones
