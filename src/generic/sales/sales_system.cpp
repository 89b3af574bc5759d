/*
 * Registers the sales of the player's data and takes a purchase through two stages: the device's
 * store charges the player, then a server call delivers the pack and the store's purchase is
 * completed. Purchases have their own `_purchases`, so a running refresh doesn't block buying.
 * Successful replies of both kinds go through `TakeSales`, which rebuilds the warehouse. Failures
 * past the first check of `Purchase` meet in `Fail`, which records the error, reports it and calls
 * back.
 */
#include "generic/sales/sales_system.h"

#include <algorithm>

#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "engine/base/if_there.h"
#include "engine/records/json.h"
#include "engine/storage/preferences.h"
#include "generic/model/fill_warehouse.h"
#include "generic/model/sale.h"
#include "generic/sales/funnel_system.h"
#include "kernel/boot/restart_manager.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/server/call_factory.h"
#include "kernel/settings/device.h"
#include "kernel/user/user_model.h"
#include "liveops/purchases/native_in_apps.h"
#include "liveops/purchases/shop_calls.h"

namespace ambervine::generic {

using core::DesignEvent, core::ErrorEvent, core::ResourceEvent;
using liveops::CallPurchaseSale, liveops::CallRefreshSales, liveops::PURCHASE_RESULT;

// Which sales there are

void SalesSystem::RefreshWarehouses() {
  _sales->Clear();
  FillWarehouse(*_sales, _playerData->sales, [this](const auto& record) {
    AssignSale(record->id);
    return std::make_shared<Sale>(record);
  });
}

// Runs for a record as it is registered. The last id reported stays in the preferences, so a
// refresh that brings the same single sale again sends no second event.
void SalesSystem::AssignSale(const std::string& id) {
  constexpr const char* kCurrentSale = "CURRENT_SALE";
  if (_preferences->GetText(kCurrentSale) == id) return;
  _analytics->SendEvent(DesignEvent(id, {}, {"Sales", "Assigned"}));
  _preferences->SetText(kCurrentSale, id);
}

void SalesSystem::TakeSales(bool areNone) {
  if (areNone) _playerData->sales.clear();
  RefreshWarehouses();
}

void SalesSystem::Refresh(Action onSuccess, Action onFailure) {
  _calls.Send<CallRefreshSales>(
      nullptr,
      [this, onSuccess = std::move(onSuccess)](CallRefreshSales& reply) {
        _lastServerErrorCode = reply.errorCode;
        TakeSales(reply.noSales);
        if (onSuccess) onSuccess();
      },
      [this, onFailure = std::move(onFailure)](const kernel::CallBase& failed) {
        _lastServerErrorCode = failed.errorCode;
        if (onFailure) onFailure();
      });
}

// Buying

void SalesSystem::Purchase(const std::string& id, OnPurchase onSuccess, Action onFailure) {
  SalePtr sale = _sales->Find(id);
  // The store never answers a second purchase.
  if (!sale || _purchases.IsWaiting() ||
      _store->lastPurchaseResult() == PURCHASE_RESULT::IN_PROCESS) {
    // Turned away before any state is touched, so `LastOperationError` still tells of the earlier
    // purchase, and no analytics event goes out.
    if (onFailure) onFailure();
    return;
  }
  _lastError = EError::NONE;
  _lastServerErrorCode = 0;
  if (!sale->InApp) return Fail(*sale, EError::NATIVE_ERROR, onFailure);
  const std::string& sku = sale->InApp->sku;
  // The store lists this pack as paid, as when an earlier request to the server failed before
  // `CompletePurchase`. Going straight to the server avoids a second charge.
  if (std::ranges::count(_store->PaidPurchases(), sku) > 0) {
    return RequestPurchase(sale, std::move(onSuccess), std::move(onFailure));
  }
  // The check stays off until the store answers, and comes back on whatever the result.
  if (_restarts) _restarts->SetInactivityCheckDisabled(true);
  _store->Purchase(sku, IfThere(this, [=, this](PURCHASE_RESULT result) {
                     if (_restarts) _restarts->SetInactivityCheckDisabled(false);
                     if (result == PURCHASE_RESULT::SUCCESS)
                       return RequestPurchase(sale, onSuccess, onFailure);
                     bool isCancelled = result == PURCHASE_RESULT::CANCEL;
                     Fail(*sale, isCancelled ? EError::NATIVE_CANCELED : EError::NATIVE_ERROR,
                          onFailure);
                   }));
}

// Asks the server for a pack that the store has been paid for. The reply lambdas hold the sale by
// shared pointer, because `TakeSales` clears the warehouse before `SendPurchased` reads the sale.
void SalesSystem::RequestPurchase(const SalePtr& sale, OnPurchase onSuccess, Action onFailure) {
  _purchases.Send<CallPurchaseSale>(
      [&](auto& call) {
        liveops::NativeInApp product = ProductOf(*sale);
        call.saleId(sale->GetId());
        call.inApp(sale->InApp->id);
        call.Idfa(_device->AdvertisingId());
        call.Quantity(ToJson(product.priceValue));
        call.QuantityStrign(product.price);
        call.CurrencyCode(product.currencyCode);
        call.PackName(sale->InApp->id);
      },
      [=, this](CallPurchaseSale& reply) {
        // Completed only on the server's reply: after a failed call the purchase stays open, and
        // the next `Purchase` can ask for the pack without charging again.
        _store->CompletePurchase(sale->InApp->sku);
        TakeSales(reply.noSales);
        _lastError = EError::NONE;
        SendPurchased(*sale);
        if (onSuccess) onSuccess(reply);
      },
      [=, this](const kernel::CallBase& failed) {
        _lastServerErrorCode = failed.errorCode;
        Fail(*sale, EError::SERVER_ERROR, onFailure);
      });
}

void SalesSystem::Fail(const Sale& sale, EError error, const Action& onFailure) {
  // Set before `SendFailed`, which picks its event by `_lastError`, and before the call-back,
  // which may read it.
  _lastError = error;
  SendFailed(sale);
  if (onFailure) onFailure();
}

// What is told of it

liveops::NativeInApp SalesSystem::ProductOf(const Sale& sale) const {
  const auto& products = _store->nativeInApps();
  auto found = products.find(sale.InApp->sku);
  // A pack that the store doesn't list gives a default product, so the call and the event still go
  // out.
  return found == products.end() ? liveops::NativeInApp() : found->second;
}

void SalesSystem::SendPurchased(const Sale& sale) const {
  // Needs a sale with a pack; `Purchase` has turned away the others.
  const kernel::InAppStaticModel& pack = *sale.InApp;
  liveops::NativeInApp product = ProductOf(sale);
  _analytics->SendEvent(core::BusinessEvent(pack.code, pack.id, product.priceValue, product.price,
                                            product.currencyCode, "SALE"));
  _analytics->SendEvent(DesignEvent(sale.GetId(), {}, {"Sales", _funnel->FunnelId(), "Purchased"}));
  for (int i = 0; i < pack.GetResourcesCount(); ++i) {
    _analytics->SendEvent(ResourceEvent(ResourceEvent::EType::Addition, pack.code, pack.id,
                                        static_cast<float>(pack.GetResourceAmount(i)),
                                        pack.GetResourceType(i)));
  }
}

// A cancel in the store goes out as a design event, not as an error. Of the rest, SERVER_ERROR has
// the severity Error, and NATIVE_ERROR only Info.
void SalesSystem::SendFailed(const Sale& sale) const {
  if (_lastError == EError::NATIVE_CANCELED) {
    _analytics->SendEvent(DesignEvent(sale.GetId(), {}, {"Sales", "Canceled"}));
    if (_user->funnel < 0) return;
    _analytics->SendEvent(
        DesignEvent(sale.GetId(), {}, {"Sales", _funnel->FunnelId(), "Canceled"}));
    return;
  }
  bool isOfServer = _lastError == EError::SERVER_ERROR;
  std::string name(NameOf(_lastError));
  _analytics->SendEvent(ErrorEvent(
      "SALE_ERROR_" + name, isOfServer ? ErrorEvent::ESeverity::Error : ErrorEvent::ESeverity::Info,
      "Failed to purchase sale with error " + name));
}

void DISalesInstaller::InstallBindings(Container& container) const {
  container.Single<SalesSystem>();
  kernel::BindCalls<CallPurchaseSale, CallRefreshSales>(container);
}

}  // namespace ambervine::generic
