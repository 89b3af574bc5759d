#pragma once

#include <string>
#include <vector>

#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_static_model.h"
#include "kernel/data/records/gacha_prizes_model.h"
#include "kernel/server/call_base.h"
#include "kernel/user/user_model.h"

namespace ambervine::kernel {

struct CallEcho : CallBase {
  CallEcho() { command = "echo"; }
  std::string message;
  void voice(const std::string& text) { AddParameterOnce("voice", text); }
};
RECORD(CallEcho);

/// Brings the whole static data, for when the bundle can't be downloaded.
struct CallGameDataRefresh : SessionCall {
  CallGameDataRefresh() { command = "GameData/Refresh"; }
  Inject<GameStaticModel> gameData;
  void id_user(const std::string& id) { AddParameter("id_user", id); }
};
RECORD(CallGameDataRefresh);

struct CallResolveAttribution : SessionCall {
  CallResolveAttribution() { command = "User/ResolveAttribution"; }
  Inject<UserModel> player;
  Inject<GameDynamicModel> dynamicData;
  /// The device's id at the attribution service.
  void AttributionId(const std::string& id) { AddParameterOnce("appsflyer_id", id); }
  void ResolveTestAB(int resolve) { AddParameterOnce("resolve_test_ab", resolve); }
};
RECORD(CallResolveAttribution);

struct CallChangeAvatar : SessionCall {
  CallChangeAvatar() { command = "User/ChangeAvatar"; }
  Inject<UserModel> player;
  void Avatar(const std::string& avatar) { AddParameterOnce("avatar", avatar); }
};
RECORD(CallChangeAvatar);

struct CallUserConvertResource : CallSessionBinded {
  CallUserConvertResource() { command = "User/ConvertResource"; }
  Inject<UserModel> player;
  void resource(const std::string& id) { AddParameterOnce("resource", id); }
  void amount(int value) { AddParameterOnce("amount", value); }
};
RECORD(CallUserConvertResource);

struct CallUserFillWarehouse : CallSessionBinded {
  CallUserFillWarehouse() { command = "User/FillWarehouse"; }
  Inject<UserModel> player;
  void resource(const std::string& id) { AddParameterOnce("resource", id); }
  void percentage(float value) { AddParameterOnce("percentage", value); }
};
RECORD(CallUserFillWarehouse);

/// Spends gems.
struct CallUsePremium : SessionCall {
  CallUsePremium() { command = "/User/UsePremium"; }
  Inject<UserModel> player;
  void amount(int value) { AddParameter("amount", value); }
};
RECORD(CallUsePremium);

/// Spends a premium currency.
struct CallUsePremiumName : SessionCall {
  static constexpr int ERROR_NOT_ENOUGH_RESOURCES = 20000;
  static constexpr int NOT_A_PREMIUM_RESOURCE = 20001;
  CallUsePremiumName() { command = "/User/UsePremiumName"; }
  Inject<UserModel> player;
  void amount(int value) { AddParameter("amount", std::to_string(value)); }
  void currency(const std::string& id) { AddParameter("currency", id); }
};
RECORD(CallUsePremiumName);

/// Asks for a reward in a premium currency.
struct CallAddPremium : SessionCall {
  static constexpr int ALREADY_GIVEN = 20002;  // today
  CallAddPremium() { command = "/User/AddPremium"; }
  Inject<UserModel> player;
  /// Its id in the game data.
  void reward(const std::string& id) { AddParameter("reward", id); }
  void amount(int value) { AddParameter("amount", value); }
  void currency(const std::string& id) { AddParameter("currency", id); }
};
RECORD(CallAddPremium);

/// Asks what has become of an earlier request whose answer was lost. The reply is that answer, with
/// the player's record and data as they are now. A request that hasn't come by then is never done.
struct CallFindAnswer : SessionCall {
  static constexpr int NEVER_CAME = 20003;
  CallFindAnswer() { command = "User/FindAnswer"; }
  Inject<UserModel> player;
  Inject<GameDynamicModel> dynamicData;
  std::vector<GachaPrizesModel> prizes;
  void asked(const std::string& earlierRequestId) { AddParameter("asked", earlierRequestId); }
};
RECORD(CallFindAnswer);

/// Gives the server the device's push-messaging token.
struct CallUserUpdateToken : SessionCall {
  CallUserUpdateToken() { command = "User/UpdateToken"; }
  void OnInject() override;
  void token(const std::string& registrationToken) { AddParameter("token", registrationToken); }
  void language(const std::string& name) { AddParameter("language", name); }

 private:
  Inject<UserModel> _player;
};
RECORD(CallUserUpdateToken);

/// Asks which player a game-services account belongs to.
struct CallCheckLink : SessionCall {
  CallCheckLink() { command = "User/CheckLink"; }
  UserModel player;  // of the account, not the one who plays
  int playerLevel = 0;
  void Id(const std::string& playerId) { AddParameter("id", playerId); }
};
RECORD(CallCheckLink);

struct CallUpdateLink : SessionCall {
  CallUpdateLink() { command = "User/UpdateLink"; }
  Inject<UserModel> player;
  void Id(const std::string& playerId) { AddParameter("id", playerId); }
  void IdUser(const std::string& userId) { AddParameter("idUser", userId); }
  void SocialNetwork(const std::string& name) { AddParameter("socialNetwork", name); }
  void RealName(const std::string& name) { AddParameter("realName", name); }
  void Email(const std::string& email) { AddParameter("email", email); }
  void Extra(const std::string& extra) { AddParameter("extra", extra); }
  void ForceOverride(bool isForced) { AddParameter("forceOverride", isForced); }
};
RECORD(CallUpdateLink);

struct CallUpdateNick : SessionCall {
  CallUpdateNick() { command = "User/UpdateNick"; }
  Inject<UserModel> player;
  void Nick(const std::string& nick) { AddParameter("nick", nick); }
};
RECORD(CallUpdateNick);

}  // namespace ambervine::kernel
