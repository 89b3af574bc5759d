/*
 * Keeps the stock of products on a counter's displays and the units that clients have reserved. A
 * reservation lowers the available amount but not the total; the total falls when the client takes
 * his units, and at zero the display becomes empty. The view is optional and is refreshed when the
 * product appears or goes. Saves hold the product and its total, without the reservations.
 */
#include "zones/room/product_displays.h"

#include <algorithm>
#include <utility>

#include "core/text/string_extensions.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/records/fields.h"

namespace ambervine::zones {

RECORD_FIELDS(CounterProductSaveModel, id, itemId, amount, categoryId, demand, sellCost)
RECORD_FIELDS(CounterProductDisplaySaveModel, product)

RECORD_DESCRIPTION(CounterZoneSaveModel) {
  record.Name("CounterZoneSaveModel, Brenvale.Ambervine.Domains.Room.Common")
      .DerivesFrom<EmployeeZoneSaveModel>();
  ADD_RECORD_FIELDS(CounterZoneSaveModel, displays)
}

namespace {

// Gives Reserve and TakeAll their one way to fail: the reason is logged and the caller gets a null
// product.
CounterProductDisplay::Product Refuse(const std::string& reason) {
  Log::Error("#COUNTER# " + reason);
  return nullptr;
}

}  // namespace

// What is seen

void ProductDisplayView::ShowProduct(const std::string& categoryId) {
  // The loader is created with the first product, so HideProduct has nothing to unload before
  // that.
  if (!_loader) _loader = _loaders.Create("looks", "display", Object());
  // Templates are looked up in lower case: "Drinks" loads "drinks".
  _loader->Load(core::StringExtensions::ToLower(categoryId));
}

void ProductDisplayView::HideProduct() {
  if (_loader) _loader->Unload();
}

void CounterProductDisplay::BindView(Ref<ProductDisplayView> view) {
  _view = std::move(view);
  // A view bound after the product was set shows it at once.
  RefreshView();
}

void CounterProductDisplay::RefreshView() const {
  if (!_view) return;
  if (_product) {
    _view->ShowProduct(_product->categoryId);
  } else {
    _view->HideProduct();
  }
}

// One display

int CounterProductDisplay::GetReservationsAmount() const {
  int sum = 0;
  // Reservations of 2 and 3 units give 5, which leaves 3 available out of a total of 8.
  for (const auto& [clientId, amount] : _reservations) sum += amount;
  return sum;
}

void CounterProductDisplay::SetProduct(Product product, int amount) {
  if (!product) return Log::Error("#COUNTER# provided product cant be null");
  if (_product) return Log::Error("#COUNTER# there is already an active product in this slot");
  _product = std::move(product);
  _totalAmount = amount;
  // Reservations count units of one particular product and must not pass to the next.
  _reservations.clear();
  RefreshView();
}

CounterProductDisplay::Product CounterProductDisplay::Reserve(int clientId, int amount) {
  if (!_product) return Refuse("cant reserve product because there is no product available");
  // Compared with what is still unreserved: with 5 units and 3 reserved, a request for 2 passes
  // and one for 3 is refused.
  if (AvailableAmount() < amount) {
    return Refuse("product amount not enough, expected " + std::to_string(amount));
  }
  _reservations[clientId] += amount;
  return _product;
}

CounterProductDisplay::Product CounterProductDisplay::TakeAll(int clientId) {
  if (!_product) return Refuse("could not take one because there is no product");
  const int* reservation = _reservations.Find(clientId);
  if (!reservation) {
    return Refuse("tried to grab a product that was not reserved for this client");
  }
  // Copied, because the pointer leads into the table and the entry is erased below.
  const int amount = *reservation;
  if (_totalAmount < amount) {
    return Refuse("product amount not enough, expected " + std::to_string(amount));
  }
  _totalAmount -= amount;
  _reservations.erase(clientId);
  // Holds the product for the caller, as the display may let go of it in the next step.
  Product taken = _product;
  // Taking 2 of 3 units leaves the product in place with 1. Taking the last one clears the
  // display, so that SetProduct accepts a new product.
  if (_totalAmount < 1) {
    _product = nullptr;
    _reservations.clear();
    RefreshView();
  }
  return taken;
}

bool CounterProductDisplay::RollDemand(Random& random) const {
  // An empty display returns false without drawing a random number. A demand of 0.25 is met by
  // values below 0.25.
  return _product && random.Value() < _product->demand;
}

CounterProductDisplaySaveModel CounterProductDisplay::GenerateSaveModel() const {
  // An empty display still yields a model, so the saved list has one entry for each display, in
  // the same order.
  if (!_product) return {};
  // Values are matched by position, and the saved model has demand before sellCost while
  // CounterProductModel has them the other way round. A change to either struct must be followed
  // here and in LoadSaveModel.
  return {std::make_shared<CounterProductSaveModel>(
      CounterProductSaveModel{_product->id, _product->itemId, _totalAmount, _product->categoryId,
                              _product->demand, _product->sellCost})};
}

void CounterProductDisplay::LoadSaveModel(const CounterProductDisplaySaveModel& saved) {
  // An empty save leaves the display untouched.
  if (!saved.product) return;
  const CounterProductSaveModel& product = *saved.product;
  _product = std::make_shared<CounterProductModel>(CounterProductModel{
      product.id, product.itemId, product.categoryId, product.sellCost, product.demand});
  _totalAmount = product.amount;
  RefreshView();
}

// All of them

void CounterProductsDisplays::AssignProductToFirstEmptySlot(CounterProductDisplay::Product product,
                                                            int amount) {
  // Displays are tried in the order they were created. A product that already lies on another one
  // isn't added to it.
  auto free = std::ranges::find_if_not(displaySlots, &CounterProductDisplay::HasProduct);
  if (free == displaySlots.end()) {
    return Log::Error("#COUNTER# cant add a product to he counter because there are no free slots");
  }
  free->SetProduct(std::move(product), amount);
}

void CounterProductsDisplays::RefreshDisplays() const {
  for (const CounterProductDisplay& slot : displaySlots) slot.RefreshView();
}

bool CounterProductsDisplays::HasFreeSlots() const {
  return std::ranges::any_of(displaySlots, [](const auto& slot) { return !slot.HasProduct(); });
}

CounterProductDisplay* CounterProductsDisplays::FindDisplay(const std::string& productId) {
  auto slot = std::ranges::find_if(displaySlots, [&](const CounterProductDisplay& display) {
    return display.HasProduct() && display.GetProduct()->id == productId;
  });
  // The pointer leads into displaySlots, so it must not be kept across CreateDisplay, which may
  // move the elements.
  return slot == displaySlots.end() ? nullptr : &*slot;
}

void CounterProductsDisplays::CancelReservations(int clientId) {
  for (CounterProductDisplay& slot : displaySlots) slot.CancelReservation(clientId);
}

std::vector<CounterProductDisplaySaveModel> CounterProductsDisplays::GenerateSaveModel() const {
  std::vector<CounterProductDisplaySaveModel> saved;
  for (const CounterProductDisplay& slot : displaySlots) saved.push_back(slot.GenerateSaveModel());
  return saved;
}

}  // namespace ambervine::zones
