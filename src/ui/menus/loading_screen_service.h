#pragma once

#include <functional>
#include <string>

#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "engine/routines/routine.h"

namespace ambervine {
class Scenes;
}

namespace ambervine::ui {

class LoadingCurtain;

/// Covers everything by a curtain while scenes change. It outlasts them.
class LoadingScreenService final {
 public:
  /// Until everything is seen again, and what went on behind it has ended.
  bool IsInUse() const { return _isCovering || _curtain; }

  // The action runs when it is done; at once, if nothing has to change.
  void Show(std::function<void()> onFinished = {});
  void Hide(std::function<void()> onFinished = {});
  Routine ShowCoroutine();
  Routine HideCoroutine();

  /// Runs a change behind the curtain, which names the city that comes next, if there is one. It
  /// rises again even when the change fails.
  Routine Cover(Routine change, std::string cityId = "");

 private:
  LoadingCurtain& Curtain();
  void TakeDown();

  Ref<LoadingCurtain> _curtain;
  bool _isCovering = false;
  Inject<Scenes> _scenes;
};

}  // namespace ambervine::ui
