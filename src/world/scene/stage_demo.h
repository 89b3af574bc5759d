#pragma once

#include <memory>

#include "engine/base/math.h"
#include "engine/container/inject.h"
#include "engine/view/marks.h"

namespace ambervine {
class Clock;
class Scene;
class Stage;
}  // namespace ambervine

namespace ambervine::world {

// A scene for developers: a camera with perspective that fingers push about between walls, under
// days of ten seconds. See it with `./play --scene StageDemo`. Its parts work in any scene.

/// Lets the light of a day pass, over and over.
class SetDayCycleTime final : public Component {
 public:
  float dayProgress = 0;  // from 0 to 1
  bool isAnimated = true;
  float secondsPerDay = 10;

  void SetDayCycle(float progress);
  void OnUpdate() override;
  void OnDisable() override;

 private:
  Inject<Clock> _clock;
  Inject<Stage> _stage;
  float _timeElapsed = 0;  // seconds
};

/// Covers the whole picture of the camera beside it with a material's colour.
class CameraImageEffect final : public Mark {
 public:
  std::shared_ptr<const Material> EffectMaterial;
  Rect FindArea(const MarkSight& sight) const override;
  void Draw(Painter& painter, const Rect& area, const MarkSight& sight) const override;
};

/// Turns its object for ever.
class Rotate final : public Component {
 public:
  float RotationSpeed = 90;  // degrees a second
  Vector3 Axis{0, 1, 0};
  void OnFixedStep() override;
};

void BuildStageDemo(Scene& scene);

}  // namespace ambervine::world
