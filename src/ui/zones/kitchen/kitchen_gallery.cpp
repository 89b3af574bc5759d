#include "ui/families.h"

namespace ambervine::ui {

void AddKitchenScreens(Gallery& /*gallery*/) {}

}  // namespace ambervine::ui
