#include "ui/families.h"

namespace ambervine::ui {

void InstallFarmScreens(Container& /*services*/, AmbervineUISystem& /*system*/) {}

}  // namespace ambervine::ui
