#pragma once

#include <optional>
#include <string>

#include "engine/container/inject.h"
#include "liveops/vips/vips_system.h"

namespace ambervine::shell {
class GlobalsSystem;
class IAnalyticsService;
class IDeckSystem;
}  // namespace ambervine::shell
namespace ambervine::ui {
class INotificationsService;
}

namespace ambervine::liveops {

class IVideosSystem;

/// The life of an offer: it waits, is offered as soon as it may be, ends, and waits anew. Besides
/// the money, one is offered at a time.
class BaseVipController : public IVipController {
 public:
  static constexpr const char* MAX_ACTIVE_TIME_KEY = "MAX_TIME_VIP_ACTIVE";  // seconds
  static constexpr const char* MONEY_VIP_ID = "VIDEO_MONEY";
  static constexpr float CHECK_AGAIN_TIME = 1;  // seconds

  eVipState State() const override { return _state; }
  float ActiveTimeRemainingPercentage() const override;
  /// The seconds until it is offered, drawn anew.
  float Delay();
  bool ShouldActivate() const;
  void Initialize();
  void Tick(float deltaTime);
  void Calculate() override;
  void Claim() override;
  void Dismiss() override;

 protected:
  /// None when it can't be found out.
  virtual std::optional<float> DelayInternal() = 0;
  virtual bool ShouldActivateInternal() const = 0;
  virtual bool ShouldDeactivatePrematurely() const { return false; }
  virtual bool HasExceededMaximumActiveTime() const { return _remainingActiveTime <= 0; }
  virtual void CalculateInternal() {}
  virtual void ClaimInternal() = 0;

  /// The duration on a card such as "1h30m".
  std::optional<float> DrawDelay(const char* deckId) const;
  /// The whole number on a card.
  int DrawAmount(const char* deckId) const;
  float Global(const char* key) const;

 private:
  void EnterDelay();
  void Activate();
  void BecomeReady();
  void Deactivate();
  void TimeOut();
  void Say(const std::string& what) const;

  Inject<IVipsSystem> _vips;
  Inject<shell::IDeckSystem> _decks;
  Inject<shell::GlobalsSystem> _globals;
  Inject<shell::IAnalyticsService> _analytics;
  Inject<ui::INotificationsService> _notifications;
  Inject<IVideosSystem> _videos;
  eVipState _state = eVipState::INACTIVE;
  // Seconds.
  float _activateRemainingTime = 0;
  float _remainingActiveTime = 0;
  float _checkAgainRemainingTime = 0;
};

}  // namespace ambervine::liveops
