#include "ui/families.h"

namespace ambervine::ui {

void InstallGiftScreens(Container&, AmbervineUISystem&) {}

}  // namespace ambervine::ui
