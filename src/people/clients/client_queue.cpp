/*
 * Passes calls between the line of a zone and the client who stands in it. Starting binds the line
 * and resets the outcome; each ending goes through Finish, which keeps the outcome, the finished
 * flag and the animator in step. The direction he faces is asked from the line each time he is
 * given a place.
 */
#include "people/clients/client_queue.h"

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "people/clients/client_controller.h"
#include "people/game/ambervine_people_view.h"
#include "people/person/people_navigation.h"

namespace ambervine::people {

using zones::eClientQueueSubControllerState;

bool ClientQueueSubController::IsPriorityClient() const {
  return _controller.IsPriorityClient;
}

void ClientQueueSubController::OnJoinedQueue() {
  _controller.OnJoinedQueue();
}

float ClientQueueSubController::GetCustomTimeOut() const {
  return _controller.GetQueueTimeOut();
}

void ClientQueueSubController::SetEnqueued(bool isEnqueued) {
  const auto* view = _controller.AmbervineView();
  if (view && view->Animator()) {
    view->Animator()->SetBool(ENQUEUED_ANIM_PARAMETER_NAME, isEnqueued);
  }
}

void ClientQueueSubController::StartQueue(zones::ZoneQueueSubController& queue) {
  BindQueue(queue);
  // Reset so that this object can serve another line after an earlier wait has ended.
  _state = eClientQueueSubControllerState::PENDING;
  _finished = false;
  SetEnqueued(true);
}

Quaternion ClientQueueSubController::Rotation() const {
  constexpr Quaternion kNone{0, 0, 0, 0};
  if (!_queue) {
    Log::Error("No queue associated with client. Returning default rotation.");
    return kNone;
  }
  return _queue->View() ? _queue->View()->GetQueueWorldRotation(_queue->IndexOf(*this)) : kNone;
}

void ClientQueueSubController::OnAssignQueuePosition(const Vector3& worldPoint) {
  _controller.Navigation->MoveTo(worldPoint, Rotation());
}

void ClientQueueSubController::Finish(eClientQueueSubControllerState state) {
  _state = state;
  _finished = true;
  SetEnqueued(false);
}

void ClientQueueSubController::OnQueueWaitTimeOut() {
  Finish(eClientQueueSubControllerState::QUEUE_TIMEOUT);
  _controller.ShowStateBubble(world::eBubbleAlert::QUEUE_TIMEOUT);
}

void ClientQueueSubController::ForceExitQueue() {
  Finish(eClientQueueSubControllerState::FORCED_EXIT);
  // _queue is emptied before the call, so it is already null if the line calls back into this
  // object. The other endings leave it bound until UnbindQueue.
  Ref<zones::ZoneQueueSubController> queue = std::exchange(_queue, nullptr);
  if (queue) queue->ForceExit(*this);
}

}  // namespace ambervine::people
