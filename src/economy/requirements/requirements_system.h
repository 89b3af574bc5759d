#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/table.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"

namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::economy {

class IImprovementsSystem;
class RequirementsRepository;

/// What an owner needs before it reaches a level.
struct RequirementStaticModel {
  std::string OwnerId;
  std::string OwnerType;        // "Zone", "Research", "Improvement" or "Products"
  int Level = 0;                // of the owner: the one to be reached
  std::string RequirementType;  // "Zone", "Research", "City" and so on
  std::string RequiredId;
  int RequiredLevel = 0;  // or the amount
};

/// Judges a requirement by the state of the game now.
class IRequirementsValidationService {
 public:
  virtual ~IRequirementsValidationService() = default;
  virtual bool IsSatisfied(const RequirementStaticModel& /*requirement*/) const { return true; }
};

class RequirementController {
 public:
  explicit RequirementController(RequirementStaticModel model) : _model(std::move(model)) {}
  const RequirementStaticModel& StaticModel() const { return _model; }
  bool IsSatisfied() const { return _validation->IsSatisfied(_model); }

 private:
  Inject<IRequirementsValidationService> _validation;
  RequirementStaticModel _model;
};

using Requirements = std::vector<const RequirementController*>;

/// What locks zones, research, improvements, products and crops. Levels are those to be reached: a
/// zone at level 2 is asked about level 3, a product or crop about level 1.
class IRequirementsSystem {
 public:
  virtual ~IRequirementsSystem() = default;
  /// Whether the owner doesn't exist in this city.
  virtual bool IsLockedByCity(const std::string& /*id*/, int /*level*/) const { return false; }
  /// The city that the owner belongs to; empty: the main ones.
  virtual std::string CityOf(const std::string& /*id*/) const { return {}; }
  // Whatever concerns cities is left out below.
  virtual bool HasLevelRequirements(const std::string& /*id*/, int /*level*/) const {
    return false;
  }
  virtual bool HasPendingLevelRequirements(const std::string& /*id*/, int /*level*/) const {
    return false;
  }
  virtual bool HasPendingLevelRequirementOfType(const std::string& /*id*/, int /*level*/,
                                                const std::string& /*type*/) const {
    return false;
  }
  virtual Requirements GetPendingLevelRequirements(const std::string& /*id*/, int /*level*/) const {
    return {};
  }
  virtual Requirements GetTotalLevelRequirements(const std::string& /*id*/, int /*level*/) const {
    return {};
  }
  /// What needs `id` at `level`, and lacks something else, too.
  virtual std::vector<RequirementStaticModel> GetElementsUnlockedPartiallyBy(
      const std::string& /*id*/, int /*level*/) const {
    return {};
  }
  /// What needs `id` at `level`; on demand, only what lacks nothing else.
  virtual std::vector<RequirementStaticModel> GetElementsUnlockedBy(
      const std::string& /*id*/, int /*level*/, bool /*addIfOnlyOneRequirement*/) const {
    return {};
  }
};

class RequirementsSystem final : public IRequirementsSystem, public core::IGameService {
 public:
  /// Owners that say nothing of cities exist in the main ones.
  static constexpr const char* DEFAULT_CITY = "VANTRY_01";

  void Initialize() override;
  void Dispose() override;
  bool IsLockedByCity(const std::string& id, int level) const override;
  std::string CityOf(const std::string& id) const override;
  bool HasLevelRequirements(const std::string& id, int level) const override;
  bool HasPendingLevelRequirements(const std::string& id, int level) const override;
  bool HasPendingLevelRequirementOfType(const std::string& id, int level,
                                        const std::string& type) const override;
  Requirements GetPendingLevelRequirements(const std::string& id, int level) const override;
  Requirements GetTotalLevelRequirements(const std::string& id, int level) const override;
  std::vector<RequirementStaticModel> GetElementsUnlockedPartiallyBy(const std::string& id,
                                                                     int level) const override;
  std::vector<RequirementStaticModel> GetElementsUnlockedBy(
      const std::string& id, int level, bool addIfOnlyOneRequirement) const override;

 private:
  using Owned = std::vector<std::unique_ptr<RequirementController>>;

  template <class Test>
  bool HasAny(const std::string& id, int level, Test test) const;
  const Requirements& GetRequirementsUnlockedBy(const std::string& requiredId) const;
  bool IsOwnerInCurrentCity(const RequirementStaticModel& requirement) const;

  Inject<RequirementsRepository> _repository;
  Inject<zones::IZonesSystem> _zones;
  Inject<IImprovementsSystem> _improvements;
  Factory<RequirementController> _factory;
  Table<std::string, Owned> _requirements;  // by owner
  Table<std::string, Owned> _cities;        // those of type "City", by owner
  std::unique_ptr<RequirementController> _defaultCity;
  mutable Table<std::string, Requirements> _unlockedBy;  // by what is required; made on demand
};

struct RequirementsInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::economy
