/*
 * Runs HTTP requests side by side on one curl multi handle. Send sets up a Transfer and hands the
 * caller its HttpExchange; nothing is reported until Update moves the transfers on and passes the
 * finished ones to Finish, which fills in the reply and calls back. Callbacks therefore run on the
 * thread that calls Update, which has to be called again and again. A canceled exchange gets no
 * callback, and its transfer is dropped in a later Update.
 */
#include "engine/net/http.h"

#include <algorithm>

#include <curl/curl.h>

#include "engine/base/log.h"

namespace ambervine {

struct Http::Multi {
  Multi() {
    static const bool isReady = curl_global_init(CURL_GLOBAL_DEFAULT) == CURLE_OK;
    if (!isReady) Log::Error("The HTTP client can't start");
    handle = curl_multi_init();
    // More idle connections would occupy all threads of a small server.
    curl_multi_setopt(handle, CURLMOPT_MAX_HOST_CONNECTIONS, 6L);
  }
  ~Multi() { curl_multi_cleanup(handle); }
  CURLM* handle;
};

struct Http::Transfer {
  Transfer(CURLM* multi, HttpRequest sent) : multi(multi), request(std::move(sent)) {}
  // The handle must leave the multi handle before it is freed, and the header list goes last
  // because the handle refers to it.
  ~Transfer() {
    if (isAdded) curl_multi_remove_handle(multi, easy);
    curl_easy_cleanup(easy);
    curl_slist_free_all(headers);
  }

  static std::size_t Receive(char* data, std::size_t, std::size_t size, void* self) {
    auto& transfer = *static_cast<Transfer*>(self);
    std::string& body = transfer.body;
    // Returning less than was offered makes curl break off the transfer with an error. A body of
    // exactly the largest size still passes.
    if (body.size() + size > transfer.request.largestReply) return 0;
    body.append(data, size);
    transfer.NoteProgress();
    return size;
  }

  /// In bytes as they are sent: the body may be compressed.
  void NoteProgress() const {
    curl_off_t arrived = 0, total = 0;
    curl_easy_getinfo(easy, CURLINFO_SIZE_DOWNLOAD_T, &arrived);
    curl_easy_getinfo(easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &total);
    exchange->_arrived = arrived;
    // The total isn't positive while the length is unknown; the progress then stays as it was.
    if (total > 0) exchange->_progress = static_cast<float>(arrived) / static_cast<float>(total);
  }

  CURLM* multi;
  HttpRequest request;
  std::shared_ptr<HttpExchange> exchange;
  CURL* easy = curl_easy_init();
  curl_slist* headers = nullptr;
  std::string body;
  char error[CURL_ERROR_SIZE] = {};
  bool isAdded = false;
  bool isFinished = false;
};

HttpRequest HttpRequest::Get(std::string url) {
  HttpRequest request;
  request.url = std::move(url);
  return request;
}

HttpRequest HttpRequest::Form(std::string url,
                              const std::vector<std::pair<std::string, std::string>>& fields) {
  HttpRequest request;
  request.url = std::move(url);
  request.contentType = "application/x-www-form-urlencoded";
  // Names and values are escaped one by one, so that '&' and '=' within them don't split a field:
  // a = "1&2" and b = "" give "a=1%262&b=".
  for (const auto& [name, value] : fields) {
    if (!request.body.empty()) request.body += '&';
    request.body += Escaped(name) + '=' + Escaped(value);
  }
  return request;
}

std::string HttpRequest::Escaped(const std::string& text) {
  if (text.empty()) return {};  // curl would measure it
  char* escaped = curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size()));
  std::string result = escaped ? escaped : "";
  curl_free(escaped);
  return result;
}

Http::Http() : _multi(std::make_unique<Multi>()) {}
Http::~Http() = default;

