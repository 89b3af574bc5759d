/*
 * Reads a level's price as two parallel lookups, resource and amount, which belong together only
 * when both are asked with the same level and slot.
 */
#include "generic/model/building.h"

namespace ambervine::generic {

std::string Building::GetBuildResource(int level, int slot) const {
  if (slot == 0) return AtLevel(Template().build_resource_1, level);
  return slot == 1 ? AtLevel(Template().build_resource_2, level) : "none";
}

int Building::GetBuildCost(int level, int slot) const {
  if (slot == 0) return AtLevel(Template().build_cost_1, level);
  return slot == 1 ? AtLevel(Template().build_cost_2, level) : 0;
}

}  // namespace ambervine::generic
