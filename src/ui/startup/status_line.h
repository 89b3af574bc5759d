#pragma once

#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class Label;
class Scene;
}  // namespace ambervine

namespace ambervine::kernel {
class ServerTimeController;
class UserModel;
}  // namespace ambervine::kernel

namespace ambervine::ui {

/// A line at the lower edge of the screen: who is logged in, and the server's time.
class StatusLine final : public Component {
 public:
  static void AddTo(Scene& scene);
  void OnUpdate() override;

 private:
  Inject<kernel::UserModel> _user;
  Inject<kernel::ServerTimeController> _serverTime;
  Ref<Label> _label;
  int _shownTime = 0;
};

}  // namespace ambervine::ui
