#include "engine/base/ref.h"

#include "engine/base/type_key.h"

namespace ambervine {

void ThrowNone(const std::type_info& type) {
  throw NoneError("A reference to " + Demangle(type.name()) +
                  " was used after its target had gone");
}

}  // namespace ambervine
