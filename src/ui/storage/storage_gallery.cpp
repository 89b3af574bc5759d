#include "ui/families.h"

namespace ambervine::ui {

void AddStorageScreens(Gallery& /*gallery*/) {}

}  // namespace ambervine::ui
