#include "ui/families.h"

namespace ambervine::ui {

void AddResearchScreens(Gallery& /*gallery*/) {}

}  // namespace ambervine::ui
