/*
 * Turns the state of the ordered and the reusable quest system into plain models for the screens
 * to draw. HasOrderedQuests picks the system: while an ordered group is active, the reusable
 * quests stay out of the menu and of the main button. For the menu, FillOrdered or FillReusable
 * sets state, rewards and counts first; the giver's words are then chosen by that state, and the
 * quests follow. The methods are const and keep nothing between calls, so a model is a snapshot
 * that the caller has to ask for again.
 */
#include "ui/quests/quests_models.h"

#include <algorithm>

#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "economy/data/economy_records.h"
#include "economy/missions/ordered_missions_system.h"
#include "economy/missions/reusable_missions_system.h"
#include "engine/texts/texts.h"
#include "liveops/events/rotating_events_system.h"
#include "liveops/purchases/time_to_gems_service.h"
#include "shell/data/framework_records.h"
#include "shell/numbers/prettifier_service.h"
#include "shell/screens/ui_ports.h"
#include "ui/services/ui_currency_service.h"
#include "ui/travel/travel_ui_service.h"
#include "ui/zones/models/need_texts.h"
#include "world/city/city_system.h"

namespace ambervine::ui {

using economy::QuestController;

bool QuestsUIModelService::HasOrderedQuests() const {
  return _ordered->ActiveQuestGroup() != nullptr;
}

// An active ordered group is enough: should its list be empty, the reusable quests still don't
// step in.
QuestsUIModelService::Quests QuestsUIModelService::CurrentQuests() const {
  return HasOrderedQuests() ? _ordered->CurrentQuests() : _reusable->CurrentQuests();
}

bool QuestsUIModelService::AreThereNewQuests() const {
  return std::ranges::any_of(CurrentQuests(),
                             [this](const auto& quest) { return _news->IsNew(quest->Id()); });
}

/// What can be claimed comes before what is new.
MainMenuQuestsUIModel QuestsUIModelService::GetMainMenuQuestsUIModel() const {
  using enum MainMenuQuestsUIModel::eWidgetState;
  Quests quests = CurrentQuests();
  auto claimable =
      std::ranges::count_if(quests, [](const auto& quest) { return quest->IsCompleted(); });
  // What all of them together bring is claimed at the end.
  claimable +=
      HasOrderedQuests() ? _ordered->CanClaimRewardQuest() : _reusable->CanClaimRewardQuest();
  // Two completed quests and a claimable group reward make 3, so CLAIMABLE. Only at 0 does the
  // news service get asked.
  return {claimable > 0         ? CLAIMABLE
          : AreThereNewQuests() ? NEW
                                : IDLE,
          static_cast<int>(claimable),
          HasOrderedQuests() ? eQuestType::ORDERED : eQuestType::REUSABLE};
}

// Goes to the reusable system directly, even while an ordered group is active.
QuestGroupProgressUIModel QuestsUIModelService::GetQuestGroupProgressUIModel() const {
  QuestGroupProgressUIModel model;
  for (const auto& quest : _reusable->CurrentQuests()) model.activeQuestsIds.push_back(quest->Id());
  return model;
}

QuestsMenuModel QuestsUIModelService::GetQuestsMenuUIModel() const {
  QuestsMenuModel model;
  bool isOrdered = HasOrderedQuests();
  // Has to come before the giver's words, which depend on state and claimed. Both leave the state
  // at IN_PROGRESS if nothing else applies.
  isOrdered ? FillOrdered(model) : FillReusable(model);
  const auto* giver =
      isOrdered ? _ordered->CharacterStaticModel() : _reusable->CharacterStaticModel();
  if (giver) {
    model.giver = giver->visual;
    model.name = _texts->Get(giver->localizationKey + "_NAME", "INFLUENCERS");
    // With nothing claimed yet, the giver greets with the enter dialog. With one claimed and the
    // rest still open, or during the cooldown, the plain description is shown.
    const bool isDone = model.state == eQuestMenuState::READY_TO_CLAIM;
    const bool isNew = model.state == eQuestMenuState::IN_PROGRESS && model.claimed == 0;
    model.description = isDone  ? _texts->Get(giver->exitDialog, "DIALOG")
                        : isNew ? _texts->Get(giver->enterDialog, "DIALOG")
                                : _texts->Get(giver->localizationKey + "_DESC", "INFLUENCERS");
  }
  for (const auto& quest : CurrentQuests()) model.quests.push_back(GetQuestUIModel(quest->Id()));
  // Nobody could finish the first quests elsewhere.
  if (!isOrdered) model.newCity = GetNewCityUIModel();
  return model;
}

NewCityModel QuestsUIModelService::GetNewCityUIModel() const {
  const world::City* next = _cities->FindCity(_travel->NextCityId());
  if (!next) return GetFestivalUIModel();
  // COMPLETED whether or not the player can pay: the cost is only passed along.
  return {.state = eQuestNewCityWidgetState::COMPLETED,
          .icon = next->staticModel.icon,
          .name = _texts->Get(next->staticModel.id + "_NAME", "CITIES"),
          .openCost = _travel->NextCityCost(),
          .about = _texts->Get(next->staticModel.id + "_DESC", "CITIES") + "\n" +
                   _texts->Get("UI_SPARE_COINS_STAY", "UI")};
}

NewCityModel QuestsUIModelService::GetFestivalUIModel() const {
  auto isOfEvent = [](const auto& city) { return city->staticModel.isEvent; };
  auto city = std::ranges::find_if(_cities->Cities(), isOfEvent);
  const std::optional<int> wait = _events->SecondsToNextEvent();
  // Leaves the card in its default state. Past this line both the city and the wait can be
  // dereferenced.
  if (_cities->IsEvent() || city == _cities->Cities().end() || !wait) return {};
  NewCityModel model{.state = eQuestNewCityWidgetState::FESTIVAL,
                     .icon = (*city)->staticModel.icon,
                     .name = _texts->Get((*city)->staticModel.id + "_NAME", "CITIES")};
  // Exactly 0 seconds means that it is on now; 3600 gives the text with the time filled in.
  model.isFestivalOn = *wait == 0;
  model.festival = model.isFestivalOn
                       ? _texts->Get("UI_FESTIVAL_NOW", "UI")
                       : core::StringExtensions::Fill(_texts->Get("UI_FESTIVAL_IN", "UI"),
                                                      core::ShortTime(*_texts, *wait));
  return model;
}

// Needs an active ordered group, as its id is read at the end; the caller has asked
// HasOrderedQuests before. No cooldown is looked at here, so the state is either READY_TO_CLAIM or
// IN_PROGRESS.
void QuestsUIModelService::FillOrdered(QuestsMenuModel& model) const {
  if (_ordered->CanClaimRewardQuest()) model.state = eQuestMenuState::READY_TO_CLAIM;
  model.rewards = RewardsOf(_ordered->GetRewardQuest().get());
  model.claimed = _ordered->GetClaimedQuests();
  model.total = _ordered->GetTotalQuests();
  model.areAllQuestsCompleted =
      _ordered->IsQuestGroupCompleted(_ordered->ActiveQuestGroup()->StaticId());
}

void QuestsUIModelService::FillReusable(QuestsMenuModel& model) const {
  // The order decides when several hold: an empty list during the cooldown shows the wait, not
  // that there are no quests.
  if (_reusable->CanClaimRewardQuest()) {
    model.state = eQuestMenuState::READY_TO_CLAIM;
  } else if (_reusable->IsInCooldown()) {
    model.state = eQuestMenuState::WAITING_NEXT_QUESTS;
  } else if (_reusable->CurrentQuests().empty()) {
    model.state = eQuestMenuState::NO_QUESTS;
  }
  model.rewards = RewardsOf(_reusable->GetRewardQuest().get());
  model.claimed = _reusable->GetNumberOfQuestsAlreadyClaimed();
  model.total = _reusable->GetTotalNumberOfQuests();
  model.areAllQuestsCompleted = _reusable->CurrentQuests().empty();
  // A rest below zero is held at 0, and the price is taken from the held value, so both fit
  // together on the screen.
  model.cooldown = std::max(_reusable->CoolDown(), 0.0f);
  model.finishCost = _timeToGems->GetGemsCost(model.cooldown);
}

// Fills in as much as is known. An unknown quest keeps only its id; one without a goal still has
// its icon and reward, but no text or numbers.
QuestModel QuestsUIModelService::GetQuestUIModel(const std::string& questId) const {
  QuestModel model{.id = questId};
  auto quest = _quests->GetQuest(questId);
  if (!quest) return model;
  const kernel::QuestStaticModel& definition = quest->GetStaticModel();
  model.isCompleted = quest->IsCompleted();
  // Icon and way exist only in this kind of definition; with another kind they keep their
  // defaults.
  if (const auto* own = dynamic_cast<const shell::AmbervineQuestStaticModel*>(&definition)) {
    model.icon = own->icon;
    model.hasWay = own->showGoButton;
  }
  // The card shows a single reward, the first, even if the quest brings more.
  if (auto rewards = RewardsOf(quest.get()); !rewards.empty()) model.reward = rewards[0];
  if (definition.goal_value.empty() || definition.goal_parameter.empty()) return model;
  int goal = definition.goal_value[0];
  model.text = GoalText(*_texts, definition.goal_parameter[0], goal);
  model.goal = goal;
  const std::vector<float>& progress = quest->GetDynamicModel().progress;
  // Progress is taken as a share of the goal: 0.5 of 40 gives 20. None recorded yet counts as 0.
  model.done = progress.empty() ? 0 : model.goal * progress[0];
  return model;
}

std::vector<Chip::Model> QuestsUIModelService::RewardsOf(const QuestController* quest) const {
  std::vector<Chip::Model> rewards;
  if (!quest) return rewards;
  const kernel::QuestStaticModel& definition = quest->GetStaticModel();
  // Resources and amounts are parallel lists; the shorter one sets the count, so three resources
  // with two amounts give two chips.
  std::size_t count = std::min(definition.reward_resource.size(), definition.reward_amount.size());
  for (std::size_t i = 0; i < count; ++i) {
    rewards.push_back({_currencies->GetResourceIcon(definition.reward_resource[i]),
                       _numbers->ToShortPrettyNumber(definition.reward_amount[i])});
  }
  return rewards;
}

}  // namespace ambervine::ui
