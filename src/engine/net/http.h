#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace ambervine {

struct HttpRequest {
  std::string url;
  /// With a body or a type of one it is a POST, else a GET.
  std::string body;
  std::string contentType;
  std::vector<std::string> headers;  // "Name: value"
  double timeoutSeconds = 30;
  std::size_t largestReply = 64 << 20;

  static HttpRequest Get(std::string url);
  /// A POST of URL-encoded fields, in their order.
  static HttpRequest Form(std::string url,
                          const std::vector<std::pair<std::string, std::string>>& fields);
  /// A text as a part of an address that can't change the rest of it.
  static std::string Escaped(const std::string& text);
};

struct HttpReply {
  /// 0 when no reply came; `error` then says why.
  int status = 0;
  std::string body;
  std::string error;
  bool HasArrived() const { return status != 0; }
  bool IsSuccess() const { return status >= 200 && status < 300; }
};

/// One request on its way. A routine can wait for it:
///
///     auto exchange = _http->Send(HttpRequest::Get(url));
///     co_await Until([sent = exchange.get()] { return sent->IsDone(); });
class HttpExchange {
 public:
  bool IsDone() const { return _isDone; }
  const HttpReply& Reply() const { return _reply; }
  /// How much of the reply is here, from 0 to 1; 0 while its size is unknown.
  float Progress() const { return _isDone ? 1 : _progress; }
  /// How many bytes of the reply are here.
  std::int64_t Arrived() const { return _arrived; }
  /// Forgets the request: it never becomes done and its call-back never runs.
  void Cancel() { _isCanceled = true; }

 private:
  friend class Http;
  HttpReply _reply;
  std::function<void(const HttpReply&)> _onDone;
  float _progress = 0;
  std::int64_t _arrived = 0;
  bool _isDone = false;
  bool _isCanceled = false;
};

/// Talks to servers without holding up the frame. Replies arrive during `Update`.
class Http {
 public:
  Http();
  ~Http();
  Http(const Http&) = delete;
  Http& operator=(const Http&) = delete;

  std::shared_ptr<HttpExchange> Send(HttpRequest request,
                                     std::function<void(const HttpReply&)> onDone = {});
  void Update();
  bool IsWaiting() const;

  /// In a headless run each frame waits for the replies: game time then doesn't run away from the
  /// servers, and the run repeats itself.
  void SetWaitsForReplies(bool waits) { _waitsForReplies = waits; }
  bool WaitsForReplies() const { return _waitsForReplies; }
  /// Waits until something arrives, but no longer than this.
  void Wait(int milliseconds);

 private:
  struct Transfer;
  void Finish(Transfer& transfer, int result);

  struct Multi;
  std::unique_ptr<Multi> _multi;
  std::vector<std::unique_ptr<Transfer>> _transfers;
  bool _waitsForReplies = false;
};

}  // namespace ambervine
