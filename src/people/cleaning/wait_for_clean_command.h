/*
 * Keeps an element's id until `Execute` looks it up, and then how the waiting ended.
 */
#pragma once

#include <string>

#include "shell/commands/command.h"

namespace ambervine::people {

class CleaningSystem;

/// Waits until somebody has cleaned an element.
class WaitForCleanCommand final : public shell::ICommand {
 public:
  WaitForCleanCommand(const CleaningSystem& cleaning, std::string elementId)
      : _cleaning(cleaning), _elementId(std::move(elementId)) {}
  shell::eCommandResult Result() const override { return _result; }
  std::string ErrorMessage() const override { return _errorMessage; }
  Routine Execute() override;

 private:
  // A reference: the system has to outlive the command.
  const CleaningSystem& _cleaning;
  const std::string _elementId;
  // Undefined until `Execute` has come to an end.
  shell::eCommandResult _result = shell::eCommandResult::Undefined;
  // Empty unless the element wasn't found.
  std::string _errorMessage;
};

}  // namespace ambervine::people
