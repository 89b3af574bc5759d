#pragma once

#include <string>

#include "ui/menus/menu.h"

namespace ambervine {
class Label;
class Scene;
class Texts;
class View;
}  // namespace ambervine

namespace ambervine::kernel {
struct GameSettings;
}

namespace ambervine::ui {

/// A small window that bounces in over the screen.
class Popup : public Menu {
 public:
  Ref<ElementGroup> contentArea;

 protected:
  static SceneObject& AddTo(Scene& scene, const char* name);
  Tween ShowInternal() override;
  Tween HideInternal() override;
  void ShowInstantlyInternal() override;
  void HideInstantlyInternal() override;
};

/// Tells the player why he can't log in.
class LoginErrorPopup final : public Popup {
 public:
  static LoginErrorPopup& AddTo(Scene& scene);
  Ref<Label> errorCodeLabel, errorMessageLabel;
  void SetData(int errorCode);

 private:
  Inject<Texts> _texts;
};

/// Sends the player to the store when the server wants a newer version.
class NewVersionPopup final : public Popup {
 public:
  static NewVersionPopup& AddTo(Scene& scene);
  Ref<Button> downloadButton;
  Ref<Label> messageLabel, buttonLabel;
  void OnDownloadButtonClicked();

 protected:
  /// The language is chosen after the scene was built.
  void PreShow() override;
  void SubscribeToEventsInternal() override;
  void UnSubscribeToEventsInternal() override { _downloadClicked = {}; }

 private:
  Inject<kernel::GameSettings> _gameSettings;
  Inject<View> _view;
  Inject<Texts> _texts;
  Subscription _downloadClicked;
};

}  // namespace ambervine::ui
