#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/date_time.h"
#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"
#include "kernel/data/record_table.h"
#include "liveops/data/liveops_records.h"

namespace ambervine {
class WallClock;
}
namespace ambervine::economy {
class StatisticsSystem;
}
namespace ambervine::kernel {
class GameStaticModel;
class ServerTimeController;
}  // namespace ambervine::kernel

namespace ambervine::liveops {

class ConditionsProcessor;
class IPurchaseService;
class InAppSystem;

struct LiveopsOffersConstants {
  static constexpr const char* TIMES_PURCHASED_STATISTIC_PREFIX = "LIVEOPS_OFFER_TIMES_PURCHASED_";
  static constexpr const char* PURCHASE_TIME_STATISTIC_PREFIX = "LIVOPS_OFFER_PURCHASE_TIME_";
  // Kinds.
  static constexpr const char* PLAIN = "plain";
  static constexpr const char* ONESHOT = "oneshot";
  static constexpr const char* WEEKLY = "weekly";
};

/// Hears of the offers.
class ILiveopsOffersEventListener {
 public:
  virtual ~ILiveopsOffersEventListener() = default;
  virtual void EnableOfferAfter(const std::string& /*offerId*/) {}
  virtual void DisableOfferAfter(const std::string& /*offerId*/) {}
  /// One that sets the flag stops it, before anybody pays.
  virtual void PurchaseBefore(const std::string& /*offerId*/, bool& /*isStopped*/) {}
  virtual void PurchaseAfter(const std::string& /*offerId*/) {}
};

struct LiveopsOfferPersistentModel {
  std::string type;  // the offer's kind
  std::string id;
  float remainingTime = 0;
  int timesEnabled = 0;
};
RECORD(LiveopsOfferPersistentModel);

/// A pack that is offered to chosen players. This kind has no time of its own.
class LiveopsOffer : public Referable {
 public:
  explicit LiveopsOffer(const LiveopsOffersGameOfferStaticModel& model) : _model(model) {}
  ~LiveopsOffer() override = default;

  const LiveopsOffersGameOfferStaticModel& Model() const { return _model; }
  /// As it was found when it was last looked at.
  bool Enabled() const { return _enabled; }
  void Enable();
  void ProcessAvailavility() { _enabled = IsAvailable(); }
  /// Whether it may stay where it is, and whether it may come up there.
  bool IsAvailable() const { return IsMeantForPlayer() && InternalIsAvailable(); }
  bool CanBeEnabled() const { return IsMeantForPlayer() && InternalCanBeEnabled(); }
  virtual void Tick(float /*deltaTime*/) {}
  /// Seconds; none when it has no end.
  virtual std::optional<float> TimeLeft() const { return {}; }

  using Action = std::function<void()>;
  /// One of the actions runs; each may be missing.
  void Purchase(Action onSuccess, Action onFailure);

  LiveopsOfferPersistentModel GetPersistentModel() const;
  /// One of another kind is ignored.
  void SetPersistentModel(const LiveopsOfferPersistentModel& saved);

 protected:
  virtual const char* Kind() const { return LiveopsOffersConstants::PLAIN; }
  virtual void InternalEnable() {}
  virtual bool InternalIsAvailable() const { return true; }
  virtual bool InternalCanBeEnabled() const { return true; }
  virtual void InternalGetPersistentModel(LiveopsOfferPersistentModel&) const {}
  virtual void InternalSetPersistentModel(const LiveopsOfferPersistentModel&) {}

 private:
  bool IsMeantForPlayer() const;
  void OnPurchased();

  const LiveopsOffersGameOfferStaticModel _model;
  bool _enabled = false;
  Inject<ConditionsProcessor> _conditions;
  Inject<InAppSystem> _inApps;
  Inject<IPurchaseService> _purchases;
  Inject<economy::StatisticsSystem> _statistics;
  Inject<kernel::GameStaticModel> _gameData;
  Inject<kernel::ServerTimeController> _serverTime;
  Listeners<ILiveopsOffersEventListener> _listeners;
};

/// Offered once in a player's life, for some time of play.
class LiveopsOneshotOffer final : public LiveopsOffer {
 public:
  using LiveopsOffer::LiveopsOffer;
  float RemainingTime() const { return _remainingTime; }
  std::optional<float> TimeLeft() const override { return RemainingTime(); }
  void Tick(float deltaTime) override { _remainingTime -= deltaTime; }

 protected:
  const char* Kind() const override { return LiveopsOffersConstants::ONESHOT; }
  void InternalEnable() override;
  bool InternalIsAvailable() const override { return _remainingTime > 0; }
  bool InternalCanBeEnabled() const override { return _timesEnabled == 0; }
  void InternalGetPersistentModel(LiveopsOfferPersistentModel& saved) const override;
  void InternalSetPersistentModel(const LiveopsOfferPersistentModel& saved) override;

 private:
  float _remainingTime = 0;  // seconds
  int _timesEnabled = 0;
};

/// When a weekly offer is on: whole hours of UTC. One that ends as it begins is never on.
struct WeeklyTimes {
  int startDayOfWeek = 0, startHour = 0;  // Sunday is 0
  int endDayOfWeek = 0, endHour = 0;

  struct Window {
    DateTime start, end;
  };
  /// The latest that has begun on the day of that moment or before.
  Window WindowAt(DateTime moment) const;
  /// None for a day that can't be read. The end follows from the length in seconds.
  static std::optional<WeeklyTimes> From(const std::string& dayOfWeek, int atHour, int duration,
                                         DateTime today);
};

/// Offered on some days of each week.
class LiveopsWeeklyOffer final : public LiveopsOffer {
 public:
  LiveopsWeeklyOffer(const LiveopsOffersGameOfferStaticModel& model, const WeeklyTimes& times)
      : LiveopsOffer(model), _times(times) {}
  /// Seconds; 0 while it isn't available.
  float CalculateRemainingTime() const;
  std::optional<float> TimeLeft() const override { return CalculateRemainingTime(); }

 protected:
  const char* Kind() const override { return LiveopsOffersConstants::WEEKLY; }
  bool InternalIsAvailable() const override;
  bool InternalCanBeEnabled() const override { return InternalIsAvailable(); }

 private:
  const WeeklyTimes _times;
  Inject<kernel::ServerTimeController> _serverTime;
};

}  // namespace ambervine::liveops
