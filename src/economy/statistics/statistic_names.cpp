/*
 * Upper-cases an id and appends a suffix, so "grill" gives "GRILL_LEVEL".
 */
#include "economy/statistics/statistic_names.h"

#include "engine/texts/culture.h"

namespace ambervine::economy {

std::string LevelStatistic(const std::string& id) {
  return Culture::Invariant().ToUpper(id) + "_LEVEL";
}

}  // namespace ambervine::economy
