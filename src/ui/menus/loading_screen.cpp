#include "ui/menus/loading_screen.h"

#include "engine/view/element.h"
#include "kernel/boot/kernel.h"

namespace ambervine::ui {

float LoadingScreen::Progress() const {
  return _progressBar ? _progressBar->value : 0;
}

void LoadingScreen::SetProgress(float progress) {
  if (_progressBar && progress > _progressBar->value) _progressBar->value = progress;
}

void LoadingScreen::ShowInstantlyInternal() {
  _canvasGroup->opacity = 1;
}

void LoadingScreen::HideInstantlyInternal() {
  _canvasGroup->opacity = 0;
}

void LoadingScreen::PreShow() {
  if (_progressBar) _progressBar->value = 0;
}

void LoadingScreen::PostShow() {
  _kernel->MarksLoadingScreenAsShown();
}

}  // namespace ambervine::ui
