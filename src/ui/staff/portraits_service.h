#pragma once

#include <memory>

#include "engine/container/inject.h"
#include "ui/kit/drawing.h"

namespace ambervine {
struct PersonLook;
}
namespace ambervine::people {
class AmbervinePeopleController;
}

namespace ambervine::ui {

/// Draws people on the screens as they are in the city.
class PortraitsService final {
 public:
  PortraitsService();
  ~PortraitsService();
  PortraitLook GetLook(const people::AmbervinePeopleController& person) const;
  PortraitLook GetLook(const PersonLook& look) const;

 private:
  struct Parts;
  Inject<Assets> _assets;
  mutable std::unique_ptr<const Parts> _parts;  // read on first use
};

}  // namespace ambervine::ui
