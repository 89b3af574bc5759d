#pragma once

#include <memory>
#include <string>

#include "engine/container/container.h"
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
  using RecordModel::RecordModel;
};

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
