#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "generic/model/model.h"
#include "kernel/data/data_warehouse.h"
#include "kernel/data/records/game_records.h"

namespace ambervine::generic {

/// A quest of the player's. Rewards and goals are asked for by index; one outside of the list gives
/// a neutral value.
class Quest final : public TemplateModel<kernel::QuestStaticModel, kernel::QuestDynamicModel> {
 public:
  /// Whether progress counts all that the player has, or what he got since the quest began.
  enum class EContext { NONE = 0, GLOBAL = 1, LOCAL = 2 };

  Quest(std::shared_ptr<kernel::QuestStaticModel> itsTemplate,
        std::shared_ptr<kernel::QuestDynamicModel> data);

  const std::vector<std::string> GoalCheck;
  const std::vector<EContext> GoalContext;

  int RewardsCount() const { return static_cast<int>(Template().reward_resource.size()); }
  std::string GetResourceRewardId(int index) const;  // "none" outside
  int GetResourceRewardAmount(int index) const;
  const std::string& RewardGachaId() const { return Template().reward_gacha; }
  const std::string& RewardChestId() const { return Template().reward_chest; }
  bool HasRewardGacha() const { return !RewardGachaId().empty() && RewardGachaId() != "none"; }

  int ChecksCount() const { return static_cast<int>(Template().goal_check.size()); }
  std::string GetCheckType(int index) const;  // "none" outside
  EContext GetContext(int index) const { return rules::EntryAt(GoalContext, index); }
  std::string GetParameter(int index) const;
  int GetTargetValue(int index) const { return rules::EntryAt(Template().goal_value, index); }
  int GetInitialValue(int index) const { return rules::EntryAt(Data().GoalStartAmount, index); }
  float GetProgress(int index) const { return rules::EntryAt(Data().progress, index); }
  std::string GetVisualProgress(int index) const;

  /// Whether the server alone decides when it is completed.
  bool IsCheckedInServer() const { return Template().resolved_at_server; }
  bool IsCheckedInClient() const { return !IsCheckedInServer(); }
  bool IsCompleted() const { return Data().is_completed.Value(); }
  void SetCompleted(bool isCompleted) { Data().is_completed.Set(isCompleted); }
  bool IsClaimed() const { return Data().is_claimed.Value(); }
  void SetClaimed(bool isClaimed) { Data().is_claimed.Set(isClaimed); }
  int StartTime() const { return Data().start_time; }
  /// Of the text that tells what to do.
  std::string DefinitionKey() const { return TemplateId() + "_DEFINITION"; }
};
ENUM_NAMES(Quest::EContext, NONE, GLOBAL, LOCAL);

class QuestGroup final
    : public TemplateModel<kernel::QuestGroupStaticModel, kernel::QuestGroupDynamicModel> {
 public:
  using TemplateModel::TemplateModel;

  Table<std::string, std::shared_ptr<Quest>> Quests;  // by id; the registry fills it

  // When it is open to all players; Unix seconds, both inclusive.
  int StartTime() const { return Template().start_date; }
  int EndTime() const { return Template().end_date; }
  // What the server says of this player's.
  int StartedTime() const { return Data().start_date; }
  int RefreshTime() const { return Data().end_date; }
  bool ActiveOnRegister() const { return Template().active_on_register; }
  int ActiveQuests() const { return Template().active_quests; }
  const std::string& ManagerId() const { return Template().manager; }
  const std::string& ManagerParameter() const { return Template().manager_parameter; }
};

/// Links groups to their quests.
class QuestsGroupsWarehouse final : public kernel::DataWarehouse<QuestGroup> {
 protected:
  bool ResolveReferences(QuestGroup& group) override;

 private:
  Inject<kernel::IWarehouse<Quest>> _quests;
};

}  // namespace ambervine::generic
