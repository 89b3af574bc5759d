#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/factory.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"
#include "shell/templates/template_collection_loader.h"
#include "zones/game/zone_save_models.h"

namespace ambervine {
class Random;
}

namespace ambervine::zones {

// Products that lie on a counter, for clients to reserve and take. No counter has displays yet but
// those of the developers' panel "Displays".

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

/// What lies on a display: a template of "looks/display" for each category.
class ProductDisplayView final : public Component {
 public:
  void ShowProduct(const std::string& categoryId);
  void HideProduct();
  void Show() { Object().SetActive(true); }
  void Hide() { Object().SetActive(false); }

 private:
  Factory<shell::TemplateCollectionLoader> _loaders;
  std::unique_ptr<shell::TemplateCollectionLoader> _loader;
};

/// One product, and who has reserved how much of it. What can't be done is reported, changes
/// nothing and returns no product.
class CounterProductDisplay {
 public:
  using Product = std::shared_ptr<const CounterProductModel>;

  /// It shows the product from now on.
  void BindView(Ref<ProductDisplayView> view);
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

  void RefreshView() const;

 private:
  Product _product;
  Ref<ProductDisplayView> _view;  // may be none
  int _totalAmount = 0;
  Table<int, int> _reservations;  // amounts by client
};

/// The displays of a counter.
class CounterProductsDisplays {
 public:
  std::vector<CounterProductDisplay> displaySlots;

  /// A further one, which is empty.
  CounterProductDisplay& CreateDisplay() { return displaySlots.emplace_back(); }
  /// Refused when there is none.
  void AssignProductToFirstEmptySlot(CounterProductDisplay::Product product, int amount);
  void RefreshDisplays() const;
  bool HasFreeSlots() const;
  CounterProductDisplay* FindDisplay(const std::string& productId);
  void CancelReservations(int clientId);
  std::vector<CounterProductDisplaySaveModel> GenerateSaveModel() const;
};

}  // namespace ambervine::zones
