/*
 * Keeps the highest progress since the last PreShow: after 0.6, a report of 0.4 leaves 0.6.
 */
#include "ui/menus/loading_screen.h"

#include <algorithm>

#include "kernel/boot/kernel.h"

namespace ambervine::ui {

void LoadingScreen::SetProgress(float progress) {
  _progress = std::max(_progress, progress);
}

void LoadingScreen::PostShow() {
  _kernel->MarksLoadingScreenAsShown();
}

}  // namespace ambervine::ui
