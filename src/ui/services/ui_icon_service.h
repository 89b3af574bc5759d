#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine::economy {
class IImprovementsSystem;
class IInvestigationsSystem;
}  // namespace ambervine::economy

namespace ambervine::production {
class GardenRepository;
class IProductsService;
}  // namespace ambervine::production

namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::ui {

/// How things look on the screens, for an `Icon`; empty for what has no picture.
class UIIconService final {
 public:
  /// The owner is a "Zone", a "Research", an "Improvement" or a "RawMaterial".
  std::string GetIcon(const std::string& ownerType, const std::string& ownerId) const;
  /// Of goods, crops and "FullStorage". Dishes look as the city draws them.
  std::string GetItemIcon(const std::string& itemTypeId) const;

 private:
  Inject<economy::IImprovementsSystem> _improvements;
  Inject<economy::IInvestigationsSystem> _investigations;
  Inject<production::GardenRepository> _garden;
  Inject<production::IProductsService> _products;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
