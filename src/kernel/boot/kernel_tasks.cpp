/*
 * Small steps that hand their work to the kernel, the restart manager, the texts or the scenes and
 * then call `Complete`, which is what lets dependent tasks go on. A step that has to wait does so
 * in a routine and completes from there. The others complete within `DoStart`, even if what they
 * set off is still running.
 */
#include "kernel/boot/kernel_tasks.h"

#include "core/analytics/analytics_journal.h"
#include "core/formatting/language_util.h"
#include "core/formatting/number_formatting.h"
#include "core/log/debug.h"
#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "engine/objects/scenes.h"
#include "engine/texts/culture.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "engine/view/element.h"
#include "kernel/boot/kernel.h"
#include "kernel/boot/restart_manager.h"
#include "kernel/server/web_call_engine.h"
#include "kernel/user/user_model.h"

namespace ambervine::kernel {

void TaskEnterInitialScene::DoStart() {
  StartRoutine(EnterAndWait());
}

// Lets a switch that is already running end first, because the kernel refuses requests until the
// new scene is loaded. The second wait is for the switch begun here.
Routine TaskEnterInitialScene::EnterAndWait() {
  SceneModel* scene = _settings->GetSceneById(_settings->initialSceneId);
  while (_kernel->changingMainScene()) co_await NextFrame();
  _kernel->EnterScene(scene);
  while (_kernel->changingMainScene()) co_await NextFrame();
  Complete();
}

void TaskEnterScene::DoStart() {
  _kernel->EnterScene(sceneName.empty() ? _settings->GetSceneById(sceneId)
                                        : _settings->GetSceneByName(sceneName));
  // Unlike `TaskEnterInitialScene` this doesn't wait for the switch, so a dependent task may start
  // before the new scene is there.
  Complete();
}

void TaskUnloadScene::DoStart() {
  if (_scenes->IsLoaded(sceneName)) {
    StartRoutine(Unload());
  } else {
    Complete();
  }
}

Routine TaskUnloadScene::Unload() {
  // The splash screen is optional: without it, or without its `ElementGroup`, the unloading begins
  // at once.
  Ref<SceneObject> splash = _scenes->FindByName("SplashScreen");
  if (Ref<ElementGroup> group = splash ? splash->Get<ElementGroup>() : nullptr) {
    _tweens->Change<float>([group] { return group->opacity; }, 0, 0.2,
                           [group](float opacity) { group->opacity = opacity; });
    // As long as the tween above, so that the scene goes only when the fade has had its time.
    co_await Seconds(0.2);
  }
  _scenes->Unload(sceneName);
  while (_scenes->IsLoaded(sceneName)) co_await NextFrame();
  // A routine of its own, so that dependent tasks don't wait for the end of the frame and the
  // release of assets.
  StartRoutine(CleanUp());
  Complete();
}

Routine TaskUnloadScene::CleanUp() {
  co_await EndOfFrame();
  _assets->ReleaseUnused();
}

void TaskWait::DoStart() {
  StartRoutine(Wait());
}

Routine TaskWait::Wait() {
  co_await Seconds(secondsToWait);
  Complete();
}

std::string TaskInitLocale::ChooseLanguage() const {
  static constexpr const char* codes[] = {"",   "ES", "EN", "DE",    "PT", "RU",
                                          "IT", "FR", "ZH", "ZH_TW", "JA"};
  auto forced = static_cast<std::size_t>(_kernelSettings->forcedLanguage);
  // The enum's value is the index into `codes`, so both must keep the same order: ZH_TW is 9 and
  // gives "ZH_TW". 0 is DISABLED and falls through to the device's language, as does a value
  // beyond the table.
  if (forced > 0 && forced < std::size(codes) && core::Debug::isDebugBuild()) return codes[forced];
  return core::LanguageUtil::GetLanguageCode(core::LanguageUtil::GetDeviceLanguage());
}

void TaskInitLocale::DoStart() {
  // Set before the work, so that a failed attempt isn't repeated either: `TryStart` completes
  // later starts without coming here.
  dontRunAgain = true;
  try {
    if (!_texts->SwitchLanguage(ChooseLanguage())) {
      Log::Warning("Local localization loading failed");
      _texts->SwitchLanguage(Texts::kSourceLanguage);
    }
    Culture::SetCurrent(core::IntExtensions::GetCurrentCultureInfo().Name());
    // Its rules for capitals would change names that are compared.
    if (Culture::Current().Name() == TURKISH_ID) Culture::SetCurrent(ENGLISH_AMERICAN_ID);
  } catch (const std::exception& error) {
    // An exception ends here and the task still completes; otherwise the tasks that depend on it
    // would wait for ever.
    Log::Error("Local localization loading exception: " + std::string(error.what()));
  }
  Complete();
}

void TaskRestart::DoStart() {
  _restartManager->Restart();
  Complete();
}

void TaskEnableInactivityCheck::DoStart() {
  _restartManager->SetInactivityCheckDisabled(false);
  Complete();
}

void TaskStartKernel::DoStart() {
  _kernel->StartTasks();
  Complete();
}

void TaskStopKernel::DoStart() {
  _kernel->StopTasks();
  Complete();
}

void TaskStopWebCallEngine::DoStart() {
  _webEngine->Stop();
  Complete();
}

void TaskSetCrashReporterUserID::DoStart() {
  _services->Write("crash-reporter", "user", {{"id", _userModel->id_user}});
  Complete();
}

}  // namespace ambervine::kernel
