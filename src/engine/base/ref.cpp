/*
 * Raises the error for a reference without a target: its message names the type readably, and its
 * second base records the stack.
 */
#include "engine/base/ref.h"

#include "engine/base/stack_trace.h"
#include "engine/base/type_key.h"

namespace ambervine {

namespace {
struct TracedNoneError final : NoneError, Traced {
  using NoneError::NoneError;
};
}  // namespace

void ThrowNone(const std::type_info& type) {
  throw TracedNoneError("A reference to " + Demangle(type.name()) +
                        " was used after its target had gone");
}

}  // namespace ambervine
