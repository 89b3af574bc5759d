#pragma once

#include <string>

#include "kernel/bus/message_bus.h"

namespace ambervine::kernel {

/// A group of start-up tasks begins. Times are real seconds since the start of the application.
struct LoadingStartEvent : IMessageBusEvent {
  explicit LoadingStartEvent(float startTime) : startTime(startTime) {}
  float startTime;
};

/// The boot tasks of a group have all completed.
struct LoadingEndEvent : IMessageBusEvent {
  LoadingEndEvent(float endTime, float delta, std::string scene)
      : endTime(endTime), delta(delta), scene(std::move(scene)) {}
  float endTime;
  float delta;  // since the group started
  std::string scene;
};

/// What the server holds and what the game holds have fallen out of step.
struct SyncErrorEvent : IMessageBusEvent {
  explicit SyncErrorEvent(int errorCode) : ErrorCode(errorCode) {}
  int ErrorCode;
};

struct LoginOkEvent : IMessageBusEvent {};

struct LoginErrorEvent : IMessageBusEvent {
  LoginErrorEvent(int result, int errorCode) : result(result), errorCode(errorCode) {}
  int result;
  int errorCode;  // see ErrorCodes
};

/// The player doesn't want to wait for the next try to log in.
struct LoginRetryEvent : IMessageBusEvent {
  explicit LoginRetryEvent(bool registersAnew = false) : registersAnew(registersAnew) {}
  bool registersAnew;  // since the server doesn't know him
};

/// The save file was written; with an error, it wasn't.
struct LocalSaveEvent : IMessageBusEvent {
  explicit LocalSaveEvent(std::string error) : error(std::move(error)) {}
  std::string error;
};

/// The server was sent a copy of the save. When it can't keep that, it can't keep anything else.
struct RemoteSaveEvent : IMessageBusEvent {
  explicit RemoteSaveEvent(bool isKept) : isKept(isKept) {}
  bool isKept;
};

/// Asks for the push-messaging token to be sent to the server.
struct EventRequestToken : IMessageBusEvent {};

/// Login or registration has filled the user record.
struct EventUserLoaded : IMessageBusEvent {};

/// The current scene is being left; what was loaded for it may go.
struct ExitSceneEvent : IMessageBusEvent {};

}  // namespace ambervine::kernel
