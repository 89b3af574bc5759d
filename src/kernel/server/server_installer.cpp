/*
 * Binds the server layer into the container: settings, clock, request queue, engine, signer,
 * listeners and the calls themselves. The parts find each other by injection, mostly through
 * interfaces, so a game can exchange one of them here without touching the rest.
 */
#include "kernel/server/server_installer.h"

#include "kernel/login/call_user_controller.h"
#include "kernel/login/generic_downloader.h"
#include "kernel/login/geo_ip.h"
#include "kernel/login/login_calls.h"
#include "kernel/save/save_remote_service.h"
#include "kernel/server/call_factory.h"
#include "kernel/server/security_signer.h"
#include "kernel/server/server_call_debug.h"
#include "kernel/server/web_call_engine.h"
#include "kernel/server/web_call_events_handler.h"
#include "kernel/settings/device.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_calls.h"
#include "kernel/user/user_model.h"

namespace ambervine::kernel {

void DICoreServerInstaller::InstallBindings(Container& container) const {
  container.Keep(settings);
  // Named twice, because it is asked for by its own type, which can set the reference time, as
  // well as by ITimeProvider, which can only tell it.
  container.Single<ServerTimeController, ServerTimeController, ITimeProvider>();
  container.Single<ServerCallDebugModel>();
  container.Single<WebCallDefaultScheduler, IWebCallScheduler>();
  container.Single<WebCallJsonEngine, IWebCallEngine>();
  // Nobody has to ask for this listener, as it works through the bus alone; it is created at once
  // so that it doesn't miss events.
  container.Single<WebCallJsonEngineEventsHandler>().AtOnce();
  container.Single<CallSecuritySigner, ISecuritySigner>();
  container.Single<GenericDownloader, IGenericDownloader>();
  container.Single<CallFactory>().AtOnce();
  container.Single<CallUserController, CallUserController, ICallUserController>();
  container.Single<Device>();
  BindCalls<CallGameDataRefresh, CallEcho, CallUserRegister, CallUserUpdateToken, CallUserLogin,
            CallUpdateNick, CallUpdateLink, CallCheckLink, CallUserFillWarehouse,
            CallUserConvertResource, CallChangeAvatar, CallResolveAttribution, CallUsePremium,
            CallUsePremiumName, CallAddPremium, CallFindAnswer, CallSaveData, CallLoadData>(
      container);
  container.Single<CallGeoIp, ICallGeoIp>();
  // With the flag off, the game must supply the UserModel that many of the calls above inject.
  if (BindUserModel) container.Single<UserModel>();
}

}  // namespace ambervine::kernel
