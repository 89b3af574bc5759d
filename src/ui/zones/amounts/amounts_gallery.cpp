#include "ui/families.h"

namespace ambervine::ui {

void AddAmountScreens(Gallery& /*gallery*/) {}

}  // namespace ambervine::ui
