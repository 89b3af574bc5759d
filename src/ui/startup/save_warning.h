#pragma once

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "kernel/bus/message_bus.h"

namespace ambervine {
class Scene;
class Texts;
}  // namespace ambervine

namespace ambervine::ui {

class OneButtonGenericPopupController;

/// Tells the player when the game can't be saved, once until it can be again.
class SaveWarning final : public Component {
 public:
  static void AddTo(Scene& scene);
  void OnInject() override;

 private:
  void OnSaved(const std::string& problem);

  Inject<kernel::IMessageBusGlobalSubscriber> _messageBus;
  Inject<OneButtonGenericPopupController> _popup;
  Inject<Texts> _texts;
  Subscription _saved;
  bool _isTold = false;
};

}  // namespace ambervine::ui
