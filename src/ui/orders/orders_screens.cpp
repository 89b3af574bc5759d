#include "ui/families.h"

namespace ambervine::ui {

void InstallOrderScreens(Container& /*services*/, AmbervineUISystem& /*system*/) {}

}  // namespace ambervine::ui
