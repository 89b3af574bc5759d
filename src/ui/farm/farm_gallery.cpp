#include "ui/families.h"

namespace ambervine::ui {

void AddFarmScreens(Gallery& /*gallery*/) {}

}  // namespace ambervine::ui
