/*
 * Turns the current premium employee into an offer for the hire menu and sells him for gems. Get
 * and Hire both ask the premium system anew, so an offer shown earlier is checked again when it is
 * bought. GivePaid hands him over without spending gems here.
 */
#include "ui/hiring/premium_offer.h"

#include <utility>

#include "core/formatting/short_time.h"
#include "engine/base/log.h"
#include "liveops/purchases/purchase_service.h"
#include "people/data/people_records.h"
#include "people/premium/premium_employees_system.h"
#include "ui/staff/employees_ui_model_service.h"

namespace ambervine::ui {

std::optional<PremiumOfferModel> PremiumOffer::Get() const {
  const people::PremiumEmployeeModel* offer = _premium->PremiumEmployee();
  // Somebody already hired counts as no offer, so his card disappears at the next Refresh.
  if (!offer || _premium->IsPremiumEmployeeHired(offer->staticModel->id)) return std::nullopt;
  return PremiumOfferModel{.premiumId = offer->staticModel->id,
                           .person = _models->ToModel(offer->employee.Get()),
                           .gemsCost = static_cast<double>(offer->staticModel->gemsCost),
                           .remainingTime = core::ShortTime(*_texts, _premium->RemainingTime())};
}

void PremiumOffer::Hire(const std::string& premiumId, std::function<void(int)> onHired,
                        std::function<void()> onRefused) {
  const people::PremiumEmployeeModel* offer = _premium->PremiumEmployee();
  if (!offer || _premium->IsPremiumEmployeeHired(premiumId)) {
    Log::Warning("#SHOP# could not purchase premium employee");
    return onRefused();
  }
  // The offer may have changed while its card was open; without this check the price of one
  // employee would be charged for another.
  if (offer->staticModel->id != premiumId) {
    Log::Warning("#SHOP# requested premium employee was not the current one");
    return onRefused();
  }
  // The hiring sits in the callback, so it happens only once the gems are spent. The callback owns
  // its copies of the id and of onHired and can outlive this call.
  _purchases->TryToSpendGems(offer->staticModel->gemsCost, "PremiumEmployee", premiumId,
                             [this, premiumId, onHired = std::move(onHired)] {
                               int id = _premium->HirePremiumEmployee(premiumId);
                               // A negative id means nobody was hired, and onHired is not called.
                               if (id >= 0) onHired(id);
                             });
}

void PremiumOffer::GivePaid(const std::string& premiumId) {
  // The check keeps a repeated call from hiring the same employee twice.
  if (!_premium->IsPremiumEmployeeHired(premiumId)) _premium->HirePremiumEmployee(premiumId);
}

}  // namespace ambervine::ui
