/*
 * Puts the HTTP library behind a loopback address with a random secret in its path, and limits how
 * long a connection may take. The library accepts sockets and gives each to a thread of Threads,
 * where Listener wraps it in a Connection, peeks at the first line, and lets the library parse
 * only requests that begin with the secret. The routes set by HttpDoor turn these into a Request
 * for the handler and carry its Response back. All waiting also watches an eventfd, so the door
 * can end without waiting for idle clients.
 */
#include "server/http_door.h"

#include <array>
#include <chrono>
#include <list>
#include <mutex>
#include <stdexcept>
#include <string_view>
#include <thread>
#include <vector>

#include <httplib.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <unistd.h>

#include "engine/crypto/crypto.h"

namespace ambervine::server {

namespace {

using SteadyClock = std::chrono::steady_clock;

constexpr std::size_t kLargestRequest = 16 << 20;  // bytes

/// A socket whose reads and writes end at a moment, or when the server does.
class Connection final : public httplib::Stream {
 public:
  Connection(socket_t socket, int end) : _socket(socket), _end(end) { AllowSeconds(0); }

  // Sets one moment for all reads and writes that follow, so a client that sends byte by byte
  // can't stretch its time.
  void AllowSeconds(int seconds) { _until = SteadyClock::now() + std::chrono::seconds(seconds); }

  /// Whether the next request is for a path that begins so. Leaves it unread. A client sends its
  /// first line in one piece.
  bool Asks(std::string_view start) const {
    // Enough for the method and the secret: "POST " and a slash, 32 hex digits and a slash are 39
    // bytes.
    std::array<char, 64> bytes;
    ssize_t length = ::recv(_socket, bytes.data(), bytes.size(), MSG_PEEK | MSG_DONTWAIT);
    // An error (-1) and a closed connection (0) both become an empty line, which begins with no
    // secret.
    std::string_view line(bytes.data(), static_cast<std::size_t>(std::max<ssize_t>(length, 0)));
    return line.substr(std::min(line.find('/'), line.size())).starts_with(start);
  }

  bool is_readable() const override { return Wait(POLLIN); }
  bool is_writable() const override { return Wait(POLLOUT); }
  ssize_t read(char* bytes, std::size_t size) override {
    // Wait has done the waiting; a recv that blocked could outlast the limit.
    return Wait(POLLIN) ? ::recv(_socket, bytes, size, MSG_DONTWAIT) : -1;
  }
  ssize_t write(const char* bytes, std::size_t size) override {
    // Without MSG_NOSIGNAL, writing to a client that has gone would raise SIGPIPE, which by
    // default ends the process.
    return Wait(POLLOUT) ? ::send(_socket, bytes, size, MSG_DONTWAIT | MSG_NOSIGNAL) : -1;
  }
  void get_remote_ip_and_port(std::string&, int&) const override {}
  void get_local_ip_and_port(std::string&, int&) const override {}
  socket_t socket() const override { return _socket; }

 private:
  bool Wait(short what) const {
    pollfd watched[] = {{_socket, what, 0}, {_end, POLLIN, 0}};
    auto left = std::chrono::duration_cast<std::chrono::milliseconds>(_until - SteadyClock::now());
    // Poll takes a negative timeout as no limit at all, so a moment that has passed must be caught
    // here.
    if (left.count() <= 0) return false;
    return ::poll(watched, 2, static_cast<int>(left.count())) > 0 && !watched[1].revents;
  }

  socket_t _socket;
  int _end;
  SteadyClock::time_point _until;
};

/// A thread for each connection.
class Threads final : public httplib::TaskQueue {
 public:
  void enqueue(std::function<void()> work) override {
    // Threads that are done are joined when the next connection comes. The join must precede the
    // erasing, since destroying a joinable thread terminates the program.
    std::erase_if(_running, [](Running& one) {
      if (one.isDone) one.thread.join();
      return one.isDone.load();
    });
    Running& one = _running.emplace_back();
    one.thread = std::thread([&one, work = std::move(work)] {
      work();
      one.isDone = true;
    });
  }
  void shutdown() override {
    for (Running& one : _running) one.thread.join();
    _running.clear();
  }

 private:
  struct Running {
    std::thread thread;
    std::atomic<bool> isDone = false;
  };
  // A list, because each thread holds a reference to its own entry, which must not move when
  // others come or go.
  std::list<Running> _running;
};

class Listener final : public httplib::Server {
 public:
  /// What all paths begin with.
  const std::string secret = "/" + crypto::ToHex(crypto::RandomBytes(16)) + "/";

