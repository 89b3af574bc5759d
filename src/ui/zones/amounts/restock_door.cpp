/*
 * Decides what a zone's restock button shows and where a press on it leads. Fill and Open both
 * start from Zone, so a zone without enabled smart storage has its button hidden and ignores Open.
 * They also share the news key: Fill reads it for the badge, and Open forgets it once the menu is
 * shown.
 */
#include "ui/zones/amounts/restock_door.h"

#include "engine/texts/texts.h"
#include "shell/screens/ui_ports.h"
#include "ui/kit/button.h"
#include "ui/other_screens.h"
#include "ui/services/ui_features.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/warehouse/smart_storage.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

namespace {
/// A finished build makes this new.
std::string NewsOf(const std::string& zoneId) {
  return "NEW_AUTORESTOCK_CAPACITY_" + zoneId;
}
}  // namespace

const zones::ISmartStorageZone* RestockDoor::Zone(const std::string& zoneId) const {
  auto* zone = _zones->Find<zones::ISmartStorageZone>(zoneId);
  return zone && zone->IsSmartStorageEnabled() ? zone : nullptr;
}

void RestockDoor::Fill(BadgeButton& button, const std::string& zoneId) const {
  const zones::ISmartStorageZone* zone = Zone(zoneId);
  button.SetShown(zone && _features->CanShow(eHideableUiFeature::RECIPES));
  if (!zone) return;
  bool isUnlocked = zone->SmartStorage().IsFeatureUnlocked();
  button.state = isUnlocked ? State::None : State::Locked;
  auto* data = dynamic_cast<const zones::AmbervineZoneController*>(zone);
  std::string title = data->AmbervineModel().StaticModel().localizationKey + "_AUTORESTOCK_TITLE";
  button.Set(isUnlocked ? "stock" : "lock", _texts->Get(title, "UI"));
  // The badge is -1 for news and 0 otherwise; a locked zone gets 0 even if its key is new.
  button.SetBadge(isUnlocked && _news->IsNew(NewsOf(zoneId)) ? -1 : 0);
}

void RestockDoor::Open(const std::string& zoneId) const {
  const zones::ISmartStorageZone* zone = Zone(zoneId);
  if (!zone) return;
  // A locked zone leaves here, before Forget, so its news is kept.
  if (!zone->SmartStorage().IsFeatureUnlocked()) {
    _researchNeeded->ShowMenu(zoneId, zone->SmartStorage().InvestigationRequiredID());
    return;
  }
  _menu->Show(zoneId);
  _news->Forget(NewsOf(zoneId));
}

}  // namespace ambervine::ui
