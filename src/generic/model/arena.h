#pragma once

#include "generic/model/model.h"
#include "kernel/data/records/game_records.h"

namespace ambervine::generic {

/// A band of elo points, with a prize for each victory.
class Arena final : public RecordModel<kernel::ArenaStaticModel> {
 public:
  using RecordModel::RecordModel;
  const kernel::ArenaStaticModel& Template() const { return Data(); }
  int MinElo() const { return Data().min_elo; }
  int MaxElo() const { return Data().max_elo; }
  const std::string& GachaOnWinId() const { return Data().gacha_on_win; }
};

}  // namespace ambervine::generic
