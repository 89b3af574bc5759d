/*
 * Keeps the goods of a station and the promises made on them while recipes run. A reservation
 * lists, under the worker's id, transfers from the input to the ghost container for the
 * ingredients, and one from the ghost to the output for the product. The two Solve methods tell
 * them apart by the side on which the ghost stands, drop the promise and then change the stored
 * amounts directly. Initialize must run before a container is used, and changes in the stock come
 * back through the listener methods, which redraw the zone and send events.
 */
#include "production/converters/converter_storage.h"

#include <algorithm>

#include "engine/base/log.h"
#include "production/converters/converter_events.h"
#include "production/converters/converter_zone_controller.h"
#include "production/workers/converter_worker_controller.h"
#include "zones/storage/pending_transfer.h"
#include "zones/storage/transfer_container_system.h"

namespace ambervine::production {

using zones::eStorageContainerType;
using zones::PendingTransfer;
using zones::StorageContainer;

namespace {

/// Moves those that end, or begin, in the storage out of the list, and gives back what they
/// reserved.
std::vector<std::shared_ptr<PendingTransfer>> TakeOut(
    std::vector<std::shared_ptr<PendingTransfer>>& transfers,
    const Ref<StorageContainer> PendingTransfer::*end, const StorageContainer& storage) {
  std::vector<std::shared_ptr<PendingTransfer>> taken;
  std::erase_if(transfers, [&](const std::shared_ptr<PendingTransfer>& transfer) {
    // The address of the container decides: ingredients have the ghost as their Destination, the
    // product has it as its Origin.
    if ((*transfer.*end).Get() != &storage) return false;
    // Cancelled before the caller changes the stock, so that the same goods do not count as
    // promised and gone at once. Both callers still read Amount() afterwards.
    transfer->Cancel();
    taken.push_back(transfer);
    return true;
  });
  return taken;
}

}  // namespace

ConverterStorageSubController::~ConverterStorageSubController() = default;

void ConverterStorageSubController::Initialize() {
  OutputContainer = _containers->Create(eStorageContainerType::Output, *this, this);
  InputContainer = _containers->Create(eStorageContainerType::Input, *this, this);
  GhostContainer = _containers->Create(eStorageContainerType::Ghost, *this, nullptr);
}

void ConverterStorageSubController::Dispose() {
  // The transfers refer to the containers, so they go first.
  _recipeConversionTransfers.clear();
  OutputContainer.reset();
  InputContainer.reset();
  GhostContainer.reset();
}

int ConverterStorageSubController::GetIngredientItemAmount(const std::string& itemId) const {
  return InputContainer->RawData.GetItemAmount(itemId);
}

int ConverterStorageSubController::GetOutputItemAmount(const std::string& itemId) const {
  return OutputContainer->RawData.GetItemAmount(itemId);
}

bool ConverterStorageSubController::HasAnyAvailableOutputSpace(const std::string& itemId) const {
  return OutputContainer->TransferOps.GetAvailableEmptySpace(itemId) > 0;
}

// Leaves out what is promised to workers: with 10 stored and 4 promised, 6 are available and a
// demand for 7 fails.
bool ConverterStorageSubController::HasEnoughAvailableIngredientAmount(const std::string& itemId,
                                                                       int amount) const {
  return InputContainer->TransferOps.GetAvailableItemAmount(itemId) >= amount;
}

bool ConverterStorageSubController::CanReserveRecipeConversion(
    const RecipeStaticModel& recipe) const {
  return HasAnyAvailableOutputSpace(recipe.Item->Id) &&
         std::ranges::all_of(recipe.Ingredients, [this](const IngredientStaticModel& ingredient) {
           return HasEnoughAvailableIngredientAmount(ingredient.ItemId(), ingredient.Amount);
         });
}

// Everything is checked before the first promise is made, so a refusal leaves no half reservation
// behind.
bool ConverterStorageSubController::TryReserveRecipeConversion(
    const RecipeStaticModel& recipe, const ConverterWorkerController& worker) {
  if (!CanReserveRecipeConversion(recipe)) {
    Log::Error("#CONVERTERS# could not reserve recipe conversion");
    return false;
  }
  if (_recipeConversionTransfers.contains(worker.Id())) {
    Log::Error("#CONVERTERS# worker with id = " + std::to_string(worker.Id()) +
               " already has a recipe transfer pending");
    return false;
  }
  // This creates the worker's entry, and HasRecipeConversion asks for nothing but its existence.
  // It therefore comes after both checks.
  Transfers& transfers = _recipeConversionTransfers[worker.Id()];
  for (const IngredientStaticModel& ingredient : recipe.Ingredients) {
    transfers.push_back(std::make_shared<PendingTransfer>(
        *InputContainer, *worker.Storage, *GhostContainer, ingredient.ItemId(), ingredient.Amount));
    InputContainer->TransferOps.AddOutgoingTransfer(transfers.back());
  }
  transfers.push_back(std::make_shared<PendingTransfer>(
      *GhostContainer, *worker.Storage, *OutputContainer, recipe.Item->Id, recipe.ProduceAmount));
  OutputContainer->TransferOps.AddIncomingTransfer(transfers.back());
  return true;
}

// Stays true after the ingredients are used, because the product's transfer remains in the list
// until the work is done or given up.
bool ConverterStorageSubController::HasRecipeConversion(
    const ConverterWorkerController& worker) const {
  return _recipeConversionTransfers.contains(worker.Id());
}

// With 10 stored and 3 reserved, 7 are available; cancelling the promise makes that 10, and the
// subtraction then brings the stock itself to 7.
void ConverterStorageSubController::SolvePickupIngredientsTransfers(
    const ConverterWorkerController& worker) {
  Transfers* transfers = _recipeConversionTransfers.Find(worker.Id());
  if (!transfers) return;
  for (const auto& used : TakeOut(*transfers, &PendingTransfer::Destination, *GhostContainer)) {
    if (used->Amount() != 0) {
      InputContainer->RawData.SubtractAmount(used->ItemType, used->Amount());
    }
  }
}

void ConverterStorageSubController::SolveRecipeOutputTransfers(
    const ConverterWorkerController& worker) {
  Transfers* transfers = _recipeConversionTransfers.Find(worker.Id());
  if (!transfers) return;
  Transfers products = TakeOut(*transfers, &PendingTransfer::Origin, *GhostContainer);
  // Anything left here is an ingredient that was never picked up; the next call cancels it.
  if (!transfers->empty()) Log::Error("#CONVERTERS# transfers list should be empty");
  // The entry goes before the product is added, so whoever reacts to the new stock or to the event
  // finds this worker finished.
  ClearRecipeConversionTransfers(worker.Id());
  for (const auto& product : products) {
    if (product->Amount() == 0) continue;
    OutputContainer->RawData.TryAddAmount(product->ItemType, product->Amount());
    _eventsEmitter->OnItemGenerated(OwnerZone.ZoneId(), product->ItemType, product->Amount());
  }
}

// Does nothing for a worker without a reservation, so it can be called for whoever leaves the
// station.
void ConverterStorageSubController::ClearRecipeConversionTransfers(int workerId) {
  Transfers* transfers = _recipeConversionTransfers.Find(workerId);
  if (!transfers) return;
  for (const auto& transfer : *transfers) transfer->Cancel();
  _recipeConversionTransfers.erase(workerId);
}

zones::StorageOwnership ConverterStorageSubController::Ownership() const {
  return {OwnerZone.ZoneId(), zones::StorageOwnership::ZONE};
}

// Both capacities come from the behaviour, so BehaviourSub must exist before they are asked for.
// The ghost falls to the default and has room for nothing.
int ConverterStorageSubController::GetStorageCapacity(const std::string& itemId,
                                                      const StorageContainer& storage) const {
  switch (storage.ContainerType) {
    case eStorageContainerType::Input:
      return OwnerZone.BehaviourSub->GetIngredientCapacity(itemId);
    case eStorageContainerType::Output:
      return OwnerZone.BehaviourSub->GetOutputCapacity(itemId);
    default:
      return 0;
  }
}

bool ConverterStorageSubController::IsStorageAvailable() const {
  return OwnerZone.IsBuilt();
}

void ConverterStorageSubController::OnAmountRemoved(StorageContainer& container, const std::string&,
                                                    int) {
  // The whole input has to be empty: one ingredient at zero while another remains sends nothing.
  if (&container == InputContainer.get() && container.RawData.IsEmpty()) {
    _eventsEmitter->OnInputStorageEmpty();
  }
}

void ConverterStorageSubController::OnContainerChanged(StorageContainer& container) {
  if (&container == InputContainer.get()) {
    OwnerZone.RefreshInputStorageView();
    _eventsEmitter->OnInputStorageUpdated(OwnerZone.ZoneId());
  } else if (&container == OutputContainer.get()) {
    OwnerZone.RefreshOutputStorageView();
  }
}

}  // namespace ambervine::production
