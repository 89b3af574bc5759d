#include "ui/families.h"

namespace ambervine::ui {

void AddOrderScreens(Gallery& /*gallery*/) {}

}  // namespace ambervine::ui
