/*
 * Declares the sender of the player's account calls behind a narrow interface. Code that holds the
 * interface can only register or log in, with a country lookup result as input; changes to an
 * existing record need the concrete class. The requests return nothing and report through one of
 * two callbacks, either of which may be empty.
 */
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/container/inject.h"
#include "kernel/bus/message_bus.h"
#include "kernel/login/geo_ip.h"
#include "kernel/server/call_base.h"

namespace ambervine {
// Names are enough here and below, since the header uses these types only by reference or as
// arguments of Inject.
class Texts;
}

namespace ambervine::core {
class IAnalyticsProvider;
class IAuthenticationSystem;
}  // namespace ambervine::core

namespace ambervine::kernel {

class CallFactory;
class CallUserRegisterLoginBase;
class Device;
class GameStaticModel;
class UserModel;

class ICallUserController {
 public:
  using OnDone = std::function<void()>;
  using OnLoginFailed = std::function<void(int result, int errorCode)>;

  virtual ~ICallUserController() = default;
  virtual void Register(OnDone onDone, OnLoginFailed onFail, const GeoIpResult& geoIp) = 0;
  virtual void Login(OnDone onDone, OnLoginFailed onFail, const GeoIpResult& geoIp) = 0;
};

/// Logs the player in, and sends what he changes of his record.
class CallUserController final : public ICallUserController {
 public:
  using OnFail = std::function<void(int errorCode)>;

  void Register(OnDone onDone, OnLoginFailed onFail, const GeoIpResult& geoIp) override;
  void Login(OnDone onDone, OnLoginFailed onFail, const GeoIpResult& geoIp) override;

  void ChangeNick(const std::string& newNick, OnDone onDone, OnFail onFail);
  void ChangeAvatar(const std::string& newAvatar, OnDone onDone, OnFail onFail);
  void FillWarehouse(const std::string& resourceId, OnDone onDone, OnFail onFail);
  void ConvertResource(const std::string& resourceId, int amount, OnDone onDone, OnFail onFail);
  // Takes any prepared call, so a new kind of request needs only its fields set before it is
  // passed here.
  void DoCallAndSendActions(CallBase& call, OnDone onDone, OnFail onFail);
  std::string GetSolcialNetwork() const { return "GooglePlay"; }

 private:
  // Shared by login and registration; isRegistration decides whether the starting resources are
  // reported to analytics.
  void Send(CallUserRegisterLoginBase& call, OnDone onDone, OnLoginFailed onFail,
            const GeoIpResult& geoIp, bool isRegistration);
  void TrackRegister();

  Inject<CallFactory> _callFactory;
  Inject<IMessageBusGlobalSubscriber> _messageBus;
  Inject<core::IAnalyticsProvider> _analyticsProvider;
  // The one dependency marked as optional, so test it before use.
  Inject<core::IAuthenticationSystem> _authentication{Need::Optional};
  Inject<GameStaticModel> _gameData;
  Inject<UserModel> _player;
  Inject<Device> _device;
  Inject<Texts> _texts;
};

}  // namespace ambervine::kernel
