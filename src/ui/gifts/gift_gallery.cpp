#include "ui/families.h"

namespace ambervine::ui {

void AddGiftScreens(Gallery&) {}

}  // namespace ambervine::ui