std::shared_ptr<HttpExchange> Http::Send(HttpRequest request,
                                         std::function<void(const HttpReply&)> onDone) {
  auto exchange = std::make_shared<HttpExchange>();
  exchange->_onDone = std::move(onDone);
  auto transfer = std::make_unique<Transfer>(_multi->handle, std::move(request));
  transfer->exchange = exchange;
  // Refers to the request inside the transfer, since the parameter has been moved from.
  const HttpRequest& sent = transfer->request;
  CURL* easy = transfer->easy;
  curl_easy_setopt(easy, CURLOPT_URL, sent.url.c_str());
  curl_easy_setopt(easy, CURLOPT_PROTOCOLS_STR, "http,https");
  bool isSecure = sent.url.starts_with("https:");
  // A request that began encrypted can't be redirected to plain HTTP.
  curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, isSecure ? "https" : "http,https");
  curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, 1L);
  curl_easy_setopt(easy, CURLOPT_MAXREDIRS, 5L);
  curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
  // A request that ends early doesn't wait for the look-up of its host's name.
  curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);
  // Within the machine, compression takes longer than the way.
  bool isNear = sent.url.starts_with("http://127.0.0.1:");
  if (!isNear) curl_easy_setopt(easy, CURLOPT_ACCEPT_ENCODING, "");
  // Nor does a proxy know that way, which the environment may name.
  if (isNear) curl_easy_setopt(easy, CURLOPT_PROXY, "");
  curl_easy_setopt(easy, CURLOPT_TIMEOUT_MS, static_cast<long>(sent.timeoutSeconds * 1000));
  curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, transfer->error);
  curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &Transfer::Receive);
  curl_easy_setopt(easy, CURLOPT_WRITEDATA, transfer.get());
  curl_easy_setopt(easy, CURLOPT_PRIVATE, transfer.get());
  // A content type alone is enough for a POST, so a form without fields is still sent as one.
  if (!sent.body.empty() || !sent.contentType.empty()) {
    curl_easy_setopt(easy, CURLOPT_POST, 1L);
    // curl keeps this pointer and doesn't copy the body, so the body must stay unchanged in the
    // transfer until the handle is gone.
    curl_easy_setopt(easy, CURLOPT_POSTFIELDS, sent.body.data());
    curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(sent.body.size()));
    if (!sent.contentType.empty()) {
      transfer->headers =
          curl_slist_append(transfer->headers, ("Content-Type: " + sent.contentType).c_str());
    }
    // A header without a value removes curl's own. Otherwise curl may hold a larger body back
    // until the server agrees to receive it.
    transfer->headers = curl_slist_append(transfer->headers, "Expect:");
  }
  for (const std::string& header : sent.headers) {
    transfer->headers = curl_slist_append(transfer->headers, header.c_str());
  }
  curl_easy_setopt(easy, CURLOPT_HTTPHEADER, transfer->headers);
  // A failure isn't reported here but in the next Update, so the callback never runs before the
  // caller has the exchange.
  transfer->isAdded = curl_multi_add_handle(_multi->handle, easy) == CURLM_OK;
  _transfers.push_back(std::move(transfer));
  return exchange;
}

bool Http::IsWaiting() const {
  return std::any_of(_transfers.begin(), _transfers.end(), [](const auto& transfer) {
    return !transfer->isFinished && !transfer->exchange->_isCanceled;
  });
}

void Http::Wait(int milliseconds) {
  curl_multi_poll(_multi->handle, nullptr, 0, milliseconds, nullptr);
}

void Http::Update() {
  if (_transfers.empty()) return;
  std::erase_if(_transfers, [](const auto& transfer) { return transfer->exchange->_isCanceled; });
  // Goes by index because a callback may call Send, which adds to the vector and would invalidate
  // iterators. The transfers themselves stay in place, as the vector holds only pointers to them.
  for (std::size_t i = 0; i < _transfers.size(); ++i) {
    if (!_transfers[i]->isAdded) Finish(*_transfers[i], CURLE_FAILED_INIT);
  }
  int running = 0;
  curl_multi_perform(_multi->handle, &running);
  // Blocks until no transfer is running, waking at least once a second to move them on.
  while (_waitsForReplies && running > 0) {
    Wait(1000);
    curl_multi_perform(_multi->handle, &running);
  }
  int left = 0;
  while (CURLMsg* message = curl_multi_info_read(_multi->handle, &left)) {
    if (message->msg != CURLMSG_DONE) continue;
    Transfer* transfer = nullptr;
    curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
    Finish(*transfer, message->data.result);
  }
  // Erased only after the loop, because destroying a transfer removes its handle from the multi
  // handle whose messages are being read.
  std::erase_if(_transfers, [](const auto& transfer) { return transfer->isFinished; });
}

void Http::Finish(Transfer& transfer, int result) {
  transfer.isFinished = true;
  HttpExchange& exchange = *transfer.exchange;
  if (exchange._isCanceled) return;
  // Means that a reply arrived, whatever its status: a 404 lands here with its body and leaves the
  // error empty.
  if (result == CURLE_OK) {
    long status = 0;
    curl_easy_getinfo(transfer.easy, CURLINFO_RESPONSE_CODE, &status);
    exchange._reply.status = static_cast<int>(status);
    exchange._reply.body = std::move(transfer.body);
  } else {
    // The buffer holds curl's more exact message if there is one; it stays empty for a transfer
    // that was never added.
    exchange._reply.error =
        transfer.error[0] ? transfer.error : curl_easy_strerror(static_cast<CURLcode>(result));
  }
  exchange._isDone = true;
  // The callback is taken out before it is called, so it can run only once, and what it captured
  // is released right after the call.
  if (exchange._onDone) {
    Guarded("The answer from " + transfer.request.url,
            [&] { std::exchange(exchange._onDone, nullptr)(exchange._reply); });
  }
}

}  // namespace ambervine
