/*
 * Runs two sorts of line over QueueController: one for clients, with a list of listeners, and one
 * for cars, with a local and a global listener. The clients' line has no queue until a view with
 * one is bound, so its methods test for null. The cars' line gets a queue from Initialize in
 * either case, with an empty view in place of a missing one, and so must be initialized before
 * use.
 */
#include "zones/game/zone_queues.h"

#include <algorithm>

#include "zones/game/ambervine_zone_view.h"

namespace ambervine::zones {

namespace {

std::unique_ptr<QueueController> MakeQueue(const Ref<QueueView>& view, bool hasTimeOuts) {
  view->Initialize();  // it counts its places
  auto queue =
      std::make_unique<QueueController>(QueueModel{view->Capacity(), hasTimeOuts, 0}, view);
  queue->Initialize();
  return queue;
}

/// In place of a line that the scene doesn't have.
struct NoQueueView final : Referable, IQueueView {
  int Capacity() const override { return 0; }
  Vector3 GetQueueWorldPosition(int) const override {
    return QueueConstants::INVALID_QUEUE_POSITION;
  }
  Quaternion GetQueueWorldRotation(int) const override {
    return QueueConstants::INVALID_QUEUE_ROTATION;
  }
  Vector3 GetEntryWorldPoint() const override { return QueueConstants::INVALID_QUEUE_POSITION; }
  Quaternion GetEntryWorldRotation() const override {
    return QueueConstants::INVALID_QUEUE_ROTATION;
  }
};
// One object serves all zones without a line, as it has no fields of its own, and being static it
// outlives the call that hands it out.
NoQueueView noQueueView;

}  // namespace

// Clients

void ZoneQueueSubController::BindView(const AmbervineZoneView& view, bool hasTimeOuts) {
  if (!view.hasQueue || !view.queueView) return;
  _view = view.queueView;
  _queue = MakeQueue(_view, hasTimeOuts);
  if (view.queueShouldStartOpen) _queue->Open();
}

void ZoneQueueSubController::UnbindView() {
  if (_queue) {
    Close();
    _queue->Dispose();
  }
  _queue.reset();
  _view = nullptr;
}

bool ZoneQueueSubController::IsFull() const {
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
  // The order matters: Enqueue changes the line, so it is reached only after both checks have
  // passed, and OnEnter only after it has succeeded.
  if (!IsOpen() || IsFull() || !_queue->Enqueue(element)) return false;
  Tell([&](Listener& listener) { listener.OnEnter(element); });
  return true;
}

bool ZoneQueueSubController::TryToDequeue() {
  if (!IsOpen() || Length() == 0 || !_conditions.ShouldDequeue()) return false;
  IQueueElement* first = _queue->Dequeue();
  if (!first) return false;
  // The first one is out of the line already when the listeners hear of it, but the others haven't
  // been moved up yet.
  Tell([&](Listener& listener) { listener.OnDequeue(*first); });
  if (_queue) _queue->AdvanceQueue();
  return true;
}

void ZoneQueueSubController::ForceExit(IQueueElement& element) {
  if (!_queue) return;
  _queue->Remove(element);
  _queue->AdvanceQueue();
  Tell([&](Listener& listener) { listener.OnForceExit(element); });
}

void ZoneQueueSubController::Tick(float deltaTime) {
  if (_queue) _queue->Tick(deltaTime);
}

void ZoneQueueSubController::RemoveZoneQueueListener(const Ref<Listener>& listener) {
  auto found = std::find(_listeners.begin(), _listeners.end(), listener);
  if (found != _listeners.end()) _listeners.erase(found);
}

// Cars

void AmbervineZoneQueueSubController::Initialize(std::string zoneId, Ref<QueueView> view,
                                                 const IQueueCapacity& capacity) {
  _zoneId = std::move(zoneId);
  _view = std::move(view);
  // Only the address is kept, so the capacity must live as long as this controller uses it.
  _capacity = &capacity;
  _queue = _view ? MakeQueue(_view, false)
                 : std::make_unique<QueueController>(QueueModel(), Ref<IQueueView>(&noQueueView));
}

bool AmbervineZoneQueueSubController::IsFull() const {
  return ElementsInQueue() >= std::min(GetCurrentQueueCapacity(), MaxQueueSize());
}

void AmbervineZoneQueueSubController::OpenQueue() {
  // Opening an open line again reports nothing, and without a view the line can't be opened here
  // at all.
  if (IsOpen() || !_view) return;
  _queue->Open();
  _globalListener->OnQueueOpened(_zoneId);
}

void AmbervineZoneQueueSubController::CloseQueue() {
  if (!IsOpen()) return;
  _queue->Close();
  _globalListener->OnQueueClosed(_zoneId);
}

bool AmbervineZoneQueueSubController::Enqueue(IQueueElement& element) {
  bool isDone = IsOpen() && !IsFull() && _queue->Enqueue(element);
  // A refusal is reported too, with false, whereas the local listener hears only of those who got
  // in.
  _globalListener->OnElementEnqueued(_zoneId, isDone);
  if (isDone && _localListener) _localListener->OnElementEnqueued();
  return isDone;
}

IQueueElement* AmbervineZoneQueueSubController::Dequeue() {
  IQueueElement* first = IsOpen() && ElementsInQueue() > 0 ? _queue->Dequeue() : nullptr;
  if (first) {
    // The others move up before either listener is told. If nobody was taken, only the global one
    // hears of it, with false.
    _queue->AdvanceQueue();
    if (_localListener) _localListener->OnElementDequeued();
  }
  _globalListener->OnElementDequeued(_zoneId, first != nullptr);
  return first;
}

void AmbervineZoneQueueSubController::Leave(IQueueElement& element) {
  // Works on a closed line too, and tells neither listener.
  if (!_queue->IsEnqueued(element)) return;
  _queue->Remove(element);
  _queue->AdvanceQueue();
}

void AmbervineZoneQueueSubController::RemoveLocalListener(const Ref<LocalListener>& listener) {
  // A late call from a former listener mustn't drop the one that has replaced it.
  if (_localListener == listener) _localListener = nullptr;
}

}  // namespace ambervine::zones
