/*
 * Keeps the line of cars of one zone and tells the listeners what happens to it. The places come
 * from the view and the order of the cars from a QueueController, while the capacity object says
 * how many may wait at present. Initialize has to come first, because the other queue calls go
 * straight to the controller it makes.
 */
#include "zones/game/car_queue.h"

#include <algorithm>

namespace ambervine::zones {

namespace {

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
// One object stands in for each missing view, which works because it holds no state.
NoQueueView noQueueView;

}  // namespace

// Only the address of the capacity is kept, so that object must outlive this one.
void CarQueueSubController::Initialize(std::string zoneId, Ref<QueueView> view,
                                       const IQueueCapacity& capacity) {
  _zoneId = std::move(zoneId);
  _view = std::move(view);
  _capacity = &capacity;
  if (_view) _view->Initialize();  // it counts its places
  QueueModel model{_view ? _view->Capacity() : 0, false, 0};
  _queue = std::make_unique<QueueController>(
      model, _view ? Ref<IQueueView>(_view) : Ref<IQueueView>(&noQueueView));
}

bool CarQueueSubController::IsFull() const {
  // The smaller limit wins: with 4 allowed and 6 places the line is full at 4, with 8 allowed at
  // 6.
  return ElementsInQueue() >= std::min(GetCurrentQueueCapacity(), MaxQueueSize());
}

void CarQueueSubController::OpenQueue() {
  if (IsOpen() || !_view) return;
  _queue->Open();
  _globalListener->OnQueueOpened(_zoneId);
}

void CarQueueSubController::CloseQueue() {
  if (!IsOpen()) return;
  _queue->Close();
  _globalListener->OnQueueClosed(_zoneId);
}

bool CarQueueSubController::Enqueue(IQueueElement& element) {
  // A closed or full line is ruled out before the controller is asked. The global listener hears
  // of the refusal too, the local one only of success.
  bool isDone = IsOpen() && !IsFull() && _queue->Enqueue(element);
  _globalListener->OnElementEnqueued(_zoneId, isDone);
  if (isDone && _localListener) _localListener->OnElementEnqueued();
  return isDone;
}

IQueueElement* CarQueueSubController::Dequeue() {
  IQueueElement* first = IsOpen() && ElementsInQueue() > 0 ? _queue->Dequeue() : nullptr;
  if (first) {
    _queue->AdvanceQueue();
    if (_localListener) _localListener->OnElementDequeued();
  }
  _globalListener->OnElementDequeued(_zoneId, first != nullptr);
  return first;
}

// Works on a closed line as well, and unlike Dequeue it tells no listener.
void CarQueueSubController::Leave(IQueueElement& element) {
  if (!_queue->IsEnqueued(element)) return;
  _queue->Remove(element);
  _queue->AdvanceQueue();
}

void CarQueueSubController::RemoveLocalListener(const Ref<LocalListener>& listener) {
  // There is room for one listener. A late removal by a former one must not cut off its successor.
  if (_localListener == listener) _localListener = nullptr;
}

}  // namespace ambervine::zones
