#pragma once

#include "generic/model/model.h"
#include "kernel/data/records/game_records.h"

namespace ambervine::generic {

/// How far the player has come with something, as the server keeps it.
class Progress final : public RecordModel<kernel::ProgressDynamicModel> {
 public:
  using RecordModel::RecordModel;
};

}  // namespace ambervine::generic
