/*
 * Fails at once for an unknown element, and otherwise succeeds when the element is clean, or gone,
 * at which point `element` tests as null.
 */
#include "people/cleaning/wait_for_clean_command.h"

#include "people/cleaning/cleaning_system.h"

namespace ambervine::people {

Routine WaitForCleanCommand::Execute() {
  const Ref<CleanableElementController> element = _cleaning.GetElement(_elementId);
  if (!element) {
    _result = shell::eCommandResult::Failure;
    _errorMessage = "ElementNotFound";
    co_return;
  }
  co_await Until([&element] { return !element || !element->IsDirty(); });
  _result = shell::eCommandResult::Success;
}

}  // namespace ambervine::people
