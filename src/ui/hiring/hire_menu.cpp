/*
 * Runs the screen where candidates are looked through, hired or declined. Refresh builds the
 * models from the draft and the premium offer, fills the cards and goes back to the first page,
 * while the tick updates only times and buttons. Clicks work on a copy of the card's model and end
 * in a new Refresh or, when a workplace was settled beforehand, in an assignment that closes the
 * menu. DraftScreens passes new drafts on to the menus that are open.
 */
#include "ui/hiring/hire_menu.h"

#include <algorithm>
#include <cmath>

#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "economy/currencies/currency_service.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "engine/view/view.h"
#include "people/employees/employees_ui_use_cases.h"
#include "shell/screens/ui_ports.h"
#include "shell/sounds/game_sounds.h"
#include "shell/sounds/sounds.h"
#include "ui/effects/particle_effects_service.h"
#include "ui/hiring/assign_menu.h"
#include "ui/hiring/premium_offer.h"
#include "ui/popups/generic_popups.h"
#include "ui/staff/employees_menu.h"
#include "ui/staff/employees_ui_model_service.h"

namespace ambervine::ui {

using core::StringExtensions;
using economy::ICurrencyService;

HireMenu::HireMenu() {
  _showHeader = _showHeaderWater = _showHeaderEnergy = _showHeaderWarehouse = true;
  // The cross sits in the head, which is hidden when there are no candidates, so the back button
  // of the empty note has to close the menu then.
  _closeButtonAlt = none.back;
  refresh.SetContext("REFRESH_CANDIDATES");
}

void HireMenu::Fill(const std::vector<CandidateModel>& candidates, int employees, int mostEmployees,
                    eWork work, const std::string& place) {
  auto text = [this](const char* key) { return _texts->Get(key, "UI"); };
  bool isEmpty = candidates.empty();
  for (Widget* part : std::initializer_list<Widget*>{&head, &pages, &dots, &foot}) {
    part->SetShown(!isEmpty);
  }
  none.SetShown(isEmpty);
  none.Set("notice", text("UI_NOBODY_TO_HIRE"), text("UI_BACK"));
  title.text = place.empty() ? text("UI_NEW_STAFF")
                             : StringExtensions::Fill(text("UI_NEW_STAFF_FOR"), place);
  places.text = StringExtensions::Fill(text("UI_PLACES_TAKEN"), std::to_string(employees),
                                       std::to_string(mostEmployees));
  noWork.text = text(work == eWork::TO_BUILD ? "UI_WORKPLACE_TO_BUILD" : "UI_NO_WORKPLACE");
  // The hint appears only while somebody can still be hired: with 5 of 5 places taken it stays
  // hidden, whatever the work is.
  noWork.SetShown(work != eWork::WAITS && employees < mostEmployees);
  refresh.Set(text("UI_NOW"));
  // The cards must be filled before SelectPage, which reads their count and the model of the first
  // one.
  cards.Fill(candidates);
  SelectPage(0);
}

/// In a wide window the cards fill its width, and the cross stands in its corner.
void HireMenu::OnPlaced() {
  // This is the upper edge of the head: at y 100 with a height of 60 it is 70, and the cross is
  // moved by -70 to make up for it.
  const float above = head.position.y - head.size.y / 2;
  close.offset = IsWide() ? Vector2(Beside(), -above) : Vector2(0);
  for (int i = 0; i < cards.Count(); ++i) {
    // When all pages are in view no card is a side card; otherwise all but the current one get
    // that look.
    cards[i].Wear(pages.ShowsAll() || i == pages.Current() ? "" : "SideCandidate");
  }
}

void HireMenu::SelectPage(int index) {
  // A selection by the pages comes back here through OnPageSelected, so a page that is already
  // current is not selected again.
  if (pages.Current() != index) pages.Select(index);
  dots.SetNumDots(cards.Count());
  // With no cards even index 0 is out of range, and there is no model to take a colour from.
  if (index >= cards.Count()) return;
  dots.SelectDot(index, RarityLook("Dot", cards[index].Model().dot));
}

void HireMenu::FillTime(float remaining, float whole) {
  std::string left = core::ShortTime(*_texts, remaining);
  note.text = StringExtensions::Fill(_texts->Get("UI_NEW_FACES_IN", "UI"), left);
  // The bar grows as the wait shrinks: 30 seconds left of 120 give 0.75. A whole of 0 gives an
  // empty bar instead of a division by zero.
  time.value = whole > 0 ? 1 - remaining / whole : 0;
  // Fill shows the dots whenever there are candidates; this takes them away again when all pages
  // fit side by side.
  dots.SetShown(pages.IsShown() && !pages.ShowsAll());
}

// What it does

void HireMenuController::InitializeInternal() {
  // Set before any cards are filled in, so that each card gets its listeners once, when it is
  // made.
  menu->cards.onMade = [this](CandidateCard& card) {
    // The card is filled anew before that is over: each needs a copy of what it showed.
    auto with = [this, &card](void (HireMenuController::*act)(const CandidateModel&)) {
      return [this, &card, act] {
        CandidateModel candidate = card.Model();
        (this->*act)(candidate);
        // Uses the id from the copy, since the action may already have put another candidate on
        // the card.
        _news->Forget(candidate.newsId);
      };
    };
    auto hire = with(&HireMenuController::HireEmployee);
    Listen(card.hire, hire);
    Listen(card.video.onVideoWatched, hire);
    Listen(card.decline, with(&HireMenuController::Decline));
  };
}

void HireMenuController::SubscribeToEventsInternal() {
  Listen(menu->pages.onSelected, [this](int index) { OnPageSelected(index); });
  Listen(menu->refresh.onVideoWatched, [this] { _draft->RefillAllSlots(); });
}

Tween HireMenuController::ShowMenu(std::optional<EmployeeAutomaticAssignData> data) {
  _assignData = std::move(data);
  Refresh();
  // One tick of no length sets times, bar and dots before the menu appears, so it does not open
  // with old values.
  TickInternal(0);
  return AmbervineMenuController::ShowMenu();
}

std::vector<CandidateModel> HireMenuController::Candidates() const {
  std::vector<CandidateModel> candidates;
  for (const people::EmployeeController* employee : _draft->Candidates()) {
    CandidateModel& candidate = candidates.emplace_back();
    candidate.person = _models->ToModel(employee);
    candidate.newsId = employee->EmployeeModel().uniqueId;
    candidate.isForVideo = employee->EmployeeModel().isVideoEmployee;
    // Rounded up, so a cost of 12.2 is shown as 13.
    candidate.price[ICurrencyService::MONEY_CURRENCY] =
        std::ceil(_draft->GetHireCost(employee->Id()));  // nobody reads parts of a coin
    // The entry was just added, so a size of 1 means the first of the draft. The premium candidate
    // is added after this loop and never gets the mark, even if he is the only one.
    candidate.isFirst = candidates.size() == 1;
  }
  if (auto offer = _premium->Get()) {
    CandidateModel& candidate = candidates.emplace_back();
    candidate.person = offer->person;
    candidate.premiumId = candidate.newsId = offer->premiumId;
    candidate.price[ICurrencyService::GEMS_CURRENCY] = offer->gemsCost;
    candidate.remainingTime = offer->remainingTime;
    candidate.dot = offer->person.rarity;
  }
  // Done after both sources are in, so that the premium candidate gets the same limits and news
  // state. At 5 of 5 employees needsSpace is true, at 4 of 5 it is not.
  for (CandidateModel& candidate : candidates) {
    candidate.mostEmployees = _models->GetMaxEmployees();
    candidate.needsSpace = _models->GetCurrentEmployees() >= candidate.mostEmployees;
    candidate.isNew = _news->IsNew(candidate.newsId);
  }
  return candidates;
}

void HireMenuController::Refresh() {
  using enum HireMenu::eWork;
  // A settled workplace counts as waiting work, even if no zone lacks employees. Building is
  // suggested only when neither exists.
  const auto work = _assignData || _models->GetZonesWithoutEmployees() > 0 ? WAITS
                    : _models->CanBuildPlace()                             ? TO_BUILD
                                                                           : NONE;
  menu->Fill(Candidates(), _models->GetCurrentEmployees(), _models->GetMaxEmployees(), work,
             _assignData ? _models->GetZoneName(_assignData->zoneId) : "");
  // Fill has already selected page 0, but only this call also marks its candidate as seen.
  OnPageSelected(0);
  menu->pages.Refresh(0);
}

void HireMenuController::OnPageSelected(int index) {
  menu->SelectPage(index);
  if (index < menu->cards.Count()) OnSeen(menu->cards[index]);
}

void HireMenuController::OnSeen(CandidateCard& card) {
  const CandidateModel& candidate = card.Model();
  bool isFind = candidate.person.rarity == people::eEmployeeRarity::LEGENDARY;
  // Has to be asked before Forget below, which takes the news away; that way the same find is
  // celebrated once.
  if (isFind && _news->IsNew(candidate.newsId)) Celebrate(card);
  _news->Forget(candidate.newsId);
}

void HireMenuController::Celebrate(CandidateCard& card) {
  constexpr double kArrival = 0.35;  // seconds until the page has come to rest
  // Runs on real time and belongs to the menu's object. The portrait's place is measured inside
  // the call, after the wait, because the page is still moving before that.
  _tweens->Sequence().SetTarget(&menu->Object()).OnRealTime().Wait(kArrival).Call([this, &card] {
    _sounds->PlaySound(shell::eSound::InnovationCompleted);
    Vector2 face = card.portrait.GetRect({View::kWidth, View::kHeight}).Center();
    _particles->SpawnPieces("star", face);
  });
}

void HireMenuController::TickInternal(float) {
  menu->FillTime(_draft->RefreshTimeout(), _draft->MaxRefreshTimeout());
  auto offer = _premium->Get();
  for (int i = 0; i < menu->cards.Count(); ++i) {
    CandidateCard& card = menu->cards[i];
    card.hire.Refresh();
    // Compares the wait for the next video with the wait for the next draft. With 60 seconds
    // against 300 this candidate is still here when the video is ready; with 300 against 60 others
    // will have come, so the text speaks of the next gift instead.
    const bool staysForGift = card.video.SecondsToWait() < _draft->RefreshTimeout();
    card.video.waitText = staysForGift ? "UI_FREE_IN" : "UI_NEXT_GIFT_IN";
    // When all cards are in view nobody turns pages, so being visible is what counts as seen.
    bool isSeen = menu->IsVisible() && menu->pages.ShowsAll();
    if (isSeen && _news->IsNew(card.Model().newsId)) OnSeen(card);
    // Compared by id, because the offer may have changed since the cards were filled.
    if (offer && card.Model().premiumId == offer->premiumId) {
      card.SetRemainingTime(offer->remainingTime);
    }
  }
}

void HireMenuController::HireEmployee(const CandidateModel& candidate) {
  // Premium candidates are not part of the draft and are paid in gems, so they take their own way.
  if (!candidate.premiumId.empty()) return HirePremium(candidate.premiumId);
  if (_models->GetCurrentEmployees() >= _models->GetMaxEmployees()) return;
  if (_staff->HireEmployeeFromDraft(candidate.person.id, candidate.isForVideo)) {
    OnHired(candidate.person.id);
  } else {
    // A refused hire fills the menu again, so the cards match the present state.
    Refresh();
  }
}

void HireMenuController::HirePremium(const std::string& premiumId) {
  _premium->Hire(
      premiumId, [this](int employeeId) { OnHired(employeeId); }, [this] { Refresh(); });
}

void HireMenuController::OnHired(int employeeId) {
  // Taken out and cleared in one step, so the workplace is used for one hire only. Moving from the
  // optional alone would leave it set.
  auto data = std::exchange(_assignData, std::nullopt);
  if (!data) return Refresh();
  _staff->AssignEmployee(employeeId, data->employeeInZoneId, data->zoneId);
  // The assign menu, from which this one may have been opened, is hidden only after this menu's
  // own hiding has run.
  HideMenu().Call([this] { _assignMenu->HideMenu(); });
}

void HireMenuController::Decline(const CandidateModel& candidate) {
  // Only the number goes into the answer's callback; the candidate is a copy that is gone by the
  // time the question is answered.
  int id = candidate.person.id;
  if (candidate.person.rarity == people::eEmployeeRarity::COMMON) return SendAway(id);
  auto text = [this](const char* key) { return _texts->Get(key, "UI"); };
  _question->Ask({.title = StringExtensions::Fill(text("UI_SEND_AWAY"), candidate.person.name),
                  .text = text("UI_SEND_AWAY_DESC"),
                  .accept = text("UI_LET_GO"),
                  .decline = text("UI_KEEP"),
                  .onAccept = [this, id] { SendAway(id); },
                  .isFinal = true});
}

/// Others may have come while he was asked.
void HireMenuController::SendAway(int employeeId) {
  auto candidates = _draft->Candidates();
  if (std::ranges::find(candidates, employeeId, &people::EmployeeController::Id) ==
      candidates.end()) {
    return;
  }
  _staff->DeclineEmployeeFromDraft(employeeId);
  Refresh();
}

void DraftScreens::OnDraftGenerated() {
  // Hidden menus are left out. The hire and assign menus load their data again in ShowMenu, so
  // they miss nothing.
  if (_hireMenu->menu->IsVisible()) _hireMenu->Refresh();
  if (_employeesMenu->menu->IsVisible()) _employeesMenu->RefreshFoot();
  if (_assignMenu->menu->IsVisible()) _assignMenu->RefreshFoot();
}

bool DraftScreens::IsHireMenuVisible() const {
  return _hireMenu->menu->IsVisible();
}

}  // namespace ambervine::ui
