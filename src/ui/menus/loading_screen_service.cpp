/*
 * Creates the curtain when it is first needed and destroys it after a hide, so the next Show
 * builds a new one. During Cover, _isCovering holds that back, and the same curtain stays until
 * the end.
 */
#include "ui/menus/loading_screen_service.h"

#include <exception>
#include <utility>

#include "engine/objects/scene.h"
#include "engine/objects/scenes.h"
#include "ui/menus/loading_curtain.h"

namespace ambervine::ui {

LoadingCurtain& LoadingScreenService::Curtain() {
  if (!_curtain) _curtain = _scenes->Lasting().Create("LoadingCurtain").Add<LoadingCurtain>();
  return *_curtain;
}

void LoadingScreenService::TakeDown() {
  // The reference is emptied before the object goes, so IsInUse no longer counts it.
  if (_curtain && !_isCovering) std::exchange(_curtain, nullptr)->Object().Destroy();
}

void LoadingScreenService::Show(std::function<void()> onFinished) {
  Curtain().Show(std::move(onFinished));
}

void LoadingScreenService::Hide(std::function<void()> onFinished) {
  auto end = [this, onFinished = std::move(onFinished)] {
    TakeDown();
    if (onFinished) onFinished();
  };
  if (!_curtain) return end();
  _curtain->Hide(end);
}

Routine LoadingScreenService::ShowCoroutine() {
  return Curtain().ShowCoroutine();
}

Routine LoadingScreenService::HideCoroutine() {
  Hide();
  while (_curtain && !_curtain->IsAway()) co_await EndOfFrame();
}

Routine LoadingScreenService::Cover(Routine change, std::string cityId) {
  _isCovering = true;
  Curtain().SetCity(cityId);
  co_await ShowCoroutine();
  // A catch block can't contain co_await, so the exception is kept here and thrown again once the
  // curtain has risen.
  std::exception_ptr failure;
  try {
    co_await std::move(change);
  } catch (...) {
    failure = std::current_exception();
  }
  co_await HideCoroutine();
  // Must be cleared before TakeDown, which does nothing while it is set.
  _isCovering = false;
  TakeDown();
  if (failure) std::rethrow_exception(failure);
}

}  // namespace ambervine::ui
