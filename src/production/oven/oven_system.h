#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/save_part.h"
#include "engine/container/inject.h"
#include "production/oven/oven_recipe.h"

namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::production {

class IOvenCounterService;
class OvenEventsEmitter;
class OvenProductCreationService;
class OvenZoneController;

struct OvenSlotSaveModel {
  eOvenRecipeState state = eOvenRecipeState::IDLE;  // always that; the recipe's own counts
  std::unique_ptr<OvenRecipeSaveModel> recipe;      // null: the slot is empty
};
RECORD(OvenSlotSaveModel);

/// What the oven offers to bake, and what it bakes. One offer at a time is active, from when the
/// player chooses it.
class OvenSystem final : public core::IGameService, public core::ISavePart {
 public:
  static constexpr int N_RECIPE_SLOTS = 4;

  /// Null when the city has none.
  OvenZoneController* Oven() const;
  /// Null when nothing was chosen.
  OvenRecipeModel* ActiveRecipe() const;
  /// What can be chosen. Fills the empty slots first.
  std::vector<OvenRecipeModel*> AvailableRecipes();
  /// Null, with an error in the log, when there is none.
  OvenRecipeModel* GetRecipe(const std::string& offerId) const;
  void SetRecipeToProduce(const std::string& offerId);
  void FinishCurrentRecipe();
  /// What it bakes is lost; another offer takes its place.
  void ThrowAway(const std::string& offerId);

  void Initialize() override { Dispose(); }
  void Tick(float deltaTime) override;
  void Dispose() override;
  Value GenerateSaveModel() const override;
  void LoadSaveModel(const Value& saved) override;

 private:
  void Refill(int slot);
  void Destroy(int slot);
  /// What is finished stays in its slot until a counter takes it.
  void TrySendToCounter(int slot);

  Inject<zones::IZonesSystem> _zones;
  Inject<OvenProductCreationService> _offers;
  Inject<OvenEventsEmitter> _events;
  Inject<IOvenCounterService> _counter;
  std::array<std::unique_ptr<OvenRecipeModel>, N_RECIPE_SLOTS> _slots;
};

}  // namespace ambervine::production
