/*
 * Decides when an offer may be shown, sells its pack and keeps its state for the save. The base
 * class fixes the order of the steps and calls the Internal methods, through which the kinds add
 * their own rules. A purchase passes the listeners first, then the in-app system; its answer
 * raises the count that IsMeantForPlayer compares with the limit. The oneshot kind lives on a
 * countdown fed by Tick, the weekly kind on a window worked out from server time.
 */
#include "liveops/offers/liveops_offer.h"

#include <algorithm>
#include <array>
#include <cctype>
#include <chrono>
#include <functional>
#include <string_view>
#include <utility>

#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "kernel/data/game_static_model.h"
#include "kernel/server/call_base.h"
#include "kernel/time/server_time_controller.h"
#include "liveops/offers/conditions_processor.h"
#include "liveops/purchases/purchase_service.h"

namespace ambervine::liveops {

using Constants = LiveopsOffersConstants;
using std::chrono::days;
using std::chrono::hours;

RECORD_FIELDS(LiveopsOfferPersistentModel, type, id, remainingTime, timesEnabled)

void LiveopsOffer::Enable() {
  _enabled = true;
  InternalEnable();
}

bool LiveopsOffer::IsMeantForPlayer() const {
  // With a limit of 2, counts of 0 and 1 pass and 2 fails; a limit of 0 never passes.
  return _conditions->Process(_model.conditions) &&
         GetOfferStatistic(*_statistics, Constants::TIMES_PURCHASED_STATISTIC_PREFIX + _model.id,
                           0) < _model.timesCanBePurchased;
}

void LiveopsOffer::Purchase(Action onSuccess, Action onFailure) {
  auto pack = _gameData->GetInApp(_model.inApp);
  // An unknown pack, or another purchase still in process, ends the attempt before the listeners
  // are asked.
  bool isStopped = !pack || _inApps->LastPurchaseResult() == PURCHASE_RESULT::IN_PROCESS;
  if (!isStopped) {
    // std::ref hands over this very flag, so what a listener sets is seen below.
    _listeners.Tell(&ILiveopsOffersEventListener::PurchaseBefore, _model.id, std::ref(isStopped));
  }
  if (isStopped) {
    if (onFailure) onFailure();
    return;
  }
  // The offers may be made anew before the server answers. What was paid for is given all the same.
  _inApps->Purchase(
      pack, "", [=, self = Ref(this), purchases = &*_purchases](int result, const Prizes& prizes) {
        if (result != kernel::CallBase::RESULT_OK) {
          if (onFailure) onFailure();
          return;
        }
        // Without the offer nothing is counted and PurchaseAfter isn't told. The pack and the
        // purchase service are captured on their own, so giving needs no offer; the service has to
        // outlive the call.
        if (self) self->OnPurchased();
        purchases->GivePack(*pack, prizes);
        if (onSuccess) onSuccess();
      });
}

void LiveopsOffer::OnPurchased() {
  std::string times = Constants::TIMES_PURCHASED_STATISTIC_PREFIX + _model.id;
  _statistics->SetFloat(times, static_cast<float>(GetOfferStatistic(*_statistics, times, 0)) + 1);
  _statistics->SetFloat(Constants::PURCHASE_TIME_STATISTIC_PREFIX + _model.id,
                        static_cast<float>(_serverTime->GetServerTimestamp()));
  // The count must be raised before this. With a limit of 1 it has just gone from 0 to 1, so
  // Enabled() is already false when the listeners hear of the purchase.
  ProcessAvailavility();
  _listeners.Tell(&ILiveopsOffersEventListener::PurchaseAfter, _model.id);
}

LiveopsOfferPersistentModel LiveopsOffer::GetPersistentModel() const {
  LiveopsOfferPersistentModel saved{.type = Kind(), .id = _model.id};
  InternalGetPersistentModel(saved);
  return saved;
}

void LiveopsOffer::SetPersistentModel(const LiveopsOfferPersistentModel& saved) {
  // An offer whose kind has changed in the game data since the save thus starts afresh.
  if (saved.type == Kind()) InternalSetPersistentModel(saved);
}

// Once

void LiveopsOneshotOffer::InternalEnable() {
  // The time is 0 until here, which is why InternalCanBeEnabled asks only for the count. Once
  // raised, the count bars a second start, and since it is saved, it does so after a reload, too.
  _remainingTime = static_cast<float>(Model().duration);
  ++_timesEnabled;
}

void LiveopsOneshotOffer::InternalGetPersistentModel(LiveopsOfferPersistentModel& saved) const {
  saved.remainingTime = _remainingTime;
  saved.timesEnabled = _timesEnabled;
}

void LiveopsOneshotOffer::InternalSetPersistentModel(const LiveopsOfferPersistentModel& saved) {
  _remainingTime = saved.remainingTime;
  _timesEnabled = saved.timesEnabled;
}

// Every week

namespace {

/// Midnight of the latest such day, that of the moment included.
auto LatestDay(DateTime moment, int dayOfWeek) {
  // Days are cut at midnight UTC, with Sunday as 0. On a Wednesday (3), asking for Friday (5)
  // gives (3 - 5 + 7) % 7 = 5 days back; the 7 keeps the remainder from being negative.
  auto today = std::chrono::floor<days>(moment);
  int weekday = static_cast<int>(std::chrono::weekday(today).c_encoding());
  return today - days((weekday - dayOfWeek + 7) % 7);
}

}  // namespace

WeeklyTimes::Window WeeklyTimes::WindowAt(DateTime moment) const {
  // On the start day itself this is today's window even before its hour has come; the moment then
  // lies before the start. From Friday (5) to Monday (1) the end is (1 - 5 + 7) % 7 = 3 days after
  // the start.
  auto day = LatestDay(moment, startDayOfWeek);
  return {day + hours(startHour),
          day + days((endDayOfWeek - startDayOfWeek + 7) % 7) + hours(endHour)};
}

std::optional<WeeklyTimes> WeeklyTimes::From(const std::string& dayOfWeek, int atHour, int duration,
                                             DateTime today) {
  // The order matters: the index of a name is its weekday number, as c_encoding counts.
  static constexpr std::array<std::string_view, 7> kDays = {
      "sunday", "monday", "tuesday", "wednesday", "thursday", "friday", "saturday"};
  std::string name = dayOfWeek;
  std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
  auto found = std::ranges::find(kDays, name);
  if (found == kDays.end()) return std::nullopt;
  WeeklyTimes times{.startDayOfWeek = static_cast<int>(found - kDays.begin()), .startHour = atHour};
  // The date serves only as an anchor, since just the weekday and the whole hour of the end are
  // kept. Friday at 20 with 216000 seconds, or 60 hours, ends on Monday at 8. Minutes are dropped:
  // 5400 seconds from 10 end at 11.
  auto end =
      LatestDay(today, times.startDayOfWeek) + hours(atHour) + std::chrono::seconds(duration);
  auto endDay = std::chrono::floor<days>(end);
  times.endDayOfWeek = static_cast<int>(std::chrono::weekday(endDay).c_encoding());
  times.endHour = static_cast<int>(std::chrono::floor<hours>(end - endDay).count());
  return times;
}

bool LiveopsWeeklyOffer::InternalIsAvailable() const {
  DateTime now = _serverTime->GetServerTime();
  WeeklyTimes::Window window = _times.WindowAt(now);
  // The start belongs to the window, the end doesn't.
  return window.start <= now && now < window.end;
}

float LiveopsWeeklyOffer::CalculateRemainingTime() const {
  // Conditions and the purchase limit count here as well, so 0 can also come inside the window.
  if (!IsAvailable()) return 0;
  DateTime now = _serverTime->GetServerTime();
  return std::chrono::duration<float>(_times.WindowAt(now).end - now).count();
}

}  // namespace ambervine::liveops
