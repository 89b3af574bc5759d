/*
 * Gets the device's push token to the game server. A login or a token request starts listening to
 * the service; a token that arrives is compared with what the preferences say was reported, and
 * sent if needed. The server's answer then decides what is remembered for the next time.
 */
#include "core/startup/push_messaging_controller.h"

#include <utility>

#include "core/formatting/language_util.h"
#include "engine/base/log.h"
#include "engine/storage/preferences.h"
#include "kernel/bus/events.h"
#include "kernel/settings/device.h"
#include "kernel/settings/game_settings.h"
#include "kernel/user/user_calls.h"

namespace ambervine::core {

void PushMessagingController::Initialize(std::function<void()> next) {
  // Both subscriptions come before the check, so a login during it is not missed.
  _loginOk = _messageBus->SubscribeToGlobalBus<kernel::LoginOkEvent>(
      [this](const auto&) { InitializePushManager(); });
  _tokenRequested = _messageBus->SubscribeToGlobalBus<kernel::EventRequestToken>(
      [this](const auto&) { InitializePushManager(); });
  _service->CheckDependencies([this, next = std::move(next)](const std::string& problem) {
    // Called before the result is looked at, so start-up goes on even with a problem.
    if (next) next();
    if (problem.empty()) return _service->StartAnalytics(_device->UniqueIdentifier());
    Log::Error("Push messaging has unresolved dependencies: " + problem);
  });
}

// Runs again at each login or request; the new subscriptions replace those held in the members.
void PushMessagingController::InitializePushManager() {
  _token =
      _service->onToken.Subscribe([this](const std::string& token) { OnTokenReceived(token); });
  _sender = _service->onSender.Subscribe(
      [](const std::string& sender) { Log::Info("Received a message from: " + sender); });
}

void PushMessagingController::OnTokenReceived(const std::string& token) {
  // Reported means stored under the running version: with 1.5 stored and 1.6 running, the token is
  // sent again.
  bool isReported = !_preferences->GetText(kLastToken).empty() &&
                    _preferences->GetFloat(kLastTokenVersion, -1) == _settings->APP_VERSION;
  if (!isReported) SendTokenToServer(token);
}

void PushMessagingController::SendTokenToServer(const std::string& token) {
  _calls.Send<kernel::CallUserUpdateToken>(
      [&](auto& call) {
        call.language(LanguageUtil::GetDeviceLanguage());
        call.token(token);
      },
      [this, token](auto&) {
        _preferences->SetFloat(kLastTokenVersion, _settings->APP_VERSION);
        // Remembered only once the server has accepted it. A failed call deletes the entry, so the
        // next token counts as unreported.
        _preferences->SetText(kLastToken, token);
      },
      [this](const kernel::CallBase&) { _preferences->Delete(kLastToken); });
}

}  // namespace ambervine::core
