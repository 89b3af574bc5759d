#include "engine/container/container.h"
#include "ui/families.h"
#include "ui/other_screens.h"

namespace ambervine::ui {

void InstallSaleScreens(Container& services, AmbervineUISystem&) {
  services.Defaults<INoAdsSaleMenu>();
}

}  // namespace ambervine::ui
