#pragma once

#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/table.h"
#include "engine/records/value.h"

namespace ambervine::economy {

// What the world root and the save document use of the economy. A port does nothing until its owner
// binds the real one.

struct IGameStatisticsService : core::IGameService {};
struct ICurrencyGameService : core::IGameService {};
struct IRequirementsGameService : core::IGameService {};
struct IImprovementsGameService : core::IGameService {};
struct IInvestigationsGameService : core::IGameService {};
struct IPlayerLevelGameService : core::IGameService {};
struct IQuestsGameService : core::IGameService {};
struct IOrderedMissionsGameService : core::IGameService {};
struct IReusableMissionsGameService : core::IGameService {};
struct ITokenEntitiesGameService : core::IGameService {};
struct ISalariesGameService : core::IGameService {};
struct ICardsGameService : core::IGameService {};
struct ITipJarGameService : core::IGameService {};
struct ITipJarEffectsGameService : core::IGameService {};

class IUpdateQuestsService {
 public:
  virtual ~IUpdateQuestsService() = default;
  virtual void SetQuestStatisticValue(const std::string& /*statisticId*/, int /*value*/) {}
  virtual void RefreshQuestGroups() {}
  virtual void AddQuestStatisticValue(const std::string& /*statisticId*/, int /*amount*/) {}
  virtual void AddQuestStatisticValue(const std::string& /*statisticId*/, float /*value*/) {}
  virtual void AddQuestStatisticValue(const std::string& /*statisticId*/, double /*value*/) {}
};

/// Something that its owner needs before it can reach a level.
struct LevelRequirement {
  std::string RequirementType;  // "Zone" and so on
  std::string RequiredId;
  int RequiredLevel = 0;
  bool IsSatisfied = false;
};

class IRequirementsSystem {
 public:
  virtual ~IRequirementsSystem() = default;
  virtual bool HasPendingLevelRequirements(const std::string& /*ownerId*/, int /*level*/) const {
    return false;
  }
  virtual std::vector<LevelRequirement> GetPendingLevelRequirements(const std::string& /*ownerId*/,
                                                                    int /*level*/) const {
    return {};
  }
  virtual std::vector<LevelRequirement> GetTotalLevelRequirements(const std::string& /*ownerId*/,
                                                                  int /*level*/) const {
    return {};
  }
};

class IImprovementsSystem {
 public:
  virtual ~IImprovementsSystem() = default;
  /// The energy that a zone's improvements use.
  virtual int GetEnergyConsumed(const std::string& /*zoneId*/) const { return 0; }
  /// The bonuses that a zone's improvements raise.
  virtual std::vector<std::string> GetBonusIds(const std::string& /*zoneId*/) const { return {}; }
  /// The level of each improvement by its static id.
  virtual Table<std::string, int> GetLevels() const { return {}; }
};

class IInvestigationsSystem {
 public:
  virtual ~IInvestigationsSystem() = default;
  /// The ids of what has been researched.
  virtual std::vector<std::string> GetUnlockedIds() const { return {}; }
};

class IInvestigationsAutoUnlockService {
 public:
  virtual ~IInvestigationsAutoUnlockService() = default;
  virtual void UnlockAuto() {}
};

class IPlayerLevelSystem {
 public:
  virtual ~IPlayerLevelSystem() = default;
  virtual int CurrentLevel() const { return 1; }
};

class ZoneExperienceRewardUseCases {
 public:
  virtual ~ZoneExperienceRewardUseCases() = default;
  virtual void AddExperience(const std::string& /*zoneId*/, int /*level*/) {}
};

class InvestigationUnlockedCheckUseCases {
 public:
  virtual ~InvestigationUnlockedCheckUseCases() = default;
  virtual void CheckInvestigationAvailability(const std::string& /*zoneId*/, int /*level*/) {}
};

class IInvestigationsSaveService {
 public:
  virtual ~IInvestigationsSaveService() = default;
  virtual Value GenerateSaveModel() const { return {}; }
  virtual void LoadSaveModel(const Value&) {}
  virtual void PostLoad() {}
};
class ITipJarSaveService {
 public:
  virtual ~ITipJarSaveService() = default;
  virtual Value GenerateSaveModel() const { return {}; }
  virtual void LoadSaveModel(const Value&) {}
};
class IImprovementsSaveService {
 public:
  virtual ~IImprovementsSaveService() = default;
  virtual Value GenerateSaveModel() const { return {}; }
  virtual void LoadSaveModel(const Value&) {}
};
class IGameQuestsSaveService {
 public:
  virtual ~IGameQuestsSaveService() = default;
  virtual Value GenerateSaveData() const { return {}; }
  virtual void LoadSaveData(const Value&) {}
};
class IGameReusableMissionsSaveService {
 public:
  virtual ~IGameReusableMissionsSaveService() = default;
  virtual Value GenerateSaveData() const { return {}; }
  virtual void LoadSaveData(const Value&) {}
  virtual Value GenerateDefaultSaveData() const { return {}; }
};
class IPlayerLevelPersistenceSystem {
 public:
  virtual ~IPlayerLevelPersistenceSystem() = default;
  virtual void PostLoad() {}
};
class IGiveRecipeInvestigationsToOldUsersGameService {
 public:
  virtual ~IGiveRecipeInvestigationsToOldUsersGameService() = default;
  /// Answers whether it is done, and need not be asked again.
  virtual bool GiveInvestigations() { return false; }
};

}  // namespace ambervine::economy
