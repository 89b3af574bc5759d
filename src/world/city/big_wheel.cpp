/*
 * Builds a hub with one cabin for each colour of the record, and sets the cabins on a circle
 * around it. Their places follow from the clock's time alone, so no error adds up from frame to
 * frame.
 */
#include "world/city/big_wheel.h"

#include <cmath>
#include <numbers>

#include "engine/base/clock.h"
#include "engine/objects/scene_object.h"
#include "engine/records/fields.h"
#include "engine/scenery/model_maker.h"
#include "engine/scenery/thing.h"

namespace ambervine::world {

RECORD_FIELDS(BigWheelRecord, place, radius, secondsPerTurn, cabin, colors)

void BigWheel::AddTo(SceneObject& parent, const BigWheelRecord& record, ModelMaker& maker) {
  SceneObject& hub = parent.AddChild("BigWheel");
  hub.SetLocalPosition(ToVector(record.place));
  auto& wheel = hub.Add<BigWheel>();
  wheel._radius = record.radius;
  wheel._secondsPerTurn = record.secondsPerTurn;
  for (const std::string& color : record.colors) {
    ThingRecord cabin;
    cabin.prop = record.cabin;
    cabin.color = color;
    SceneObject& object = hub.AddChild("Cabin");
    object.Add<Thing>(maker.Make(cabin)).isDriving = true;
    wheel._cabins.push_back(object);
  }
  // Spreads the cabins at once, before the first regular update.
  wheel.OnUpdate();
}

void BigWheel::OnUpdate() {
  const double turn = _clock->Time() / static_cast<double>(_secondsPerTurn);
  for (std::size_t i = 0; i < _cabins.size(); ++i) {
    // With 4 cabins and 60 seconds a turn, cabin 1 is at 0.25 + 0.25 = 0.5 after 15 seconds,
    // opposite the start at (-radius, 0).
    const double part = turn + static_cast<double>(i) / static_cast<double>(_cabins.size());
    const auto angle = static_cast<float>(std::fmod(part, 1.0) * 2 * std::numbers::pi);
    // An empty reference is skipped but still counts in the spacing, so the others keep their
    // places.
    if (_cabins[i]) {
      _cabins[i]->SetLocalPosition({_radius * std::cos(angle), _radius * std::sin(angle), 0});
    }
  }
}

}  // namespace ambervine::world
