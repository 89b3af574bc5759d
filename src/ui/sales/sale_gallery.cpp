#include "ui/families.h"

namespace ambervine::ui {

void AddSaleScreens(Gallery&) {}

}  // namespace ambervine::ui
