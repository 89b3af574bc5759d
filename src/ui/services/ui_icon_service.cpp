/*
 * Finds the name of a picture by asking the system that holds its owner. GetIcon goes by the
 * owner's type and logs a missing owner and a missing picture apart. GetItemIcon has only the id
 * to go by, so it tries products, counter slots and crops in turn, and gives an empty string
 * without logging when none fits.
 */
#include "ui/services/ui_icon_service.h"

#include <regex>

#include "economy/data/economy_records.h"
#include "economy/improvements/improvement_controller.h"
#include "economy/improvements/improvements_system.h"
#include "economy/research/investigation_controller.h"
#include "economy/research/investigations_system.h"
#include "engine/base/log.h"
#include "production/garden/garden_repository.h"
#include "production/products/products_service.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

std::string UIIconService::GetIcon(const std::string& ownerType, const std::string& ownerId) const {
  std::string icon;
  // Stays true for raw materials and unknown types, where no owner is looked up; without a
  // picture, these are logged as having no icon name.
  bool isFound = true;
  if (ownerType == "Zone") {
    auto* zone = _zones->Find<zones::AmbervineZoneController>(ownerId);
    isFound = zone != nullptr;
    if (zone) icon = zone->AmbervineModel().StaticModel().icon;
  } else if (ownerType == "Research") {
    const auto* research = _investigations->TryGetInvestigation(ownerId);
    isFound = research != nullptr;
    if (research) icon = research->StaticModel().icon;
  } else if (ownerType == "Improvement") {
    const auto* improvement = _improvements->GetImprovement(ownerId);
    isFound = improvement != nullptr;
    if (improvement) icon = improvement->StaticModel().Icon;
  } else if (ownerType == "RawMaterial") {
    icon = _products->GetIconName(ownerId);
  }
  if (!isFound) {
    Log::Error("Couldn't find the " + ownerType + ": " + ownerId + ". Returning null icon");
  } else if (icon.empty()) {
    Log::Error("#ICONS# Couldn't find the icon name for " + ownerType + " " + ownerId + ".");
  }
  return icon;
}

std::string UIIconService::GetItemIcon(const std::string& itemTypeId) const {
  // A counter keeps goods by slots: "NIGIRI_01_2_0".
  static const std::regex counterItem(R"((\w+_\d{2})_\d+_\d+)");
  if (itemTypeId == "FullStorage") return "forbidden";
  // The whole id goes first, so a product whose own id looks like a slot keeps its picture.
  if (_products->Items().Find(itemTypeId)) return _products->GetIconName(itemTypeId);
  std::smatch match;
  // The first group drops the two slot numbers: "NIGIRI_01_2_0" gives "NIGIRI_01".
  if (std::regex_search(itemTypeId, match, counterItem)) return _products->GetIconName(match[1]);
  return _garden->HasCrop(itemTypeId) ? _garden->GetCrop(itemTypeId)->icon : std::string();
}

}  // namespace ambervine::ui
