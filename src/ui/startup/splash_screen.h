#pragma once

#include "ui/kit/drawing.h"
#include "ui/menus/loading_screen.h"

namespace ambervine {
class Random;
class Texts;
}  // namespace ambervine

namespace ambervine::kernel {
struct GameSettings;
struct KernelSettings;
struct SceneModel;
class UserModel;
}  // namespace ambervine::kernel

namespace ambervine::ui {

/// The first screen: a tip, how far the game scene has loaded, the player's id and the version.
class SplashScreen final : public LoadingScreen {
 public:
  static constexpr int kFirstGameScene = 1;
  int tipsCount = 17;  // the texts "UI_TIP_1" and so on
  float secondsBetweenTips = 5;

  SplashScreen();
  void Fill(std::string hint, const std::string& player, std::string version);
  /// Enters the first game scene.
  void OnEnterButtonClick();
  /// To another one than before.
  void ChangeTipForRandomTip();
  void ChangeRandomTipAnimated();
  /// What is being downloaded; an empty text hides the line.
  void ShowDownload(const std::string& text);

  void OnUpdate() override;

 protected:
  void InitializeInternal() override;
  /// The bar and the version come when the intro has gone.
  Tween ShowInternal() override;
  void PostShow() override;
  Tween HideInternal() override;
  /// It covers the display at once.
  void HideInstantlyInternal() override;

 private:
  void ShowPlayer(const std::string& id);
  /// While nothing else happens, as when the server can't be reached.
  Routine GoOnWithTips();

  Box& _shade = Add<Box>("shade");
  Box& _logo = Add<Box>("logo");
  Drawing& _mascot = _logo.Add<Drawing>("mascot");
  Label& _name = _logo.Add<Label>("name");
  Box& _foot = Add<Box>("foot");
  Label& _hint = _foot.Add<Label>("hint");
  Label& _downloading = _foot.Add<Label>("downloading");
  Bar& _bar = _foot.Add<Bar>("progress");
  Box& _corner = Add<Box>("corner");
  Label& _player = _corner.Add<Label>("player");
  Label& _version = _corner.Add<Label>("version");
  Ref<ElementGroup> _hintArea = _hint.Object().Add<ElementGroup>();
  Ref<ElementGroup> _barArea = _bar.Object().Add<ElementGroup>();
  Ref<ElementGroup> _versionArea = _version.Object().Add<ElementGroup>();

  Inject<kernel::KernelSettings> _kernelSettings;
  Inject<kernel::GameSettings> _gameSettings;
  Inject<kernel::UserModel> _userModel;
  Inject<Texts> _texts;
  Inject<Random> _random;
  kernel::SceneModel* _sceneModel = nullptr;
  RoutineHandle _tips;
  int _tip = 0;  // the number of the one that is shown
};

}  // namespace ambervine::ui
