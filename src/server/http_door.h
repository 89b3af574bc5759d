#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace ambervine::server {

struct Request {
  std::string path;                           // what follows the door's address
  std::map<std::string, std::string> fields;  // of a form that was posted
  bool isPost = false;
};

struct Response {
  int status = 200;
  std::string type = "application/json";
  std::string body;
  bool isCutOff = false;  // the connection breaks instead of an answer
};

/// Speaks HTTP on the loopback address with who was told its own. Whoever else uses this computer
/// reaches the port, too: his requests aren't read, and few of his connections stay open. Each
/// connection has a thread of its own; one that is slow holds up nobody, and is closed when a whole
/// request takes too long.
class HttpDoor {
 public:
  static constexpr int kRequestSeconds = 10;  // for a whole request, and for a whole answer
  using Handler = std::function<Response(const Request&)>;

  /// On any free port when it is 0; throws when the port is taken. The handler is called by
  /// several threads at once.
  HttpDoor(int port, Handler handler);
  /// Ends all connections at once; waits only for handlers that run.
  ~HttpDoor();
  HttpDoor(const HttpDoor&) = delete;
  HttpDoor& operator=(const HttpDoor&) = delete;
  /// "http://127.0.0.1:port/secret/"
  std::string Address() const;

 private:
  struct State;
  std::unique_ptr<State> _state;
};

}  // namespace ambervine::server
