#include "ui/families.h"

namespace ambervine::ui {

void AddStaffScreens(Gallery& /*gallery*/) {}

}  // namespace ambervine::ui
