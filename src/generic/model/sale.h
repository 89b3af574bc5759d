#pragma once

#include "generic/model/model.h"
#include "kernel/data/records/shop_records.h"

namespace ambervine::generic {

/// A pack that the player can buy for a while.
class Sale final : public RecordModel<kernel::SaleDynamicModel> {
 public:
  using RecordModel::RecordModel;

  /// Null until the registry has found it, and for a sale without a pack.
  std::shared_ptr<kernel::InAppStaticModel> InApp;
  const std::string& InAppId() const { return Data().in_app; }
  // Unix seconds.
  int StartTime() const { return Data().start_time; }
  int EndTime() const { return Data().end_time; }
  float Price() const { return InApp ? static_cast<float>(InApp->pseudoprice) : 0; }
  bool IsWarehouseFilled(const std::string& resourceId) const {
    return InApp && InApp->IsWarehouseFilled(resourceId);
  }
};

}  // namespace ambervine::generic
