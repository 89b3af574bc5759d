/*
 * Builds the server calls that log in, register and change a player, and routes their replies to
 * the caller's callbacks. Login and registration share Send, which adds language, country and
 * device ids and announces the loaded user on success; the other requests go through
 * DoCallAndSendActions, which only relays the outcome. Several handlers hold a plain this, so the
 * controller must outlive the calls in flight.
 */
#include "kernel/login/call_user_controller.h"

#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "core/startup/authentication_system.h"
#include "engine/texts/texts.h"
#include "kernel/bus/events.h"
#include "kernel/login/login_calls.h"
#include "kernel/server/call_factory.h"
#include "kernel/settings/device.h"
#include "kernel/user/user_calls.h"

namespace ambervine::kernel {

void CallUserController::Login(OnDone onDone, OnLoginFailed onFail, const GeoIpResult& geoIp) {
  auto call = _callFactory->Create<CallUserLogin>();
  Send(*call, std::move(onDone), std::move(onFail), geoIp, false);
}

void CallUserController::Register(OnDone onDone, OnLoginFailed onFail, const GeoIpResult& geoIp) {
  auto call = _callFactory->Create<CallUserRegister>();
  // The authentication service is optional, so it is tested before use; without a signed-in user
  // the registration sets no social network fields.
  if (_authentication && _authentication->IsAuthenticated()) {
    call->SocialNetworkId(_authentication->GetUserId());
    call->SocialNetwork(GetSolcialNetwork());
  }
  Send(*call, std::move(onDone), std::move(onFail), geoIp, true);
}

void CallUserController::Send(CallUserRegisterLoginBase& call, OnDone onDone, OnLoginFailed onFail,
                              const GeoIpResult& geoIp, bool isRegistration) {
  const std::string& language = _texts->Language();
  // Keeps the part before the underscore: "pt_BR" becomes "pt". Without one, find gives npos and
  // substr keeps the whole code.
  call.Lang(language.substr(0, language.find('_')));
  call.Country(geoIp.geoplugin_countryCode);
  call.IDFA(_device->AdvertisingId());
  call.IDFV(_device->UniqueIdentifier());
  call.Call(
      [this, onDone, isRegistration](CallBase&) {
        // Analytics reads the starting amounts before onDone gets a chance to change them; the
        // event on the bus comes last, after the caller's own step.
        if (isRegistration) TrackRegister();
        if (onDone) onDone();
        _messageBus->Notify(EventUserLoaded());
      },
      [onFail](CallBase& failed) {
        if (onFail) onFail(failed.result, failed.errorCode);
      });
}

/// Tells analytics what a new player starts with.
void CallUserController::TrackRegister() {
  for (const auto& [id, resource] : _gameData->resources) {
    const Observable<int>* amount = _player->resources.Find(id);
    // Resources that the player lacks or holds at 0 send no event; 500 of one sends a single event
    // with 500.
    if (!amount || amount->Value() < 1) continue;
    _analyticsProvider->SendEvent(core::ResourceEvent(core::ResourceEvent::EType::Addition, "START",
                                                      "START", static_cast<float>(amount->Value()),
                                                      id));
  }
  _analyticsProvider->SendEvent(core::CompleteRegistrationEvent());
}

void CallUserController::DoCallAndSendActions(CallBase& call, OnDone onDone, OnFail onFail) {
  call.Call(
      [onDone](CallBase&) {
        if (onDone) onDone();
      },
      [onFail](CallBase& failed) {
        // Only the error code is passed on, while the login path also gives the result.
        if (onFail) onFail(failed.errorCode);
      });
}

void CallUserController::ChangeNick(const std::string& newNick, OnDone onDone, OnFail onFail) {
  auto call = _callFactory->Create<CallUpdateNick>();
  call->Nick(newNick);
  DoCallAndSendActions(*call, std::move(onDone), std::move(onFail));
}

void CallUserController::ChangeAvatar(const std::string& newAvatar, OnDone onDone, OnFail onFail) {
  auto call = _callFactory->Create<CallChangeAvatar>();
  call->Avatar(newAvatar);
  // Wraps the caller's callback so that the analytics event goes out only after the call
  // succeeded, and before the caller goes on.
  auto tellAndGoOn = [this, onDone] {
    _analyticsProvider->SendEvent(core::DesignEvent("PLAYER:AVATAR_CHANGE"));
    if (onDone) onDone();
  };
  DoCallAndSendActions(*call, tellAndGoOn, std::move(onFail));
}

void CallUserController::FillWarehouse(const std::string& resourceId, OnDone onDone,
                                       OnFail onFail) {
  auto call = _callFactory->Create<CallUserFillWarehouse>();
  call->resource(resourceId);
  DoCallAndSendActions(*call, std::move(onDone), std::move(onFail));
}

void CallUserController::ConvertResource(const std::string& resourceId, int amount, OnDone onDone,
                                         OnFail onFail) {
  auto call = _callFactory->Create<CallUserConvertResource>();
  call->resource(resourceId);
  call->amount(amount);
  DoCallAndSendActions(*call, std::move(onDone), std::move(onFail));
}

}  // namespace ambervine::kernel
