#include "ui/families.h"

namespace ambervine::ui {

void InstallProductScreens(Container& /*services*/, AmbervineUISystem& /*system*/) {}

}  // namespace ambervine::ui
