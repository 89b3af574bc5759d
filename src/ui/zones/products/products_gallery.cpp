#include "ui/families.h"

namespace ambervine::ui {

void AddProductScreens(Gallery& /*gallery*/) {}

}  // namespace ambervine::ui
