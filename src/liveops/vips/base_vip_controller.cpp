/*
 * Runs an offer through its states. EnterDelay draws a wait, Tick counts it down, and the offer
 * then becomes ACTIVE at once or stays READY, asking again each second until ShouldActivate
 * agrees. Claim, Dismiss and TimeOut all go through Deactivate, which starts the next wait.
 * Initialize has to come before the first Tick, since an INACTIVE offer ignores it. The kinds of
 * offer supply delay, conditions, amount and reward through virtual methods.
 */
#include "liveops/vips/base_vip_controller.h"

#include <cctype>
#include <exception>

#include "engine/base/log.h"
#include "engine/texts/culture.h"
#include "engine/texts/reading.h"
#include "liveops/ads/videos_system.h"
#include "shell/analytics/game_analytics.h"
#include "shell/decks/deck_system.h"
#include "shell/globals/globals_system.h"
#include "shell/screens/ui_ports.h"
#include "shell/utilities/readable_values.h"

namespace ambervine::liveops {

namespace {

constexpr const char* kNotice = "Vip";

void LogFailure(const std::string& id, const char* what, const std::exception& error) {
  Log::Error("#VIPS# " + id + " " + what + ": " + error.what());
}

}  // namespace

void BaseVipController::Say(const std::string& what) const {
  Log::Info("#VIPS# vip with id = " + Id() + " " + what);
}

float BaseVipController::Global(const char* key) const {
  return _globals->GetFloat(key);
}

float BaseVipController::ActiveTimeRemainingPercentage() const {
  float most = Global(MAX_ACTIVE_TIME_KEY);
  // A share from the whole rather than a percentage: 30 of 120 seconds give 0.25.
  return most > 0 ? _remainingActiveTime / most : 0;
}

// Cards

std::optional<float> BaseVipController::DrawDelay(const char* deckId) const {
  std::string card = _decks->DrawCard(deckId);
  std::size_t unit = card.find_first_of("hms");
  // A card counts as a duration only if a digit stands before its first h, m or s: "1h30m" does,
  // "home" doesn't.
  bool isTime = unit != std::string::npos && unit > 0 &&
                std::isdigit(static_cast<unsigned char>(card[unit - 1]));
  if (!isTime) return {};
  return static_cast<float>(shell::TimeUtils::ToDurationInSeconds(card));
}

int BaseVipController::DrawAmount(const char* deckId) const {
  const std::string card = _decks->DrawCard(deckId);
  int amount = 0;
  if (ReadNumber(card, amount) && amount >= 0) return amount;
  Log::Error("#VIPS# could not parse " + card + " as int");
  // Reached for text that isn't a number and for negative numbers; 0 is accepted above.
  return 1;
}

// From one state to the next

void BaseVipController::Initialize() {
  EnterDelay();
}

float BaseVipController::Delay() {
  constexpr float kFallback = 5;
  // Tests whether there is a value, so a delay of 0 counts and doesn't lead to the fallback.
  if (std::optional<float> delay = DelayInternal()) return *delay;
  Log::Error("#VIPS# something went wrong getting the Delay value, using fallback value");
  return kFallback;
}

void BaseVipController::EnterDelay() {
  _activateRemainingTime = Delay();
  _state = eVipState::DELAYED;
  Say("delayed for " + Culture::Invariant().Format(_activateRemainingTime, "0.###") + " seconds");
}

void BaseVipController::Tick(float deltaTime) {
  switch (_state) {
    case eVipState::DELAYED:
      _activateRemainingTime -= deltaTime;
      if (_activateRemainingTime > 0) return;
      return ShouldActivate() ? Activate() : BecomeReady();
    case eVipState::READY:
      _checkAgainRemainingTime -= deltaTime;
      if (_checkAgainRemainingTime > 0) return;
      _checkAgainRemainingTime = CHECK_AGAIN_TIME;
      if (ShouldActivate()) Activate();
      return;
    case eVipState::ACTIVE:
      _remainingActiveTime -= deltaTime;
      _checkAgainRemainingTime -= deltaTime;
      // The time limit is looked at in each tick, the reasons to end early only once a second.
      if (HasExceededMaximumActiveTime()) return TimeOut();
      if (_checkAgainRemainingTime > 0) return;
      _checkAgainRemainingTime = CHECK_AGAIN_TIME;
      if (ShouldDeactivatePrematurely()) TimeOut();
      return;
    case eVipState::INACTIVE:
      return;
  }
}

bool BaseVipController::ShouldActivate() const {
  if (!_notifications->AreNotificationsEnabled() || !_videos->CanGive()) return false;
  // The money offer neither blocks the others nor is blocked by them.
  auto isOffered = [](const IVipController& vip) {
    return vip.State() == eVipState::ACTIVE && vip.Id() != MONEY_VIP_ID;
  };
  return (Id() == MONEY_VIP_ID || _vips->GetVips(isOffered).empty()) && ShouldActivateInternal();
}

void BaseVipController::Activate() {
  _state = eVipState::ACTIVE;
  // Comes before the notice, so that the amount is worked out when the offer is announced.
  Calculate();
  _remainingActiveTime = Global(MAX_ACTIVE_TIME_KEY);
  _checkAgainRemainingTime = CHECK_AGAIN_TIME;
  Say("activated");
  _notifications->Notify(Id(), kNotice);
}

void BaseVipController::BecomeReady() {
  _state = eVipState::READY;
  _checkAgainRemainingTime = CHECK_AGAIN_TIME;
  Say("ready");
}

void BaseVipController::Deactivate() {
  _state = eVipState::INACTIVE;
  Say("deactivated");
  _notifications->Dismiss(Id(), kNotice);
  // INACTIVE lasts only until here: EnterDelay sets DELAYED within the same call.
  EnterDelay();
}

void BaseVipController::TimeOut() {
  _analytics->SendVideoAnalytic("TIMEOUT", Id());
  Deactivate();
}

// What the player does with it

void BaseVipController::Calculate() {
  try {
    CalculateInternal();
  } catch (const std::exception& error) {
    LogFailure(Id(), "can't tell its amount", error);
  }
}

void BaseVipController::Claim() {
  try {
    ClaimInternal();
  } catch (const std::exception& error) {
    LogFailure(Id(), "can't give its reward", error);
  }
  // Stands outside the try, so the offer ends and waits anew even when giving its reward threw.
  Deactivate();
}

void BaseVipController::Dismiss() {
  Deactivate();
  _analytics->SendVideoAnalytic("DISMISS", Id());
}

}  // namespace ambervine::liveops
