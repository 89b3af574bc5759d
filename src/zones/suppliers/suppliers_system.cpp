/*
 * Keeps one controller per deliverable item and runs the cycle of deliveries over their amounts.
 * An order sets an amount and the request flag; Tick counts down, hands one package per ordered
 * item to the delivery system and then waits for DeliverFinished. Amounts stay as they are after a
 * delivery, so the same order goes out again until it is changed. The limit and the duration come
 * from the yard's zone and are 0 while there is none.
 */
#include "zones/suppliers/suppliers_system.h"

#include <algorithm>

#include "economy/research/investigations_system.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "liveops/ads/videos_system.h"
#include "production/data/production_records.h"
#include "production/production_ports.h"
#include "production/products/products_service.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/globals/globals_system.h"
#include "zones/storage/storage_container.h"
#include "zones/suppliers/suppliers_zone.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

RECORD_FIELDS(SupplierSaveModel, productId, amount)
RECORD_FIELDS(SuppliersSystemSaveModel, remainingTime, hasRequest)

// One supplier

const std::string& SupplierController::Product() const {
  return _data.item;
}

const std::string& SupplierController::RequiredResearch() const {
  return _data.unlockedBy;
}

int SupplierController::MaxAmount() const {
  return _system->GetSupplierMaxAmount();
}

bool SupplierController::IsAvailable() const {
  return (_data.unlockedBy.empty() || _investigations->IsUnlocked(_data.unlockedBy)) &&
         _products->HasAnyRecipeUnlockedWithItemAsIngredient(Product());
}

// All of them

void SuppliersSystem::Initialize() {
  _suppliers.clear();
  for (const auto& [id, supplier] : *_data) {
    if (supplier->item.empty()) continue;
    Log::Info("#SUPPLIERS# Creating supplier for " + supplier->item);
    // Keyed by item, so a later record for the same item replaces the earlier one. The controller
    // holds a reference to its record, which must outlive it.
    _suppliers[supplier->item] = _factory.Create(*supplier);
  }
  _hasRequest = _isDelivering = false;
  _cooldown = 0;
  ResetTimer();
}

void SuppliersSystem::Dispose() {
  _hasRequest = false;
  _suppliers.clear();
}

SuppliersSystem::Suppliers SuppliersSystem::AllSuppliers() const {
  Suppliers suppliers;
  for (const auto& [product, supplier] : _suppliers) suppliers.push_back(supplier.get());
  return suppliers;
}

SuppliersSystem::Suppliers SuppliersSystem::GetAvailableProducts() const {
  Suppliers suppliers = AllSuppliers();
  std::erase_if(suppliers, [](const SupplierController* each) { return !each->IsAvailable(); });
  return suppliers;
}

SupplierController* SuppliersSystem::Find(const std::string& product) const {
  const auto* supplier = _suppliers.Find(product);
  return supplier ? supplier->get() : nullptr;
}

SupplierController* SuppliersSystem::GetSupplier(const std::string& id) const {
  SupplierController* supplier = Find(id);
  if (!supplier) Log::Error("#SUPPLIERS# could not find any supplier with id = " + id);
  return supplier;
}

SuppliersZoneController* SuppliersSystem::Zone() const {
  return _zones->FindFirst<SuppliersZoneController>();
}

int SuppliersSystem::GetSupplierMaxAmount() const {
  return Zone() ? Zone()->GetSupplierMaxAmount() : 0;
}

float SuppliersSystem::Duration() const {
  return Zone() ? Zone()->GetSupplierDuration() : 0;
}

float SuppliersSystem::Progress() const {
  float duration = Duration();
  // With 60 s in all and 15 s left this is 1 - 0.25 = 0.75. The clamp covers a remaining time
  // above the duration, as when the yard has become faster since the timer was set. Without a
  // duration the answer is 1.
  return duration > 0 ? 1 - std::clamp(_remainingTime / duration, 0.0f, 1.0f) : 1;
}

int SuppliersSystem::TotalAmount() const {
  int total = 0;
  for (const auto& [product, supplier] : _suppliers) total += supplier->Amount();
  return total;
}

// Orders

void SuppliersSystem::MakeOrUpdateRequest(const std::string& product, int amount) {
  SupplierController* supplier = Find(product);
  if (!supplier) {
    return Log::Error("#SUPPLIERS# Trying to make a request of an invalid product " + product +
                      ".");
  }
  if (!supplier->IsAvailable()) {
    return Log::Error("#SUPPLIERS# Trying to make a request of an unavailable supplier " + product +
                      ". Still locked.");
  }
  // The inner max keeps the upper bound from falling below the lower one, which std::clamp doesn't
  // allow.
  supplier->SetAmount(std::clamp(amount, 0, std::max(0, GetSupplierMaxAmount())));
  FixAmountRequested(product);
  _hasRequest = TotalAmount() > 0;
  // When the last order is withdrawn the timer goes back to its full length, so a new order
  // doesn't profit from time already waited.
  if (!_hasRequest) ResetTimer();
}

