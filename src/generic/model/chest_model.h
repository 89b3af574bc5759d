#pragma once

#include "generic/model/model.h"
#include "kernel/data/records/shop_records.h"

namespace ambervine::generic {

/// One of the player's chests, or a free one.
class ChestModel final : public TemplateModel<kernel::ChestStaticModel, kernel::ChestDynamicModel> {
 public:
  using TemplateModel::TemplateModel;
};

}  // namespace ambervine::generic
