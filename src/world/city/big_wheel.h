#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/records/record.h"

namespace ambervine {
class Clock;
class ModelMaker;
}  // namespace ambervine

namespace ambervine::world {

/// Cabins that go round, such as those of a fair. What they hang on stands by itself.
struct BigWheelRecord {
  std::vector<float> place{0, 0, 0};  // of the hub
  float radius = 1;
  float secondsPerTurn = 60;
  std::string cabin;                // a prop
  std::vector<std::string> colors;  // one cabin each
};
RECORD(BigWheelRecord);

class BigWheel final : public Component {
 public:
  static void AddTo(SceneObject& parent, const BigWheelRecord& wheel, ModelMaker& maker);
  void OnUpdate() override;

 private:
  float _radius = 1, _secondsPerTurn = 60;
  std::vector<Ref<SceneObject>> _cabins;
  Inject<Clock> _clock;
};

}  // namespace ambervine::world
