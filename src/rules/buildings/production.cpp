/*
 * Works out what has accrued since the last collection as a base yield plus the extra of a boost
 * for the seconds in which the two periods overlap.
 */
#include "rules/buildings/production.h"

#include <algorithm>
#include <cstdint>

namespace ambervine::rules {

static double Yield(double production, std::int64_t seconds) {
  return static_cast<double>(seconds) * production / 3600;
}

double CalculateRegularProduction(double production, int lastCollectionTime, int currentTime) {
  return Yield(production, std::int64_t{currentTime} - lastCollectionTime);
}

double CalculateBoostedProduction(double production, int lastCollectionTime, int boostStartTime,
                                  int boostDuration, double boostFactor, int currentTime) {
  // Wide, since a start plus a duration can pass the limits of an int.
  std::int64_t boostEnd = std::int64_t{boostStartTime} + boostDuration;
  std::int64_t boosted =
      std::min<std::int64_t>(currentTime, boostEnd) - std::max(boostStartTime, lastCollectionTime);
  // The base yield is counted elsewhere, so a factor of 2 adds it just once more: at 3600 an hour,
  // 900 shared seconds add 900. Periods that don't meet give less than 1.
  return boosted < 1 ? 0 : (boostFactor - 1) * Yield(production, boosted);
}

double CalculateProduction(double production, int lastCollectionTime, int boostStartTime,
                           int boostDuration, double boostFactor, int currentTime) {
  return CalculateRegularProduction(production, lastCollectionTime, currentTime) +
         CalculateBoostedProduction(production, lastCollectionTime, boostStartTime, boostDuration,
                                    boostFactor, currentTime);
}

}  // namespace ambervine::rules
