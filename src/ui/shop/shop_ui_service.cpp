/*
 * Starts the shop's purchases and answers which packs may be offered. Purchases and spins go on to
 * the purchase service with the caller's callbacks, the one for errors wrapped by TellOfError, so
 * that the player sees the connection error before the caller reacts. The questions about packs
 * look them up by id and weigh them against what the player already has.
 */
#include "ui/shop/shop_ui_service.h"

#include <algorithm>
#include <utility>

#include "kernel/data/game_static_model.h"
#include "kernel/server/error_codes.h"
#include "liveops/ads/videos_system.h"
#include "liveops/purchases/native_in_apps.h"
#include "liveops/purchases/purchase_service.h"
#include "liveops/purchases/sales_use_cases.h"
#include "people/managers/managers_system.h"
#include "shell/data/framework_records.h"

namespace ambervine::ui {

namespace {

/// How many new managers a pack must bring to be offered.
constexpr std::pair<std::string_view, int> PACK_MANAGERS_TO_SHOW[] = {
    {"starter_pack", 1}, {"manager_pack", 2}, {"pro_pack", 2}, {"master_pack", 4}};

}  // namespace

IShopUIService::Action ShopUIService::TellOfError(Action onError) const {
  // The service may be gone when the answer comes, so self is tested before use. The caller's
  // onError runs in either case.
  return [self = Ref(this), onError = std::move(onError)] {
    if (self) self->_screens->ShowConnectionError(kernel::ErrorCodes::ConnectionError);
    if (onError) onError();
  };
}

void ShopUIService::PurchaseInGame(const std::string& packId, const std::string& context,
                                   Action onSuccess, Action onError, Action onCancel) {
  _purchases->PurchaseInGame({packId, context}, std::move(onSuccess),
                             TellOfError(std::move(onError)), std::move(onCancel));
}

void ShopUIService::PurchaseInApp(const std::string& packId, const std::string& context,
                                  Action onSuccess, Action onError, Action onCancel) {
  _purchases->PurchaseInApp({packId, context}, std::move(onSuccess),
                            TellOfError(std::move(onError)), std::move(onCancel));
}

void ShopUIService::PurchaseSale(const std::string& saleId, const std::string& context,
                                 Action onSuccess, Action onError, Action onCancel) {
  auto sale = _sales->TryGetSale(saleId);
  if (sale) {
    // onError is passed on unwrapped, since PurchaseInApp wraps it; wrapping it here too would
    // show the error twice.
    PurchaseInApp(sale->in_app, context, std::move(onSuccess), std::move(onError),
                  std::move(onCancel));
  } else if (onError) {
    // An unknown sale never reaches the purchase service, so the caller hears of it without an
    // error screen.
    onError();
  }
}

void ShopUIService::LaunchSpin(const std::string& spinId, Action onSuccess, Action onError) {
  _purchases->LaunchSpin(spinId, std::move(onSuccess), TellOfError(std::move(onError)));
}

// What may be offered

bool ShopUIService::IsInAppAvailable(const std::string& packId) const {
  auto pack = _sales->Pack(packId);
  // Too few new managers rule a pack out first; the ads only matter for kNoAdsPack.
  if (pack && !CheckPackMinManagersAreAvailable(*pack)) return false;
  return packId != kNoAdsPack || _videos->HasNoAdsVisible();
}

bool ShopUIService::CheckPackMinManagersAreAvailable(
    const shell::AmbervineInAppStaticModel& pack) const {
  const auto* least =
      std::ranges::find(PACK_MANAGERS_TO_SHOW, pack.id, &std::pair<std::string_view, int>::first);
  // Packs that aren't in the table, or bring no managers, have no minimum. For manager_pack it is
  // 2: if the player lacks just one of its managers, the count is 1 and the pack isn't offered.
  if (least == std::end(PACK_MANAGERS_TO_SHOW) || pack.managers.empty()) return true;
  return std::ranges::count_if(pack.managers, [this](const std::string& id) {
           return !_managers->HasManager(id);
         }) >= least->second;
}

bool ShopUIService::HasPurchased(const std::string& packId) const {
  auto pack = _sales->Pack(packId);
  return pack && _store->HasPurchased(pack->sku);
}

bool ShopUIService::HasAllInAppContent(const std::string& packId) const {
  auto pack = _sales->Pack(packId);
  // Managers and builders must both be complete. A kind that the pack doesn't bring counts as
  // complete, so a pack of gems alone gives true.
  if (pack && !pack->managers.empty() && !_sales->HasAllInAppManagers(packId)) return false;
  return !_sales->GiveBuilders(packId) || _sales->HasAllBuilders(packId);
}

void ShopUIService::RestorePurchases() {
  for (const auto& [id, row] : _gameData->inApps) {
    // HasPurchased is true only for a pack that _sales knows, which is why the result of Pack(id)
    // is used below without a test.
    if (!HasPurchased(id)) continue;
    for (const std::string& manager : _sales->Pack(id)->managers) _managers->HireManager(manager);
  }
}

}  // namespace ambervine::ui
