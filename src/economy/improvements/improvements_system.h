#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/kept_records.h"
#include "core/game/save_part.h"
#include "economy/improvements/improvement_controller.h"
#include "engine/base/table.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"
#include "kernel/data/record_table.h"

namespace ambervine::shell {
class IBonusesSystem;
class IGameRoot;
}  // namespace ambervine::shell

namespace ambervine::economy {

class ICurrencyService;
struct GameImprovementStaticModel;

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
  /// Gives the bonuses that a zone's improvements have now. They depend on the zone's level.
  virtual void LoadBonuses(const std::string& /*zoneId*/) {}
};

struct ImprovementSaveModel {
  std::string improvementId;
  int level = 0;
  int maxLevel = 0;  // at that time; 0 in older games
};
RECORD(ImprovementSaveModel);

class ImprovementsSystem final : public IImprovementsSystem,
                                 public core::IGameService,
                                 public core::ISavePart {
 public:
  void Initialize() override;
  void Dispose() override;
  std::vector<ImprovementController*> Improvements() const override;
  std::vector<ImprovementController*> GetImprovementsForZone(
      const std::string& zoneId) const override;
  bool HasImprovements(const std::string& zoneId) const override {
    return _byZone.contains(zoneId);
  }
  ImprovementController* GetImprovement(const std::string& id) const override;
  void LoadBonuses(const std::string& zoneId) override;

  Value GenerateSaveModel() const override;
  /// Once before the zones, for what they need, and once after them: the bonuses need their levels.
  void LoadSaveModel(const Value& saved) override;

 private:
  void SetBonus(const ImprovementController& improvement) const;

  Inject<kernel::GameTable<GameImprovementStaticModel>> _rows{"improvements"};
  Inject<shell::IBonusesSystem> _bonuses;
  Factory<ImprovementController> _factory;
  Table<std::string, std::unique_ptr<ImprovementController>> _improvements;
  Table<std::string, std::vector<ImprovementController*>> _byZone;
  core::KeptRecords _kept;
};

/// How the player buys levels.
class ImprovementLevelUpUseCases final {
 public:
  /// Whether the tier is open is the screens' business. Answers false, and spends nothing, without
  /// enough money.
  bool TryLevelUpImprovement(const std::string& id) const;
  /// Whether there is nothing to buy before the zone reaches its next level.
  bool IsAtMaxLevel(const std::string& id) const;

 private:
  Inject<IImprovementsSystem> _improvements;
  Inject<class ImprovementsEventsEmitter> _events;
  Inject<ICurrencyService> _currencies;
  Inject<shell::IGameRoot> _game;
};

struct ImprovementsInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::economy
