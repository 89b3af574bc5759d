#include "ui/families.h"

namespace ambervine::ui {

void InstallCardScreens(Container&, AmbervineUISystem&) {}

}  // namespace ambervine::ui
