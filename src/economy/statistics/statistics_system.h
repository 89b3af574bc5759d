#pragma once

#include <string>

#include "core/game/game_service.h"
#include "core/game/save_part.h"
#include "engine/base/table.h"
#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "engine/records/json.h"
#include "engine/records/record.h"

namespace ambervine::economy {

struct StatisticsSaveModel {
  Table<std::string, int> intValues;
  Table<std::string, double> doubleValues;
  Table<std::string, float> floatValues;
};
RECORD(StatisticsSaveModel);

/// What the save document has of the statistics.
class IStatisticsPersistentDataService {
 public:
  virtual ~IStatisticsPersistentDataService() = default;
  virtual StatisticsSaveModel LoadStatisticsPersistenceData() const { return {}; }
};

/// Decks may depend on statistics.
class IDecksShufflerService {
 public:
  virtual ~IDecksShufflerService() = default;
  virtual void ShuffleDecksRelatedToStatistic(const std::string& /*statisticId*/) {}
};

/// Hears of every write, before it returns.
class IStatisticsEventsListener {
 public:
  virtual ~IStatisticsEventsListener() = default;
  virtual void OnStatisticIntValueChanged(const std::string& /*id*/, int /*value*/) {}
  virtual void OnStatisticDoubleValueChanged(const std::string& /*id*/, double /*value*/) {}
  virtual void OnStatisticFloatValueChanged(const std::string& /*id*/, float /*value*/) {}
};

/// Keeps the decks up to date.
class AmbervineStatisticsEventsListener final : public IStatisticsEventsListener {
 public:
  void OnStatisticIntValueChanged(const std::string& id, int) override { Shuffle(id); }
  void OnStatisticDoubleValueChanged(const std::string& id, double) override { Shuffle(id); }
  void OnStatisticFloatValueChanged(const std::string& id, float) override { Shuffle(id); }

 private:
  void Shuffle(const std::string& id) { _decksShuffler->ShuffleDecksRelatedToStatistic(id); }

  Inject<IDecksShufflerService> _decksShuffler;
};

/// Named counters of what has happened in the whole game. The three kinds are apart: one key may
/// have unrelated values in each. A missing one reads 0.
class StatisticsSystem final : public core::IGameService, public core::ISavePart {
 public:
  /// Takes the counters of the save document.
  void Initialize() override;
  void Dispose() override { _values = {}; }
  Value GenerateSaveModel() const override { return ToValue(_values); }

  int GetInt(const std::string& id) const { return Get(_values.intValues, id); }
  double GetDouble(const std::string& id) const { return Get(_values.doubleValues, id); }
  float GetFloat(const std::string& id) const { return Get(_values.floatValues, id); }
  void SetInt(const std::string& id, int value);
  void SetDouble(const std::string& id, double value);
  void SetFloat(const std::string& id, float value);
  /// Stops at the highest and the lowest int.
  void AddInt(const std::string& id, int value);
  void AddDouble(const std::string& id, double value) { SetDouble(id, GetDouble(id) + value); }
  void AddFloat(const std::string& id, float value) { SetFloat(id, GetFloat(id) + value); }
  // Keep the highest value.
  void MaxInt(const std::string& id, int value);
  void MaxDouble(const std::string& id, double value);
  void MaxFloat(const std::string& id, float value);

 private:
  template <class T>
  static T Get(const Table<std::string, T>& values, const std::string& id) {
    const T* value = values.Find(id);
    return value ? *value : T{};
  }

  Inject<IStatisticsPersistentDataService> _persistentData;
  Inject<IStatisticsEventsListener> _listener;
  StatisticsSaveModel _values;
};

struct StatisticsInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::economy
