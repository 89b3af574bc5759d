/*
 * Turns the engine's events into analytics reports. Initialize subscribes a handler for each of
 * the five event types, and the engine's notifications then reach them over the global bus. The
 * handlers name a request by its route and sort the report by outcome: started, success, server
 * failure, client failure or proxy error. Server and proxy errors go to the assertion system as
 * well.
 */
#include "kernel/server/web_call_events_handler.h"

#include <algorithm>
#include <cctype>

#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "engine/records/json.h"
#include "kernel/data/assertion_system.h"
#include "kernel/server/core_server_settings.h"

namespace ambervine::kernel {

using core::DesignEvent;
using core::ErrorEvent;

namespace {

/// "/InBox/Claim" as "INBOX_CLAIM".
std::string RouteName(const CallBase& call) {
  // The leading slash has become an underscore by the time it is cut, so "/User/UsePremium" gives
  // "USER_USEPREMIUM", just as "User/UsePremium" would.
  std::string name = call.command;
  std::replace(name.begin(), name.end(), '/', '_');
  std::transform(name.begin(), name.end(), name.begin(),
                 [](unsigned char c) { return static_cast<char>(std::toupper(c)); });
  return name.starts_with('_') ? name.substr(1) : name;
}

/// Failures that are reported by those who asked, or that are none.
bool IsReported(int code) {
  // A code passes only if it is an error and none of the three social-network outcomes, which are
  // ordinary answers to a link request.
  return !ErrorCodes::IsNoError(code) && code != ErrorCodes::SocialNetworkLinkNone &&
         code != ErrorCodes::SocialNetworkLinkAlreadyExists &&
         code != ErrorCodes::SocialNetworkLinkDoesNotExist;
}

}  // namespace

void WebCallJsonEngineEventsHandler::Initialize() {
  // The event type is deduced from the handler's parameter, so a method can't be subscribed to the
  // wrong event.
  auto listen = [this]<class E>(void (WebCallJsonEngineEventsHandler::*handler)(const E&)) {
    _subscriptions.push_back(_messageBus->SubscribeToGlobalBus<E>(
        [this, handler](const E& event) { (this->*handler)(event); }));
  };
  listen(&WebCallJsonEngineEventsHandler::OnCallStarted);
  listen(&WebCallJsonEngineEventsHandler::OnCallSuccess);
  listen(&WebCallJsonEngineEventsHandler::OnCallServerError);
  listen(&WebCallJsonEngineEventsHandler::OnCallClientError);
  listen(&WebCallJsonEngineEventsHandler::OnProxyErrorEvent);
}

void WebCallJsonEngineEventsHandler::OnCallStarted(const CallStartedEvent& event) {
  // The engine announces each attempt, so a request that is retried twice is counted here three
  // times.
  _analyticsProvider->SendEvent(DesignEvent(
      RouteName(*event.Call), {{"Sent", MaskSession(ToJson(event.Call->callParameters()))}},
      {"Server", "Calls", "Started"}));
}

void WebCallJsonEngineEventsHandler::OnCallSuccess(const CallSuccessEvent& event) {
  _analyticsProvider->SendEvent(DesignEvent(RouteName(*event.Call),
                                            {{"Received", MaskSession(event.Reply)}},
                                            {"Server", "Calls", "Success"}));
}

void WebCallJsonEngineEventsHandler::OnCallServerError(const CallServerErrorEvent& event) {
  if (!IsReported(event.ErrorCode)) return;
  _assertion->IsEqual(
      0, event.ErrorCode,
      "Server call " + event.Call->command + " failed with error " + event.ErrorId + ".",
      EErrorMode::OnFalse);
  // Grouped by the error's name first and the route last; "Unknown" is handed over for a code
  // without a name.
  _analyticsProvider->SendEvent(
      DesignEvent(ErrorCodesInverse::GetStringFromCode(event.ErrorCode, "Unknown"),
                  {{"Received", MaskSession(event.Reply)}},
                  {"Server", "Calls", "Server Failure", RouteName(*event.Call)}));
}

void WebCallJsonEngineEventsHandler::OnCallClientError(const CallClientErrorEvent& event) {
  const std::string& command = event.Call->command;
  std::string reply = MaskSession(event.Reply);
  // Two reports for one failure: this one carries the exception and the stack, the next one counts
  // it by route beside the other outcomes. The reply is empty when the request failed before it
  // was sent, and the stack may be empty too.
  _analyticsProvider->SendEvent(ErrorEvent(
      "CLIENT_ERROR_" + command, ErrorEvent::ESeverity::Critical,
      "Client failed to process reply for call " + command + ".\nException:" + event.Exception +
          "\nStack Trace:\n" + event.Stack + "\nReply:\n" + reply));
  _analyticsProvider->SendEvent(DesignEvent(RouteName(*event.Call), {{"Received", reply}},
                                            {"Server", "Calls", "Client Critical Failure"}));
}

void WebCallJsonEngineEventsHandler::OnProxyErrorEvent(const CallProxyErrorEvent& event) {
  _assertion->IsEqual(0, event.ErrorCode,
                      "Server call " + event.Call->command + " failed due to proxy or ISP error.",
                      EErrorMode::OnFalse);
  // Here the event's own id is the name and the route only the last category, so proxy errors
  // gather under one heading.
  _analyticsProvider->SendEvent(
      DesignEvent(event.ErrorId, {{"Received", event.Reply}},
                  {"Server", "Calls", "Proxy Error", RouteName(*event.Call)}));
}

}  // namespace ambervine::kernel
