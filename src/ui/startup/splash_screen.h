#pragma once

#include "ui/menus/loading_screen.h"

namespace ambervine {
class Label;
class Random;
class Scene;
class Texts;
}  // namespace ambervine

namespace ambervine::kernel {
struct GameSettings;
struct KernelSettings;
struct SceneModel;
class UserModel;
}  // namespace ambervine::kernel

namespace ambervine::ui {

/// The first screen: the player's id, the version, a tip, and how far the game scene has loaded.
class SplashScreen final : public LoadingScreen {
 public:
  static constexpr int kFirstGameScene = 1;

  /// Builds the screen as the object "SplashScreen".
  static SplashScreen& AddTo(Scene& scene);

  Ref<ElementGroup> progressBarArea, versionArea;
  Ref<Label> downloadingText, versionLabel, userIdLabel, tipLabel;
  int tipsCount = 17;  // the texts "UI_TIP_1" and so on

  /// Enters the first game scene.
  void OnEnterButtonClick();
  void ChangeTipForRandomTip();

  void OnUpdate() override;

 protected:
  void InitializeInternal() override;
  Tween ShowInternal() override;
  Tween HideInternal() override;
  void HideInstantlyInternal() override;
  void PreShow() override {}

 private:
  Inject<kernel::KernelSettings> _kernelSettings;
  Inject<kernel::GameSettings> _gameSettings;
  Inject<kernel::UserModel> _userModel;
  Inject<Texts> _texts;
  Inject<Random> _random;
  kernel::SceneModel* _sceneModel = nullptr;
};

}  // namespace ambervine::ui
