#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/kept_records.h"
#include "core/game/save_part.h"
#include "economy/research/investigation_controller.h"
#include "engine/base/table.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "kernel/data/record_table.h"

namespace ambervine::economy {

class IRequirementsSystem;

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

class InvestigationsSystem final : public IInvestigationsSystem,
                                   public core::IGameService,
                                   public core::ISavePart {
 public:
  void Initialize() override;
  void Dispose() override;
  void Tick(float deltaTime) override;

  InvestigationController* CurrentInvestigation() const override { return _current; }
  Investigations AvailableInvestigations() const override;
  std::vector<std::string> InvestigationTypes() const override {
    return {"Recipe", "Material", "Innovation"};
  }
  InvestigationController* TryGetInvestigation(const std::string& id) const override;
  InvestigationController* GetInvestigation(const std::string& id) const override;
  Table<std::string, Investigations> GetInvestigationsGroupByType(
      const std::string& type) const override;
  bool IsUnlocked(const std::string& id) const override;
  bool TryStartInvestigation(const std::string& id) override;
  bool TryFinishInvestigation(const std::string& id) override;
  void ResetAllInvestigations() override;

  Value GenerateSaveModel() const override;
  void LoadSaveModel(const Value& saved) override;
  /// Finishes what is to come by itself.
  void PostLoad() override;

 private:
  Inject<kernel::GameTable<InvestigationGameStaticModel>> _rows{"investigations"};
  Inject<IRequirementsSystem> _requirements;
  Inject<class IInvestigationsAutoUnlockService> _autoUnlock;
  Factory<InvestigationController> _factory;
  Table<std::string, std::unique_ptr<InvestigationController>> _investigations;
  InvestigationController* _current = nullptr;
  core::KeptRecords _kept;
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

/// What players of the first versions had without research.
class IGiveRecipeInvestigationsToOldUsersGameService {
 public:
  virtual ~IGiveRecipeInvestigationsToOldUsersGameService() = default;
  /// Answers whether it is done, and need not be asked again.
  virtual bool GiveInvestigations() { return false; }
};

struct InvestigationsInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::economy
