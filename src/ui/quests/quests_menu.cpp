#include "ui/quests/quests_menu.h"

#include "core/formatting/number_formatting.h"
#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "economy/currencies/currency_service.h"
#include "economy/quests/quest_controller.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "engine/view/view.h"
#include "shell/data/framework_records.h"
#include "shell/screens/ui_ports.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/navigation/navigation_service.h"
#include "ui/popups/generic_popups.h"
#include "ui/quests/quest_claims.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/travel/travel_ui_service.h"

namespace ambervine::ui {

namespace {

constexpr double kChangeSeconds = 0.25;

PortraitLook LookOf(const std::string& giver) {
  PortraitLook look;
  if (giver == "OSSERY") {
    look.hair = "long";
    look.hat = "straw";
    look.hairColor = {0.73f, 0.7f, 0.67f, 1};
    look.clothes = {0.39f, 0.71f, 0.28f, 1};
  }
  return look;
}

std::string Written(double number) {
  return core::DoubleExtensions::ToDotSeparated(number, "N0");
}

}  // namespace

void QuestCard::Fill(const QuestModel& model) {
  _questId = model.id;
  state = model.isCompleted ? State::Selected : State::None;
  icon.picture = model.icon;
  icon.SetShown(!model.icon.empty());
  text.text = model.text;
  reward.Fill(model.reward);
  progress.SetShown(!model.isCompleted);
  progress.value = model.goal > 0 ? static_cast<float>(model.done / model.goal) : 0;
  progress.caption.text = Written(model.done) + " / " + Written(model.goal);
  go.Set("", _texts->Get("UI_GO", "UI"));
  go.SetShown(!model.isCompleted && model.hasWay);
  claim.Set("", _texts->Get("UI_CLAIM", "UI"));
  claim.SetShown(model.isCompleted);
}

QuestsMenu::QuestsMenu() {
  _showHeader = _showHeaderEnergy = _showHeaderWater = _showHeaderWarehouse = true;
  for (Widget* panel : std::initializer_list<Widget*>{&prize, &wait, &none}) {
    panel->Object().Add<ElementGroup>();
  }
  gift.picture = "🎁";
  clock.picture = "⏳";
}

std::string QuestsMenu::Text(const char* key, const std::string& value) const {
  return core::StringExtensions::Fill(_texts->Get(key, "UI"), value);
}

void QuestsMenu::Fill(const QuestsMenuModel& model) {
  using enum eQuestMenuState;
  bool canClaim = model.state == READY_TO_CLAIM;
  bool hasQuests = canClaim || model.state == IN_PROGRESS;
  giver.SetShown(!model.giver.empty());
  giver.Set(LookOf(model.giver));
  giver.SetFace(canClaim ? "laugh" : "smile");
  name.text = model.name;
  description.text = model.description;
  quests.SetShown(hasQuests && !model.quests.empty());
  quests.Fill(model.quests);

  prize.SetShown(hasQuests);
  prize.state = canClaim ? State::Selected : State::None;
  progress.text = core::StringExtensions::Fill(_texts->Get("UI_QUESTS_DONE", "UI"),
                                               Written(model.claimed), Written(model.total));
  rewards.Fill(model.rewards);
  claim.Set("", Text("UI_CLAIM_REWARD"));
  claim.SetShown(canClaim);

  wait.SetShown(model.state == WAITING_NEXT_QUESTS);
  FillCooldown(model);
  none.SetShown(model.state == NO_QUESTS);
  none.Set("🌸", Text("UI_NO_QUESTS"));
  city.SetShown(model.newCity.state == eQuestNewCityWidgetState::COMPLETED);
  city.Fill(model.newCity);
}

void QuestsMenu::PlayChange() {
  _tweens->KillAllOf(this);
  for (Widget* panel : std::initializer_list<Widget*>{&prize, &wait, &none}) {
    _tweens
        ->Change<float>(0, 1, kChangeSeconds,
                        [&group = *panel->Object().GetElementGroup()](float opacity) {
                          group.opacity = opacity;
                        })
        .SetTarget(this)
        .OnRealTime();
  }
  claim.Object().SetLocal({.scale = {0, 0, 0}});
  _tweens->Scale(claim.Object(), {1, 1, 1}, kChangeSeconds)
      .SetEase(Ease::OutBack)
      .SetTarget(this)
      .OnRealTime();
}

void QuestsMenu::FillCooldown(const QuestsMenuModel& model) {
  time.text = Text("UI_NEW_QUESTS_IN", core::ShortTime(*_texts, model.cooldown));
  finish.SetPrice(Text("UI_FINISH"), {{economy::ICurrencyService::GEMS_CURRENCY,
                                       static_cast<double>(model.finishCost)}});
}

// What it does

void QuestsMenuController::InitializeInternal() {
  AmbervineMainMenu& hud = *_uiSystem->MainMenu();
  hud.SetOpener("quests", [this] { ShowMenu(); });
  hud.SetBadge("quests", [this] { return _models->GetBadge(); });
  for (const char* target :
       {NavigationConstants::TARGET_TYPE_QUEST_GROUP, NavigationConstants::TARGET_TYPE_TUTORIAL}) {
    _navigation->SetGuide(
        target, [this](const std::string&) { return Way{Way::AtOnce([this] { ShowMenu(); })}; });
  }
  menu->quests.onMade = [this](QuestCard& card) {
    _cardClicks.push_back(card.go.onClick.Subscribe([this, &card] { Go(card.QuestId()); }));
    _cardClicks.push_back(card.claim.onClick.Subscribe([this, &card] {
      Vector2 place = card.claim.GetRect({View::kWidth, View::kHeight}).Center();
      _claims->ClaimQuest(card.QuestId(), place);
    }));
  };
}

void QuestsMenuController::SubscribeToEventsInternal() {
  _clicks.push_back(menu->claim.onClick.Subscribe([this] { _claims->ClaimReward(); }));
  _clicks.push_back(menu->finish.onClick.Subscribe([this] { _claims->FinishCooldown(); }));
  _clicks.push_back(menu->city.open.onClick.Subscribe([this] { MoveToNewCity(); }));
}

void QuestsMenuController::MoveToNewCity() {
  _question->ShowMenu(_models->GetNewCityUIModel().name, _texts->Get("UI_MOVE_TO_CITY", "UI"),
                      _texts->Get("UI_MOVE", "UI"), _texts->Get("UI_CANCEL", "UI"),
                      [this] { _travel->TravelToNextCity(false); });
}

void QuestsMenuController::Refresh() {
  QuestsMenuModel model = _models->GetQuestsMenu();
  _state = model.state;
  menu->Fill(model);
}

/// What was seen is no longer new.
void QuestsMenuController::PostShow() {
  for (const auto& quest : _models->CurrentQuests()) _news->SetAsSeen(quest->Id());
}

void QuestsMenuController::TryRefresh(bool /*forceStateChange*/) {
  if (!menu->IsVisible()) return;
  eQuestMenuState before = _state;
  Refresh();
  if (_state != before) menu->PlayChange();
}

void QuestsMenuController::TickInternal(float) {
  menu->FillCooldown(_models->GetQuestsMenu());
}

void QuestsMenuController::Go(const std::string& questId) {
  for (const auto& quest : _models->CurrentQuests()) {
    const auto* data =
        dynamic_cast<const shell::AmbervineQuestStaticModel*>(&quest->GetStaticModel());
    if (quest->Id() != questId || !data) continue;
    _navigation->Navigate(questId, data->focusId, NavigationConstants::SOURCE_TYPE_QUEST,
                          data->focus);
  }
}

}  // namespace ambervine::ui
