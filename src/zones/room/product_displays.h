#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "zones/game/zone_save_models.h"

namespace ambervine {
class Random;
}

namespace ambervine::zones {

// Products that lie on a counter, for clients to reserve and take. No counter has displays yet.

struct CounterProductModel {
  std::string id;
  std::string itemId;
  std::string categoryId;  // how it looks
  double sellCost = 0;
  float demand = 0;  // the chance that a client wants it, from 0 to 1
};

struct CounterProductSaveModel {
  std::string id;
  std::string itemId;
  int amount = 0;
  std::string categoryId;
  float demand = 0;
  double sellCost = 0;
};
RECORD(CounterProductSaveModel);

struct CounterProductDisplaySaveModel {
  std::shared_ptr<CounterProductSaveModel> product;  // none for an empty display
};
RECORD(CounterProductDisplaySaveModel);

struct CounterZoneSaveModel : EmployeeZoneSaveModel {
  std::vector<CounterProductDisplaySaveModel> displays;
};
RECORD(CounterZoneSaveModel);

/// One product, and who has reserved how much of it. What can't be done is reported, changes
/// nothing and returns no product.
class CounterProductDisplay {
 public:
  using Product = std::shared_ptr<const CounterProductModel>;

  const Product& GetProduct() const { return _product; }
  bool HasProduct() const { return _product != nullptr; }
  int TotalAmount() const { return _totalAmount; }
  int GetReservationsAmount() const;
  int AvailableAmount() const { return _totalAmount - GetReservationsAmount(); }

  void SetProduct(Product product, int amount);
  /// In addition to what the client has reserved already.
  Product Reserve(int clientId, int amount);
  void CancelReservation(int clientId) { _reservations.erase(clientId); }
  /// The client takes what he reserved; the last unit leaves the display empty.
  Product TakeAll(int clientId);
  /// Whether a client wants the product now.
  bool RollDemand(Random& random) const;

  CounterProductDisplaySaveModel GenerateSaveModel() const;
  void LoadSaveModel(const CounterProductDisplaySaveModel& saved);

 private:
  Product _product;
  int _totalAmount = 0;
  Table<int, int> _reservations;  // amounts by client
};

/// The displays of a counter.
class CounterProductsDisplays {
 public:
  std::vector<CounterProductDisplay> displaySlots;

  bool HasFreeSlots() const;
  CounterProductDisplay* FindDisplay(const std::string& productId);
  void CancelReservations(int clientId);
  std::vector<CounterProductDisplaySaveModel> GenerateSaveModel() const;
};

}  // namespace ambervine::zones
