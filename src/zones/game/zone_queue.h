#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "zones/queue/queue_controller.h"
#include "zones/queue/queue_view.h"

namespace ambervine::zones {

class AmbervineZoneView;

class IQueueCapacity {
 public:
  virtual ~IQueueCapacity() = default;
  /// How long the zone lets the line be at present.
  virtual int GetCurrentQueueCapacity() const = 0;
};

class IZoneQueueConditions {
 public:
  virtual ~IZoneQueueConditions() = default;
  /// Whether the zone can take the first one now.
  virtual bool ShouldDequeue() const = 0;
};

/// The line of clients in front of a counter.
class ZoneQueueSubController final : public Referable {
 public:
  class Listener {
   public:
    virtual ~Listener() = default;
    virtual void OnEnter(IQueueElement&) {}
    virtual void OnDequeue(IQueueElement&) {}
    virtual void OnForceExit(IQueueElement&) {}
    virtual void OnOpen() {}
    virtual void OnClose() {}
  };
  ZoneQueueSubController(const IZoneQueueConditions& conditions, const IQueueCapacity& capacity)
      : _conditions(conditions), _capacity(capacity) {}

  /// Without a queue in the view nothing happens, and the line stays empty and closed.
  void BindView(const AmbervineZoneView& view, bool hasTimeOuts);
  void UnbindView();
  const Ref<QueueView>& View() const { return _view; }
  bool HasQueue() const { return _queue != nullptr; }
  int Length() const { return _queue ? _queue->QueueCount() : 0; }
  bool IsOpen() const { return _queue && _queue->IsOpen(); }
  bool IsFull() const;

  void Open();
  void Close();
  bool TryToEnqueue(IQueueElement& element);
  /// Takes the first one, when the zone wants him; the others move up.
  bool TryToDequeue();
  /// Whoever gives up leaves from where he stands.
  void ForceExit(IQueueElement& element);
  /// Whoever came last, or null.
  IQueueElement* LastElement() const { return _queue ? _queue->ElementAt(Length() - 1) : nullptr; }
  /// -1 for somebody who isn't in it.
  int IndexOf(const IQueueElement& element) const;
  bool IsEnqueued(const IQueueElement& element) const {
    return _queue && _queue->IsEnqueued(element);
  }
  void Tick(float deltaTime);

  void AddZoneQueueListener(Ref<Listener> listener) { _listeners.push_back(std::move(listener)); }
  void RemoveZoneQueueListener(const Ref<Listener>& listener);

 private:
  template <class Event>
  void Tell(const Event& event) const {
    for (const Ref<Listener>& listener : std::vector(_listeners)) {
      if (listener) event(*listener);
    }
  }

  const IZoneQueueConditions& _conditions;
  const IQueueCapacity& _capacity;
  std::unique_ptr<QueueController> _queue;
  Ref<QueueView> _view;
  std::vector<Ref<Listener>> _listeners;
};

}  // namespace ambervine::zones
