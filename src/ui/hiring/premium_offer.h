#pragma once

#include <functional>
#include <optional>
#include <string>

#include "ui/staff/employee_models.h"

namespace ambervine::ui {

struct PremiumOfferModel {
  std::string premiumId;
  EmployeeUIModel person;
  double gemsCost = 0;
  std::string remainingTime;
};

/// The special employee of the day, whom the shop sells. Without a shop there is none.
class IPremiumOffer {
 public:
  virtual ~IPremiumOffer() = default;
  /// None when he was hired already.
  virtual std::optional<PremiumOfferModel> Get() const { return std::nullopt; }
  /// One of the actions runs, with the id of who was hired; none when the gems fall short.
  virtual void Hire(const std::string& /*premiumId*/, std::function<void(int)> /*onHired*/,
                    std::function<void()> /*onRefused*/) {}
};

}  // namespace ambervine::ui
