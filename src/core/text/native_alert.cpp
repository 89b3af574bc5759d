/*
 * Looks up the wording of two fixed alerts in the "UI" texts and hands it to the general alert
 * methods. Those end in a log entry and show nothing.
 */
#include "core/text/native_alert.h"

#include "engine/base/log.h"
#include "engine/texts/texts.h"

namespace ambervine::core {

void NativeAlert::ShowDisconnectionAlert(Callback callback) {
  ShowAlert(_texts->Get("UI_DISCONNECTION_ALERT_TITLE", "UI"),
            _texts->Get("UI_DISCONNECTION_ALERT_MESSAGE", "UI"),
            _texts->Get("UI_DISCONNECTION_ALERT_RETRY_BUTTON", "UI"), std::move(callback));
}

void NativeAlert::ShowQuitAlert(Callback callback) {
  // Two button texts select the overload with a cancel button; the disconnection alert passes one.
  ShowAlert(_texts->Get("UI_QUIT_ALERT_TITLE", "UI"), _texts->Get("UI_QUIT_ALERT_MESSAGE", "UI"),
            _texts->Get("UI_QUIT_ALERT_POSITIVE_BUTTON", "UI"),
            _texts->Get("UI_QUIT_ALERT_NEGATIVE_BUTTON", "UI"), std::move(callback));
}

// The callback is dropped without being called, so no caller may wait for an answer.
void NativeAlert::ShowAlert(const std::string&, const std::string&, const std::string&, Callback) {
  Log::Warning("ShowAlert");
}

void NativeAlert::ShowAlert(const std::string&, const std::string&, const std::string&,
                            const std::string&, Callback) {
  Log::Warning("ShowAlert");
}

}  // namespace ambervine::core
