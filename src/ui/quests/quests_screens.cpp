#include "ui/families.h"

namespace ambervine::ui {

void InstallQuestScreens(Container& /*services*/, AmbervineUISystem& /*system*/) {}

}  // namespace ambervine::ui
