/*
 * Keeps a line in order of arrival and tells its elements what becomes of them. `Enqueue` adds at
 * the back and `Dequeue` takes from the front, after which `AdvanceQueue` has to hand out the
 * places again; `Tick` adds up the waiting times. An element may vanish while it waits: its entry
 * then stays, and counts towards the capacity, until `Dequeue`, `Close` or `Dispose` clears it.
 */
#include "zones/queue/queue_controller.h"

#include "engine/base/log.h"

namespace ambervine::zones {

const QueueController::Waiting* QueueController::Find(const IQueueElement& element) const {
  for (const Waiting& waiting : _waiting) {
    if (waiting.element.Get() == &element) return &waiting;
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
  _waiting.push_back({element});
  element.OnAssignQueuePosition(GetPosition(QueueCount() - 1));
  return true;
}

IQueueElement* QueueController::Dequeue() {
  if (!_isOpen) {
    Log::Error(
        "Unable to dequeue new element in queue. Queue is closed, it must be openned first.");
    return nullptr;
  }
  std::erase_if(_waiting, [](const Waiting& waiting) { return !waiting.element; });
  if (_waiting.empty()) {
    Log::Error("No queue element to dequeue. Queue is empty.");
    return nullptr;
  }
  IQueueElement* first = _waiting.front().element.Get();
  // Taken out before the notice, so that `OnFinishQueue` finds the element no longer enqueued.
  Remove(*first);
  first->OnFinishQueue();
  return first;
}

void QueueController::Remove(IQueueElement& element) {
  std::erase_if(_waiting, [&](const Waiting& each) { return each.element.Get() == &element; });
}

void QueueController::AdvanceQueue() {
  for (int i = 0; i < QueueCount(); ++i) {
    if (const Ref<IQueueElement>& element = _waiting[i].element) {
      element->OnAssignQueuePosition(GetPosition(i));
    } else {
      Log::Error(
          "Found a NO_ELEMENT reference while trying to advance the queue. This should NOT "
          "happen.");
    }
  }
}

void QueueController::Close() {
  // Closed first, so that an element which tries to join again from `OnCloseQueue` is refused and
  // the loop can end.
  _isOpen = false;
  while (!_waiting.empty()) {
    Ref<IQueueElement> last = _waiting.back().element;
    if (last) last->OnCloseQueue();
    // Finds nothing if the element has already left by itself; for an empty reference it drops the
    // vanished entries together.
    std::erase_if(_waiting, [&](const Waiting& waiting) { return waiting.element == last; });
  }
}

void QueueController::Tick(float deltaTime) {
  // Without a time limit the seconds aren't counted either, so `GetTimeWaitingInQueue` stays at 0.
  if (!_model.hasTimeOut) return;
  std::vector<Ref<IQueueElement>> timedOut;  // told afterwards, because they may leave at once
  for (Waiting& waiting : _waiting) {
    if (!waiting.element) continue;
    waiting.seconds += deltaTime;
    const IQueueElement& element = *waiting.element;
    float limit = element.HasCustomTimeOut() ? element.GetCustomTimeOut() : _model.timeOutDuration;
    // Reaching the limit is enough: at 9.5 seconds, a step of 0.5 makes a limit of 10 due. The
    // flag allows one notice for each stay, while the seconds go on.
    if (limit > waiting.seconds || waiting.isTimedOut) continue;
    waiting.isTimedOut = true;
    timedOut.push_back(waiting.element);
  }
  for (const Ref<IQueueElement>& element : timedOut) {
    if (element) element->OnQueueWaitTimeOut();
  }
}

IQueueElement* QueueController::ElementAt(int index) const {
  return index >= 0 && index < QueueCount() ? _waiting[index].element.Get() : nullptr;
}

float QueueController::GetTimeWaitingInQueue(const IQueueElement& element) const {
  const Waiting* waiting = Find(element);
  return waiting ? waiting->seconds : QueueConstants::NO_TIME;
}

}  // namespace ambervine::zones
