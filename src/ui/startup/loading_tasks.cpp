#include "ui/startup/loading_tasks.h"

#include "engine/objects/scenes.h"
#include "ui/menus/loading_screen_service.h"
#include "ui/startup/splash_screen.h"

namespace ambervine::ui {

void TaskShowLoadingScreen::DoStart() {
  if (!_scenes->FindAll<SplashScreen>().empty()) return Complete();
  _loadingScreen->Show([task = Ref<TaskShowLoadingScreen>(this)] {
    if (task && task->waitForShow) task->Complete();
  });
  if (!waitForShow) Complete();
}

void TaskHideLoadingScreen::DoStart() {
  _loadingScreen->Hide([task = Ref<TaskHideLoadingScreen>(this)] {
    if (task && task->waitForHide) task->Complete();
  });
  if (!waitForHide) Complete();
}

}  // namespace ambervine::ui
