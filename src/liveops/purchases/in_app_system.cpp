/*
 * Leads a purchase from the payment at the device's store to the server call that gives the pack,
 * and then back to the store to complete it. Purchase asks the store to take the money and
 * RequestInApp sends the call; its success runs Complete, the analytics and the caller's
 * call-back. FinishPurchases and OnGiven enter the same path later, for payments left over and for
 * late answers. They share two sets of SKUs: one keeps a payment from being reported again, the
 * other remembers what was given before the store listed its payment.
 */
#include "liveops/purchases/in_app_system.h"

#include <algorithm>
#include <utility>

#include "core/analytics/analytics_provider.h"
#include "core/analytics/events.h"
#include "engine/base/log.h"
#include "engine/records/json.h"
#include "engine/storage/preferences.h"
#include "kernel/boot/restart_manager.h"
#include "kernel/data/game_static_model.h"
#include "kernel/settings/device.h"
#include "liveops/purchases/purchase_notes.h"
#include "liveops/purchases/shop_calls.h"

namespace ambervine::liveops {

namespace {

/// Under this and the SKU: the pack that the player pays for.
constexpr const char* kPaidPack = "PaidPack_";

// Success is handled before this is called, so what falls through to the call error is a plain
// failure.
int ToCallResult(PURCHASE_RESULT result) {
  if (result == PURCHASE_RESULT::CANCEL) return InAppSystem::CANCELLED;
  if (result == PURCHASE_RESULT::PURCHASING_UNAVAILABLE) return InAppSystem::PURCHASING_UNAVAILABLE;
  return kernel::CallBase::RESULT_CALL_ERROR;
}

}  // namespace

void InAppSystem::Purchase(Pack pack, const std::string& context, OnPurchaseEnds onEnds) {
  // The ignored caller hears nothing: its onEnds isn't called.
  if (_result == PURCHASE_RESULT::IN_PROCESS) return;
  _pack = pack;
  if (!_store->areNativeInAppsLoaded()) {
    // End comes before onEnds here and below, so that the call-back sees the final result and can
    // start another purchase at once.
    End(PURCHASE_RESULT::ERROR);
    return onEnds(kernel::CallBase::RESULT_CALL_ERROR, {});
  }
  _result = PURCHASE_RESULT::IN_PROCESS;
  // Stays off while the player is busy with the store. End turns it on again, so each way out of a
  // running purchase has to pass through End; otherwise the result would also stay IN_PROCESS and
  // block later purchases.
  if (_restarts) _restarts->SetInactivityCheckDisabled(true);
  // Holds copies of the pack, context and call-back, because the store may answer after Purchase
  // has returned.
  auto report = [=, this] {
    RequestInApp(pack, context, [this, onEnds](int result, const Prizes& prizes) {
      bool isGiven = result == kernel::CallBase::RESULT_OK;
      End(isGiven ? PURCHASE_RESULT::SUCCESS : PURCHASE_RESULT::ERROR);
      onEnds(result, prizes);
    });
  };
  // The server may have failed to give it; nobody pays for that again.
  if (std::ranges::count(_store->PaidPurchases(), pack->sku) > 0) return report();
  NativeInApp product = ProductOf(*pack);
  _analytics->SendEvent(
      core::CheckoutInitiatedEvent(pack->code, pack->id, product.priceValue, product.currencyCode));
  // Several packs may share a SKU, and the store knows only the SKU. Noted before paying, the id
  // lets PaidPack find the pack that was chosen.
  _preferences->SetText(kPaidPack + pack->sku, pack->id);
  _store->Purchase(pack->sku, [=, this](PURCHASE_RESULT result) {
    if (result == PURCHASE_RESULT::SUCCESS) return report();
    End(result);
    onEnds(ToCallResult(result), {});
  });
}

void InAppSystem::End(PURCHASE_RESULT result) {
  if (_restarts) _restarts->SetInactivityCheckDisabled(false);
  _result = result;
}

// For a product that isn't listed the price is 0 and the texts are empty; the request and the
// analytics then carry those values.
NativeInApp InAppSystem::ProductOf(const kernel::InAppStaticModel& pack) const {
  auto found = _store->nativeInApps().find(pack.sku);
  return found == _store->nativeInApps().end() ? NativeInApp() : found->second;
}

void InAppSystem::RequestInApp(const Pack& pack, const std::string& context,
                               OnPurchaseEnds onEnds) {
  // Marked before sending, so that FinishPurchases skips this payment while the answer is awaited.
  // A failure leaves the mark; Complete removes it.
  _reported.insert(pack->sku);
  std::string requestId = _notes->Write(kPaidType, pack->id);
  // The first lambda refers to locals and may run only during this call. The two for the answer
  // hold copies, as they can run later.
  _calls.Send<CallInApp>(
      [&](auto& call) {
        call.requestId = requestId;
        NativeInApp product = ProductOf(*pack);
        call.inApp(pack->id);
        call.Idfa(_device->AdvertisingId());
        call.Quantity(ToJson(product.priceValue));
        call.QuantityStrign(product.price);
        call.CurrencyCode(product.currencyCode);
        call.PackName(pack->id);
      },
      [=, this](CallInApp& reply) {
        Complete(pack->sku);
        SendPurchased(*pack, context);
        // Noted before onEnds, so that a save made in the call-back already names this request as
        // received.
        _notes->Receive(requestId);
        onEnds(reply.result, reply.prizes);
      },
      [=, this](const kernel::CallBase& failed) {
        _notes->OnFailed(requestId, failed);
        onEnds(failed.result, {});
      });
}

// Forgetting the SKU in _reported lets a later payment for the same product be handled anew.
void InAppSystem::Complete(const std::string& sku) {
  _store->CompletePurchase(sku);
  _reported.erase(sku);
  _preferences->Delete(kPaidPack + sku);
}

void InAppSystem::SendPurchased(const kernel::InAppStaticModel& pack,
                                const std::string& context) const {
  NativeInApp product = ProductOf(pack);
  _analytics->SendEvent(core::DesignEvent(pack.id, {}, {context, "InApp"}));
  _analytics->SendEvent(core::BusinessEvent(pack.code, pack.id, product.priceValue, product.price,
                                            product.currencyCode, context));
  for (int i = 0; i < pack.GetResourcesCount(); ++i) {
    std::string resource = pack.GetResourceType(i);
    int amount = pack.GetResourceAmount(i);
    // A slot without a positive amount or a real resource name is no gift: of 50 "gems" and 0 "-",
    // only the gems are reported.
    if (amount <= 0 || resource.empty() || resource == "-") continue;
    _analytics->SendEvent(core::ResourceEvent(core::ResourceEvent::EType::Addition, context,
                                              pack.id, static_cast<float>(amount), resource));
  }
}

// What is left of the last time

InAppSystem::Pack InAppSystem::PaidPack(const std::string& sku) const {
  std::string chosen = _preferences->GetText(kPaidPack + sku);
  Pack found;
  for (const auto& [id, pack] : _gameData->inApps) {
    // The first pack with the SKU serves as a fallback, and the noted one replaces it. If a and b
    // share the SKU and b was noted, a is taken first and then b; without a note it stays a.
    if (pack && pack->sku == sku && (!found || id == chosen)) found = pack;
  }
  return found;
}

void InAppSystem::FinishPurchases(const std::function<void(const Pack&, const Prizes&)>& onGiven) {
  for (const std::string& sku : _store->PaidPurchases()) {
    // The server gave this pack before the store listed its payment, so the store only needs to
    // hear of it. Another request would ask for the pack twice.
    if (_given.erase(sku) > 0) {
      Complete(sku);
      continue;
    }
    // Insertion fails for a SKU that was already reported. It also happens before the pack is
    // looked up, so an unknown pack is logged once and not at each call.
    if (!_reported.insert(sku).second) continue;
    Pack pack = PaidPack(sku);
    if (!pack) {
      Log::Error("No pack is known for " + sku + ", which was paid for");
      continue;
    }
    RequestInApp(pack, "restored", [pack, onGiven](int result, const Prizes& prizes) {
      if (result == kernel::CallBase::RESULT_OK) onGiven(pack, prizes);
    });
  }
}

InAppSystem::Pack InAppSystem::OnGiven(const std::string& packId) {
  Pack pack = _gameData->GetInApp(packId);
  if (!pack) return nullptr;
  auto paid = _store->PaidPurchases();
  // Without a listed payment, the Complete below may come too early for the store. FinishPurchases
  // repeats it once the payment shows up.
  if (std::ranges::count(paid, pack->sku) == 0) _given.insert(pack->sku);
  Complete(pack->sku);
  return pack;
}

}  // namespace ambervine::liveops
