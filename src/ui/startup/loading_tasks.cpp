/*
 * Two tasks raise and drop the loading screen, and complete either at once or from its callback.
 */
#include "ui/startup/loading_tasks.h"

#include "engine/base/if_there.h"
#include "engine/objects/scenes.h"
#include "ui/menus/loading_screen_service.h"
#include "ui/startup/splash_screen.h"

namespace ambervine::ui {

void TaskShowLoadingScreen::DoStart() {
  if (!_scenes->FindAll<SplashScreen>().empty()) return Complete();
  _loadingScreen->Show(IfThere(this, [this] {
    // Read here and again below, so it mustn't change in between: the task would complete twice or
    // not at all.
    if (waitForShow) Complete();
  }));
  if (!waitForShow) Complete();
}

void TaskHideLoadingScreen::DoStart() {
  _loadingScreen->Hide(IfThere(this, [this] {
    if (waitForHide) Complete();
  }));
  if (!waitForHide) Complete();
}

}  // namespace ambervine::ui
