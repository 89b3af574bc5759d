#include "ui/families.h"

namespace ambervine::ui {

void InstallResearchScreens(Container& /*services*/, AmbervineUISystem& /*system*/) {}

}  // namespace ambervine::ui
