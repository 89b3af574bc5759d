#include "ui/startup/splash_screen.h"

#include "engine/base/random.h"
#include "engine/objects/scene.h"
#include "engine/records/json.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "engine/view/element.h"
#include "kernel/boot/kernel.h"
#include "kernel/boot/kernel_settings.h"
#include "kernel/settings/game_settings.h"
#include "kernel/user/user_model.h"
#include "ui/menus/ui_animations.h"

namespace ambervine::ui {

namespace {

constexpr float kBounciness = 1.7f, kShowSeconds = 0.2f;
constexpr Color kCream{1, 0.96f, 0.88f, 1};

Label& AddLabel(SceneObject& parent, const char* name, Vector2 anchor, float height, Align align) {
  Label& label = parent.AddChild(name).Add<Label>();
  label.anchorMin = label.anchorMax = anchor;
  label.pivot = {0.5f, 0.5f};
  label.size = {500, height * 1.4f};
  label.height = height;
  label.align = align;
  label.color = kCream;
  return label;
}

}  // namespace

SplashScreen& SplashScreen::AddTo(Scene& scene) {
  SceneObject& root = scene.Create("SplashScreen");
  Panel& back = root.Add<Panel>();
  back.Stretch();
  back.color = {0.13f, 0.28f, 0.31f, 1};
  back.order = 1000;
  root.Add<ElementGroup>();
  SplashScreen& screen = root.Add<SplashScreen>();

  Image& logo = root.AddChild("Logo").Add<Image>();
  logo.anchorMin = logo.anchorMax = {0.5f, 0.33f};
  logo.pivot = {0.5f, 0.5f};
  logo.size = {170, 170};
  logo.emoji = "🍣";
  AddLabel(root, "Title", {0.5f, 0.48f}, 52, Align::Center).text = "Ambervine";
  screen.tipLabel = AddLabel(root, "Tip", {0.5f, 0.72f}, 16, Align::Center);
  screen.downloadingText = AddLabel(root, "Downloading", {0.5f, 0.77f}, 14, Align::Center);

  SceneObject& barArea = root.AddChild("ProgressBar");
  ProgressBar& bar = barArea.Add<ProgressBar>();
  bar.anchorMin = bar.anchorMax = {0.5f, 0.82f};
  bar.pivot = {0.5f, 0.5f};
  bar.size = {360, 18};
  bar.radius = 9;
  screen._progressBar = bar;
  screen.progressBarArea = barArea.Add<ElementGroup>();

  SceneObject& versionArea = root.AddChild("Version");
  Element& corner = versionArea.Add<Element>();
  corner.anchorMin = corner.anchorMax = {1, 1};
  screen.versionArea = versionArea.Add<ElementGroup>();
  screen.versionLabel = AddLabel(versionArea, "VersionLabel", {0, 0}, 13, Align::Center);
  screen.versionLabel->position = {20, -24};
  screen.userIdLabel = AddLabel(root, "UserId", {0, 1}, 13, Align::Left);
  screen.userIdLabel->position = {270, -24};
  return screen;
}

void SplashScreen::InitializeInternal() {
  _sceneModel = _kernelSettings->GetSceneById(kFirstGameScene);
  userIdLabel->text = _userModel->id_user;
  versionLabel->text = ToJson(_gameSettings->APP_VERSION);
  ChangeTipForRandomTip();
}

void SplashScreen::ChangeTipForRandomTip() {
  tipLabel->text = _texts->Get("UI_TIP_" + std::to_string(_random->Range(1, tipsCount + 1)), "UI");
}

Tween SplashScreen::ShowInternal() {
  UIAnimations animations(*_tweens);
  return _tweens->Sequence()
      .Append(animations.BouncyScaleOut(progressBarArea, kBounciness, 0))
      .Append(animations.FadeIn(_canvasGroup, kShowSeconds))
      .Append(animations.BouncyScaleIn(progressBarArea, kBounciness, kShowSeconds))
      .Join(animations.AppearHorizontal(versionArea, 0, -90, kShowSeconds));
}

Tween SplashScreen::HideInternal() {
  UIAnimations animations(*_tweens);
  return _tweens->Sequence()
      .Wait(kShowSeconds)
      .Append(animations.FadeOut(_canvasGroup, kShowSeconds));
}

/// It covers the display at once; its version area waits for the show.
void SplashScreen::HideInstantlyInternal() {
  _canvasGroup->opacity = 1;
  versionArea->opacity = 0;
}

void SplashScreen::OnEnterButtonClick() {
  _kernel->EnterScene(_sceneModel);
}

void SplashScreen::OnUpdate() {
  if (_sceneModel) SetProgress(_sceneModel->loadProgress);
}

}  // namespace ambervine::ui
