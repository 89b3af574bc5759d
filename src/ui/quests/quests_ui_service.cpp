/*
 * Carries out what the player asks for around quests: claiming one or the group's reward, ending
 * the cooldown for gems, and going where a quest can be done. A claim keeps the button's position,
 * lets the header await gems, shows the waiting menu and only then asks the ordered or the
 * reusable system, handing itself over for the answer. OnClaimQuestSuccess or OnClaimQuestError
 * takes it from there, and both hide the waiting menu. The position is a single field, so the
 * latest claim decides where rewards fly from.
 */
#include "ui/quests/quests_ui_service.h"

#include <algorithm>
#include <string_view>

#include "core/text/string_extensions.h"
#include "economy/currencies/currency_service.h"
#include "economy/economy_screens.h"
#include "economy/missions/ordered_missions_system.h"
#include "economy/missions/quest_rewards.h"
#include "economy/missions/reusable_missions_system.h"
#include "economy/research/investigations_system.h"
#include "engine/base/log.h"
#include "engine/texts/texts.h"
#include "kernel/data/records/game_records.h"
#include "liveops/ads/videos_system.h"
#include "liveops/purchases/purchase_service.h"
#include "liveops/purchases/time_to_gems_service.h"
#include "production/products/products_service.h"
#include "shell/data/framework_records.h"
#include "shell/screens/ui_ports.h"
#include "shell/sounds/game_sounds.h"
#include "ui/effects/resource_effects_service.h"
#include "ui/hud/ambervine_header.h"
#include "ui/navigation/navigation_service.h"
#include "ui/orders/orders_ui_service.h"
#include "ui/popups/generic_popups.h"
#include "ui/quests/quests_models.h"
#include "ui/research/ui_investigations_service.h"
#include "ui/system/ambervine_ui_system.h"
#include "zones/zone/zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

using economy::ICurrencyService;
using economy::IUIQuestsEventsListener;

void QuestsUIService::OnQuestClaimed(const std::string& questId, Vector2 buttonPosition) {
  _buttonPosition = buttonPosition;
  // Whether gems are among the rewards isn't looked at yet. ShowRewards takes this back if there
  // are none, OnClaimQuestError if the claim fails.
  AwaitGems(true);
  // The id is captured by value, since the callback may run when the caller's string is gone.
  _waiting->ShowMenu().Call([this, questId] {
    if (_models->HasOrderedQuests()) {
      _ordered->ClaimQuest(questId, this);
    } else {
      _reusable->ClaimQuest(questId, this);
    }
    _sounds->PlaySound(shell::eSound::QuestClaimed);
    _videos->WatchInterstitial("QUEST_CLAIMED", nullptr);
  });
}

void QuestsUIService::ClaimActiveQuestGroupReward(Vector2 buttonPosition) {
  _buttonPosition = buttonPosition;
  AwaitGems(true);
  _waiting->ShowMenu().Call([this] {
    if (_models->HasOrderedQuests()) return _ordered->ClaimRewardQuest(this);
    _reusable->ClaimRewardQuest(this);
  });
}

void QuestsUIService::StartNextQuestGroup() {
  // Only the reusable quests have a cooldown to buy off here.
  if (_models->HasOrderedQuests()) return;
  int gems = _timeToGems->GetGemsCost(_reusable->CoolDown());
  _purchases->TryToSpendGems(gems, "Quests", "questCooldown", [this] { GivePaid({}); });
}

// The argument isn't needed: there is just one thing to pay for, the cooldown.
void QuestsUIService::GivePaid(const std::string&) {
  _reusable->FinishCooldownAndAskForNewQuests();
}

void QuestsUIService::OnQuestNavigationRequested(const std::string& questId) {
  auto quest = _quests->GetQuest(questId);
  if (!quest) return;
  const auto* data =
      dynamic_cast<const shell::AmbervineQuestStaticModel*>(&quest->GetStaticModel());
  if (!data) return;
  // Such a quest counts researches of whatever kind, so its focusId is only a suggestion for
  // NextResearch.
  bool isAnyResearch = std::ranges::count(data->goal_parameter, "INVESTIGATIONS_COUNT") > 0;
  bool isThere = false;  // what the quest points at
  if (data->focus == NavigationConstants::TARGET_TYPE_RESEARCH) {
    isThere = _research->IsUnlocked(data->focusId);
  } else if (data->focus == NavigationConstants::TARGET_TYPE_ZONE) {
    const auto* zone = _zones->Find<zones::ZoneController>(data->focusId);
    isThere = zone && zone->IsBuilt();
  }
  // As long as the research or zone isn't there, the item stays empty and the player is led to
  // that target first. A quest with another kind of focus goes that way too.
  std::string item = isThere ? ItemToMake(*data) : "";
  if (!item.empty()) return _orders->NavigateToWhatLacks(item);
  _navigation->Navigate(questId, isAnyResearch ? NextResearch(data->focusId) : data->focusId,
                        NavigationConstants::SOURCE_TYPE_QUEST, data->focus);
}

