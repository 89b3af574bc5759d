#pragma once

#include <string>

#include "core/game/game_service.h"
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
