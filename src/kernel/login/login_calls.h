#pragma once

#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/records/value.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_static_model.h"
#include "kernel/login/generic_downloader.h"
#include "kernel/server/call_base.h"
#include "kernel/user/user_model.h"

namespace ambervine {
class Preferences;
}

namespace ambervine::kernel {

class CallFactory;
class Device;
class UserController;

/// Names the bundle of static data that goes with a login.
struct GameDataBundle {
  std::string bundleName;
  std::string crc;  // the MD5 of its text
};
RECORD(GameDataBundle);

/// Login and registration answer alike: with a session, the server's time, the player, and the
/// bundle of static data that must be there before anything else runs.
class CallUserRegisterLoginBase : public CallBase {
 public:
  GameDataBundle gameDataBundle;
  std::string session;
  int time_reference = 0;  // Unix seconds
  Inject<UserModel> player;
  Inject<GameStaticModel> gameData;
  Inject<GameDynamicModel> dynamicData;
  Table<std::string, std::vector<std::string>> chat_history;
  Value rankingData;  // for whoever keeps rankings

  void Lang(const std::string& code) { AddParameter("lang", code); }
  void Country(const std::string& code) { AddParameter("country", code); }
  void IDFA(const std::string& id) { AddParameter("IDFA", id); }
  void IDFV(const std::string& id) { AddParameter("IDFV", id); }
  void Chats(const std::vector<std::string>& chats);
  /// What the last login left isn't this player's, or no longer so.
  void PrepareForReply(const std::string& reply) override;

 protected:
  void OnTerminatedOk() override;
  virtual void FinishedOk() = 0;

  Inject<UserController> _userController;
  Inject<Device> _device;

 private:
  void Download();
  void Refresh(int status);
  void FailForGameData();
  void Finish();

  Inject<ServerTimeController> _serverTime;
  Inject<CoreServerSettings> _serverSettings;
  Inject<IGenericDownloader> _downloader;
  Inject<CallFactory> _callFactory;
};
RECORD(CallUserRegisterLoginBase);

class CallUserLogin final : public CallUserRegisterLoginBase {
 public:
  CallUserLogin() { command = "User/Login"; }
  bool first_session_of_day = false;
  void OnInject() override;

 protected:
  void FinishedOk() override;
};
RECORD(CallUserLogin);

class CallUserRegister final : public CallUserRegisterLoginBase {
 public:
  CallUserRegister() { command = "User/Register"; }
  void OnInject() override;
  void SocialNetworkId(const std::string& id) { AddParameter("socialNetworkId", id); }
  void SocialNetwork(const std::string& name) { AddParameter("socialNetwork", name); }
  void IsACallDebug(bool isDebug) { AddParameter("debug", isDebug ? "1" : "0"); }

 protected:
  void FinishedOk() override;

 private:
  Inject<Preferences> _preferences;
};
RECORD(CallUserRegister);

}  // namespace ambervine::kernel
