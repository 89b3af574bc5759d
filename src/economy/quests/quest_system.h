#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "core/game/game_service.h"
#include "core/game/save_part.h"
#include "economy/economy_ports.h"
#include "economy/quests/quest_controller.h"
#include "economy/quests/quest_group_controller.h"
#include "engine/base/ref.h"
#include "engine/base/table.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "kernel/server/calls.h"
#include "liveops/events/rotating_events_system.h"

namespace ambervine::shell {
class IGameRoot;
}
namespace ambervine::ui {
class INewsService;
}
namespace ambervine::world {
class CitySystem;
}

namespace ambervine::economy {

class QuestRewards;
class StatisticsSystem;

/// What was saved, or noted since, of the quests that the game measures.
class QuestsPersistentService {
 public:
  Table<std::string, QuestSaveData> QuestsPersistentData;  // by quest
};

/// Whoever claims a quest.
class IQuestsClaimEventsListener {
 public:
  virtual ~IQuestsClaimEventsListener() = default;
  virtual void OnClaimQuestSuccess(const QuestController& /*quest*/,
                                   const generic::QuestClaimCallData* /*claimData*/) {}
  virtual void OnClaimQuestError() {}
};
using QuestClaimListener = Ref<IQuestsClaimEventsListener>;  // none: nobody wants to know

/// All quest groups that the server has given the player.
class AmbervineQuestSystem final : public core::IGameService,
                                   public core::ISavePart,
                                   public liveops::IRotatingEventsEventsListener {
 public:
  void Initialize() override { Initialize({}); }
  /// With these groups only; without any, with all.
  void Initialize(const std::vector<std::string>& groupIds);
  void Dispose() override;
  /// Null when there is none.
  QuestGroupController* GetQuestGroup(std::string_view groupId) const;
  std::shared_ptr<QuestController> GetQuest(const std::string& questId) const;
  void RefreshAllGroups();
  void RefreshById(const std::string& groupId);
  /// Whose batch the player has. That of another city while the server doesn't know yet where he
  /// is.
  std::string CityOfBatch() const;
  /// The listener hears only of a failure; `onClaimed` of the success.
  void CallClaimRewards(const std::string& questId, QuestGroupController& group,
                        QuestGroupController::OnClaimed onClaimed, QuestClaimListener listener);
  /// The player leaves the city for good. What the quest brings follows him there.
  void Owe(const QuestController& quest);

  Value GenerateDefaultSaveModel() const override;
  /// Of the quests that are still there, and of those that wait in other cities.
  Value GenerateSaveModel() const override;
  void LoadSaveModel(const Value& saved) override;

  /// Whoever is still there can claim for himself until he leaves.
  void OnRotatingEventFinished(const liveops::RotatingEventController&) override;

 private:
  enum class eState { New, Running, Disposed };
  bool IsRunning(const char* operation) const;
  /// The save forgets a quest when it has the reward. One that it still knows, and that was
  /// claimed, was claimed just before the program ended.
  void PayClaimedQuests();
  void PayIfClaimed(const QuestSaveData& quest);
  /// Nobody can claim any more what he has finished at an event that is over.
  void OweFinishedAtEvents();
  bool IsEventOver(const QuestSaveData& quest) const;
  /// Events have a purse of their own, as long as they last. What belongs into another one waits
  /// there.
  bool IsPaidHere(const QuestSaveData& quest) const;
  void ClaimOwed(const QuestSaveData& quest);
  void Pay(const QuestSaveData& quest);

  Inject<kernel::GameDynamicModel> _dynamicData;
  Inject<kernel::GameStaticModel> _gameData;
  Inject<QuestsPersistentService> _saved;
  Inject<QuestRewards> _rewards;
  Inject<shell::IGameRoot> _game;
  Inject<world::CitySystem> _cities;
  Inject<liveops::IRotatingEventsPersistenceService> _events;
  Inject<liveops::RotatingEventsRewardsService> _prizes;
  Inject<ui::INewsService> _news;
  kernel::Calls _calls;
  Factory<QuestGroupController> _factory;
  Table<std::string, std::unique_ptr<QuestGroupController>> _groups;
  eState _state = eState::New;
};

/// Counts progress: each statistic that goals may name goes through here.
class UpdateQuestsUseCases final : public IUpdateQuestsService {
 public:
  void SetQuestStatisticValue(const std::string& statisticId, int value) override;
  void RefreshQuestGroups() override;
  void AddQuestStatisticValue(const std::string& statisticId, int amount) override;
  void AddQuestStatisticValue(const std::string& statisticId, float value) override;
  void AddQuestStatisticValue(const std::string& statisticId, double value) override;

 private:
  Inject<StatisticsSystem> _statistics;
  Inject<AmbervineQuestSystem> _quests;
};

struct QuestsModuleInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::economy
