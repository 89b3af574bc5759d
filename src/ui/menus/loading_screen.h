#pragma once

#include "kernel/boot/loading_screen.h"
#include "ui/menus/menu.h"

namespace ambervine {
class ProgressBar;
}

namespace ambervine::kernel {
class Kernel;
}

namespace ambervine::ui {

/// Covers the screen while a scene loads. Its bar only moves forward.
class LoadingScreen : public Menu, public kernel::LoadingScreen {
 public:
  Ref<ProgressBar> _progressBar;

  float Progress() const;
  void SetProgress(float progress) override;
  void AddProgress(float delta) { SetProgress(Progress() + delta); }

  bool IsVisible() const override { return Menu::IsVisible(); }
  void Show() override { Menu::Show(); }
  void Hide() override { Menu::Hide(); }

 protected:
  void ShowInstantlyInternal() override;
  void HideInstantlyInternal() override;
  void PreShow() override;
  /// Tells the kernel, which waits for it.
  void PostShow() override;

  Inject<kernel::Kernel> _kernel;
};

}  // namespace ambervine::ui
