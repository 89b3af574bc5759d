#include "ui/families.h"

namespace ambervine::ui {

void AddQuestScreens(Gallery& /*gallery*/) {}

}  // namespace ambervine::ui
