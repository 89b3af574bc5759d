#include "ui/families.h"

namespace ambervine::ui {

void InstallAmountScreens(Container& /*services*/, AmbervineUISystem& /*system*/) {}

}  // namespace ambervine::ui
