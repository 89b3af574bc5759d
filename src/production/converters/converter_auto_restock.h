#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "zones/warehouse/smart_storage.h"

namespace ambervine::economy {
class IInvestigationsSystem;
}

namespace ambervine::production {

class ConverterZoneController;

/// The ingredients that the player wants to have at a station, whatever is ordered. A research
/// allows it.
class OnDemandConverterAutoRestockSubController final
    : public zones::SmartStorageBaseSubController {
 public:
  explicit OnDemandConverterAutoRestockSubController(ConverterZoneController& converter)
      : _converter(converter) {}
  bool IsFeatureUnlocked() const override;
  std::string InvestigationRequiredID() const override { return "INV_CONVERTERS_AUTO_RESTOCK"; }
  int MaxAmount() const override;
  std::vector<std::string> AvailableItemIds() const override;

 private:
  ConverterZoneController& _converter;
  Inject<economy::IInvestigationsSystem> _investigations;
};

/// For stations that fetch only what they use.
class DefaultConverterAutoRestockSubController final : public zones::SmartStorageBaseSubController {
 public:
  bool IsFeatureUnlocked() const override { return false; }
  std::string InvestigationRequiredID() const override { return {}; }
  int MaxAmount() const override { return 0; }
  std::vector<std::string> AvailableItemIds() const override { return {}; }
};

}  // namespace ambervine::production
