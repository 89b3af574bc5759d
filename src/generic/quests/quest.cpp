/*
 * Reads a quest's parallel lists by index and links quest groups to their quests by id.
 */
#include "generic/quests/quest.h"

#include "core/text/string_extensions.h"

namespace ambervine::generic {

// The base takes both pointers before the members are set, so Template() can be read here.
// GoalCheck and GoalContext are constant copies, made once for the life of the quest.
Quest::Quest(std::shared_ptr<kernel::QuestStaticModel> itsTemplate,
             std::shared_ptr<kernel::QuestDynamicModel> data)
    : TemplateModel(std::move(itsTemplate), std::move(data)),
      GoalCheck(Template().goal_check),
      GoalContext(core::StringExtensions::ToEnum<EContext>(Template().goal_context)) {}

std::string Quest::GetResourceRewardId(int index) const {
  return IdAt(Template().reward_resource, index);
}
int Quest::GetResourceRewardAmount(int index) const {
  return rules::EntryAt(Template().reward_amount, index);
}
std::string Quest::GetCheckType(int index) const {
  return IdAt(GoalCheck, index);
}
std::string Quest::GetParameter(int index) const {
  return rules::EntryAt(Template().goal_parameter, index);
}
std::string Quest::GetVisualProgress(int index) const {
  return rules::EntryAt(Data().visual_progress, index);
}

bool QuestsGroupsWarehouse::ResolveReferences(QuestGroup& group) {
  bool isComplete = true;
  // Only adds or replaces links and removes none, so whoever shortens the list of ids must clear
  // Quests first. Ids that aren't found are passed over: of three ids with one missing, two are
  // linked and the result is false.
  for (const std::string& id : group.Data().quests) {
    if (auto quest = _quests->Find(id)) {
      group.Quests.insert_or_assign(id, std::move(quest));
    } else {
      isComplete = false;
    }
  }
  return isComplete;
}

}  // namespace ambervine::generic
