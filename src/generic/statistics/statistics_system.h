#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/container/container.h"
#include "engine/records/record.h"
#include "generic/model/model.h"
#include "kernel/data/data_warehouse.h"
#include "kernel/data/records/game_records.h"

namespace ambervine::kernel {
class GameDynamicModel;
}

namespace ambervine::generic {

/// A number and a message that the server keeps of the player. It has nothing to do with the
/// statistics of the save.
class Statistic final : public RecordModel<kernel::StatisticsDynamicModel> {
 public:
  explicit Statistic(std::shared_ptr<kernel::StatisticsDynamicModel> data)
      : RecordModel(std::move(data)), _id(Data().id) {}
  /// Its own: the server's record keeps its name.
  std::string GetId() const override { return _id; }
  void SetId(const std::string& id) override { _id = id; }

 private:
  std::string _id;
};

/// `content/template/settings/statistics.json`: what the game's designers expect of the server.
struct StatisticsSettings {
  std::vector<std::string> keys;  // ids of statistics
};
RECORD(StatisticsSettings);

/// Reads what the last login brought. What is added here reaches neither the server nor the save.
class StatisticsSystem final {
 public:
  /// A negative amount adds nothing. Throws `std::invalid_argument` for an unknown id.
  void AddProgress(const std::string& id, int amount);
  int GetProgressValue(const std::string& id, int defaultValue) const;
  /// The message as it is, also an empty one.
  std::string GetProgressMessage(const std::string& id, const std::string& defaultValue) const;
  std::string GetProgressValueAsString(const std::string& id,
                                       const std::string& defaultValue) const {
    return GetProgressMessage(id, defaultValue);
  }

 private:
  std::shared_ptr<Statistic> FindStatistic(const std::string& id) const;

  Inject<kernel::IWarehouse<Statistic>> _statistics;  // comes before the player's data
  Inject<kernel::GameDynamicModel> _playerData;
};

struct DIStatisticsSystemInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::generic
