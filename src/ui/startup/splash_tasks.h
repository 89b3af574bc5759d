#pragma once

#include "kernel/boot/task.h"
#include "kernel/bus/message_bus.h"

namespace ambervine {
class Scenes;
}

namespace ambervine::kernel {
struct LoginErrorEvent;
}

namespace ambervine::ui {

class LoginErrorPopup;
class NewVersionPopup;
class SplashScreen;

/// Shows the splash screen and starts the switch to the first game scene. For as long as the splash
/// scene lives it also tells the player when he can't log in.
class TaskRefreshSplashScreen final : public kernel::Task {
 public:
  Ref<SplashScreen> splashScreen;
  Ref<NewVersionPopup> newVersionPopup;
  Ref<LoginErrorPopup> errorPopup;

  void OnInitialize() override;
  void DoStart() override;

 private:
  void OnLoginError(const kernel::LoginErrorEvent& event);
  void ShowError(int errorCode);
  void ForceUpdate();

  Inject<kernel::IMessageBusGlobalSubscriber> _messageBus;
  Subscription _loginFailed, _loggedIn;
};

/// Lets the splash screen go, and completes a second later.
class TaskHideSplashScreen final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Routine HideAndWait();
  Inject<Scenes> _scenes;
};

}  // namespace ambervine::ui
