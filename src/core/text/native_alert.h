#pragma once

#include <functional>
#include <string>

#include "engine/container/inject.h"

namespace ambervine {
class Texts;
}

namespace ambervine::core {

/// The phone's own dialogs. This platform has none: they only leave a warning in the log.
class NativeAlert {
 public:
  /// Gets the text of the button that was pressed.
  using Callback = std::function<void(const std::string&)>;

  void ShowDisconnectionAlert(Callback callback);
  void ShowQuitAlert(Callback callback);
  void ShowAlert(const std::string& title, const std::string& message, const std::string& button,
                 Callback callback);
  void ShowAlert(const std::string& title, const std::string& message, const std::string& accept,
                 const std::string& cancel, Callback callback);
  void ClearAlertCallback(const Callback&) {}

 private:
  Inject<Texts> _texts;
};

}  // namespace ambervine::core
