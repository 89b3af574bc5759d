#pragma once

namespace ambervine::people {

// What other domains use of the people. A port does nothing until its owner binds the real one.

class IVehiclesSystem {
 public:
  virtual ~IVehiclesSystem() = default;
  virtual float CarsPerMinute() const { return 0; }
};

}  // namespace ambervine::people
