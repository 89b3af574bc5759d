#pragma once

#include "engine/objects/component.h"
#include "zones/queue/queue_controller.h"

namespace ambervine::zones {

/// Takes the children of its object for the places in line, the first in front; the last child is
/// where the line is joined.
class QueueView final : public Component, public IQueueView {
 public:
  int Capacity() const override { return static_cast<int>(_points.size()); }
  void Initialize() override;
  /// Places beyond the last point share it.
  Vector3 GetQueueWorldPosition(int slotIndex) const override;
  Quaternion GetQueueWorldRotation(int slotIndex) const override;
  Vector3 GetEntryWorldPoint() const override;
  Quaternion GetEntryWorldRotation() const override;

 private:
  Ref<SceneObject> PointAt(int slotIndex) const;
  std::vector<Ref<SceneObject>> _points;
  Ref<SceneObject> _entryPoint;
};

}  // namespace ambervine::zones
