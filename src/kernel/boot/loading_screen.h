#pragma once

namespace ambervine::kernel {

/// What stands before a scene while it loads. When its show animation has ended it tells the kernel
/// with `MarksLoadingScreenAsShown`.
class LoadingScreen {
 public:
  virtual ~LoadingScreen() = default;
  virtual bool IsVisible() const = 0;
  virtual void Show() = 0;
  virtual void Hide() = 0;
  virtual void SetProgress(float progress) = 0;
};

}  // namespace ambervine::kernel
