#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/container/inject.h"
#include "liveops/purchases/paid_with_gems.h"
#include "ui/staff/employee_models.h"

namespace ambervine {
class Texts;
}
namespace ambervine::liveops {
class IPurchaseService;
}
namespace ambervine::people {
class IPremiumEmployeesSystem;
}

namespace ambervine::ui {

class EmployeesUIModelService;

struct PremiumOfferModel {
  std::string premiumId;
  EmployeeUIModel person;
  double gemsCost = 0;
  std::string remainingTime;
};

/// The special employee of the day, for gems.
class IPremiumOffer {
 public:
  virtual ~IPremiumOffer() = default;
  /// None when he was hired already.
  virtual std::optional<PremiumOfferModel> Get() const { return std::nullopt; }
  /// One of the actions runs, with the id of who was hired; none when the gems fall short.
  virtual void Hire(const std::string& /*premiumId*/, std::function<void(int)> /*onHired*/,
                    std::function<void()> /*onRefused*/) {}
};

class PremiumOffer final : public IPremiumOffer, public liveops::IPaidWithGems {
 public:
  std::optional<PremiumOfferModel> Get() const override;
  void Hire(const std::string& premiumId, std::function<void(int)> onHired,
            std::function<void()> onRefused) override;
  void GivePaid(const std::string& premiumId) override;

 private:
  Inject<EmployeesUIModelService> _models;
  Inject<Texts> _texts;
  Inject<liveops::IPurchaseService> _purchases;
  Inject<people::IPremiumEmployeesSystem> _premium;
};

}  // namespace ambervine::ui
