#pragma once

#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"
#include "zones/timed_jobs/timed_job_controller.h"

namespace ambervine::zones {

/// Stands where a job is done, and shows nothing yet.
class TimedJobDefaultView : public Component, public ITimedJobView {
 public:
  Vector3 Position() const override { return Object().Position(); }
  void SetPosition(const Vector3& position) override { Object().SetPosition(position); }
};

}  // namespace ambervine::zones
