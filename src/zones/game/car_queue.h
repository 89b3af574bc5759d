#pragma once

#include <memory>
#include <string>

#include "engine/container/inject.h"
#include "zones/game/zone_queue.h"

namespace ambervine::zones {

/// Hears of the lines of cars of all zones, also of attempts that fail.
class IGlobalZonesQueueEventsListener {
 public:
  virtual ~IGlobalZonesQueueEventsListener() = default;
  virtual void OnQueueOpened(const std::string& /*zoneId*/) {}
  virtual void OnQueueClosed(const std::string& /*zoneId*/) {}
  virtual void OnElementEnqueued(const std::string& /*zoneId*/, bool /*isDone*/) {}
  virtual void OnElementDequeued(const std::string& /*zoneId*/, bool /*isDone*/) {}
};

/// The line of cars in front of the car park.
class CarQueueSubController {
 public:
  class LocalListener {
   public:
    virtual ~LocalListener() = default;
    virtual void OnElementEnqueued() {}
    virtual void OnElementDequeued() {}
  };

  /// Without a view the line never opens.
  void Initialize(std::string zoneId, Ref<QueueView> view, const IQueueCapacity& capacity);
  void Dispose() { _queue->Dispose(); }
  int MaxQueueSize() const { return _queue->Capacity(); }
  bool IsOpen() const { return _queue->IsOpen(); }
  bool IsFull() const;
  int ElementsInQueue() const { return _queue->QueueCount(); }
  int GetCurrentQueueCapacity() const { return _capacity->GetCurrentQueueCapacity(); }
  const Ref<QueueView>& View() const { return _view; }
  Vector3 GetEntryPoint() const { return _queue->GetEntryPosition(); }

  void OpenQueue();
  void CloseQueue();
  bool Enqueue(IQueueElement& element);
  /// The first one, or null.
  IQueueElement* Dequeue();
  void Leave(IQueueElement& element);
  /// A new level may bring new places.
  void SetLevel(int /*level*/) { _queue->AdvanceQueue(); }
  void Tick(float deltaTime) { _queue->Tick(deltaTime); }

  void AddLocalListener(Ref<LocalListener> listener) { _localListener = std::move(listener); }
  void RemoveLocalListener(const Ref<LocalListener>& listener);

 private:
  Inject<IGlobalZonesQueueEventsListener> _globalListener;
  std::unique_ptr<QueueController> _queue;
  const IQueueCapacity* _capacity = nullptr;
  std::string _zoneId;
  Ref<LocalListener> _localListener;
  Ref<QueueView> _view;
};

}  // namespace ambervine::zones
