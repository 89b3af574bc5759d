#include "zones/queue/queue_controller.h"

#include "engine/base/log.h"

namespace ambervine::zones {

const QueueController::Waiting* QueueController::Find(const IQueueElement& element) const {
  for (const Waiting& waiting : _waiting) {
    if (waiting.element == &element) return &waiting;
  }
  return nullptr;
}

bool QueueController::Enqueue(IQueueElement& element) {
  const char* refusal = !_isOpen        ? "Queue is closed, it must be openned first."
                        : IsFull()      ? "Queue is full."
                        : Find(element) ? "Element is already inside that queue."
                                        : nullptr;
  if (refusal) {
    Log::Error("Unable to enqueue new element in queue. " + std::string(refusal));
    return false;
  }
  _waiting.push_back({&element});
  element.OnAssignQueuePosition(GetPosition(QueueCount() - 1));
  return true;
}

IQueueElement* QueueController::Dequeue() {
  if (!_isOpen) {
    Log::Error(
        "Unable to dequeue new element in queue. Queue is closed, it must be openned first.");
    return nullptr;
  }
  if (_waiting.empty()) {
    Log::Error("No queue element to dequeue. Queue is empty.");
    return nullptr;
  }
  IQueueElement* first = _waiting.front().element;
  Remove(*first);
  first->OnFinishQueue();
  return first;
}

void QueueController::Remove(IQueueElement& element) {
  std::erase_if(_waiting, [&](const Waiting& waiting) { return waiting.element == &element; });
}

void QueueController::AdvanceQueue() {
  for (int i = 0; i < QueueCount(); ++i) _waiting[i].element->OnAssignQueuePosition(GetPosition(i));
}

void QueueController::Close() {
  _isOpen = false;
  while (!_waiting.empty()) {
    IQueueElement* last = _waiting.back().element;
    last->OnCloseQueue();
    Remove(*last);
  }
}

void QueueController::Tick(float deltaTime) {
  if (!_model.hasTimeOut) return;
  for (std::size_t i = 0; i < _waiting.size(); ++i) {
    Waiting& waiting = _waiting[i];
    waiting.seconds += deltaTime;
    IQueueElement& element = *waiting.element;
    float limit = element.HasCustomTimeOut() ? element.GetCustomTimeOut() : _model.timeOutDuration;
    if (limit > waiting.seconds || waiting.isTimedOut) continue;
    waiting.isTimedOut = true;
    element.OnQueueWaitTimeOut();
  }
}

IQueueElement* QueueController::ElementAt(int index) const {
  return index >= 0 && index < QueueCount() ? _waiting[index].element : nullptr;
}

float QueueController::GetTimeWaitingInQueue(const IQueueElement& element) const {
  const Waiting* waiting = Find(element);
  return waiting ? waiting->seconds : QueueConstants::NO_TIME;
}

}  // namespace ambervine::zones
