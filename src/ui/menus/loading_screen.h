#pragma once

#include "kernel/boot/loading_screen.h"
#include "ui/kit/label.h"
#include "ui/menus/screen.h"

namespace ambervine::kernel {
class Kernel;
}

namespace ambervine::ui {

/// Covers the screen while a scene loads. Its bar only moves forward.
class LoadingScreen : public Screen, public kernel::LoadingScreen {
 public:
  float Progress() const { return _progress; }
  void SetProgress(float progress) override;
  void AddProgress(float delta) { SetProgress(_progress + delta); }

  bool IsVisible() const override { return Menu::IsVisible(); }
  void Show() override { Menu::Show(); }
  void Hide() override { Menu::Hide(); }

 protected:
  void PreShow() override { _progress = 0; }
  /// Tells the kernel, which waits for it.
  void PostShow() override;

  Inject<kernel::Kernel> _kernel;

 private:
  float _progress = 0;
};

}  // namespace ambervine::ui
