#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "kernel/bus/message_bus.h"

namespace ambervine {
class Scene;
class Texts;
}  // namespace ambervine

namespace ambervine::tutorial {
class ITutorialsSystem;
}

namespace ambervine::ui {

class OneButtonGenericPopupController;

/// Tells the player when the game can't be saved, once until it can be again. While a tutorial
/// leads him he couldn't close the message, so it waits.
class SaveWarning final : public Component {
 public:
  static void AddTo(Scene& scene);
  void OnInject() override;
  void OnUpdate() override;

 private:
  Inject<kernel::IMessageBusGlobalSubscriber> _messageBus;
  Inject<OneButtonGenericPopupController> _popup;
  Inject<tutorial::ITutorialsSystem> _tutorials;
  Inject<Texts> _texts;
  Subscription _saved, _savedRemotely;
  std::string _problem;        // empty: it can be saved
  bool _isServerFull = false;  // it can't keep gems and cards
  bool _isTold = false;
};

}  // namespace ambervine::ui
