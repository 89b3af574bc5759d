/*
 * Turns a wait in seconds into a gem price, interpolating between points whose times and prices
 * stand in two parallel lists.
 */
#include "liveops/purchases/time_to_gems_service.h"

#include <algorithm>
#include <cmath>

#include "engine/records/fields.h"

namespace ambervine::liveops {

RECORD_FIELDS(TimeToGemsService::Settings, secondsIntervals, gemsPerSecondsIntervals)

int TimeToGemsService::GetGemsCost(float seconds) const {
  const std::vector<int>& times = _settings->secondsIntervals;
  const std::vector<int>& prices = _settings->gemsPerSecondsIntervals;
  // A point needs both halves, so the tail of a longer list is ignored.
  std::size_t count = std::min(times.size(), prices.size());
  if (count == 0) return 0;
  std::size_t next = 0;
  while (next < count && static_cast<float>(times[next]) < seconds) ++next;
  if (next == 0) return prices[0];
  if (next == count) return prices[count - 1];
  // Here from < seconds <= to, so the division below can't be by zero. With 60 s for 10 and 120 s
  // for 20, 90 s costs 15.
  auto from = static_cast<float>(times[next - 1]);
  auto to = static_cast<float>(times[next]);
  auto low = static_cast<float>(prices[next - 1]);
  auto high = static_cast<float>(prices[next]);
  // Halves go to the even neighbour.
  return static_cast<int>(std::nearbyint(low + (seconds - from) * ((high - low) / (to - from))));
}

}  // namespace ambervine::liveops
