#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/container/container.h"
#include "generic/quests/quest.h"
#include "generic/quests/quest_calls.h"
#include "kernel/server/calls.h"

namespace ambervine::core {
class IAnalyticsProvider;
}

namespace ambervine::kernel {
class GameDynamicModel;
class GameStaticModel;
struct GameSettings;
class ServerTimeController;
class UserController;
}  // namespace ambervine::kernel

namespace ambervine::generic {

class Arena;
class Building;
class Character;
class Item;
class StatisticsSystem;

/// The player has reached all goals of a quest, as the server says.
struct EventQuestCompleted : kernel::IMessageBusEvent {
  explicit EventQuestCompleted(std::string id) : IdQuestCompleted(std::move(id)) {}
  const std::string IdQuestCompleted;
};

/// The quests that the server gives to the player. After every successful request their models are
/// brought up to date.
class QuestsSystem final : public Initializable {
 public:
  using QuestPtr = std::shared_ptr<Quest>;
  using GroupPtr = std::shared_ptr<QuestGroup>;
  using OnFail = kernel::Calls::OnFail;

  void Initialize() override;

  /// Pays the rewards and removes the quest at once; the server's reply says what the player really
  /// has. Both call-backs may be missing.
  void Claim(GroupPtr group, QuestPtr quest, std::function<void(CallQuestsClaim&)> onOk = nullptr,
             OnFail onFail = nullptr);
  /// Asks the server for new quests.
  void Refresh(std::function<void(CallQuestsRefresh&)> onOk = nullptr, OnFail onFail = nullptr);

  /// The model of an id in the player's data, made when there was none. Null, with an error in the
  /// log, when its record or template is missing; null for a quest that was claimed.
  QuestPtr ConsolidateQuestInWarehouses(const std::string& id);
  GroupPtr ConsolidateQuestGroupInWarehouses(const std::string& id);

  /// Whether the goals are reached; for quests of the server, whether it says so.
  bool CheckQuestCompletion(const Quest& quest) const;
  bool CheckQuestsCompletion(const QuestGroup& group) const;
  /// Of all groups that are available.
  bool CheckQuestsCompletion() const;
  bool IsGroupAvailable(const QuestGroup& group) const;
  bool IsQuestAvailable(const QuestGroup& group, const Quest& quest) const;
  bool IsQuestCompleted(const Quest& quest) const { return quest.IsCompleted(); }
  /// How far a goal is. Those of the context LOCAL count from the initial value.
  int GetCurrentProgress(const std::string& checkType, Quest::EContext context,
                         const std::string& parameter, int initialValue) const;

 private:
  template <class T>
  using Registry = Inject<kernel::IWarehouse<T>>;

  void OnCallSuccess();
  void InitSubscriptions(std::shared_ptr<kernel::QuestDynamicModel> quest) const;
  void DeleteClaimedQuest(QuestGroup& group, const std::string& questId);
  void TellClaimed(const Quest& quest) const;
  /// None for a check that compares no numbers.
  std::optional<int> CurrentValue(const std::string& checkType, const std::string& parameter) const;
  int ProgressLevel(const std::string& id) const;
  int ArenaIndex() const;
  bool IsGoalMet(const Quest& quest, int index) const;

  Inject<kernel::GameDynamicModel> _playerData;
  Inject<kernel::GameStaticModel> _gameData;
  Inject<kernel::GameSettings> _settings;
  Inject<kernel::ServerTimeController> _serverTime;
  Inject<kernel::UserController> _user;
  Inject<kernel::IMessageBusGlobalSubscriber> _messageBus;
  Inject<core::IAnalyticsProvider> _analytics;
  Inject<StatisticsSystem> _statistics;
  Inject<kernel::DataWarehouse<Quest>> _quests;
  Inject<QuestsGroupsWarehouse> _groups;
  Registry<Building> _buildings;
  Registry<Character> _characters;
  Registry<Item> _items;
  Registry<Arena> _arenas;
  kernel::Calls _calls;
  Subscription _callSuccess;
};

struct DIQuestsSystemInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::generic