// Takes single units from whichever other supplier has the most at that moment, so large orders
// shrink first and the product just ordered keeps its amount. With a limit of 10, A just set to 6,
// B at 5 and C at 3, the surplus is 4 and B and C both end at 2.
void SuppliersSystem::FixAmountRequested(const std::string& product) {
  for (int surplus = TotalAmount() - GetSupplierMaxAmount(); surplus > 0; --surplus) {
    SupplierController* largest = nullptr;
    for (SupplierController* each : AllSuppliers()) {
      if (each->Product() == product) continue;
      if (each->Amount() > (largest ? largest->Amount() : 0)) largest = each;
    }
    // The others have nothing left to give. A limit below 0 gets here even with all amounts at 0.
    if (!largest) return;
    largest->SetAmount(largest->Amount() - 1);
  }
}

// Deliveries

void SuppliersSystem::Tick(float deltaTime) {
  if (_cooldown > 0) _cooldown -= deltaTime;
  // The countdown stands still while a lorry is under way, but the cooldown above goes on.
  if (_isDelivering) return;
  if (_hasRequest) _remainingTime -= deltaTime;
  if (_remainingTime > 0) return;
  if (_hasRequest) _hasRequest = TrySendLorry();
  // Also reached without orders when the time is 0, as after an Initialize without a yard: the
  // timer is then set again at each tick until there is a duration.
  ResetTimer();
}

bool SuppliersSystem::TrySendLorry() {
  if (TotalAmount() <= 0) return false;  // moving to another city clears the orders
  _isDelivering = true;
  for (const SupplierController* supplier : AllSuppliers()) {
    if (supplier->Amount() > 0) _delivery->AddPackage(supplier->Product(), supplier->Amount());
  }
  return true;
}

void SuppliersSystem::AccelerateSupplier() {
  if (!CanAccelerate() || !_hasRequest || _remainingTime <= 0) return;
  // The lorry leaves at the next Tick, not here. Used during a delivery, this makes the next lorry
  // leave as soon as the current one has finished.
  _remainingTime = 0;
  _cooldown = GetAccelerationCooldown();
}

float SuppliersSystem::GetAccelerationCooldown() const {
  // Only where HasNoAds holds is there a pause between two accelerations; otherwise CanAccelerate
  // stays true.
  return _videos->HasNoAds() ? _globals->GetFloat(VIDEO_PATH_STEP_COOLDOWN) : 0;
}

float SuppliersSystem::GetSuppliersPriceBonus() const {
  return _bonuses->GetGlobalBonus(SUPPLIER_PRICE_BONUS);
}

// Saving

Value SuppliersSystem::GenerateSaveModel() const {
  // The goods of a lorry that hasn't arrived are nowhere else: it sets out anew after a load.
  const float remainingTime = _isDelivering ? 0 : _remainingTime;
  Value saved = ToValue(SuppliersSystemSaveModel{remainingTime, _hasRequest});
  Value suppliers{Value::List()};
  for (const SupplierController* supplier : AllSuppliers()) {
    suppliers.Append(ToValue(SupplierSaveModel{supplier->Product(), supplier->Amount()}));
  }
  // LoadSaveModel reads the same spelling of this key. With another one, the amounts in existing
  // saves would no longer be found.
  saved.Set("supliers", _kept.With(std::move(suppliers)));
  return saved;
}

void SuppliersSystem::LoadSaveModel(const Value& saved) {
  SuppliersSystemSaveModel model{Duration(), false};
  FillFromSaved(saved, model);
  _remainingTime = model.remainingTime;
  _hasRequest = model.hasRequest;
  _kept.Load(saved["supliers"], [this](const std::string&, const Value& record) {
    SupplierSaveModel save;
    FillFromSaved(record, save);
    SupplierController* supplier = Find(save.productId);
    if (supplier) {
      // The bound is a constant because GetSupplierMaxAmount answers 0 while there is no yard,
      // which would wipe the loaded orders.
      supplier->SetAmount(std::clamp(save.amount, 0, StorageContainer::kMostOfAnItem));
    } else {
      Log::Error("#SUPPLIERS# could not find supplier for product with id = " + save.productId);
    }
    return supplier != nullptr;
  });
}

}  // namespace ambervine::zones
