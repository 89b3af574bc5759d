#pragma once

#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"

namespace ambervine::zones {

struct QueueConstants {
  static constexpr float NO_TIME = -1;
  static constexpr int INVALID_INDEX = -1;
  static constexpr Vector3 INVALID_QUEUE_POSITION{999, 999, 999};
  static constexpr Quaternion INVALID_QUEUE_ROTATION{999, 999, 999, 999};
};

/// Whoever stands in line; a `Referable`, so that it may go without a word. It may leave the queue
/// in any of its notices but `OnAssignQueuePosition`.
class IQueueElement {
 public:
  virtual ~IQueueElement() = default;
  virtual bool HasCustomTimeOut() const { return false; }
  virtual void OnAssignQueuePosition(const Vector3& /*worldPoint*/) {}
  virtual void OnFinishQueue() {}
  virtual void OnCloseQueue() {}
  virtual void OnQueueWaitTimeOut() {}
  virtual float GetCustomTimeOut() const { return 0; }  // seconds
};

/// Where the line stands.
class IQueueView {
 public:
  virtual ~IQueueView() = default;
  virtual int Capacity() const = 0;
  virtual void Initialize() {}
  virtual Vector3 GetQueueWorldPosition(int slotIndex) const = 0;
  virtual Quaternion GetQueueWorldRotation(int slotIndex) const = 0;
  virtual Vector3 GetEntryWorldPoint() const = 0;
  virtual Quaternion GetEntryWorldRotation() const = 0;
};

struct QueueModel {
  int capacity = 0;
  bool hasTimeOut = false;
  float timeOutDuration = 0;  // seconds
};

/// First come, first served. A new queue is closed.
class QueueController {
 public:
  QueueController(QueueModel model, Ref<IQueueView> view) : _model(model), _view(std::move(view)) {}

  int QueueCount() const { return static_cast<int>(_waiting.size()); }
  int Capacity() const { return _model.capacity; }
  bool IsOpen() const { return _isOpen; }
  bool IsFull() const { return QueueCount() >= Capacity(); }

  void Initialize() { _view->Initialize(); }
  /// Without a word to those who wait.
  void Dispose() { _waiting.clear(); }
  void Open() { _isOpen = true; }
  /// Sends everybody away, the last one first.
  void Close();
  bool Enqueue(IQueueElement& element);
  /// The first one, or null. Those behind it move up with `AdvanceQueue`.
  IQueueElement* Dequeue();
  void Remove(IQueueElement& element);
  void AdvanceQueue();
  void Tick(float deltaTime);

  bool IsEnqueued(const IQueueElement& element) const { return Find(element) != nullptr; }
  IQueueElement* ElementAt(int index) const;
  /// -1 for somebody who isn't in it.
  float GetTimeWaitingInQueue(const IQueueElement& element) const;
  Vector3 GetEntryPosition() const { return _view->GetEntryWorldPoint(); }
  Quaternion GetEntryRotation() const { return _view->GetEntryWorldRotation(); }
  Vector3 GetPosition(int index) const { return _view->GetQueueWorldPosition(index); }
  bool IsSlotEmpty(int slotIndex) const { return slotIndex >= QueueCount(); }

 private:
  struct Waiting {
    Ref<IQueueElement> element;
    float seconds = 0;
    bool isTimedOut = false;
  };
  const Waiting* Find(const IQueueElement& element) const;

  QueueModel _model;
  Ref<IQueueView> _view;
  std::vector<Waiting> _waiting;
  bool _isOpen = false;
};

}  // namespace ambervine::zones
