#include "ui/families.h"

namespace ambervine::ui {

void InstallSaleScreens(Container&, AmbervineUISystem&) {}

}  // namespace ambervine::ui
