#pragma once

#include "engine/base/ref.h"

namespace ambervine::zones {

class ZoneController;

/// One side of a zone: building, slots, jobs and so on.
class ZoneSubController : public Referable {
 public:
  explicit ZoneSubController(ZoneController& zone) : _zone(zone) {}
  ZoneController& Zone() const { return _zone; }
  bool IsMaxLevel() const;

 protected:
  ZoneController& _zone;
};

}  // namespace ambervine::zones
