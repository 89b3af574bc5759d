#pragma once

#include <map>
#include <memory>
#include <queue>

#include "engine/container/container.h"
#include "engine/routines/routine.h"
#include "kernel/server/call_base.h"

namespace ambervine {
class Clock;
class Http;
class Routines;
}  // namespace ambervine

namespace ambervine::kernel {

class CoreServerSettings;
class ISecuritySigner;
class ServerCallDebugModel;
struct WebCallJsonEngineSettings;

/// Sends requests to the game server.
class IWebCallEngine {
 public:
  virtual ~IWebCallEngine() = default;
  virtual void AddNewCall(std::shared_ptr<CallBase> newCall) = 0;
  virtual void InitEngine() = 0;
  /// Drops every request, queued or under way, without a word to anybody, and starts afresh.
  virtual void Stop() = 0;
};

/// The requests that wait to be sent.
class IWebCallScheduler {
 public:
  virtual ~IWebCallScheduler() = default;
  virtual void AddRequest(std::shared_ptr<CallBase> callToEnqueue) = 0;
  /// The next one, taken out; null when none waits.
  virtual std::shared_ptr<CallBase> GetNextCallToProcess() = 0;
  virtual void Clear() = 0;
};

/// Urgent requests first, and within a priority in the order of their arrival.
class WebCallDefaultScheduler final : public IWebCallScheduler {
 public:
  void AddRequest(std::shared_ptr<CallBase> callToEnqueue) override;
  std::shared_ptr<CallBase> GetNextCallToProcess() override;
  void Clear() override { _queue.clear(); }

 private:
  std::map<CallBase::ePriority, std::queue<std::shared_ptr<CallBase>>> _queue;
};

/// Sends one queued request after the other; those of PRIORITY_NOW go beside them. A request that
/// gets no reply at all is sent up to three times.
class WebCallJsonEngine final : public IWebCallEngine, public Initializable, public Disposable {
 public:
  void Initialize() override { InitEngine(); }
  void InitEngine() override;
  void AddNewCall(std::shared_ptr<CallBase> newCall) override;
  void Stop() override;
  void Dispose() override;

 private:
  void DoProcessCall(std::shared_ptr<CallBase> call);
  Routine SendQueued();
  Routine Exchange(std::shared_ptr<CallBase> call);
  void HandleReply(const std::shared_ptr<CallBase>& call, const std::string& reply);
  void HandleUnreadable(const std::shared_ptr<CallBase>& call, const std::string& reply,
                        const std::string& problem);
  void ProcessFailed(const std::shared_ptr<CallBase>& call);
  void WriteToDeveloperLog(const std::string& line) const;

  Inject<IWebCallScheduler> _scheduler;
  Inject<ISecuritySigner> _signer;
  Inject<CoreServerSettings> _settings;
  Inject<IMessageBusGlobalSubscriber> _messageBus;
  Inject<Http> _http;
  Inject<Routines> _routines;
  Inject<Clock> _clock;
  Inject<ServerCallDebugModel> _record;
  Inject<WebCallJsonEngineSettings> _debug{Need::Optional};
  RoutineHandle _senderLoop;
};

}  // namespace ambervine::kernel
