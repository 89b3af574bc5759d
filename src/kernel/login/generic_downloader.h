#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/container/inject.h"

namespace ambervine {
class Http;
class HttpExchange;
}  // namespace ambervine

namespace ambervine::kernel {

/// Fetches texts by plain HTTP.
class IGenericDownloader {
 public:
  using OnText = std::function<void(const std::string&)>;
  using OnFailure = std::function<void(int status)>;

  virtual ~IGenericDownloader() = default;
  /// Tries so often, without a pause; the seconds play no part. A failure gives the last HTTP
  /// status, 0 when there was no reply.
  virtual void DownloadText(const std::string& url, int tries, float seconds, OnText onSuccess,
                            OnFailure onFailure) = 0;
  virtual void InitEngine() = 0;
  /// Ends every download; nobody is called back.
  virtual void StopEngine() = 0;
};

class GenericDownloader final : public IGenericDownloader {
 public:
  void DownloadText(const std::string& url, int tries, float seconds, OnText onSuccess,
                    OnFailure onFailure) override;
  void InitEngine() override {}
  void StopEngine() override;

 private:
  Inject<Http> _http;
  std::vector<std::weak_ptr<HttpExchange>> _running;
};

}  // namespace ambervine::kernel
