/*
 * Adds up the energy that built zones and the global bonus give, and what zones and their
 * improvements use. Queries read the two stored sums, so a change in a zone shows only after the
 * next RefreshValues.
 */
#include "zones/energy/energy_system.h"

#include <algorithm>
#include <cmath>

#include "economy/improvements/improvement_controller.h"
#include "economy/improvements/improvements_system.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/screens/ui_ports.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

int EnergySystem::AvailableEnergy() const {
  // `std::clamp` needs a lower bound that is not above the upper one, so a negative total is
  // raised to 0 there. With a total of 10 and 14 used, the answer is 0, not -4.
  return std::clamp(_totalEnergy - _usedEnergy, 0, std::max(0, _totalEnergy));
}

void EnergySystem::RefreshValues() {
  _totalEnergy = GetTotalEnergy();
  _usedEnergy = GetUsedEnergy();
  // Both sums are stored first, so a screen that asks for them now gets the new ones.
  _screens->RefreshEnergy();
}

int EnergySystem::GetTotalEnergy() const {
  int total = static_cast<int>(std::floor(_bonusesSystem->GetGlobalBonus(ENERGY_ID)));
  for (const auto* zone : _zonesSystem->FindBuiltZones<AmbervineZoneController>())
    total += zone->GetCurrentEnergyGenerated();
  return total;
}

int EnergySystem::GetUsedEnergy() const {
  int used = 0;
  for (const auto* zone : _zonesSystem->FindBuiltZones<AmbervineZoneController>()) {
    const std::string& id = zone->Model().id;
    used += zone->GetCurrentEnergyConsumed();
    if (!_improvements->HasImprovements(id)) continue;
    for (const auto* improvement : _improvements->GetImprovementsForZone(id)) {
      used += improvement->GetEnergyConsumed();
    }
  }
  return used;
}

}  // namespace ambervine::zones
