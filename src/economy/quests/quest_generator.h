#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "kernel/data/record_table.h"
#include "kernel/server/calls.h"

namespace ambervine {
class Random;
}
namespace ambervine::shell {
class GlobalsSystem;
}

namespace ambervine::economy {

class IPlayerLevelSystem;
struct GameQuestCharacterStaticModel;

/// Those who give quests.
class CharacterRepository final {
 public:
  /// One of those who speak to players of this level and care most for such goals; null when nobody
  /// does.
  const GameQuestCharacterStaticModel* GetRandomCharacter(
      const std::vector<std::string>& goals) const;
  /// One of the same for whoever arrives at an event: the first of them only when he was at none
  /// before, then the others in turn.
  const GameQuestCharacterStaticModel* GetGreeter(const std::vector<std::string>& goals,
                                                  int earlierVisits) const;
  /// Null when there is none.
  const GameQuestCharacterStaticModel* GetCharacter(const std::string& id) const;

 private:
  std::vector<const GameQuestCharacterStaticModel*> WhoCaresMostFor(
      const std::vector<std::string>& goals) const;

  Inject<kernel::GameTable<GameQuestCharacterStaticModel>> _characters{"questsCharacters"};
  Inject<IPlayerLevelSystem> _playerLevel;
  Inject<Random> _random;
};

/// Asks the server for the next batch of quests.
class IQuestGeneratorService {
 public:
  static constexpr const char* UNIQUE_GROUP = "UNIQUE_QUESTS_GROUP";
  static constexpr const char* REUSABLE_GROUP = "REUSABLE_QUESTS_GROUP";
  static constexpr const char* REWARDS_GROUP = "REWARDS_QUESTS_GROUP";

  virtual ~IQuestGeneratorService() = default;
  /// Either may be missing.
  virtual void GenerateNewQuests(std::function<void()> onSuccess,
                                 std::function<void()> onFailure) = 0;
  /// Without that of the reward.
  virtual int GetAmountOfQuestsGenerated() const = 0;
};

class QuestGeneratorService final : public IQuestGeneratorService {
 public:
  void GenerateNewQuests(std::function<void()> onSuccess, std::function<void()> onFailure) override;
  int GetAmountOfQuestsGenerated() const override;

 private:
  kernel::Calls _calls;
  Inject<shell::GlobalsSystem> _globals;
  Inject<IPlayerLevelSystem> _playerLevel;
};

}  // namespace ambervine::economy
