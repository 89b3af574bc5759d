/*
 * Names the fields that a reply fills in each call, beyond those of its base. Most are injected,
 * so the reply updates the shared record; CallCheckLink has a UserModel of its own, which leaves
 * the current player untouched.
 */
#include "kernel/user/user_calls.h"

#include "engine/records/injected_fields.h"

namespace ambervine::kernel {

DERIVED_RECORD_FIELDS(CallEcho, CallBase, message)
DERIVED_RECORD_FIELDS(CallGameDataRefresh, SessionCall, gameData)
DERIVED_RECORD_FIELDS(CallResolveAttribution, SessionCall, player, dynamicData)
DERIVED_RECORD_FIELDS(CallChangeAvatar, SessionCall, player)
DERIVED_RECORD_FIELDS(CallUsePremium, SessionCall, player)
DERIVED_RECORD_FIELDS(CallUsePremiumName, SessionCall, player)
DERIVED_RECORD_FIELDS(CallAddPremium, SessionCall, player)
DERIVED_RECORD_FIELDS(CallFindAnswer, SessionCall, player, dynamicData, prizes)
DERIVED_RECORD_FIELDS(CallUserConvertResource, CallSessionBinded, player)
DERIVED_RECORD_FIELDS(CallUserFillWarehouse, CallSessionBinded, player)
DERIVED_RECORD_FIELDS(CallUserUpdateToken, SessionCall)
DERIVED_RECORD_FIELDS(CallCheckLink, SessionCall, player, playerLevel)
DERIVED_RECORD_FIELDS(CallUpdateLink, SessionCall, player)
DERIVED_RECORD_FIELDS(CallUpdateNick, SessionCall, player)

void CallUserUpdateToken::OnInject() {
  // Added here and not in the constructor, because the id is read from the injected player. The
  // base's OnInject is overridden, so it has to be called by hand.
  AddParameter("id_user", _player->id_user);
  SessionCall::OnInject();
  AddParameter("platform", "ANDROID");
}

}  // namespace ambervine::kernel
