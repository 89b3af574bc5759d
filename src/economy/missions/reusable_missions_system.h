#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/save_part.h"
#include "economy/quests/quest_system.h"
#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"
#include "engine/records/value.h"

namespace ambervine::liveops {
class IRotatingEventsPersistenceService;
}
namespace ambervine::shell {
class GlobalsSystem;
class IGameRoot;
}  // namespace ambervine::shell
namespace ambervine::world {
class CitySystem;
}

namespace ambervine::economy {

class CharacterRepository;
class IQuestGeneratorService;
class OrderedMissionsSystem;
class QuestsEventsEmitter;
struct GameQuestCharacterStaticModel;

struct ReusableMissionsSystemSaveData {
  float coolDown = 0;  // seconds
  std::string characterId;
  std::vector<int> uniqueQuestIndex;
  std::string city;  // whose batch this is
  std::string run;   // of the event there
  int earlierRuns = 0;
  Value elsewhere;  // the same of the batches that wait in other cities, by city
};
RECORD(ReusableMissionsSystemSaveData);

/// The endless quests, batch by batch: three at a time until all are claimed, then their reward,
/// then a pause. The server makes a batch of unique and of reusable quests once nothing is left of
/// the ordered missions.
class ReusableMissionsSystem final : public Referable,
                                     public core::IGameService,
                                     public core::ISavePart {
 public:
  using Action = std::function<void()>;  // may be missing
  using Quests = std::vector<std::shared_ptr<QuestController>>;
  static constexpr std::size_t MAX_SIZE = 3;
  static constexpr float SECONDS_BETWEEN_TRIES = 30;

  void Initialize() override;
  void Dispose() override { _visible.clear(); }
  /// Asks for the next batch when it is needed.
  void Tick(float deltaTime) override;

  /// Those that the player sees.
  const Quests& CurrentQuests() const { return _visible; }
  std::shared_ptr<QuestController> GetQuest(const std::string& id) const {
    return _quests->GetQuest(id);
  }
  /// Who gives them; null without a batch.
  const GameQuestCharacterStaticModel* CharacterStaticModel() const { return _character; }
  /// The places of the batch where a unique quest is wanted.
  const std::vector<int>& UniqueQuestIndex() const { return _state.uniqueQuestIndex; }
  float CoolDown() const { return _state.coolDown; }  // seconds
  bool IsInCooldown() const { return CoolDown() > 0; }
  int GetNumberOfQuestsAlreadyClaimed() const;
  int GetTotalNumberOfQuests() const;

  /// At the start: brings the quests on show up to date, or asks for new ones.
  void TryAskForNewQuests(Action onSuccess, Action onFailure);
  void FinishCooldownAndAskForNewQuests();
  void ClaimQuest(const std::string& questId, const QuestClaimListener& listener);
  std::shared_ptr<QuestController> GetRewardQuest() const;
  bool CanClaimRewardQuest() const;
  void ClaimRewardQuest(const QuestClaimListener& listener);
  /// The player leaves the city for good: whatever is finished is paid all the same.
  void OweFinishedQuests();

  Value GenerateDefaultSaveModel() const override;
  Value GenerateSaveModel() const override;
  void LoadSaveModel(const Value& saved) override;

 private:
  bool CanRequestMissions() const;
  bool NeedToAskForNewQuests() const;
  bool IsBatchEmpty() const;
  int CountQuests(const char* groupId) const;
  /// The server doesn't know yet where the player is: an event has begun, or has ended while he was
  /// away, or the last upload failed.
  bool IsBatchOfOtherPlace() const;
  void BringBatchOfThisPlace();
  void OnBatchOfThisPlace(const std::string& run);
  /// The run of the event that the player is at; empty elsewhere.
  std::string CurrentRun() const;
  void AskForNewQuests(Action onSuccess, Action onFailure);
  void OnNewQuests(const GameQuestCharacterStaticModel* character);
  std::vector<std::string> GoalsOfBatch() const;
  void SyncAndRefreshAllQuestGroups();
  void CalculateUniqueQuestsIndex();
  void FillQuestGroups();
  /// Shows the first of the candidates that isn't shown yet.
  void Enqueue(Quests& candidates);
  void Claim(const std::string& questId, QuestGroupController& group,
             const QuestClaimListener& listener);

  Inject<AmbervineQuestSystem> _quests;
  Inject<IQuestGeneratorService> _generator;
  Inject<QuestsEventsEmitter> _events;
  Inject<shell::IGameRoot> _game;
  Inject<CharacterRepository> _characters;
  Inject<shell::GlobalsSystem> _globals;
  Inject<OrderedMissionsSystem> _orderedMissions;
  Inject<world::CitySystem> _cities;
  Inject<liveops::IRotatingEventsPersistenceService> _rotatingEvents;
  ReusableMissionsSystemSaveData _state;
  const GameQuestCharacterStaticModel* _character = nullptr;
  Quests _visible;
  bool _isAsking = false;
  bool _isPlaceChecked = false;
  float _wait = 0;  // seconds until the next try
};

struct ReusableMissionsModuleInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::economy
