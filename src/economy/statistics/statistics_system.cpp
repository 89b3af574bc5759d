/*
 * Holds three tables of named values. Every write goes through a setter, which stores the value
 * first and then tells the listener, so a listener that reads it back sees the new one. The Add
 * and Max methods read the old value and write through these setters. Initialize replaces all
 * three tables with the loaded ones and tells the listener nothing.
 */
#include "economy/statistics/statistics_system.h"

#include <algorithm>
#include <cstdint>
#include <limits>

#include "engine/records/fields.h"

namespace ambervine::economy {

RECORD_FIELDS(StatisticsSaveModel, intValues, doubleValues, floatValues)

void StatisticsSystem::Initialize() {
  _values = _persistentData->LoadStatisticsPersistenceData();
}

void StatisticsSystem::SetInt(const std::string& id, int value) {
  _values.intValues[id] = value;
  _listener->OnStatisticIntValueChanged(id, value);
}
void StatisticsSystem::SetDouble(const std::string& id, double value) {
  _values.doubleValues[id] = value;
  _listener->OnStatisticDoubleValueChanged(id, value);
}
void StatisticsSystem::SetFloat(const std::string& id, float value) {
  _values.floatValues[id] = value;
  _listener->OnStatisticFloatValueChanged(id, value);
}

void StatisticsSystem::AddInt(const std::string& id, int value) {
  using Limits = std::numeric_limits<int>;
  // Summed in 64 bits because an int could overflow: 2147483647 + 1 gives 2147483648, which is
  // then clamped to 2147483647.
  std::int64_t sum = std::int64_t{GetInt(id)} + value;
  SetInt(id, static_cast<int>(std::clamp<std::int64_t>(sum, Limits::min(), Limits::max())));
}

void StatisticsSystem::MaxInt(const std::string& id, int value) {
  // A missing value reads 0, so a negative one isn't stored under a new id. An equal value writes
  // nothing and the listener isn't told.
  if (GetInt(id) < value) SetInt(id, value);
}
void StatisticsSystem::MaxDouble(const std::string& id, double value) {
  if (GetDouble(id) < value) SetDouble(id, value);
}
void StatisticsSystem::MaxFloat(const std::string& id, float value) {
  if (GetFloat(id) < value) SetFloat(id, value);
}

void StatisticsInstaller::InstallBindings(Container& container) const {
  container.Single<StatisticsSystem>();
  container.Role<StatisticsSystem, core::IGameService>("statistics");
  container.Role<StatisticsSystem, core::ISavePart>("statistics");
  container.Single<IStatisticsPersistentDataService>().AsDefault();
  container.Single<AmbervineStatisticsEventsListener, IStatisticsEventsListener>();
  container.Single<IDecksShufflerService>().AsDefault();
}

}  // namespace ambervine::economy
