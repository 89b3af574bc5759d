#include "ui/families.h"

namespace ambervine::ui {

void InstallShopScreens(Container&, AmbervineUISystem&) {}

}  // namespace ambervine::ui
