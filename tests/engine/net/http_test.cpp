/*
 * Sends requests from the client to a small server in the same process and checks replies,
 * failures and how long a frame is held up. The server listens in its own thread on a free port,
 * while the client moves on when Update is called. Ask waits for a reply by repeating Wait and
 * Update, and other tests call them by hand to measure time or cancel. A replaced getaddrinfo
 * makes one host slow to look up without needing a network.
 */
#include "engine/net/http.h"

#include <string_view>
#include <thread>

#include <dlfcn.h>
#include <gtest/gtest.h>
#include <httplib.h>
#include <netdb.h>

#include "engine/base/log.h"

constexpr const char* kSlowHost = "slow.invalid";
constexpr double kSlowLookUp = 1;  // seconds

/// Stands before the system's own, so that one host's name takes long to look up.
extern "C" int getaddrinfo(const char* host, const char* service, const addrinfo* hints,
                           addrinfo** found) {
  if (host && std::string_view(host) == kSlowHost) {
    std::this_thread::sleep_for(std::chrono::duration<double>(kSlowLookUp));
    // After the delay the name counts as unknown, so no connection is ever tried.
    return EAI_NONAME;
  }
  // Finds the definition that this one hides. Calling getaddrinfo by name here would call this
  // function again without end.
  static const auto next =
      reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
  return next(host, service, hints, found);
}

