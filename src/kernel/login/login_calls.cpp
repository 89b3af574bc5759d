/*
 * Sends the login or registration request and, from its reply, gets the game ready to be played.
 * After a reply that is OK, the session and server time are set, and then the static data are
 * taken from the cache, from a download or from `CallGameDataRefresh`, in that order. These ways
 * meet in `Finish`, where the subclass deals with its player through `FinishedOk` and the data are
 * checked. Success goes on to `CallBase`; a failure is turned into a fatal result first.
 */
#include "kernel/login/login_calls.h"

#include "engine/base/log.h"
#include "engine/records/injected_fields.h"
#include "engine/records/json.h"
#include "engine/storage/preferences.h"
#include "kernel/server/call_factory.h"
#include "kernel/server/core_server_settings.h"
#include "kernel/server/error_codes.h"
#include "kernel/settings/device.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_calls.h"
#include "kernel/user/user_controller.h"

namespace ambervine::kernel {

RECORD_FIELDS(GameDataBundle, bundleName, crc)
DERIVED_RECORD_FIELDS(CallUserRegisterLoginBase, CallBase, gameDataBundle, session, time_reference,
                      player, gameData, dynamicData, chat_history, rankingData)
DERIVED_RECORD_FIELDS(CallUserLogin, CallUserRegisterLoginBase, first_session_of_day)
DERIVED_RECORD_FIELDS(CallUserRegister, CallUserRegisterLoginBase)

void CallUserRegisterLoginBase::Chats(const std::vector<std::string>& chats) {
  AddParameter("chats", ToJson(chats));
}

void CallUserRegisterLoginBase::PrepareForReply(const std::string& reply) {
  // A reply with another result leaves the dynamic data of the running game as they are.
  if (FromJson<Value>(reply)["result"].AsInt() != RESULT_OK) return;
  dynamicData->Clear();
  dynamicData->main_player_id = GameDynamicModel::kMainPlayer;
  dynamicData->characters.Put(GameDynamicModel::kMainPlayer,
                              std::make_shared<CharacterDynamicModel>());
  dynamicData->inbox = nullptr;
  dynamicData->friends = nullptr;
  dynamicData->suggested_friends = nullptr;
}

void CallUserRegisterLoginBase::OnTerminatedOk() {
  // Session and time are in place before one of the ways to the static data is taken, since
  // `Refresh` makes another call and `Finish` ends this one.
  _serverSettings->SetSession(session);
  _serverTime->SetServerReferenceTime(time_reference);
  // The bundle's members land on this request's, so the tables reach the shared static data.
  auto fill = [this](const std::string& text) { FillFromJson(text, *this); };
  // True means that the cached text fitted and has been filled in, so nothing is downloaded.
  if (gameData->UseBundleInCache(fill, gameDataBundle.bundleName, gameDataBundle.crc)) {
    Finish();
  } else {
    Download();
  }
}

void CallUserRegisterLoginBase::Download() {
  // The call-backs hold the request, so that it is still there when the download ends.
  auto self = std::static_pointer_cast<CallUserRegisterLoginBase>(shared_from_this());
  _downloader->DownloadText(
      _serverSettings->S3URL() + gameDataBundle.bundleName, 3, 0,
      [self](const std::string& text) {
        auto fill = [&](const std::string& bundle) { FillFromJson(bundle, *self); };
        const GameDataBundle& bundle = self->gameDataBundle;
        if (self->gameData->SetAndSave(fill, bundle.bundleName, bundle.crc, text)) {
          self->Finish();
        } else {
          // The text arrived but was not accepted. The status 200 tells this case from a failed
          // transfer in the log.
          self->Refresh(200);
        }
      },
      [self](int status) { self->Refresh(status); });
}

// The last way to the data: asks the game server itself. `status` is what went wrong before and
// serves the log alone.
void CallUserRegisterLoginBase::Refresh(int status) {
  auto self = std::static_pointer_cast<CallUserRegisterLoginBase>(shared_from_this());
  auto refresh = _callFactory->Create<CallGameDataRefresh>();
  refresh->id_user(player->id_user);
  refresh->Call([self](CallBase&) { self->Finish(); },
                [self, status](CallBase&) {
                  Log::Error("FATAL ERROR: Unable to download gameData bundle " +
                             self->_serverSettings->S3URL() + self->gameDataBundle.bundleName +
                             " error code " + std::to_string(status) +
                             " and unable to get from server");
                  self->FailForGameData();
                });
}

void CallUserRegisterLoginBase::FailForGameData() {
  // The reply itself was OK, so result and error code must be replaced before the failure is
  // reported.
  result = RESULT_FATAL_ERROR;
  errorCode = ErrorCodes::ErrorDownloadingGameData;
  OnTerminatedFail();
}

void CallUserRegisterLoginBase::Finish() {
  // Comes before the check, so a new player's id is stored even if the data then turn out unfit:
  // the next try logs him in and doesn't register another.
  FinishedOk();
  // Names the base class, because the override here would start the search for the data again.
  if (gameData->CanBePlayed()) return CallBase::OnTerminatedOk();
  Log::Error("The game data lack what every game needs");
  FailForGameData();
}

void CallUserLogin::OnInject() {
  AddParameter("id_user", gameData->LocalUserId());
}

void CallUserLogin::FinishedOk() {
  player->isfirstSessionOfDay = first_session_of_day;
  _userController->Show(player.Get());
}

/// Until an answer has come, each try is the same request: the server makes one player of them.
static constexpr const char* kRegistration = "lpreg";

void CallUserRegister::OnInject() {
  AddParameter("device", _device->Name() + " " + _device->Model());
  if (gameData->IsNewPlayerWanted()) AddParameter("new", true);
  // An id left by an unanswered try is sent again. A new one is stored before the request goes
  // out, so that it can be found after a restart.
  requestId = _preferences->GetText(kRegistration);
  if (!requestId.empty()) return;
  requestId = NewRequestId();
  _preferences->SetText(kRegistration, requestId);
}

void CallUserRegister::FinishedOk() {
  // The player's id is stored before the request's id is deleted. The other way round, a stop
  // between the two would lose both, and the next start would register again.
  gameData->SetLocalUserId(player->id_user);
  _preferences->Delete(kRegistration);
  player->isfirstSessionOfDay = true;
  _userController->Show(player.Get());
}

}  // namespace ambervine::kernel
