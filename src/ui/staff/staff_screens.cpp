#include "ui/families.h"

namespace ambervine::ui {

void InstallStaffScreens(Container& /*services*/, AmbervineUISystem& /*system*/) {}

}  // namespace ambervine::ui
