#pragma once

#include <deque>
#include <memory>
#include <string>

namespace ambervine::kernel {

/// A request as developers see it. Sessions are masked.
struct ServerCallDebugEntry {
  std::string url;
  std::string route;
  std::string call;       // what was sent
  float time = 0;         // seconds since the program's start
  int response_code = 0;  // of HTTP; 0 until an answer has come
  // What the answer says.
  int errorCode = -99;
  int resultCode = -99;
  std::string response;

  /// Reads the codes from it.
  void SetResponse(std::string text);
};

/// The last requests, the newest at the end. Only builds for developers keep any.
class ServerCallDebugModel {
 public:
  std::deque<std::shared_ptr<ServerCallDebugEntry>> calls;
  std::shared_ptr<ServerCallDebugEntry> Add(ServerCallDebugEntry entry);
  void Clear() { calls.clear(); }
};

}  // namespace ambervine::kernel
