#pragma once

#include <string>
#include <vector>

#include "engine/base/table.h"

namespace ambervine::economy {

class InvestigationController;

/// The research: one at a time runs, and reaches its next level when its time is over.
class IInvestigationsSystem {
 public:
  using Investigations = std::vector<InvestigationController*>;

  virtual ~IInvestigationsSystem() = default;
  /// That which runs, or null.
  virtual InvestigationController* CurrentInvestigation() const { return nullptr; }
  /// All that exist in this city.
  virtual Investigations AvailableInvestigations() const { return {}; }
  /// "Recipe", "Material" and "Innovation".
  virtual std::vector<std::string> InvestigationTypes() const { return {}; }
  /// Null for an id that has none.
  virtual InvestigationController* TryGetInvestigation(const std::string& /*id*/) const {
    return nullptr;
  }
  /// The same, with an error in the log.
  virtual InvestigationController* GetInvestigation(const std::string& /*id*/) const {
    return nullptr;
  }
  /// All of a type by category, whatever the city.
  virtual Table<std::string, Investigations> GetInvestigationsGroupByType(
      const std::string& /*type*/) const {
    return {};
  }
  /// Whether its level is above 0. An unknown id is logged.
  virtual bool IsUnlocked(const std::string& /*id*/) const { return false; }
  /// Costs and requirements are the caller's business.
  virtual bool TryStartInvestigation(const std::string& /*id*/) { return false; }
  /// Raises the level at once.
  virtual bool TryFinishInvestigation(const std::string& /*id*/) { return false; }
  virtual void ResetAllInvestigations() {}
};

class IInvestigationsAutoUnlockService {
 public:
  virtual ~IInvestigationsAutoUnlockService() = default;
  /// Finishes and builds what is to come by itself, as soon as its requirements are met.
  virtual void UnlockAuto() {}
};

class IInvestigationUnlockingAnalyticsService {
 public:
  virtual ~IInvestigationUnlockingAnalyticsService() = default;
  /// Reports the research that has become available because something has reached a level.
  virtual void CheckAvailability(const std::string& /*requiredId*/, int /*requiredLevel*/) {}
};

}  // namespace ambervine::economy
