#include "people/vehicles/vehicle_view.h"

#include <cmath>

#include "engine/base/random.h"
#include "engine/scenery/model_maker.h"
#include "engine/scenery/thing.h"

namespace ambervine::people {

void VehicleView::Build(SceneObject& root) {
  Thing& thing = root.Add<Thing>();
  thing.isDriving = true;
  root.Add<VehicleView>()._thing = thing;
}

void VehicleView::Initialize(shell::UnitWalkSystem& walkSystem) {
  _walk = std::make_unique<shell::UnitWalkController>(*this, *this, false);
  _walk->Initialize(walkSystem);
}

void VehicleView::ShowRandomVisual() {
  constexpr const char* kCars[] = {"car",       "car_open", "car_pickup",
                                   "car_small", "car_van",  "car_wagon"};
  constexpr const char* kColors[] = {"red", "honey", "teal", "navy", "milk", "leaf", "plum"};
  ModelMaker maker(*_assets);
  ThingRecord car;
  car.prop = kCars[_random->Range(0, static_cast<int>(std::size(kCars)))];
  car.color = kColors[_random->Range(0, static_cast<int>(std::size(kColors)))];
  for (int turn = 0; turn < 4; ++turn) {
    car.turn = turn;
    _sides[turn] = maker.Make(car);
  }
  Face({1, 0, 0});
}

void VehicleView::Face(const Vector3& direction) {
  // Cars are drawn on their way to -x; each quarter turn takes them on to +z, +x and -z.
  int turn = std::abs(direction.x) >= std::abs(direction.z) ? (direction.x > 0 ? 2 : 0)
                                                            : (direction.z > 0 ? 1 : 3);
  if (_thing) _thing->model = _sides[turn];
}

void VehicleView::OnNavigationCompleted() {
  if (auto listener = _listener) listener->OnNavigationCompleted();
}

void VehicleView::OnNavigationSegmentCompleted(const Vector3& directionNextPoint) {
  if (directionNextPoint != Vector3(0)) Face(directionNextPoint);
}

}  // namespace ambervine::people
