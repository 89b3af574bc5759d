#include "kernel/server/server_installer.h"

#include "kernel/login/call_user_controller.h"
#include "kernel/login/generic_downloader.h"
#include "kernel/login/geo_ip.h"
#include "kernel/login/login_calls.h"
#include "kernel/save/save_remote_service.h"
#include "kernel/server/call_factory.h"
#include "kernel/server/requests/building_calls.h"
#include "kernel/server/requests/item_calls.h"
#include "kernel/server/requests/prize_calls.h"
#include "kernel/server/requests/quest_calls.h"
#include "kernel/server/requests/shop_calls.h"
#include "kernel/server/requests/social_calls.h"
#include "kernel/server/requests/token_entity_calls.h"
#include "kernel/server/requests/user_calls.h"
#include "kernel/server/security_signer.h"
#include "kernel/server/web_call_engine.h"
#include "kernel/server/web_call_events_handler.h"
#include "kernel/settings/device.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"

namespace ambervine::kernel {

namespace {

/// Each request type registers itself in the factory when the container starts.
template <class... Calls>
void BindCalls(Container& container) {
  (container.Single<CallCreator<Calls>>().AtOnce(), ...);
}

}  // namespace

void DICoreServerInstaller::InstallBindings(Container& container) const {
  container.Keep(settings);
  container.Single<ServerTimeController, ServerTimeController, ITimeProvider>();
  container.Single<WebCallDefaultScheduler, IWebCallScheduler>();
  container.Single<WebCallJsonEngine, IWebCallEngine>();
  container.Single<WebCallJsonEngineEventsHandler>().AtOnce();
  container.Single<CallSecuritySigner, ISecuritySigner>();
  container.Single<GenericDownloader, IGenericDownloader>();
  container.Single<CallFactory>().AtOnce();
  container.Single<CallUserController, CallUserController, ICallUserController>();
  container.Single<Device>();
  BindCalls<CallGameDataRefresh, CallEcho, CallUserRegister, CallUserUpdateToken, CallUserLogin,
            CallUpdateNick, CallUpdateLink, CallCheckLink, CallRefreshRanking,
            CallUserFillWarehouse, CallUserConvertResource, CallInApp, CallInGame, CallProgressSet,
            CallSpinLaunch, CallAddMessage, CallGetHistory, CallQuestsClaim, CallQuestsRefresh,
            CallInBoxRefresh, CallInBoxClaim, CallInBoxDelete, CallChangeAvatar, CallPurchaseSale,
            CallRefreshSales, CallPurchaseIncrementalSale, CallRefreshIncrementalSales,
            CallResolveAttribution, CallStartOpen, CallOpenInstantly, CallFinishOpen,
            CallFinishOpenFree, CallFinishOpenInstantly, CallSaveData, CallLoadData,
            CallUpdateQuestGroups, CallUsePremium, CallUsePremiumName, CallAddPremium,
            CallLevelUpTokenEntity, CallBuyLevelUpTokenEntity>(container);
  container.Single<CallGeoIp, ICallGeoIp>();
  if (BindUserModel) container.Single<UserModel>();
}

void DICharacterServiceInstaller::InstallBindings(Container& container) const {
  BindCalls<CallCharacterEvolve>(container);
}

void DIBuildingServiceInstaller::InstallBindings(Container& container) const {
  BindCalls<CallCreateMainBuilding, CallCreate, CallCreateInstantly, CallCancelLevelUp, CallLevelUp,
            CallLevelUpInstantly, CallFinishLevelUp, CallFinishLevelUpInstantly, CallProduce,
            CallCollect, CallBoost>(container);
}

}  // namespace ambervine::kernel
