/*
 * Lets clients into a line and out of it, and tells the listeners of each change. BindView makes
 * the queue from the view and UnbindView takes it down; in between, the zone's capacity and
 * conditions help to decide who gets in and when the first one leaves. Without a bound queue
 * nobody gets in or out.
 */
#include "zones/game/zone_queue.h"

#include <algorithm>

#include "zones/game/ambervine_zone_view.h"

namespace ambervine::zones {

void ZoneQueueSubController::BindView(const AmbervineZoneView& view, bool hasTimeOuts) {
  if (!view.hasQueue || !view.queueView) return;
  _view = view.queueView;
  _view->Initialize();  // it counts its places
  _queue = std::make_unique<QueueController>(QueueModel{_view->Capacity(), hasTimeOuts, 0}, _view);
  if (view.queueShouldStartOpen) _queue->Open();
}

void ZoneQueueSubController::UnbindView() {
  if (_queue) {
    // Through Close, so that the listeners get OnClose while the queue still exists.
    Close();
    _queue->Dispose();
  }
  _queue.reset();
  _view = nullptr;
}

bool ZoneQueueSubController::IsFull() const {
  // The tighter limit counts: with 5 places in the view but 3 allowed by the zone, it is full at
  // 3.
  return Length() >= _capacity.GetCurrentQueueCapacity() || (_queue && _queue->IsFull());
}

void ZoneQueueSubController::Open() {
  if (!_queue) return;
  _queue->Open();
  Tell([](Listener& listener) { listener.OnOpen(); });
}

void ZoneQueueSubController::Close() {
  if (!_queue) return;
  _queue->Close();
  Tell([](Listener& listener) { listener.OnClose(); });
}

bool ZoneQueueSubController::TryToEnqueue(IQueueElement& element) {
  if (!IsOpen() || IsFull() || !_queue->Enqueue(element)) return false;
  Tell([&](Listener& listener) { listener.OnEnter(element); });
  return true;
}

bool ZoneQueueSubController::TryToDequeue() {
  if (!IsOpen() || Length() == 0 || !_conditions.ShouldDequeue()) return false;
  IQueueElement* first = _queue->Dequeue();
  if (!first) return false;
  Tell([&](Listener& listener) { listener.OnDequeue(*first); });
  // Asked again, because a listener may have unbound the view in OnDequeue.
  if (_queue) _queue->AdvanceQueue();
  return true;
}

void ZoneQueueSubController::ForceExit(IQueueElement& element) {
  if (!_queue) return;
  _queue->Remove(element);
  _queue->AdvanceQueue();
  Tell([&](Listener& listener) { listener.OnForceExit(element); });
}

int ZoneQueueSubController::IndexOf(const IQueueElement& element) const {
  for (int i = 0; i < Length(); ++i) {
    if (_queue->ElementAt(i) == &element) return i;
  }
  return QueueConstants::INVALID_INDEX;
}

void ZoneQueueSubController::Tick(float deltaTime) {
  if (_queue) _queue->Tick(deltaTime);
}

void ZoneQueueSubController::RemoveZoneQueueListener(const Ref<Listener>& listener) {
  // Only the first match goes, so a listener that was added twice stays in once.
  auto found = std::find(_listeners.begin(), _listeners.end(), listener);
  if (found != _listeners.end()) _listeners.erase(found);
}

}  // namespace ambervine::zones
