#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "economy/quests/quest_controller.h"
#include "engine/base/table.h"
#include "engine/container/factory.h"
#include "kernel/server/calls.h"

namespace ambervine::generic {
struct QuestClaimCallData;
}
namespace ambervine::kernel {
class GameDynamicModel;
class GameStaticModel;
struct QuestGroupDynamicModel;
}  // namespace ambervine::kernel

namespace ambervine::economy {

/// A group of quests as the server keeps it.
class QuestGroupController final {
 public:
  using QuestsById = Table<std::string, std::shared_ptr<QuestController>>;
  /// Both null when the claim has failed.
  using OnClaimed = std::function<void(std::shared_ptr<QuestController> quest,
                                       const generic::QuestClaimCallData* claimData)>;

  /// A group that the server's data lack stays empty.
  void Initialize(const std::string& groupId);

  /// The id of its definition.
  const std::string& StaticId() const;
  /// Those that aren't claimed yet, in the order in which they came.
  const QuestsById& Quests() const { return _quests; }
  int TotalQuests() const { return static_cast<int>(_quests.size()); }
  /// The ids of the current quests, in the server's order.
  std::vector<std::string> QuestsOrder() const;
  /// How many quests it has handed out so far.
  int InternalCounter() const;

  /// Takes up what a reply has added.
  void SyncWithServer();
  void Refresh();
  void Save() const;
  /// The server pays its part of the reward. The quest goes; others may come.
  void ClaimWithRewards(const std::string& questId, OnClaimed callback);
  /// The same for who doesn't ask what the server has given. None: it couldn't be claimed.
  void Claim(const std::string& questId,
             std::function<void(std::shared_ptr<QuestController>)> callback);
  /// It is claimed.
  void Remove(const std::string& questId);

 private:
  void InitializeQuests();

  Inject<kernel::GameDynamicModel> _dynamicData;
  Inject<kernel::GameStaticModel> _staticData;
  Inject<QuestsPersistentService> _saved;
  kernel::Calls _calls;
  Factory<QuestController> _factory;
  std::string _id;
  std::shared_ptr<kernel::QuestGroupDynamicModel> _state;  // none when the server's data lack it
  QuestsById _quests;
};

}  // namespace ambervine::economy
