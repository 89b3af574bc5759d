/*
 * Keeps the oven's offers in a fixed row of slots and moves each through its states: idle,
 * producing, finished, then off to the counter. The player's choice enters by SetRecipeToProduce,
 * which wakes the oven zone; the zone runs the timed job and reports back through
 * FinishCurrentRecipe. A finished offer holds its slot until the counter has room, and Tick keeps
 * trying. The slots own the offers, so the raw pointers handed out are valid just until the slot
 * is refilled or emptied.
 */
#include "production/oven/oven_system.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "production/oven/oven_offers.h"
#include "production/oven/oven_services.h"
#include "production/oven/oven_zone.h"
#include "zones/game/zone_job.h"
#include "zones/zone/zones_system.h"

namespace ambervine::production {

RECORD_FIELDS(OvenSlotSaveModel, state, recipe)

OvenZoneController* OvenSystem::Oven() const {
  return _zones->FindFirst<OvenZoneController>();
}

void OvenSystem::Dispose() {
  // Frees the offers without events and without touching the oven's job, unlike Destroy.
  // Initialize runs it too, so a game begins with empty slots.
  for (auto& slot : _slots) slot = nullptr;
}

// Offers

void OvenSystem::Refill(int slot) {
  auto& offer = _slots[static_cast<std::size_t>(slot)];
  // Replaces whatever the slot held. If no offer can be created the slot stays empty, no event
  // goes out, and AvailableRecipes tries again at its next call.
  offer = _offers->CreateProduct();
  if (offer) _events->OnSlotRefilled(slot);
}

std::vector<OvenRecipeModel*> OvenSystem::AvailableRecipes() {
  std::vector<OvenRecipeModel*> offers;
  for (int i = 0; i < N_RECIPE_SLOTS; ++i) {
    // A reference to the array element, so the second test below sees the offer that Refill has
    // just put there.
    const auto& slot = _slots[static_cast<std::size_t>(i)];
    if (!slot) Refill(i);
    if (slot && slot->State == eOvenRecipeState::IDLE) offers.push_back(slot.get());
  }
  return offers;
}

OvenRecipeModel* OvenSystem::ActiveRecipe() const {
  // A finished offer counts as active too. It therefore blocks a new choice until it has gone to
  // the counter or is thrown away.
  auto active = std::ranges::find_if(
      _slots, [](const auto& slot) { return slot && slot->State != eOvenRecipeState::IDLE; });
  return active == _slots.end() ? nullptr : active->get();
}

OvenRecipeModel* OvenSystem::GetRecipe(const std::string& offerId) const {
  for (const auto& slot : _slots) {
    if (slot && slot->Id == offerId) return slot.get();
  }
  Log::Error("#OVEN# could not find slot with recipe dynamic id = " + offerId);
  return nullptr;
}

// Baking

void OvenSystem::SetRecipeToProduce(const std::string& offerId) {
  if (ActiveRecipe()) {
    Log::Error("#OVEN# could not assign a new product because one is currently being produced");
    return;
  }
  auto chosen =
      std::ranges::find_if(_slots, [&](const auto& slot) { return slot && slot->Id == offerId; });
  if (chosen == _slots.end()) {
    Log::Error("#OVEN# could not find specified product");
    return;
  }
  int slot = static_cast<int>(chosen - _slots.begin());
  (*chosen)->State = eOvenRecipeState::PRODUCING;
  _events->OnSlotRecipeStartedProducing(slot, **chosen);
  // The state must be PRODUCING before this call: the zone may start its job at once, and it
  // checks HasProducingRecipe first.
  if (OvenZoneController* oven = Oven()) oven->OnRecipeSet();
  _events->OnSlotRecipeActivated(slot);
}

void OvenSystem::FinishCurrentRecipe() {
  for (int i = 0; i < N_RECIPE_SLOTS; ++i) {
    OvenRecipeModel* recipe = _slots[static_cast<std::size_t>(i)].get();
    // The null test is needed because an empty slot would equal the null that ActiveRecipe gives
    // when nothing is active.
    if (!recipe || recipe != ActiveRecipe()) continue;
    if (recipe->State == eOvenRecipeState::PRODUCING) {
      recipe->State = eOvenRecipeState::FINISHED;
      _events->OnSlotRecipeReady(i, *recipe);
    } else {
      Log::Error("#OVEN# slot #" + std::to_string(i) + " has finished producing already");
    }
    // With room at the counter this destroys the offer, so recipe must not be used afterwards.
    TrySendToCounter(i);
    return;
  }
  Log::Error("#OVEN# tried to mark as completed the current recipe but none was set");
}

void OvenSystem::ThrowAway(const std::string& offerId) {
  for (int i = 0; i < N_RECIPE_SLOTS; ++i) {
    const auto& slot = _slots[static_cast<std::size_t>(i)];
    if (slot && slot->Id == offerId) return Destroy(i);
  }
}

void OvenSystem::Destroy(int slot) {
  auto& offer = _slots[static_cast<std::size_t>(slot)];
  OvenZoneController* oven = Oven();
  // Must come before the slot is emptied, since ActiveRecipe reads the slots. Callers pass a
  // filled slot; an empty one would equal a null ActiveRecipe and cancel the job as well.
  if (offer.get() == ActiveRecipe() && oven) oven->Job->CancelJob();
  offer = nullptr;
  _events->OnSlotRecipeDestroyed(slot);
}

// Retries for what was finished while the counter was full, at most one slot per tick.
void OvenSystem::Tick(float) {
  for (int i = 0; i < N_RECIPE_SLOTS; ++i) {
    const auto& slot = _slots[static_cast<std::size_t>(i)];
    if (!slot || slot->State != eOvenRecipeState::FINISHED) continue;
    TrySendToCounter(i);
    return;
  }
}

void OvenSystem::TrySendToCounter(int slot) {
  if (_counter->IsCounterFull()) return;
  // The slot must not be empty, as the offer is dereferenced below. Moving it into a local keeps
  // it alive until the last event, although Refill has by then put a new offer in its place.
  std::unique_ptr<OvenRecipeModel> sent = std::move(_slots[static_cast<std::size_t>(slot)]);
  _counter->SendToCounter(*sent);
  Refill(slot);
  if (OvenZoneController* oven = Oven()) oven->RefreshZoneLogic();
  _events->OnRecipeSentToCounter(*sent);
}

// Saving

Value OvenSystem::GenerateSaveModel() const {
  // Empty slots are written too, with a null recipe, so that an entry's position tells its slot.
  std::vector<OvenSlotSaveModel> slots(N_RECIPE_SLOTS);
  for (std::size_t i = 0; i < slots.size(); ++i) {
    if (_slots[i]) slots[i].recipe = std::make_unique<OvenRecipeSaveModel>(_slots[i]->Save());
  }
  return ToValue(slots);
}

void OvenSystem::LoadSaveModel(const Value& saved) {
  std::vector<OvenSlotSaveModel> slots;
  FillFromSaved(saved, slots);
  // A save may hold more or fewer slots than there are now: of six entries the first four are
  // read. An entry without a recipe leaves its slot as it is.
  for (std::size_t i = 0; i < std::min(slots.size(), _slots.size()); ++i) {
    if (!slots[i].recipe) continue;
    // Destroy, not a plain overwrite, so that a job still running for the old active offer is
    // cancelled.
    if (_slots[i]) Destroy(static_cast<int>(i));
    _slots[i] = _offers->Load(*slots[i].recipe);
  }
}

}  // namespace ambervine::production
