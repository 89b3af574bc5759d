/*
 * Counts down a client's waiting time and turns the fraction left into moods. Tick compares the
 * fraction before and after each step, so a reaction comes when a threshold is crossed and not on
 * every frame. At zero the count stops, the order is cancelled and a routine plays his anger
 * before it tells him to leave. Initialize has to run before the first order, or the base time is
 * missing from the total.
 */
#include "people/clients/client_patience.h"

#include "people/clients/client_controller.h"
#include "people/clients/client_view.h"
#include "people/clients/clients_services.h"
#include "people/data/people_records.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::people {

void ClientPatienceSubController::Initialize() {
  _parameters = _patienceService->GetParametersForCurrentCity();
}

bool ClientPatienceSubController::IsInHappyRange(float percentage) const {
  // Without parameters he counts as happy at any fraction. The bound itself is excluded: with
  // thresholds of 0.6 and 0.3, exactly 0.6 is sad and exactly 0.3 is angry.
  return !_parameters || percentage > _parameters->sadTreshold;
}

bool ClientPatienceSubController::IsInSadRange(float percentage) const {
  return !IsInHappyRange(percentage) && !IsInAngryRange(percentage);
}

bool ClientPatienceSubController::IsInAngryRange(float percentage) const {
  return _parameters && percentage <= _parameters->angryTreshold;
}

bool ClientPatienceSubController::ShouldModifyPatience() const {
  return _shouldModifyPatience && _tutorials->HasRestaurantOpened();
}

void ClientPatienceSubController::OnOrderCreated() {
  _shouldModifyPatience = true;
  RecalculatePatience();
  ShowPatience();
}

void ClientPatienceSubController::OnProductDelayed() {
  _shouldModifyPatience = true;
  ShowPatience();
}

void ClientPatienceSubController::RecalculatePatience() {
  float total = _parameters ? static_cast<float>(_parameters->patienceBase) : 0;
  float factor = 1;
  if (const ClientOrder* order = _client.Order->ClientOrder()) {
    for (const ClientOrderProduct& product : order->Products()) {
      total += static_cast<float>(product.GetOrderPatience());
    }
    factor += _bonusesService->GetPatienceBonus(_client);
  }
  // The two bonuses add up. A base of 60 s and 2 units of 30 s give 120; with bonuses of 0.25 and
  // 0.25 the factor is 1.5 and the total 180.
  total *= factor + _bonusesService->GetAttendingEmployeesPatienceBonus(_client);
  // Has to come before _initialSeconds changes, as the fraction is taken of the old total: 60 left
  // of 120 becomes 90 of 180.
  _secondsLeft = total * (_initialSeconds > 0 ? GetCurrentPatiencePercentage() : 1);
  _initialSeconds = total;
}

void ClientPatienceSubController::Tick(float deltaTime) {
  if (!ShouldModifyPatience()) return;
  const float before = GetCurrentPatiencePercentage();
  _secondsLeft -= deltaTime;
  const float now = GetCurrentPatiencePercentage();
  if (Ref<ClientView> view = _client.ClientView()) view->SetPatience(now);
  CheckStateChanges(before, now);
}

void ClientPatienceSubController::CheckStateChanges(float before, float now) {
  Ref<ClientView> view = _client.ClientView();
  if (IsInSadRange(now) && !IsInSadRange(before)) {
    if (view) view->SetSad();
    React(world::eBubbleAlert::SAD, false);
  }
  // A long step may jump over the sad range; he then turns angry at once, without the sad
  // reaction.
  if (IsInAngryRange(now) && !IsInAngryRange(before)) {
    if (view) view->SetAngry();
    React(world::eBubbleAlert::ANGRY, false);
  }
  if (HasDepletedPatience(now) && !HasDepletedPatience(before)) {
    _shouldModifyPatience = false;
    if (view) view->ShowAngryIndicator(true);
    _client.Order->CancelOrder();
    React(world::eBubbleAlert::VERY_ANGRY, true);
  }
}

void ClientPatienceSubController::React(world::eBubbleAlert alert, bool isLeaving) {
  _client.ShowStateBubble(alert);
  Ref<ClientView> view = _client.ClientView();
  if (!view) return;
  // A newer reaction replaces the one still playing, so that two routines don't lock his movement
  // at once.
  _reaction.Stop();
  _reaction = view->StartRoutine(ShowAnger(isLeaving));
}

Routine ClientPatienceSubController::ShowAnger(bool isLeaving) {
  constexpr float kSeconds = 3;
  const bool isSitting = _client.State() == eClientState::WAITING_PRODUCTS;
  co_await _client.LockMovementAndPlayAnimation(isSitting ? "anim_sit_angry" : "anim_angry_up",
                                                kSeconds);
  if (isLeaving) _client.SendEvent("FORCE_LEAVE");
}

void ClientPatienceSubController::ShowPatience() {
  Ref<ClientView> view = _client.ClientView();
  if (!view) return;
  const float patience = GetCurrentPatiencePercentage();
  view->ShowPatience();
  view->SetPatience(patience);
  // The mood is set here too, because CheckStateChanges acts on crossings only and stays silent
  // for a fraction already below a threshold.
  if (IsInSadRange(patience)) view->SetSad();
  if (IsInAngryRange(patience)) view->SetAngry();
}

void ClientPatienceSubController::HidePatience() {
  if (Ref<ClientView> view = _client.ClientView()) view->HidePatience();
}

}  // namespace ambervine::people
