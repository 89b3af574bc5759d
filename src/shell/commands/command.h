#pragma once

#include <string>
#include <utility>

#include "engine/routines/routine.h"

namespace ambervine::shell {

enum class eCommandResult { Undefined = 0, Success = 1, Failure = 2, Canceled = 3, FatalError = 4 };

/// One step of what a character does: walk there, play an animation, work. Its caller awaits
/// `Execute`, then reads the result.
class ICommand {
 public:
  virtual ~ICommand() = default;
  virtual eCommandResult Result() const = 0;
  /// Why it failed.
  virtual std::string ErrorMessage() const = 0;
  virtual Routine Execute() = 0;
  /// Stops it early.
  virtual void ForceDispose() {}
};

/// Stands in for a command that couldn't be made.
class NullCommand final : public ICommand {
 public:
  NullCommand(eCommandResult result, std::string errorMessage)
      : _result(result), _errorMessage(std::move(errorMessage)) {}
  eCommandResult Result() const override { return _result; }
  std::string ErrorMessage() const override { return _errorMessage; }
  Routine Execute() override { co_return; }

 private:
  eCommandResult _result;
  std::string _errorMessage;
};

}  // namespace ambervine::shell
