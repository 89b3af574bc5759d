/*
 * Carries requests to the game server and their outcome back to the caller and the message bus.
 * AddNewCall either starts an Exchange at once or queues the call, and the SendQueued loop takes
 * queued calls one by one. Exchange signs, sends and waits; a reply goes to HandleReply, while a
 * missing one sends the call round again until its tries are used up. Each outcome runs the call's
 * ProcessResult and is published as an event. The routines are started under this object as owner,
 * which lets Stop and Dispose end them together.
 */
#include "kernel/server/web_call_engine.h"

#include <algorithm>

#include "core/log/debug.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/stack_trace.h"
#include "engine/net/http.h"
#include "engine/records/json.h"
#include "engine/routines/routines.h"
#include "kernel/server/call_events.h"
#include "kernel/server/core_server_settings.h"
#include "kernel/server/error_codes.h"
#include "kernel/server/security_signer.h"
#include "kernel/server/server_call_debug.h"
#include "kernel/settings/debug_settings.h"

namespace ambervine::kernel {

using ePriority = CallBase::ePriority;

void WebCallDefaultScheduler::AddRequest(std::shared_ptr<CallBase> callToEnqueue) {
  // The pointer is emptied only inside push, after its priority has been read for the index.
  _queue[callToEnqueue->priority].push(std::move(callToEnqueue));
}

std::shared_ptr<CallBase> WebCallDefaultScheduler::GetNextCallToProcess() {
  // PRIORITY_NOW isn't looked for, since DoProcessCall never queues it. A normal call waits as
  // long as any urgent one is there.
  for (ePriority priority : {ePriority::PRIORITY_URGENT, ePriority::PRIORITY_NORMAL}) {
    auto& waiting = _queue[priority];
    if (waiting.empty()) continue;
    std::shared_ptr<CallBase> next = std::move(waiting.front());
    waiting.pop();
    return next;
  }
  return nullptr;
}

void WebCallJsonEngine::InitEngine() {
  // The old loop must end first: with two loops running, queued requests would overlap and could
  // overtake each other.
  _senderLoop.Stop();
  _senderLoop = _routines->Start(SendQueued(), this);
}

void WebCallJsonEngine::Stop() {
  // The queue is emptied before the routines end, so nothing old is left for the new loop.
  // StopAllOf also ends the sender itself, hence the restart.
  _scheduler->Clear();
  _routines->StopAllOf(this);
  InitEngine();
}

void WebCallJsonEngine::Dispose() {
  _routines->StopAllOf(this);
}

void WebCallJsonEngine::AddNewCall(std::shared_ptr<CallBase> newCall) {
  // Set here and not in DoProcessCall, which retries pass through as well: there the count would
  // start over each time and never run out.
  newCall->leftTries = 3;
  DoProcessCall(std::move(newCall));
}

void WebCallJsonEngine::DoProcessCall(std::shared_ptr<CallBase> call) {
  if (call->priority == ePriority::PRIORITY_NOW) {
    _routines->Start(Exchange(std::move(call)), this);
  } else {
    _scheduler->AddRequest(std::move(call));
  }
}

Routine WebCallJsonEngine::SendQueued() {
  while (true) {
    // Each round waits a frame, so an empty queue doesn't keep the loop spinning.
    co_await NextFrame();
    std::shared_ptr<CallBase> next = _scheduler->GetNextCallToProcess();
    // Waiting for the whole exchange is what keeps queued requests in order, one at a time.
    if (next) co_await Exchange(next);
  }
}

void WebCallJsonEngine::WriteToDeveloperLog(const std::string& line) const {
  if (_settings->isCoreDebug()) Log::Info("#networking# " + MaskSession(line));
}

// Makes one attempt, from the parameters to the outcome. A queued call that isn't ready yet holds
// up those behind it, because the sender waits for this routine.
Routine WebCallJsonEngine::Exchange(std::shared_ptr<CallBase> call) {
  while (!call->IsReady()) co_await NextFrame();
  HttpRequest request;
  std::string problem;
  std::shared_ptr<ServerCallDebugEntry> record;
  const bool isDebugged = core::Debug::isDebugBuild();
  try {
    // Written out once and used for both the form and the signature, so that what is signed is
    // exactly what is sent.
    std::string data = ToJson(call->callParameters());
    std::string_view route = call->command;
    // Commands come with and without a leading slash: "/User/UsePremium" and "User/FindAnswer"
    // both follow the server's URL without one.
    if (route.starts_with('/')) route.remove_prefix(1);
    std::string url = _settings->serverURL() + std::string(route);
    WriteToDeveloperLog(url + " " + data);
    request = HttpRequest::Form(url, {{"data", data}, {"data2", _signer->Sign(data)}});
    request.timeoutSeconds = _settings->_timeoutSeconds;
    if (isDebugged) {
      record = _record->Add({.url = url,
                             .route = std::string(route),
                             .call = MaskSession(data),
                             .time = static_cast<float>(_clock->RealTime())});
    }
  } catch (const std::exception& error) {
    problem = error.what();
  }
  if (!problem.empty()) {  // a broken deployment ends this request, not the sender
    Log::Error("The request " + call->command + " can't be sent: " + problem);
    _messageBus->Notify(CallClientErrorEvent(problem, call, ""));
    ProcessFailed(call);
    co_return;
  }

  // The practice settings are an optional injection, so they are tested before each use.
  const bool isPractice = isDebugged && _debug;
  if (isPractice && _debug->SendDelay > 0) co_await RealSeconds(_debug->SendDelay);
  _messageBus->Notify(CallStartedEvent(call));
  std::shared_ptr<HttpExchange> exchange = _http->Send(std::move(request));
  // The condition holds a plain pointer; the exchange stays alive through the wait because this
  // routine keeps the shared one.
  const HttpExchange* sent = exchange.get();
  co_await Until([sent] { return sent->IsDone(); });
  HttpReply reply = exchange->Reply();
  if (isPractice && _debug->ReceiveDelay > 0) co_await RealSeconds(_debug->ReceiveDelay);
  // Replaced after the real exchange has ended, so the forced answer also covers a request that
  // got no reply.
  if (isPractice && _debug->ForceCallReply) reply = {200, _debug->ForcedCallReplyContent, ""};
  if (record) {
    record->response_code = reply.status;
    record->SetResponse(MaskSession(reply.HasArrived() ? reply.body : ToJson(reply.error)));
  }
  WriteToDeveloperLog(call->command + " answered " + reply.body + reply.error);

  if (reply.HasArrived()) {
    HandleReply(call, reply.body);
  } else if (--call->leftTries > 0) {
    DoProcessCall(call);
  } else {
    // Set before ProcessFailed, so that the call's ProcessResult already finds the code.
    call->errorCode = ErrorCodes::ConnectionError;
    ProcessFailed(call);
    _messageBus->Notify(CallServerErrorEvent(call, ErrorCodes::ConnectionError, reply.body));
  }
}

void WebCallJsonEngine::HandleReply(const std::shared_ptr<CallBase>& call,
                                    const std::string& reply) {
  try {
    // Filling the call writes into the records it injects, so listeners to those records can throw
    // here too. Only a JsonError is blamed on the reply's text.
    call->PrepareForReply(reply);
    FillFromJson(reply, *call, {.leavesOutUnfit = true});
  } catch (const JsonError& error) {
    return HandleUnreadable(call, reply, error.what());
  } catch (const std::exception& error) {  // somebody who hears of the new values
    _messageBus->Notify(CallClientErrorEvent(error.what(), call, reply, StackOf(error)));
    return ProcessFailed(call);
  }
  try {
    call->ProcessResult();
  } catch (const std::exception& error) {
    _messageBus->Notify(CallClientErrorEvent(error.what(), call, reply, StackOf(error)));
    // A call-back that fails doesn't end the request a second time.
    if (!call->HasEnded()) ProcessFailed(call);
    return;
  }
  // Either sign is enough for success. The event goes out after ProcessResult, so its listeners
  // see the call already processed.
  if (call->result == CallBase::RESULT_OK || ErrorCodes::IsNoError(call->errorCode)) {
    _messageBus->Notify(CallSuccessEvent(call, reply));
  } else {
    _messageBus->Notify(CallServerErrorEvent(call, call->errorCode, reply));
  }
}

void WebCallJsonEngine::HandleUnreadable(const std::shared_ptr<CallBase>& call,
                                         const std::string& reply, const std::string& problem) {
  // The first character that isn't blank decides. A reply that begins with "{" was meant as an
  // object, so it counts as a client error, even when cut off; one with an html tag came from
  // something in between; the rest, an empty one included, passes for a lost connection.
  auto start = reply.find_first_not_of(" \t\r\n");
  if (start != std::string::npos && reply[start] == '{') {
    _messageBus->Notify(CallClientErrorEvent(problem, call, reply));
  } else if (reply.find("<html") != std::string::npos || reply.find("<HTML") != std::string::npos) {
    call->errorCode = ErrorCodes::ProxyError;
    _messageBus->Notify(CallProxyErrorEvent(call));
  } else {
    call->errorCode = ErrorCodes::ConnectionError;
    _messageBus->Notify(CallServerErrorEvent(call, ErrorCodes::ConnectionError, reply));
  }
  ProcessFailed(call);
}

void WebCallJsonEngine::ProcessFailed(const std::shared_ptr<CallBase>& call) {
  // Overwrites whatever result the reply may have filled in, so that ProcessResult takes the call
  // as failed.
  call->result = CallBase::RESULT_FATAL_ERROR;
  Guarded("The call-back of " + call->command, [&] { call->ProcessResult(); });
}

}  // namespace ambervine::kernel
