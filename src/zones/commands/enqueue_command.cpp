/*
 * Puts a client into the line of a zone and waits until he is done there. His final state becomes
 * the result of the command, and he is then forced out after a failure or unbound after a success.
 * Client and line are weakly held and can vanish during a wait, so they are checked again after
 * each one.
 */
#include "zones/commands/enqueue_command.h"

#include "engine/base/log.h"

namespace ambervine::zones {

using shell::eCommandResult;

void EnqueueCommand::Finish(eCommandResult result, const char* errorMessage) {
  _result = result;
  _errorMessage = errorMessage;
}

Routine EnqueueCommand::Execute() {
  if (!_client || !_queueSubcontroller) {
    Log::Error(_client ? "QueueSubcontroller does not exist anymore."
                       : "Person does not exist anymore.");
    co_return Finish(eCommandResult::FatalError);
  }
  _client->BindQueue(*_queueSubcontroller);
  bool hasJoined = _queueSubcontroller->TryToEnqueue(*_client);
  if (!hasJoined && _client->IsPriorityClient()) {
    // The cast gives null for an empty line or an element that isn't a client; then nobody is
    // pushed out.
    auto* last = dynamic_cast<IQueueingClient*>(_queueSubcontroller->LastElement());
    if (last) last->ForceExitQueue();
    // The second try waits for the end of the frame, which gives the one pushed out time to leave.
    co_await EndOfFrame();
    hasJoined = _client && _queueSubcontroller && _queueSubcontroller->TryToEnqueue(*_client);
  }
  if (!hasJoined) co_return Finish(eCommandResult::Failure, "CANNOT ENQUEUE");

  _client->OnJoinedQueue();
  _client->StartQueue(*_queueSubcontroller);
  co_await Until([this] { return !_client || _client->Finished(); });
  if (!_client) co_return Finish(eCommandResult::FatalError);
  switch (_client->State()) {
    case eClientQueueSubControllerState::FORCED_EXIT:
      Finish(eCommandResult::Failure, "FORCED EXIT");
      break;
    case eClientQueueSubControllerState::QUEUE_TIMEOUT:
      Finish(eCommandResult::Failure, "TIMEOUT");
      break;
    case eClientQueueSubControllerState::QUEUE_CLOSED:
      Finish(eCommandResult::Failure, "CLOSED");
      break;
    default:
      if (OnDequeue) OnDequeue();
      Finish(eCommandResult::Success);
  }
  // `OnDequeue` runs foreign code, after which the client may be gone.
  if (!_client) co_return;
  if (_result == eCommandResult::Failure) {
    _client->ForceExitQueue();
  } else {
    _client->UnbindQueue();
  }
}

}  // namespace ambervine::zones
