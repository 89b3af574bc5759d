/*
 * Downloads texts with immediate retries and keeps weak references to the exchanges so that they
 * can be cancelled together.
 */
#include "kernel/login/generic_downloader.h"

#include "engine/base/log.h"
#include "engine/net/http.h"

namespace ambervine::kernel {

void GenericDownloader::DownloadText(const std::string& url, int tries, float seconds,
                                     OnText onSuccess, OnFailure onFailure) {
  // Without a try to spend, neither callback runs.
  if (tries < 1) return;
  // Drops expired exchanges, so the list doesn't grow with every request.
  std::erase_if(_running, [](const auto& exchange) { return exchange.expired(); });
  _running.push_back(_http->Send(HttpRequest::Get(url), [this, url, tries, seconds, onSuccess,
                                                         onFailure](const HttpReply& reply) {
    if (reply.IsSuccess()) {
      if (onSuccess) onSuccess(reply.body);
      return;
    }
    Log::Error("ERROR DOWNLOADING " + url + " Pending retries: " + std::to_string(tries));
    // With 3 tries, failures log 3, 2 and 1, and only the last reaches onFailure.
    if (tries > 1) {
      DownloadText(url, tries - 1, seconds, onSuccess, onFailure);
    } else if (onFailure) {
      onFailure(reply.status);
    }
  }));
}

void GenericDownloader::StopEngine() {
  for (const auto& running : _running) {
    // An exchange that is already gone locks to null and is skipped.
    if (auto exchange = running.lock()) exchange->Cancel();
  }
  _running.clear();
}

}  // namespace ambervine::kernel
