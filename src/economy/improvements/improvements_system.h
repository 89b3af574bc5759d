#pragma once

#include <string>
#include <vector>

namespace ambervine::economy {

class ImprovementController;

/// The upgrades that belong to zones. Each has levels in tiers; the zone's level opens them.
class IImprovementsSystem {
 public:
  virtual ~IImprovementsSystem() = default;
  virtual std::vector<ImprovementController*> Improvements() const { return {}; }
  /// A zone that has none is logged.
  virtual std::vector<ImprovementController*> GetImprovementsForZone(
      const std::string& /*zoneId*/) const {
    return {};
  }
  virtual bool HasImprovements(const std::string& /*zoneId*/) const { return false; }
  /// Null, with an error in the log, when there is none.
  virtual ImprovementController* GetImprovement(const std::string& /*id*/) const { return nullptr; }
};

}  // namespace ambervine::economy
