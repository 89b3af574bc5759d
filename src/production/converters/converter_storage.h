#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "production/products/product_models.h"
#include "zones/storage/storage_container.h"

namespace ambervine::zones {
class ITransferContainerSystem;
}

namespace ambervine::production {

class ConverterWorkerController;
class ConverterZoneController;
class ConvertersEventsEmitter;

/// The ingredients and the products of a kitchen station. While a worker makes a recipe, its
/// ingredients and the space for the product are promised to him.
class ConverterStorageSubController final : public zones::IStorageDataProvider,
                                            public zones::IStorageEventsListener {
 public:
  static constexpr int SHARED_CAPACITY = 9999;

  explicit ConverterStorageSubController(ConverterZoneController& ownerZone)
      : OwnerZone(ownerZone) {}
  ~ConverterStorageSubController() override;

  ConverterZoneController& OwnerZone;
  std::unique_ptr<zones::StorageContainer> InputContainer;   // what workers bring
  std::unique_ptr<zones::StorageContainer> OutputContainer;  // what waiters and others fetch
  std::unique_ptr<zones::StorageContainer> GhostContainer;   // always empty: where recipes happen

  void Initialize();
  void Dispose();

  // What is stored, promised or not.
  int GetIngredientItemAmount(const std::string& itemId) const;
  int GetOutputItemAmount(const std::string& itemId) const;

  bool HasAnyAvailableOutputSpace(const std::string& itemId) const;
  bool HasEnoughAvailableIngredientAmount(const std::string& itemId, int amount) const;
  /// One free unit of output space is enough, whatever the recipe makes.
  bool CanReserveRecipeConversion(const RecipeStaticModel& recipe) const;
  /// Each worker makes one recipe at a time.
  bool TryReserveRecipeConversion(const RecipeStaticModel& recipe,
                                  const ConverterWorkerController& worker);
  bool HasRecipeConversion(const ConverterWorkerController& worker) const;
  /// The work begins: the ingredients go.
  void SolvePickupIngredientsTransfers(const ConverterWorkerController& worker);
  /// The work is done: the product comes, as far as there is space.
  void SolveRecipeOutputTransfers(const ConverterWorkerController& worker);
  /// The worker stops. What he has used up already is lost.
  void ClearRecipeConversionTransfers(int workerId);

  zones::StorageOwnership Ownership() const override;
  int GetGlobalStorageCapacity() const override { return SHARED_CAPACITY; }
  int GetStorageCapacity(const std::string& itemId,
                         const zones::StorageContainer& storage) const override;
  bool IsStorageAvailable() const override;
  void OnAmountRemoved(zones::StorageContainer& container, const std::string& itemId,
                       int amount) override;
  void OnContainerChanged(zones::StorageContainer& container) override;

 private:
  using Transfers = std::vector<std::shared_ptr<zones::PendingTransfer>>;
  Inject<zones::ITransferContainerSystem> _containers;
  Inject<ConvertersEventsEmitter> _eventsEmitter;
  Table<int, Transfers> _recipeConversionTransfers;  // by worker
};

}  // namespace ambervine::production
