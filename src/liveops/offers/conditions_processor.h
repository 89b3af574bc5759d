#pragma once

#include <set>
#include <string>

#include "engine/container/inject.h"

namespace ambervine::economy {
class StatisticsSystem;
}

namespace ambervine::liveops {

/// A statistic as conditions see it: the whole number if there is one, else the other; the fallback
/// instead of 0.
double GetOfferStatistic(const economy::StatisticsSystem& statistics, const std::string& id,
                         double fallback);

/// Says for which players an offer is meant:
///
///     PLAYER_LEVEL >= 3 and not MONEY > 1000 or RESEARCH = 4
///
/// "and" and "or" count from left to right, neither binds closer. They are found inside longer
/// words, too, so names are written in capitals. A statistic that is 0 fits no comparison.
class ConditionsProcessor final {
 public:
  static constexpr bool CONDITIONS_PROCESSOR_DEFAULT_RESULT = true;  // of an empty text
  bool Process(const std::string& text) const;

 private:
  bool ProcessPhrase(std::string phrase) const;
  bool ProcessWord(const std::string& word) const;
  /// Conditions with a name are for later: they hold.
  bool Exists(const std::string& condition) const;
  void Report(const std::string& problem) const;

  Inject<economy::StatisticsSystem> _statistics;
  mutable std::set<std::string> _reported;  // conditions are asked every second
};

}  // namespace ambervine::liveops
