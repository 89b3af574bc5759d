#include "ui/families.h"

namespace ambervine::ui {

void AddShopScreens(Gallery&) {}

}  // namespace ambervine::ui
