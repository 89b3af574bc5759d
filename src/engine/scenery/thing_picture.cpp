#include "engine/scenery/thing_picture.h"

namespace ambervine {

Pixels DrawThing(Assets&, std::string_view, int, int) {
  return {};
}

}  // namespace ambervine
