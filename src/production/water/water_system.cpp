/*
 * Keeps the amount of water and refills it over time. Tick counts a cooldown down and adds water
 * through AddWater, which tells the listeners. Capacity and speed come from the provider, which
 * reads them from the tank's zone.
 */
#include "production/water/water_system.h"

#include <algorithm>
#include <limits>

#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/zone_attributes.h"
#include "zones/zone/zones_system.h"

namespace ambervine::production {

RECORD_FIELDS(WaterPersistentData, fillAmount, cooldown)

/// At most one refill a tick; what was overdue is lost.
void WaterSystem::Tick(float deltaTime) {
  int room = GetCapacity() - _data.fillAmount;
  // A full or overfilled tank also stops the cooldown, which later goes on from where it stood.
  // Without a tank the capacity is 0, so nothing refills.
  if (room <= 0) return;
  _data.cooldown -= deltaTime;
  if (_data.cooldown > 0) return;
  _data.cooldown = _provider->Cooldown();
  AddWater(std::min(_provider->Production(), room));
}

bool WaterSystem::TryRemoveWater(int amount) {
  if (_data.fillAmount < amount) return false;
  _data.fillAmount -= amount;
  _listeners.Tell(&IWaterEventsListener::OnValueChange);
  return true;
}

void WaterSystem::AddWater(int amount) {
  // Adding is limited by the range of int, not by the capacity.
  _data.fillAmount += std::min(amount, std::numeric_limits<int>::max() - _data.fillAmount);
  _listeners.Tell(&IWaterEventsListener::OnValueChange);
}

float WaterSystem::GetFillPercentage() const {
  int capacity = GetCapacity();
  if (capacity <= 0) return 0;
  // An overfilled tank, say 30 of 25, reports 1.
  return std::clamp(static_cast<float>(_data.fillAmount) / static_cast<float>(capacity), 0.0f,
                    1.0f);
}

Value WaterSystem::GenerateDefaultSaveModel() const {
  return ToValue(WaterPersistentData());
}

Value WaterSystem::GenerateSaveModel() const {
  return ToValue(_data);
}

void WaterSystem::LoadSaveModel(const Value& saved) {
  _data = {};
  FillFromSaved(saved, _data);
  // Only negative amounts are corrected; one above the capacity is legitimate.
  _data.fillAmount = std::max(0, _data.fillAmount);
}

// The tank

const zones::AmbervineZoneController* WaterDataProvider::Tank() const {
  // The search repeats until a tank is found, so one built later is picked up.
  if (!_tank) {
    _tank = _zones->FindFirst<zones::AmbervineZoneController>(
        [](const auto& zone) { return zone.Model().staticModel.zoneType == "WaterTank"; });
  }
  return _tank.Get();
}

int WaterDataProvider::Capacity() const {
  const auto* tank = Tank();
  if (!tank) return 0;
  return static_cast<int>(tank->Attributes->GetAttributePlusBonus(
      zones::ZonesAttributesConstants::WATER_STORAGE_CAPACITY));
}

float WaterDataProvider::Cooldown() const {
  const auto* tank = Tank();
  if (!tank) return 0;
  // A cooldown of 10 with a speed bonus of 0.25 becomes 10 / 1.25 = 8 seconds.
  return tank->Attributes->GetAttributeMinusBonus(
             zones::ZonesAttributesConstants::WATER_GENERATION_COOLDOWN) /
         (1 + tank->Attributes->GetAttributePlusBonus("WATER_GENERATION_SPEED"));
}

}  // namespace ambervine::production