  Listener() {
    new_task_queue = [] { return new Threads; };
    set_tcp_nodelay(true);  // else a reply in two pieces waits 40 ms for the second
  }
  ~Listener() override { ::close(_end); }
  // Nobody reads the eventfd, so it stays readable and ends later waits as well as present ones.
  void End() {
    ::eventfd_write(_end, 1);
    stop();
  }

 private:
  bool process_and_close_socket(socket_t socket) override {
    constexpr int idleSeconds = 60;
    Connection connection(socket, _end);
    AddStranger(socket);
    bool isClosed = false, isGood = true;
    while (isGood && !isClosed) {
      // Waiting for a request may take idleSeconds; from its first bytes on, a single limit of
      // kRequestSeconds covers reading it, the handler and writing the answer.
      connection.AllowSeconds(idleSeconds);
      if (!connection.is_readable() || !connection.Asks(secret)) break;
      RemoveStranger(socket);
      connection.AllowSeconds(HttpDoor::kRequestSeconds);
      isGood = process_request(connection, false, isClosed, nullptr);
    }
    // Must come before close: afterwards the system may give the same number to a new connection,
    // which would then be taken off the list instead.
    RemoveStranger(socket);
    ::shutdown(socket, SHUT_RDWR);
    ::close(socket);
    return isGood;
  }

  /// The program may open only so many files: a new one pushes out the first.
  void AddStranger(socket_t socket) {
    constexpr std::size_t most = 50;
    std::lock_guard lock(_mutex);
    _strangers.push_back(socket);
    // The 51st stranger pushes out the first. That one is shut down but not closed, as its own
    // thread wakes from this and closes it.
    if (_strangers.size() <= most) return;
    ::shutdown(_strangers.front(), SHUT_RDWR);
    _strangers.erase(_strangers.begin());
  }
  void RemoveStranger(socket_t socket) {
    std::lock_guard lock(_mutex);
    std::erase(_strangers, socket);
  }

  int _end = ::eventfd(0, EFD_CLOEXEC);
  std::mutex _mutex;
  std::vector<socket_t> _strangers;  // haven't asked for anything yet
};

}  // namespace

struct HttpDoor::State {
  Handler handler;
  Listener listener;
  std::thread thread;
  int port = 0;

  void Answer(const Request& request, httplib::Response& response) {
    Response answer = handler(request);
    if (answer.isCutOff) {
      // Promises 1000 bytes and fails before the first, so the client sees a broken connection.
      response.set_content_provider(1000, "text/plain", [](auto, auto, auto&) { return false; });
      return;
    }
    response.status = answer.status;
    response.set_content(answer.body, answer.type.c_str());
  }
};

HttpDoor::HttpDoor(int port, Handler handler) : _state(std::make_unique<State>()) {
  State& state = *_state;
  state.handler = std::move(handler);
  // The library itself reads forms of 8 KB only, and a save is larger.
  const std::string paths = state.listener.secret + "+(.*)";
  // The "+" repeats the slash that ends the secret, so surplus slashes are swallowed and
  // matches[1] holds only what follows them.
  state.listener.Post(paths, [&state](const httplib::Request& request, httplib::Response& response,
                                      const httplib::ContentReader& read) {
    std::string body;
    bool isWhole = read([&body](const char* data, std::size_t length) {
      body.append(data, length);
      // False stops the reading, so a body that is too large isn't collected to its end.
      return body.size() <= kLargestRequest;
    });
    if (!isWhole) {
      response.status = 400;
      return;
    }
    httplib::Params fields;
    httplib::detail::parse_query_text(body, fields);
    state.Answer({request.matches[1], {fields.begin(), fields.end()}, true}, response);
  });
  state.listener.Get(paths, [&state](const httplib::Request& request, httplib::Response& response) {
    state.Answer({request.matches[1], {}, false}, response);
  });
  state.port = port;
  // Bound before the thread starts, so that a taken port throws to the caller and Address knows
  // the number.
  if (port == 0) {
    state.port = state.listener.bind_to_any_port("127.0.0.1");
  } else if (!state.listener.bind_to_port("127.0.0.1", port)) {
    throw std::runtime_error("The port " + std::to_string(port) + " is taken");
  }
  state.thread = std::thread([&state] { state.listener.listen_after_bind(); });
  while (!state.listener.is_running()) std::this_thread::yield();
}

HttpDoor::~HttpDoor() {
  // The listening thread returns only after Threads has joined its connections, so once the join
  // below is done no handler runs.
  _state->listener.End();
  _state->thread.join();
}

std::string HttpDoor::Address() const {
  return "http://127.0.0.1:" + std::to_string(_state->port) + _state->listener.secret;
}

}  // namespace ambervine::server
