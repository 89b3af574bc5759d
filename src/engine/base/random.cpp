#include "engine/base/random.h"

namespace ambervine {

int Random::Range(int low, int high) {
  if (high <= low) return low;
  // Written out, since the library's distributions differ from one implementation to the next.
  auto span = static_cast<std::uint64_t>(static_cast<std::int64_t>(high) - low);
  return static_cast<int>(low + static_cast<std::int64_t>(_source() % span));
}

float Random::Range(float low, float high) {
  constexpr double steps = (1u << 24);
  double fraction = static_cast<double>(_source() >> 40) / (steps - 1);
  return static_cast<float>(low + (static_cast<double>(high) - low) * fraction);
}

}  // namespace ambervine
