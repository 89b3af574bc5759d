#pragma once

#include "ui/kit/button.h"
#include "ui/menus/screen.h"

namespace ambervine {
class Texts;
class View;
}  // namespace ambervine

namespace ambervine::kernel {
class IMessageBusGlobalSubscriber;
struct GameSettings;
}  // namespace ambervine::kernel

namespace ambervine::ui {

/// A sheet that jumps in and out. It stands over the splash screen, on no stack.
class SplashPopup : public Screen {
 protected:
  SplashPopup();
  Tween ShowInternal() override;
  Tween HideInternal() override;

  Box& _shade = Add<Box>("shade");
  Box& _sheet = Add<Box>("sheet");
  Icon& _picture = _sheet.Add<Icon>("picture");

 private:
  Ref<ElementGroup> _contentArea = _sheet.Object().Add<ElementGroup>();
};

/// Tells the player why he can't log in, and lets him try again. Whom the server doesn't know may
/// become a new player there.
class LoginErrorPopup final : public SplashPopup {
 public:
  Label& errorMessageLabel = _sheet.Add<Label>("text");
  Label& errorCodeLabel = _sheet.Add<Label>("code");
  TextButton& retry = _sheet.Add<TextButton>("accept");
  TextButton& registerAnew = _sheet.Add<TextButton>("anew");

  LoginErrorPopup();
  void SetData(int errorCode);

 protected:
  void SubscribeToEventsInternal() override;

 private:
  Inject<Texts> _texts;
  Inject<kernel::IMessageBusGlobalSubscriber> _messageBus;
};

/// Sends the player to the store when the server wants a newer version.
class NewVersionPopup final : public SplashPopup {
 public:
  NewVersionPopup();
  void OnDownloadButtonClicked();

 protected:
  void SubscribeToEventsInternal() override;

 private:
  Label& _message = _sheet.Add<Label>("text");
  TextButton& _download = _sheet.Add<TextButton>("accept");
  Inject<kernel::GameSettings> _gameSettings;
  Inject<View> _view;
};

}  // namespace ambervine::ui
