/*
 * Lets the line of a zone handle a client through IQueueingClient alone, while walking, bubbles
 * and the time limit come from his controller. The line reports how the wait ended, and State and
 * Finished hold that result until the next StartQueue.
 */
#pragma once

#include "zones/commands/enqueue_command.h"

namespace ambervine::people {

// Declared only, because client_controller.h includes this header.
class ClientController;

/// A client's place in the line of a zone.
class ClientQueueSubController final : public Referable, public zones::IQueueingClient {
 public:
  static constexpr const char* ENQUEUED_ANIM_PARAMETER_NAME = "isEnqueued";
  explicit ClientQueueSubController(ClientController& controller) : _controller(controller) {}

  bool IsPriorityClient() const override;
  void OnJoinedQueue() override;
  zones::eClientQueueSubControllerState State() const override { return _state; }
  bool Finished() const override { return _finished; }
  void BindQueue(zones::ZoneQueueSubController& queue) override { _queue = Ref(queue); }
  void StartQueue(zones::ZoneQueueSubController& queue) override;
  void ForceExitQueue() override;
  // Drops the line without touching the state or the finished flag, unlike ForceExitQueue.
  void UnbindQueue() override { _queue = nullptr; }

  bool HasCustomTimeOut() const override { return true; }
  float GetCustomTimeOut() const override;
  /// Walks to his new place.
  void OnAssignQueuePosition(const Vector3& worldPoint) override;
  void OnFinishQueue() override { Finish(zones::eClientQueueSubControllerState::SUCCESS); }
  void OnCloseQueue() override { Finish(zones::eClientQueueSubControllerState::QUEUE_CLOSED); }
  void OnQueueWaitTimeOut() override;

 private:
  void Finish(zones::eClientQueueSubControllerState state);
  void SetEnqueued(bool isEnqueued);
  /// Where he looks at his place in line.
  Quaternion Rotation() const;

  ClientController& _controller;
  // Null until a line is bound, and again after UnbindQueue or ForceExitQueue.
  Ref<zones::ZoneQueueSubController> _queue;
  zones::eClientQueueSubControllerState _state = zones::eClientQueueSubControllerState::PENDING;
  // False before the first line too, and set to true by Finish alone.
  bool _finished = false;
};

}  // namespace ambervine::people
