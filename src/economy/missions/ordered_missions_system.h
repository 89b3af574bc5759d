#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "economy/quests/quest_system.h"
#include "engine/container/inject.h"

namespace ambervine::kernel {
struct QuestGroupStaticModel;
}
namespace ambervine::shell {
class IGameRoot;
}
namespace ambervine::tutorial {
class ITutorialProgressService;
}

namespace ambervine::world {
class CitySystem;
}

namespace ambervine::economy {

class CharacterRepository;
struct GameQuestCharacterStaticModel;

/// What other domains ask of the first quests.
class IOrderedMissionsSystem {
 public:
  virtual ~IOrderedMissionsSystem() = default;
  /// One that is missing counts as completed, and is logged.
  virtual bool IsQuestGroupCompleted(const std::string& /*groupId*/) const { return true; }
};

/// The groups of quests that a new player works through, one after the other. Each ends with the
/// claim of its reward quest, which is in a group of its own.
class OrderedMissionsSystem final : public IOrderedMissionsSystem, public core::IGameService {
 public:
  static constexpr std::size_t MAX_VISIBLE_QUESTS = 3;

  void Initialize() override { RefreshActiveQuestGroup(); }
  void Dispose() override { _active.clear(); }

  /// Null when all are completed, and elsewhere than in their city.
  QuestGroupController* ActiveQuestGroup() const;
  /// Who gives the active group's quests; null without one.
  const GameQuestCharacterStaticModel* CharacterStaticModel() const;
  std::vector<std::shared_ptr<QuestController>> CurrentQuests() const;
  bool IsQuestGroupCompleted(const std::string& groupId) const override;
  // Of the active group.
  int GetClaimedQuests() const;
  int GetTotalQuests() const;

  /// Of any of the groups.
  void ClaimQuest(const std::string& questId, const QuestClaimListener& listener);
  std::shared_ptr<QuestController> GetRewardQuest() const;
  /// When all others are claimed.
  bool CanClaimRewardQuest() const;
  void ClaimRewardQuest(const QuestClaimListener& listener);
  void RefreshActiveQuestGroup();

 private:
  struct GroupIds {
    std::string quests, rewards;
  };
  static const std::array<GroupIds, 5>& Groups();
  QuestGroupController* RewardGroupOf(const std::string& groupId) const;
  /// They ask for places that only their own city has.
  bool CanBeDoneHere(const std::string& groupId) const;
  const kernel::QuestGroupStaticModel* GroupDefinition(const char* wanted) const;
  void Claim(const std::string& questId, QuestGroupController& group,
             const QuestClaimListener& listener);

  Inject<AmbervineQuestSystem> _quests;
  Inject<kernel::GameStaticModel> _gameData;
  Inject<CharacterRepository> _characters;
  Inject<tutorial::ITutorialProgressService> _tutorials;
  Inject<shell::IGameRoot> _game;
  Inject<world::CitySystem> _cities;
  std::string _active;  // empty: none
};

struct OrderedMissionsModuleInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::economy
