/*
 * Adds a linker's amount to its layer without starting a rebuild.
 */
#include "generic/stats/stat_linker.h"

namespace ambervine::generic {

void StatLinker::Change(Stat& stat, float amount) const {
  stat.InternalSetValue(valueType, stat.GetValue(valueType) + amount);
}

int RatioBasedLinker::Value() const {
  // A source of 25 at ratio 0.5 gives 12.
  return static_cast<int>(source->GetValue(valueType) * ratio);
}

}  // namespace ambervine::generic
