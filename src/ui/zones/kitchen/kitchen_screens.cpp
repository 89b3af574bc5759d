#include "ui/families.h"

namespace ambervine::ui {

void InstallKitchenScreens(Container& /*services*/, AmbervineUISystem& /*system*/) {}

}  // namespace ambervine::ui
