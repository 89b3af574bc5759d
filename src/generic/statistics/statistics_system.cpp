/*
 * Looks up the player's statistics by id, reads them and adds progress to them in memory. Reading
 * and adding share `FindStatistic`, where a registered statistic wins over one in the player's
 * data.
 */
#include "generic/statistics/statistics_system.h"

#include <algorithm>
#include <stdexcept>

#include "engine/records/fields.h"
#include "kernel/data/game_dynamic_model.h"

namespace ambervine::generic {

RECORD_FIELDS(StatisticsSettings, keys)

std::shared_ptr<Statistic> StatisticsSystem::FindStatistic(const std::string& id) const {
  if (auto registered = _statistics->Find(id)) return registered;
  // The wrapper is made anew on each call and isn't registered. A null record counts as not found.
  const auto* record = _playerData->statistics.Find(id);
  return record && *record ? std::make_shared<Statistic>(*record) : nullptr;
}

void StatisticsSystem::AddProgress(const std::string& id, int amount) {
  auto statistic = FindStatistic(id);
  if (!statistic) {
    throw std::invalid_argument("No statistic found with id " + id +
                                ". Make sure it's being created by the server and loaded in the "
                                "game dynamic model during login/register.");
  }
  int& value = statistic->Data().int_value;
  // Added in 64 bits, so that 2147483647 + 5 doesn't overflow before `Limited` makes an `int` of
  // it.
  value = rules::Limited(std::int64_t{value} + std::max(amount, 0));
}

int StatisticsSystem::GetProgressValue(const std::string& id, int defaultValue) const {
  auto statistic = FindStatistic(id);
  // The default stands in only for an unknown id: a statistic at 0 gives 0.
  return statistic ? statistic->Data().int_value : defaultValue;
}

std::string StatisticsSystem::GetProgressMessage(const std::string& id,
                                                 const std::string& defaultValue) const {
  auto statistic = FindStatistic(id);
  return statistic ? statistic->Data().string_value : defaultValue;
}

void DIStatisticsSystemInstaller::InstallBindings(Container& container) const {
  using Statistics = kernel::DataWarehouse<Statistic>;
  container.Single<Statistics, Statistics, kernel::IWarehouse<Statistic>>();
  container.Single<StatisticsSystem>();
}

}  // namespace ambervine::generic
