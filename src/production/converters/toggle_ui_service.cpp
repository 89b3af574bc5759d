/*
 * Flips the visibility flag before telling the built stations to update, so that they find the new
 * value when they ask.
 */
#include "production/converters/toggle_ui_service.h"

#include "production/converters/converter_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::production {

void ToggleUIService::ToggleConvertersUI() {
  _isConvertersUIVisible = !_isConvertersUIVisible;
  for (auto* converter : _zones->FindBuiltZones<ConverterZoneController>()) {
    converter->UpdateWorldUIVisibility();
  }
}

}  // namespace ambervine::production
