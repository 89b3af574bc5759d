#include "ui/families.h"

namespace ambervine::ui {

void InstallStorageScreens(Container& /*services*/, AmbervineUISystem& /*system*/) {}

}  // namespace ambervine::ui
