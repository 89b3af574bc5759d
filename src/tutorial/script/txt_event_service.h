#pragma once

#include <set>
#include <string>
#include <vector>

#include "tutorial/tutorial_ports.h"

namespace ambervine::tutorial {

/// Remembers every event as long as the game's scene lasts.
class TxtEventService final : public ITxtEventService {
 public:
  void AddListener(ITxtEventReceiver& receiver) override { _listeners.push_back(&receiver); }
  void RemoveListener(ITxtEventReceiver& receiver) override;
  void SendEvent(const std::string& name) override;
  bool HasBeenFired(const std::string& name) const override { return _history.contains(name); }

 private:
  std::vector<ITxtEventReceiver*> _listeners;  // one may stand there twice
  std::set<std::string> _history;
};

/// Hears events as long as it lives. A routine that keeps one hears none after its end, however it
/// ends.
///
///     TxtEventListening listening(*_events, *this);
///     co_await Until([this] { return _isReached; });
///     co_await NextFrame();
class TxtEventListening {
 public:
  TxtEventListening(ITxtEventService& events, ITxtEventReceiver& receiver)
      : _events(events), _receiver(receiver) {
    _events.AddListener(_receiver);
  }
  ~TxtEventListening() { _events.RemoveListener(_receiver); }
  TxtEventListening(const TxtEventListening&) = delete;
  TxtEventListening& operator=(const TxtEventListening&) = delete;

 private:
  ITxtEventService& _events;
  ITxtEventReceiver& _receiver;
};

}  // namespace ambervine::tutorial
