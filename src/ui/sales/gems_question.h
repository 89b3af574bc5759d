#pragma once

#include "engine/container/inject.h"
#include "shell/screens/ui_ports.h"

namespace ambervine {
class Texts;
}
namespace ambervine::economy {
class ICurrencyService;
}

namespace ambervine::ui {

class TwoButtonsGenericPopupController;

/// Asks before a large part of the gems goes. Small sums are paid at once.
class GemsQuestion final : public IGemsQuestion {
 public:
  bool Ask(int gems, std::function<void()> onAgreed) override;

 private:
  Inject<TwoButtonsGenericPopupController> _popup;
  Inject<economy::ICurrencyService> _currencies;
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