// Cuts the item out of the statistic's name: "SALES_BREAD" gives "BREAD" if there is such a
// product. Otherwise the search goes on, and an empty result means that the quest is about no
// certain item.
std::string QuestsUIService::ItemToMake(const shell::AmbervineQuestStaticModel& quest) const {
  for (const std::string& statistic : quest.goal_parameter) {
    for (std::string_view made :
         {"SALES_", "PRODUCE_MANUFACTURED_OF_TYPE_", "COLLECT_RAW_MATERIALS_"}) {
      if (!statistic.starts_with(made)) continue;
      std::string item = statistic.substr(made.size());
      if (_products->GetItem(item)) return item;  // else it is "ANY"
    }
  }
  return "";
}

// A running research comes first, even before the suggestion. Then the suggestion if it can be
// improved, then the first available one that can. If none can, the suggestion is returned all the
// same, so that there is still somewhere to go.
std::string QuestsUIService::NextResearch(const std::string& suggestion) const {
  if (const auto* running = _research->CurrentInvestigation()) return running->Id();
  if (_researchRules->CanBeImprove(suggestion)) return suggestion;
  for (const auto* research : _research->AvailableInvestigations()) {
    if (_researchRules->CanBeImprove(research->Id())) return research->Id();
  }
  return suggestion;
}

void QuestsUIService::OnClaimQuestSuccess(const economy::QuestController& quest,
                                          const generic::QuestClaimCallData* claimData) {
  // Goes before the refresh, so that the screens are filled after the rewards service has done its
  // part.
  _rewards->OnClaimQuestSuccess(quest, claimData);
  _screens.Tell(&IUIQuestsEventsListener::TryRefresh, true);
  const kernel::QuestStaticModel& won = quest.GetStaticModel();
  // Both lists are copied, as the quest is only a reference and may be gone once the menu is
  // hidden.
  _waiting->HideMenu().Call([this, resources = won.reward_resource, amounts = won.reward_amount] {
    ShowRewards(resources, amounts);
  });
  _menus->RefreshHud();
}

void QuestsUIService::ShowRewards(const std::vector<std::string>& resources,
                                  const std::vector<int>& amounts) {
  std::size_t count = std::min(resources.size(), amounts.size());
  for (std::size_t i = 0; i < count; ++i) ShowReward(resources[i], amounts[i]);
  // With gems among the rewards the header is left waiting for them.
  if (!std::ranges::count(resources, ICurrencyService::GEMS_CURRENCY)) AwaitGems(false);
}

void QuestsUIService::AwaitGems(bool areComing) const {
  // Without a header there is nobody to tell, and the claim goes on.
  if (AmbervineHeader* header = _uiSystem->Header()) header->AwaitGems(areComing);
}

void QuestsUIService::ShowReward(const std::string& resource, int amount) {
  bool isKnown = resource == ICurrencyService::MONEY_CURRENCY ||
                 resource == ICurrencyService::GEMS_CURRENCY ||
                 resource == ICurrencyService::RESEARCH_TOKENS_CURRENCY;
  // Only this reward goes without its effects; the loop in ShowRewards carries on with the next.
  // The name is compared as recorded, and upper case is used for the effects alone.
  if (!isKnown) return Log::Error("#QUESTS UI SERVICE# Reward resource not found: " + resource);
  std::string type = core::StringExtensions::ToUpper(resource);
  _effects->ShowCurrencyExplosionFromUiPosition(type, _buttonPosition);
  _effects->ShowCurrencyFlightFromUiPoint(type, amount, _buttonPosition);
}

void QuestsUIService::OnClaimQuestError() {
  AwaitGems(false);
  // The message and the refresh wait until the waiting menu is hidden. Unlike after a success, the
  // state change isn't forced.
  _waiting->HideMenu().Call([this] {
    auto text = [this](const char* key) { return _texts->Get(key, "UI"); };
    _message->ShowMenu(text("UI_CLAIM_QUEST_ERROR_TITLE"), text("UI_CLAIM_QUEST_ERROR_DESC"),
                       text("UI_CONTINUE"));
    _screens.Tell(&IUIQuestsEventsListener::TryRefresh, false);
  });
}

}  // namespace ambervine::ui
