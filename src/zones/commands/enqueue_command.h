#pragma once

#include <functional>
#include <string>

#include "shell/commands/command.h"
#include "zones/game/zone_queue.h"

namespace ambervine::zones {

enum class eClientQueueSubControllerState {
  PENDING = 0,
  SUCCESS = 1,
  QUEUE_CLOSED = 2,
  QUEUE_TIMEOUT = 3,
  FORCED_EXIT = 4,
};

/// A client as the line of a zone knows him.
class IQueueingClient : public IQueueElement {
 public:
  virtual bool IsPriorityClient() const = 0;
  virtual void OnJoinedQueue() = 0;
  virtual eClientQueueSubControllerState State() const = 0;
  /// Whether he has left the line.
  virtual bool Finished() const = 0;
  virtual void BindQueue(ZoneQueueSubController& queue) = 0;
  virtual void StartQueue(ZoneQueueSubController& queue) = 0;
  /// Leaves the line wherever he stands.
  virtual void ForceExitQueue() = 0;
  virtual void UnbindQueue() = 0;
};

/// Stands in the line of a zone until it's the client's turn, or until he leaves it. From a full
/// line a priority client pushes out the one who came last.
class EnqueueCommand final : public shell::ICommand {
 public:
  EnqueueCommand(Ref<IQueueingClient> client, Ref<ZoneQueueSubController> queueSubcontroller)
      : _client(std::move(client)), _queueSubcontroller(std::move(queueSubcontroller)) {}

  std::function<void()> OnDequeue;  // when it's his turn

  shell::eCommandResult Result() const override { return _result; }
  std::string ErrorMessage() const override { return _errorMessage; }
  Routine Execute() override;

 private:
  void Finish(shell::eCommandResult result, const char* errorMessage = "");

  Ref<IQueueingClient> _client;
  Ref<ZoneQueueSubController> _queueSubcontroller;
  shell::eCommandResult _result = shell::eCommandResult::Undefined;
  std::string _errorMessage;
};

}  // namespace ambervine::zones