namespace ambervine {
namespace {

class HttpClient : public testing::Test {
 protected:
  HttpClient() {
    server.Get("/hello", [](const auto&, auto& reply) { reply.set_content("hi", "text/plain"); });
    server.Get("/broken", [](const auto&, auto& reply) {
      reply.status = 503;
      reply.set_content("later", "text/plain");
    });
    server.Get("/slow", [](const auto&, auto& reply) {
      std::this_thread::sleep_for(std::chrono::milliseconds(300));
      reply.set_content("at last", "text/plain");
    });
    server.Get("/cut", [](const auto&, auto& reply) {
      // Promises 1000 bytes and then gives up, so the client sees a body that breaks off.
      reply.set_content_provider(1000, "text/plain", [](auto, auto, auto&) { return false; });
    });
    server.Post("/form", [](const auto& request, auto& reply) {
      reply.set_content(request.get_param_value("data") + "|" + request.get_param_value("b c"),
                        "text/plain");
    });
    server.set_keep_alive_max_count(1);
    // The system picks a free port. Binding comes before the thread starts, so the port is known
    // and can be read without a race.
    port = server.bind_to_any_port("127.0.0.1");
    thread = std::thread([this] { server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::yield();
  }
  ~HttpClient() override {
    // The thread sits in listen_after_bind until the server is stopped, so joining it first would
    // wait forever.
    server.stop();
    thread.join();
  }
  std::string Url(const std::string& path) {
    return "http://127.0.0.1:" + std::to_string(port) + path;
  }
  // Runs a request to its end, whether that is a reply or an error. An exchange that never got
  // done would keep it here, so requests must end by themselves.
  HttpReply Ask(HttpRequest request) {
    auto exchange = http.Send(std::move(request));
    while (!exchange->IsDone()) {
      http.Wait(10);
      http.Update();
    }
    return exchange->Reply();
  }

  httplib::Server server;
  int port = 0;
  std::thread thread;
  Http http;
};

TEST_F(HttpClient, TellsNoReplyFromEveryStatus) {
  EXPECT_EQ(Ask(HttpRequest::Get(Url("/hello"))).body, "hi");
  HttpReply broken = Ask(HttpRequest::Get(Url("/broken")));
  // A status of failure is still a reply with a body. The requests below get no usable reply,
  // which HasArrived tells apart.
  EXPECT_EQ(broken.status, 503);
  EXPECT_EQ(broken.body, "later");
  EXPECT_FALSE(broken.IsSuccess());

  HttpRequest impatient = HttpRequest::Get(Url("/slow"));
  // The server takes 0.3 seconds for this path, well past the limit.
  impatient.timeoutSeconds = 0.05;
  HttpRequest greedy = HttpRequest::Get(Url("/hello"));
  // The body "hi" has two bytes, one more than is allowed.
  greedy.largestReply = 1;
  for (const HttpRequest& request :
       {impatient, greedy, HttpRequest::Get(Url("/cut")),
        HttpRequest::Get("http://127.0.0.1:1/nobody"), HttpRequest::Get("file:///etc/passwd")}) {
    HttpReply reply = Ask(request);
    EXPECT_FALSE(reply.HasArrived()) << request.url;
    EXPECT_FALSE(reply.error.empty()) << request.url;
  }
}

TEST_F(HttpClient, AsksThisComputerWithoutAProxy) {
  ::setenv("http_proxy", "http://127.0.0.1:1", 1);
  EXPECT_EQ(Ask(HttpRequest::Get(Url("/hello"))).body, "hi");
  ::unsetenv("http_proxy");
}

TEST_F(HttpClient, PostsFormsWithEveryCharacter) {
  EXPECT_EQ(
      Ask(HttpRequest::Form(Url("/form"), {{"data", "{\"a\":\"é+&=%\"}"}, {"b c", "2"}})).body,
      "{\"a\":\"é+&=%\"}|2");
}

TEST_F(HttpClient, NeverHoldsUpTheFrameAndForgetsWhatIsCanceled) {
  bool hasAnswered = false;
  auto slow = http.Send(HttpRequest::Get(Url("/slow")), [&](const auto&) { hasAnswered = true; });
  auto start = std::chrono::steady_clock::now();
  for (int frame = 0; frame < 10; ++frame) http.Update();
  // Ten updates stay far below the 300 milliseconds that the server needs, so none of them can
  // have waited for it.
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::milliseconds(100));
  EXPECT_TRUE(http.IsWaiting());
  slow->Cancel();
  EXPECT_FALSE(http.IsWaiting());

  // From here on a single Update waits for the reply. The exception of the handler is logged and
  // does not leave Update.
  http.SetWaitsForReplies(true);
  http.Send(HttpRequest::Get(Url("/slow")), [](const auto&) { throw std::runtime_error("oh"); });
  LogCapture log;
  http.Update();
  EXPECT_TRUE(log.Has(LogLevel::Error, "oh"));
  // The canceled request would have had time to be answered by now, yet its handler was never
  // called.
  EXPECT_FALSE(hasAnswered);
}

TEST_F(HttpClient, ASlowLookUpOfANameHoldsUpNoFrame) {
  using Seconds = std::chrono::duration<double>;
  for (bool isCanceled : {true, false}) {
    HttpRequest request = HttpRequest::Get(std::string("http://") + kSlowHost);
    // The look-up takes a second. Canceling must end the waiting long before that, and so must the
    // limit of 0.1 seconds in the other round.
    request.timeoutSeconds = isCanceled ? 30 : 0.1;
    auto exchange = http.Send(std::move(request));
    http.Update();
    if (isCanceled) exchange->Cancel();
    auto start = std::chrono::steady_clock::now();
    // Gives up after 0.9 seconds, before the look-up could end by itself, so that a client held up
    // by it fails the check below.
    while (http.IsWaiting() && Seconds(std::chrono::steady_clock::now() - start).count() < 0.9) {
      http.Wait(10);
      http.Update();
    }
    http.Update();
    EXPECT_LT(Seconds(std::chrono::steady_clock::now() - start).count(), 0.5) << isCanceled;
    // A canceled exchange never counts as done, while one that ran out of time does.
    EXPECT_EQ(exchange->IsDone(), !isCanceled);
  }
  std::this_thread::sleep_for(Seconds(kSlowLookUp));  // the look-ups end by themselves
}

TEST_F(HttpClient, PostsABodyOfAnyType) {
  server.Post("/echo", [](const auto& request, auto& reply) {
    reply.set_content(request.body, "text/plain");
  });
  HttpRequest request = HttpRequest::Get(Url("/echo"));
  // The server knows this path for POST alone, so setting a body must turn the request into one.
  request.body = "no type";
  EXPECT_EQ(Ask(request).body, "no type");
}

}  // namespace
}  // namespace ambervine
