#pragma once

namespace ambervine::rules {

// What a building yields between two moments, in units. `production` is its rate an hour, times
// are whole seconds.

double CalculateRegularProduction(double production, int lastCollectionTime, int currentTime);
/// What a boost adds to that.
double CalculateBoostedProduction(double production, int lastCollectionTime, int boostStartTime,
                                  int boostDuration, double boostFactor, int currentTime);
/// Both together.
double CalculateProduction(double production, int lastCollectionTime, int boostStartTime,
                           int boostDuration, double boostFactor, int currentTime);

}  // namespace ambervine::rules
