/*
 * The splash screen follows the loading of the game scene. InitializeInternal fetches the scene
 * model and fills the texts, OnUpdate carries the model's progress to the bar, and a routine
 * started after showing changes the tips. OnEnterButtonClick hands the same model to the kernel,
 * so the screen must be initialized before.
 */
#include "ui/startup/splash_screen.h"

#include "core/text/string_extensions.h"
#include "engine/base/random.h"
#include "engine/records/json.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "kernel/boot/kernel.h"
#include "kernel/boot/kernel_settings.h"
#include "kernel/settings/game_settings.h"
#include "kernel/user/user_model.h"
#include "ui/menus/ui_animations.h"
#include "ui/services/player_number.h"
#include "ui/startup/splash_intro.h"

namespace ambervine::ui {

SplashScreen::SplashScreen() {
  order = 1000;
  _mascot.name = "nigiri";
  _mascot.traits["face"] = "smile";
  _name.text = "Ambervine";
  ShowDownload("");
}

void SplashScreen::InitializeInternal() {
  _sceneModel = _kernelSettings->GetSceneById(kFirstGameScene);
  // The hint goes in empty, as the random tip follows at once.
  Fill("", _userModel->id_user,
       core::StringExtensions::Fill(_texts->Get("UI_VERSION", "UI"),
                                    ToJson(_gameSettings->APP_VERSION)));
  ChangeTipForRandomTip();
}

void SplashScreen::Fill(std::string hint, const std::string& player, std::string version) {
  _hint.text = std::move(hint);
  ShowPlayer(player);
  _version.text = std::move(version);
}

void SplashScreen::ShowPlayer(const std::string& id) {
  if (id.empty()) return;  // until he has logged in for the first time
  _player.text = core::StringExtensions::Fill(_texts->Get("UI_PLAYER", "UI"), PlayerNumber(id));
}

void SplashScreen::ShowDownload(const std::string& text) {
  _downloading.text = text;
  _downloading.SetShown(!text.empty());
}

void SplashScreen::ChangeTipForRandomTip() {
  // Zero means that no tip has been shown yet, so any may come.
  if (_tip == 0) {
    _tip = _random->Range(1, tipsCount + 1);
  } else {
    // Skips the present tip without drawing twice. With 17 tips and number 5 shown, adding 0 to 15
    // gives 6 to 17 and then 1 to 4, but not 5.
    _tip = (_tip + _random->Range(0, tipsCount - 1)) % tipsCount + 1;
  }
  _hint.text = _texts->Get("UI_TIP_" + std::to_string(_tip), "UI");
}

void SplashScreen::ChangeRandomTipAnimated() {
  constexpr float kSeconds = 0.2f;
  UIAnimations animations(*_tweens);
  // The text changes between the two fades, while it can't be seen.
  _tweens->Sequence()
      .Append(animations.FadeOut(_hintArea, kSeconds))
      .Call([this] { ChangeTipForRandomTip(); })
      .Append(animations.FadeIn(_hintArea, kSeconds))
      .OnRealTime()
      .SetTarget(this);
}

Routine SplashScreen::GoOnWithTips() {
  while (true) {
    co_await RealSeconds(secondsBetweenTips);
    ChangeRandomTipAnimated();
  }
}

void SplashScreen::PostShow() {
  LoadingScreen::PostShow();
  // A second show would otherwise leave two routines changing the tips.
  _tips.Stop();
  _tips = StartRoutine(GoOnWithTips());
}

Tween SplashScreen::ShowInternal() {
  constexpr float kSeconds = 0.2f, kBounciness = 1.7f, kAside = 90;
  UIAnimations animations(*_tweens);
  return _tweens->Sequence()
      .Wait(SplashIntro::kSeconds)
      .Append(animations.FadeIn(_canvasGroup, kSeconds))
      .Append(animations.BouncyScaleIn(_barArea, kBounciness, kSeconds))
      .Join(animations.AppearHorizontal(_versionArea, kAside, 0, kSeconds));
}

// Hidden here means that the screen stands in full and lacks only the bar and the version, which
// ShowInternal brings in later.
void SplashScreen::HideInstantlyInternal() {
  ShowInstantlyInternal();
  _bar.Object().SetLocal({.scale = {0, 0, 0}});
  _versionArea->opacity = 0;
}

Tween SplashScreen::HideInternal() {
  return _tweens->Sequence().Wait(0.2).Append(LoadingScreen::HideInternal());
}

void SplashScreen::OnEnterButtonClick() {
  _kernel->EnterScene(_sceneModel);
}

void SplashScreen::OnUpdate() {
  if (_sceneModel) {
    SetProgress(_sceneModel->loadProgress);
    // The login may end after the screen was filled, so the id is tried on each update until it
    // shows.
    if (_player.text.empty()) ShowPlayer(_userModel->id_user);
  }
  _bar.SetPercentage(Progress());
}

}  // namespace ambervine::ui
