#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

/// What goods are called on the screens.
class UIItemsService final {
 public:
  std::string GetName(const std::string& itemId) const;

 private:
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
