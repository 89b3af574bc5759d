#include "ui/families.h"

namespace ambervine::ui {

void AddCardScreens(Gallery&) {}

}  // namespace ambervine::ui
