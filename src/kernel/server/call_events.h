#pragma once

#include <memory>
#include <string>

#include "kernel/bus/message_bus.h"
#include "kernel/server/call_base.h"
#include "kernel/server/error_codes.h"

namespace ambervine::kernel {

// What the web call engine tells of each request.

/// An attempt is about to be sent.
struct CallStartedEvent : IMessageBusEvent {
  explicit CallStartedEvent(std::shared_ptr<CallBase> call) : Call(std::move(call)) {}
  std::shared_ptr<CallBase> Call;
};

struct CallSuccessEvent : IMessageBusEvent {
  CallSuccessEvent(std::shared_ptr<CallBase> call, std::string reply)
      : Call(std::move(call)), Reply(std::move(reply)) {}
  std::shared_ptr<CallBase> Call;
  std::string Reply;
};

/// The server refused the request, or could not be reached.
struct CallServerErrorEvent : IMessageBusEvent {
  CallServerErrorEvent(std::shared_ptr<CallBase> call, int errorCode, std::string reply)
      : Call(std::move(call)),
        ErrorId(std::to_string(errorCode)),
        ErrorCode(errorCode),
        Reply(std::move(reply)) {}
  std::shared_ptr<CallBase> Call;
  std::string ErrorId;
  int ErrorCode;
  std::string Reply;
};

/// The reply could not be read, or handling it failed.
struct CallClientErrorEvent : IMessageBusEvent {
  CallClientErrorEvent(std::string exception, std::shared_ptr<CallBase> call, std::string reply,
                       std::string stack = "")
      : Exception(std::move(exception)),
        Stack(std::move(stack)),
        Call(std::move(call)),
        Reply(std::move(reply)) {}
  std::string Exception;  // what the error says
  std::string Stack;      // where it was raised; empty for errors that don't know
  std::shared_ptr<CallBase> Call;
  std::string Reply;
};

/// Somebody between here and the server answered with a page of his own.
struct CallProxyErrorEvent : IMessageBusEvent {
  explicit CallProxyErrorEvent(std::shared_ptr<CallBase> call) : Call(std::move(call)) {}
  std::shared_ptr<CallBase> Call;
  std::string ErrorId = "PROXY_ERROR";
  int ErrorCode = ErrorCodes::ConnectionError;
  std::string Reply = "Your ISP or proxy is blocking the connection to the game servers.";
};

}  // namespace ambervine::kernel
