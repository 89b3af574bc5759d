/*
 * Picks from the sales in the player's data those worth showing. GetActiveSales first looks at the
 * number of sessions, then at each sale's own time, and last at ShouldShowSale, which weighs the
 * sale's pack against what the store, the managers and the builders report. Nothing is kept
 * between calls, so an answer follows the data of the moment.
 */
#include "liveops/purchases/sales_use_cases.h"

#include <algorithm>

#include "economy/sessions/sessions_system.h"
#include "engine/records/fields.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_static_model.h"
#include "kernel/time/server_time_controller.h"
#include "liveops/purchases/native_in_apps.h"
#include "people/managers/managers_system.h"
#include "shell/data/framework_records.h"
#include "world/builders/builders.h"

namespace ambervine::liveops {

RECORD_FIELDS(SalesSettings, minSessionsToShowSales)

SalesUseCases::Sale SalesUseCases::TryGetSale(const std::string& saleId) const {
  for (const auto& [id, sale] : _playerData->sales) {
    // Compares the sale's own id, not the key of the table, and passes over empty entries. A match
    // of another type comes back as null.
    if (sale && sale->id == saleId) {
      return std::dynamic_pointer_cast<const shell::AmbervineSaleDynamicModel>(sale);
    }
  }
  return nullptr;
}

bool SalesUseCases::ShouldSalesBeVisible() const {
  // With a minimum of 3, a count of 2 hides the sales and 3 shows them.
  return _sessions->GetSessionCount() >= _settings->minSessionsToShowSales;
}

std::vector<SalesUseCases::Sale> SalesUseCases::GetActiveSales() const {
  std::vector<Sale> active;
  if (!ShouldSalesBeVisible()) return active;
  // Read once, so that all sales are judged at the same moment.
  int now = _serverTime->GetServerTimestamp();
  for (const auto& [id, each] : _playerData->sales) {
    auto sale = std::dynamic_pointer_cast<const shell::AmbervineSaleDynamicModel>(each);
    if (sale && sale->IsActive(now) && ShouldShowSale(*sale)) active.push_back(std::move(sale));
  }
  return active;
}

bool SalesUseCases::ShouldShowSale(const shell::AmbervineSaleDynamicModel& sale) const {
  auto pack = Pack(sale.in_app);
  // The pack is tested first because the SKU is read from it; a sale whose pack is unknown stays
  // hidden.
  return pack && !_store->HasPurchased(pack->sku) && !HasAllInAppManagers(sale.in_app) &&
         !HasAllBuilders(sale.in_app);
}

std::shared_ptr<const shell::AmbervineInAppStaticModel> SalesUseCases::Pack(
    const std::string& packId) const {
  const auto* found = _gameData->inApps.Find(packId);
  // `found` points to the stored pointer, so it is checked before it is followed. A pack of
  // another type gives null too.
  return found ? std::dynamic_pointer_cast<const shell::AmbervineInAppStaticModel>(*found)
               : nullptr;
}

bool SalesUseCases::HasAllInAppManagers(const std::string& packId) const {
  auto pack = Pack(packId);
  // all_of is true for an empty list, so without the check for emptiness a pack with no managers
  // would count as owned and its sale would vanish.
  return pack && !pack->managers.empty() &&
         std::ranges::all_of(pack->managers,
                             [this](const std::string& id) { return _managers->HasManager(id); });
}

int SalesUseCases::GetBuildersReward(const shell::AmbervineInAppStaticModel& pack) {
  return pack.GetResourceReward("builder");
}

bool SalesUseCases::GiveBuilders(const std::string& packId) const {
  auto pack = Pack(packId);
  // Only tells whether the pack contains builders; it hands none over.
  return pack && GetBuildersReward(*pack) > 0;
}

bool SalesUseCases::HasAllBuilders(const std::string& packId) const {
  auto pack = Pack(packId);
  int reward = pack ? GetBuildersReward(*pack) : 0;
  // With at most 5 builders and 4 in all, a reward of 1 still fits (5 < 5 is false), while a
  // reward of 2 doesn't (5 < 6). A pack without builders gives false.
  return reward > 0 && _builders->MaxBuilders() < _builders->TotalBuildersCount() + reward;
}

}  // namespace ambervine::liveops
