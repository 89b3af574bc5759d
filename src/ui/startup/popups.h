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
}

namespace ambervine::ui {

/// Tells the player why he can't log in, and lets him try again.
class LoginErrorPopup final : public Screen {
 public:
  LoginErrorPopup();
  void SetData(int errorCode);

 protected:
  void SubscribeToEventsInternal() override;
  void UnSubscribeToEventsInternal() override { _retryClicked = {}; }

 private:
  Box& _shade = Add<Box>("shade");
  Box& _sheet = Add<Box>("sheet");
  Icon& _picture = _sheet.Add<Icon>("picture");
  TextButton& _retry = _sheet.Add<TextButton>("accept");
  Inject<Texts> _texts;
  Inject<kernel::IMessageBusGlobalSubscriber> _messageBus;
  Subscription _retryClicked;

 public:
  Label& errorMessageLabel = _sheet.Add<Label>("text");
  Label& errorCodeLabel = _sheet.Add<Label>("code");
};

/// Sends the player to the store when the server wants a newer version.
class NewVersionPopup final : public Screen {
 public:
  NewVersionPopup();
  /// The language is chosen after the scene was built.
  void Fill();
  void OnDownloadButtonClicked();

 protected:
  void PreShow() override { Fill(); }
  void SubscribeToEventsInternal() override;
  void UnSubscribeToEventsInternal() override { _downloadClicked = {}; }

 private:
  Box& _shade = Add<Box>("shade");
  Box& _sheet = Add<Box>("sheet");
  Icon& _picture = _sheet.Add<Icon>("picture");
  Label& _message = _sheet.Add<Label>("text");
  TextButton& _download = _sheet.Add<TextButton>("accept");
  Inject<kernel::GameSettings> _gameSettings;
  Inject<View> _view;
  Inject<Texts> _texts;
  Subscription _downloadClicked;
};

}  // namespace ambervine::ui
