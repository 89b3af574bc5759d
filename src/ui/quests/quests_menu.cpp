/*
 * Shows the current group of quests, its reward and the next city, and carries out what the player
 * clicks there. The controller fetches a model and gives it to QuestsMenu::Fill, which sets the
 * texts, moves to the state's look with SetState and merges the quests into the rows on screen.
 * Claimed rows rest for a while before they fold and new ones take their place. Between refreshes,
 * TickInternal renews only the times, the city and the giver. Clicks go to the services, except
 * that LeadToCity first decides between festival, message and question.
 */
#include "ui/quests/quests_menu.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <iterator>
#include <memory>
#include <utility>

#include "core/formatting/number_formatting.h"
#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "economy/currencies/currency_service.h"
#include "economy/quests/quest_controller.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "engine/view/input.h"
#include "engine/view/view.h"
#include "shell/screens/ui_ports.h"
#include "ui/dialog/dialog_popup.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/input/key_steps.h"
#include "ui/kit/dialog_character.h"
#include "ui/kit/hand.h"
#include "ui/kit/style.h"
#include "ui/navigation/navigation_service.h"
#include "ui/popups/generic_popups.h"
#include "ui/quests/quests_ui_service.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/travel/travel_ui_service.h"

namespace ambervine::ui {

// The look of the menu in one state. SetState expects a row of kVisualData for each state, so a
// new state needs a new row.
struct InfoGroupVisualData {
  eQuestMenuState state;
  const char *backgroundColor, *gradientColor, *circleColor, *subtitleColor;
  float tipLabelAlpha;
  Vector2 buttonCellPreferredSize;
};

namespace {

const InfoGroupVisualData kVisualData[] = {
    {eQuestMenuState::IN_PROGRESS, "sand", "line", "honeyPale/70", "soft", 1, {0, 0}},
    {eQuestMenuState::READY_TO_CLAIM, "honeyPale", "honey", "honey/70", "leafDeep", 0, {176, 66}},
    {eQuestMenuState::WAITING_NEXT_QUESTS, "sand", "line", "sand/70", "soft", 0, {0, 0}},
    {eQuestMenuState::NO_QUESTS, "mint", "mintDeep", "mint/70", "soft", 0, {0, 0}},
};

constexpr double kTransitionDuration = 0.25;
constexpr double kRowsRest = 3;  // seconds

// Expects a group on the part. The constructor of QuestsMenu adds one to each part that SetState
// fades or blocks.
ElementGroup& GroupOf(const Widget& part) {
  return *part.Object().GetElementGroup();
}

/// As the style names colours: "#4A2B1A".
std::string CodeOf(const Color& color) {
  // Rounds to the nearest step: 0.5 becomes 127.5, then 128, and is written as 80.
  auto part = [](float value) { return static_cast<int>(std::lround(value * 255)); };
  char code[16];
  std::snprintf(code, sizeof code, "#%02X%02X%02X", part(color.r), part(color.g), part(color.b));
  return code;
}

Vector2 CenterOf(const Widget& part) {
  return part.GetRect({View::kWidth, View::kHeight}).Center();
}

std::string Written(double number) {
  return core::DoubleExtensions::ToDotSeparated(number, "N0");
}

}  // namespace

void QuestCard::Fill(const QuestModel& model) {
  // The click handlers read the id from the card when they run, so a card filled anew acts for its
  // new quest.
  go.subject = claim.subject = _questId = model.id;
  Object().SetName("Quest_" + model.id);
  // Claimed is asked first, because a claimed quest may be completed as well.
  state = model.isClaimed ? State::Done : model.isCompleted ? State::Selected : State::None;
  icon.picture = model.isClaimed ? "tick" : model.icon;
  icon.SetShown(!icon.picture.empty());
  text.text = model.text;
  reward.Fill(model.reward);
  reward.SetShown(!model.isClaimed);
  progress.SetShown(!model.isCompleted);
  progress.value = model.goal > 0 ? static_cast<float>(model.done / model.goal) : 0;
  progress.caption.text = Written(model.done) + " / " + Written(model.goal);
  go.Set("", _texts->Get("UI_GO", "UI"));
  // Go needs an unfinished quest and claim a finished one, so the two are not shown together.
  go.SetShown(!model.isCompleted && model.hasWay);
  claim.Set("", _texts->Get("UI_CLAIM", "UI"));
  claim.SetShown(model.isCompleted && !model.isClaimed);
}

QuestsMenu::QuestsMenu() {
  _showHeader = _showHeaderEnergy = _showHeaderWater = _showHeaderWarehouse = true;
  for (Widget* part : std::initializer_list<Widget*>{&prize, &wait, &none, &tip, &claimCell}) {
    part->Object().Add<ElementGroup>();
  }
  claim.isMain = true;
  gift.picture = "present";
  clock.picture = "hourglass";
}

std::string QuestsMenu::Text(const char* key, const std::string& value) const {
  return core::StringExtensions::Fill(_texts->Get(key, "UI"), value);
}

void QuestsMenu::Fill(const QuestsMenuModel& model, bool isInstant, bool forceStateChange) {
  using enum eQuestMenuState;
  FillTimes(model);
  giver.SetShown(!model.giver.empty());
  _characters->Draw(model.giver, giver);
  giver.SetFace(model.state == READY_TO_CLAIM ? "laugh" : "smile");
  name.text = model.name;
  _subtitle = model.description;
  // Writes the new subtitle in the present colours. SetState may return early when the state is
  // the same, and the old words would stay.
  Show(_colours);
  SetState(model.state, isInstant, forceStateChange);

  std::string claimed = Written(model.claimed);
  if (!model.areAllQuestsCompleted) claimed = "<color=#FFFFFF>" + claimed + "</color>";
  progress.text = core::StringExtensions::Fill(_texts->Get("UI_QUESTS_DONE", "UI"), claimed,
                                               Written(model.total));
  // With a total of 5, 1 claimed and 3 in the model, 1 is still to come.
  const int later = model.total - model.claimed - static_cast<int>(model.quests.size());
  if (model.state == IN_PROGRESS && later > 0) {
    progress.text += Text("UI_QUESTS_LATER", std::to_string(later));
  }
  FillQuests(model.quests, isInstant);
  rewards.Fill(model.rewards);
  tip.text = Text("UI_REWARD_FOR_ALL");
  claim.Set("", Text("UI_CLAIM_REWARD"));
  none.Set("blossom", Text("UI_NO_QUESTS"));
  city.SetShown(!model.newCity.name.empty());
}

// Merges the model into the rows without moving those on screen. A quest still in the model is
// updated in place; a completed one that has left it stays as claimed; an unfinished one that has
// left it goes. With rows A and B, B completed, and a model of A and C, B is marked claimed and C
// waits in _coming until B has folded.
void QuestsMenu::FillQuests(std::vector<QuestModel> current, bool isInstant) {
  auto isShown = [this](const QuestModel& quest) {
    return std::ranges::find(_rows, quest.id, &QuestModel::id) != _rows.end();
  };
  // No quest in common means another group, which replaces the rows at once.
  bool isNext = !current.empty() && std::ranges::none_of(current, isShown);
  if (isInstant || isNext) _rows.clear();
  // The old rows are moved out first, so the loop can push into _rows while it walks them.
  for (QuestModel& row : std::exchange(_rows, {})) {
    auto now = std::ranges::find(current, row.id, &QuestModel::id);
    if (now != current.end()) {
      _rows.push_back(std::move(*now));
      current.erase(now);
    } else if (row.isCompleted) {
      // The rest starts only when a row first turns claimed. Otherwise each refresh would start it
      // again and put off the folding.
      if (!std::exchange(row.isClaimed, true)) {
        _settling.Kill();
        FoldClaimedRows();
      }
      _rows.push_back(std::move(row));
    }
  }
  // What is left had no row yet.
  _coming = std::move(current);
  if (std::ranges::none_of(_rows, &QuestModel::isClaimed)) AddComing();
  ShowRows();
}

void QuestsMenu::AddComing() {
  std::ranges::move(std::exchange(_coming, {}), std::back_inserter(_rows));
}

void QuestsMenu::FoldClaimedRows() {
  _settling = _tweens->CallAfter(kRowsRest, [this] {
    const bool canClaim = std::ranges::any_of(
        _rows, [](const QuestModel& row) { return row.isCompleted && !row.isClaimed; });
    // Rows shouldn't shift under the pointer, so the rest begins again while another reward can be
    // claimed or nothing new is waiting. If new quests wait and nothing can be claimed, the rows
    // fold even under the pointer.
    if (IsUnderHand() && (canClaim || _coming.empty())) return FoldClaimedRows();
    std::erase_if(_rows, &QuestModel::isClaimed);
    AddComing();
    ShowRows();
  });
  _settling.SetTarget(this).OnRealTime();
}

bool QuestsMenu::IsUnderHand() const {
  // Counts only with a mouse or when the keys are in use; a finger doesn't rest on the sheet.
  if (!_keys || !(HasMouse(*_input) || _keys->IsUsed())) return false;
  return sheet.GetRect(_view->Size()).Contains(_keys->Aim());
}

void QuestsMenu::ShowRows() {
  quests.SetShown(!_rows.empty());
  quests.Fill(_rows);
}

// Its states

void QuestsMenu::SetState(eQuestMenuState newState, bool isInstant, bool forceChange) {
  using enum eQuestMenuState;
  if (newState == _currentState && !forceChange) return;
  _currentState = newState;
  // Brings the former transition to its end, so that its last steps can't fall into the new one.
  _currentSequence.Complete();
  const InfoGroupVisualData& look =
      *std::ranges::find(kVisualData, newState, &InfoGroupVisualData::state);
  double seconds = isInstant ? 0 : kTransitionDuration;
  bool canClaim = newState == READY_TO_CLAIM;
  bool hasInfo = canClaim || newState == IN_PROGRESS;
  auto scale = [&](const Widget& part, float size) {
    return _tweens->Scale(part.Object(), {size, size, size}, seconds);
  };
  // Pointers go to the part of the new state at once, before it has faded in.
  GroupOf(prize).blocksPointers = hasInfo;
  GroupOf(wait).blocksPointers = newState == WAITING_NEXT_QUESTS;
  GroupOf(none).blocksPointers = newState == NO_QUESTS;
  // Locked until the button has grown; only the READY_TO_CLAIM branch below unlocks it.
  GroupOf(claimCell).isInteractable = false;

  _currentSequence = _tweens->Sequence().SetTarget(this).OnRealTime();
  // Append waits for the step before, and Join runs beside the last one appended. For
  // READY_TO_CLAIM that makes four steps of 0.25 seconds: wait fades, prize appears, none fades
  // with the colours and the cell, and the claim button grows.
  if (hasInfo) {
    _currentSequence.Append(Fade(wait, 0, seconds))
        .Append(Fade(prize, 1, seconds))
        .Append(Fade(none, 0, seconds))
        .Join(ChangeColours(look, seconds))
        .Join(scale(circle, 1))
        .Join(Fade(tip, look.tipLabelAlpha, seconds));
  } else {
    _currentSequence.Append(ChangeColours(look, seconds));
    if (newState == NO_QUESTS) _currentSequence.Join(scale(circle, 1));
    _currentSequence.Append(Fade(prize, 0, seconds))
        .Append(Fade(wait, newState == WAITING_NEXT_QUESTS ? 1 : 0, seconds))
        .Append(Fade(none, newState == NO_QUESTS ? 1 : 0, seconds));
  }
  if (canClaim) {
    claim.SetShown(true);
    _currentSequence
        .Join(_tweens->Change<Vector2>([this] { return claimCell.preferredSize; },
                                       look.buttonCellPreferredSize, seconds,
                                       [this](Vector2 size) { claimCell.preferredSize = size; }))
        .Append(scale(claim, 1).SetEase(Ease::OutBack))
        .Call([this] { GroupOf(claimCell).isInteractable = true; });
  } else {
    if (hasInfo) _currentSequence.Join(scale(claim, 0).SetEase(Ease::OutBack));
    // The reference to look outlives this method, as it points into the constant table.
    _currentSequence.Call([this, &look] { HideClaimButton(look); });
  }
  if (isInstant) _currentSequence.Complete();
}

void QuestsMenu::HideClaimButton(const InfoGroupVisualData& look) {
  // Leaves the scale at zero, from which the button grows the next time a reward is ready.
  claim.Object().SetLocal({.scale = {0, 0, 0}});
  claim.SetShown(false);
  claimCell.preferredSize = look.buttonCellPreferredSize;
  if (look.state == eQuestMenuState::WAITING_NEXT_QUESTS) {
    circle.Object().SetLocal({.scale = {0, 0, 0}});
  }
}

Tween QuestsMenu::Fade(Widget& part, float opacity, double seconds) {
  ElementGroup& group = GroupOf(part);
  return _tweens
      ->Change<float>([&group] { return group.opacity; }, opacity, seconds,
                      [&group](float now) { group.opacity = now; })
      .OnStart([&part, opacity] {
        // A part that appears is shown before its fade, and one that vanishes is hidden only after
        // it.
        if (opacity > 0) part.SetShown(true);
      })
      .OnComplete([&part, opacity] { part.SetShown(opacity > 0); });
}

Tween QuestsMenu::ChangeColours(const InfoGroupVisualData& look, double seconds) {
  Colours to{_style->ColorOf(look.backgroundColor), _style->ColorOf(look.gradientColor),
             _style->ColorOf(look.circleColor), _style->ColorOf(look.subtitleColor)};
  // Filled when the step starts, not when it is built. It has to be a copy, because Show
  // overwrites _colours at each step of the blend.
  auto from = std::make_shared<Colours>();
  return _tweens
      ->Change<float>(
          0, 1, seconds,
          [this, from, to](float part) {
            Show({Blend(from->background, to.background, part),
                  Blend(from->gradient, to.gradient, part), Blend(from->circle, to.circle, part),
                  Blend(from->subtitle, to.subtitle, part)});
          })
      .OnStart([this, from] { *from = _colours; });
}

void QuestsMenu::Show(const Colours& colours) {
  _colours = colours;
  background.tint = colours.background;
  gradient.tint = colours.gradient;
  circle.tint = colours.circle;
  // The colour sits in the text's own markup, so each change of colour writes the text anew.
  description.text = "<color=" + CodeOf(colours.subtitle) + ">" + _subtitle + "</color>";
}

void QuestsMenu::FillTimes(const QuestsMenuModel& model) {
  // Kept apart from Fill so that each tick can renew the countdown and the price of finishing
  // without touching the rows.
  city.Fill(model.newCity);
  time.text = Text("UI_NEW_QUESTS_IN", core::ShortTime(*_texts, model.cooldown));
  finish.SetPrice(Text("UI_FINISH"), {{economy::ICurrencyService::GEMS_CURRENCY,
                                       static_cast<double>(model.finishCost)}});
}

// What it does

void QuestsMenuController::InitializeInternal() {
  AmbervineMainMenu& hud = *_uiSystem->MainMenu();
  hud.SetOpener("quests", [this] { ShowMenu(); });
  hud.SetBadge("quests", [this] {
    MainMenuQuestsUIModel model = _models->GetMainMenuQuestsUIModel();
    bool isNew = model.state == MainMenuQuestsUIModel::eWidgetState::NEW;
    // -1 marks new quests and goes before the number of rewards to claim.
    return isNew ? -1 : model.claimableQuestsAmount;
  });
  for (const char* target :
       {NavigationConstants::TARGET_TYPE_QUEST_GROUP, NavigationConstants::TARGET_TYPE_TUTORIAL}) {
    _navigation->SetGuide(
        target, [this](const std::string&) { return Way{Way::AtOnce([this] { ShowMenu(); })}; });
  }
  // Rows are made by the list, so their buttons get listeners here and not in
  // SubscribeToEventsInternal.
  menu->quests.onMade = [this](QuestCard& card) {
    Listen(card.go, [this, &card] { _service->OnQuestNavigationRequested(card.QuestId()); });
    Listen(card.claim,
           [this, &card] { _service->OnQuestClaimed(card.QuestId(), CenterOf(card.claim)); });
  };
}

void QuestsMenuController::SubscribeToEventsInternal() {
  Listen(menu->claim, [this] { _service->ClaimActiveQuestGroupReward(CenterOf(menu->claim)); });
  Listen(menu->finish, [this] { _service->StartNextQuestGroup(); });
  Listen(menu->city.open, [this] { LeadToCity(); });
}

void QuestsMenuController::LeadToCity() {
  const NewCityModel city = _models->GetNewCityUIModel();
  // A running festival goes first, and no money is looked at.
  if (city.isFestivalOn) return _uiSystem->MainMenu()->Open("event");
  const double left = _travel->MoneyLeft();
  if (left < 0) {
    return _message->ShowMenu(
        city.name,
        core::StringExtensions::Fill(_texts->Get("UI_MOVE_LATER", "UI"),
                                     Written(_travel->NextCityMoney()), Written(std::ceil(-left))),
        _texts->Get("UI_CONTINUE", "UI"));
  }
  std::string question = core::StringExtensions::Fill(
      _texts->Get("UI_MOVE_TO_CITY", "UI"), Written(_travel->NextCityMoney()), Written(left));
  // The journey starts only when the player accepts; declining has no action of its own.
  _question->Ask({.title = city.name,
                  .text = std::move(question),
                  .accept = _texts->Get("UI_MOVE", "UI"),
                  .decline = _texts->Get("UI_CANCEL", "UI"),
                  .onAccept = [this] { _travel->TravelToNextCity(false); },
                  .isFinal = true});
}

void QuestsMenuController::Refresh(bool isInstant, bool forceStateChange) {
  menu->Fill(_models->GetQuestsMenuUIModel(), isInstant, forceStateChange);
}

/// What was seen is no longer new.
void QuestsMenuController::PostShow() {
  for (const auto& quest : _models->CurrentQuests()) _news->SetAsSeen(quest->Id());
}

void QuestsMenuController::TryRefresh(bool forceStateChange) {
  if (!menu->IsVisible()) return;
  Refresh(false, forceStateChange);
  // The menu is open, so quests that came with this refresh count as seen too.
  PostShow();
}

void QuestsMenuController::TickInternal(float) {
  QuestsMenuModel model = _models->GetQuestsMenuUIModel();
  menu->FillTimes(model);
  // Whoever speaks in front of it isn't there twice.
  bool isFree = !_dialog->IsVisible();
  // Fill shows the giver whatever the dialog does; this sets it right at each tick.
  menu->giver.SetShown(isFree && !model.giver.empty());
  menu->circle.SetShown(isFree);
}

}  // namespace ambervine::ui
