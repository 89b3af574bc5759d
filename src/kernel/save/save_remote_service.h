#pragma once

#include <functional>
#include <future>
#include <map>
#include <memory>
#include <string>

#include "engine/container/inject.h"
#include "kernel/server/call_base.h"

namespace ambervine {
class Http;
}

namespace ambervine::kernel {

class CallFactory;
class UserModel;

/// The newest document of a name that is to be sent.
struct Upload {
  int sequence = 0;
  std::shared_future<std::string> compressed;
};

struct CallSaveData : SessionCall {
  CallSaveData() { command = "/Save/SaveData"; }
  void Data(const std::string& name, std::shared_ptr<const Upload> newest);
  /// Whoever has to be sent again after a newer one takes that one's document along: it would
  /// replace it by its own.
  bool IsReady() override;

 private:
  std::shared_ptr<const Upload> _newest;
};
RECORD(CallSaveData);

struct CallLoadData : SessionCall {
  CallLoadData() { command = "/Save/LoadData"; }
  std::string body;
  void DataName(const std::string& name) { AddParameter("data_name", name); }
};
RECORD(CallLoadData);

/// The copies of the save document that are kept elsewhere.
class ISaveRemoteService {
 public:
  using OnText = std::function<void(const std::string& text)>;
  using OnError = std::function<void(const std::string& error)>;
  /// The error of `LoadServerCall` when the server answers that it has no copy.
  static constexpr const char* kNoCopy = "NO_REMOTE_SAVE";
  /// The error of `Save` when the server answers that it can keep nothing.
  static constexpr const char* kNothingKept = "NOTHING_KEPT";

  virtual ~ISaveRemoteService() = default;
  virtual void Save(const std::string& dataName, const std::string& content, int sequence,
                    std::function<void()> onSuccess, OnError onError) = 0;
  /// The game server's copy.
  virtual void LoadServerCall(const std::string& dataName, OnText onSuccess, OnError onError) = 0;
  /// The cloud bucket's copy, which spares the game server the work.
  virtual void LoadWebRequest(const std::string& dataName, OnText onSuccess, OnError onError) = 0;
};

class SaveRemoteServiceCore final : public ISaveRemoteService {
 public:
  void Save(const std::string& dataName, const std::string& content, int sequence,
            std::function<void()> onSuccess, OnError onError) override;
  void LoadServerCall(const std::string& dataName, OnText onSuccess, OnError onError) override;
  void LoadWebRequest(const std::string& dataName, OnText onSuccess, OnError onError) override;

  /// Throws for a user id that is too short to have a place in the bucket.
  std::string GetLoadUrl(const std::string& dataName) const;

 private:
  std::map<std::string, std::shared_ptr<Upload>> _newest;  // by data name
  Inject<CallFactory> _callFactory;
  Inject<CoreServerSettings> _serverSettings;
  Inject<UserModel> _userModel;
  Inject<Http> _http;
};

}  // namespace ambervine::kernel
