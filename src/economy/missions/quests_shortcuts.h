#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::economy {

class IUpdateQuestsService;
class OrderedMissionsSystem;
class QuestController;
class QuestRewards;
class ReusableMissionsSystem;

/// The developers' panel "Quests": completes and claims those that the player sees.
class QuestsShortcuts final : public DeveloperPanel {
 public:
  QuestsShortcuts() : DeveloperPanel("Quests") {}

  std::vector<std::shared_ptr<QuestController>> CurrentQuests() const;
  /// Counts as much as the goals need.
  void CompleteQuestObjectives(const QuestController& quest) const;
  /// Counts so much for its first goal.
  void UpdateQuestStatistic(const QuestController& quest, int value) const;
  /// Counts so much for whatever goals name the statistic.
  void UpdateStatistic(const std::string& statisticId, int value) const;
  void CompleteActiveQuests() const;
  void ClaimQuest(const std::string& questId) const;
  /// One of the ordered missions that isn't completed; the server may refuse.
  void ForceClaimQuest(const std::string& questId) const;
  void ClaimRewardQuest() const;

 private:
  void Draw() override;
  bool HasOrderedMissions() const;

  Inject<OrderedMissionsSystem> _orderedMissions;
  Inject<ReusableMissionsSystem> _reusableMissions;
  Inject<IUpdateQuestsService> _statistics;
  Inject<QuestRewards> _rewards;
  std::string _statisticId = "SALES_ANY";
  int _value = 1;  // by one click
};

}  // namespace ambervine::economy
