/*
 * Links the oven with the rest of the game in both directions: OvenBonusesService brings in what
 * changes baking, and OvenEventsEmitter passes on what has happened. Where they need the oven's id
 * they ask OvenSystem for the oven at that moment, so a city without one is a normal case here. A
 * running job reads its speed through a small adapter that CreateSpeedFactor makes. The emitter
 * changes no slot; OvenSystem and OvenZoneController call it once their own state has changed.
 */
#include "production/oven/oven_services.h"

#include <cmath>

#include "core/text/string_extensions.h"
#include "economy/economy_ports.h"
#include "engine/base/log.h"
#include "people/employees/employees_system.h"
#include "people/managers/managers_system.h"
#include "production/oven/oven_cook.h"
#include "production/oven/oven_system.h"
#include "production/oven/oven_zone.h"
#include "production/products/products_service.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/game/game_root.h"
#include "shell/screens/ui_ports.h"
#include "zones/game/ambervine_zone_build.h"

namespace ambervine::production {

// Bonuses

namespace {

// Keeps references, so the service and the oven must outlive the job that holds this object. The
// factor is worked out anew at each call, so a cook who is assigned or freed during a job changes
// the next answer.
class OvenTimedJobSpeedFactorService final : public zones::ITimedJobSpeedFactorService {
 public:
  OvenTimedJobSpeedFactorService(const OvenBonusesService& bonuses, const OvenZoneController& oven)
      : _bonuses(bonuses), _oven(oven) {}
  float GetSpeedFactor() const override { return _bonuses.GetSpeedFactor(_oven); }

 private:
  const OvenBonusesService& _bonuses;
  const OvenZoneController& _oven;  // the job is its own
};

}  // namespace

// Without an oven this gives an empty string, and the bonus lookups then run with that id instead
// of dereferencing null.
std::string OvenBonusesService::OvenId() const {
  const OvenZoneController* oven = _oven->Oven();
  return oven ? oven->Model().id : std::string();
}

float OvenBonusesService::GetProduceDurationBonus() const {
  return _bonuses->GetLocalAndGlobalBonus(OvenId(), "PRODUCE_DURATION");
}

int OvenBonusesService::GetProduceAmountBonus() const {
  // Rounds before the cast, which would cut off the fraction: a bonus of 2.9999 counts as 3, not
  // 2. An exact half goes to the even neighbour in the default rounding mode, so 2.5 gives 2.
  return static_cast<int>(
      std::nearbyint(_bonuses->GetLocalAndGlobalBonus(OvenId(), "PRODUCE_AMOUNT")));
}

double OvenBonusesService::GetSellCostMultiplier() const {
  return _managers->GetTotalProfitsMultiplier();
}

float OvenBonusesService::SumOfTraits(const char* effect) const {
  float sum = 0;
  // Counts the employees found at the oven's zone whether or not HasOperator is set. With nobody
  // there the sum stays 0.
  for (const auto* employee : _employees->FindEmployeesAtZone(OvenId())) {
    sum += employee->EmployeeModel().GetTraitValue(effect);
  }
  return sum;
}

bool OvenBonusesService::IsInstantJob() const {
  return _zoneBonuses->IsInstantJob(OvenId());
}

int OvenBonusesService::GetLessIngredientsBonus() const {
  // The sum is rounded, not the single traits. Two cooks with -0.4 each make -0.8, which becomes
  // -1; rounded one by one they would give 0.
  return static_cast<int>(std::nearbyint(SumOfTraits("MODIFY_INGREDIENTS_AMOUNT")));
}

std::shared_ptr<zones::ITimedJobSpeedFactorService> OvenBonusesService::CreateSpeedFactor(
    const OvenZoneController& oven) const {
  return std::make_shared<OvenTimedJobSpeedFactorService>(*this, oven);
}

float OvenBonusesService::GetSpeedFactor(const OvenZoneController& oven) const {
  // The bonuses add up and do not multiply: 0.2 from the oven, 0.1 from the cook and 0.05 from
  // coworkers make 1.35. If no employee is found for WorkerId, the oven's part stands alone.
  float speed = 1 + GetProduceDurationBonus();
  if (const auto* cook = _employees->Find(oven.OvenModel().WorkerId)) {
    speed += _bonuses->GetLocalAndGlobalBonus(cook->EmployeeModel().uniqueId, "MODIFY_WORK_SPEED") +
             cook->GetCoworkersTraitBonus("MODIFY_COWORKER_SPEED");
  }
  return speed;
}

// The default IsCounterFull() returns true, and OvenSystem asks it before sending, so this default
// is reached by a caller that skips that check. It logs and leaves the recipe as it is.
void IOvenCounterService::SendToCounter(const OvenRecipeModel&) {
  Log::Error("#OVEN# can not send a recipe to the counter because the counter is full");
}

// Events

void OvenEventsEmitter::SendCookToIdle() const {
  const OvenZoneController* oven = _oven->Oven();
  if (!oven) return;
  // The cook is matched by the id of the associated zone, not by WorkerId. Without an oven or a
  // matching cook no event goes out.
  auto* cook = _employees->Find<OvenCookController>([&](const OvenCookController& each) {
    return each.AssociatedZone->AssociatedZoneId() == oven->Model().id;
  });
  if (cook) cook->SendEvent("IDLE");
}

void OvenEventsEmitter::OnSlotRecipeActivated(int slot) const {
  Log::Info("#OVEN# slot #" + std::to_string(slot) + " marked as active");
  SendCookToIdle();
}

void OvenEventsEmitter::OnSlotRecipeDestroyed(int slot) const {
  Log::Info("#OVEN# slot #" + std::to_string(slot) + " item was destroyed");
  SendCookToIdle();
}

void OvenEventsEmitter::OnSlotRecipeStartedProducing(int slot,
                                                     const OvenRecipeModel& recipe) const {
  Log::Info("#OVEN# slot #" + std::to_string(slot) + " started producing");
  _screens.Tell(&IUIOvenEventsListener::OnOvenRecipeStartedProducing, recipe.Id);
}

void OvenEventsEmitter::OnSlotRecipeReady(int slot, const OvenRecipeModel& recipe) const {
  // Two ids are in play: the product count and the quest use the item's id, while the notification
  // and the screens get the id of the offer. An item "bread" raises the quest statistic
  // "COOK_BREAD".
  const std::string& itemId = recipe.Item().Id;
  _products->AddItemManufactured(itemId, 1);
  _game->SaveSoon();
  Log::Info("#OVEN# slot #" + std::to_string(slot) + " finished producing");
  _notifications->Notify(recipe.Id, "RecipeFinished");
  _screens.Tell(&IUIOvenEventsListener::OnOvenRecipeFinishedProducing, recipe.Id);
  _quests->AddQuestStatisticValue("COOK_" + core::StringExtensions::ToUpper(itemId), 1);
  SendCookToIdle();
}

void OvenEventsEmitter::OnSlotRefilled(int slot) const {
  Log::Info("#OVEN# slot #" + std::to_string(slot) + " refilled");
}

void OvenEventsEmitter::OnOvenInputStorageUpdated() const {
  _screens.Tell(&IUIOvenEventsListener::OnOvenInputStorageUpdated);
}

void OvenEventsEmitter::OnRecipeSentToCounter(const OvenRecipeModel& recipe) const {
  // The recipe has left its slot by now and lives in a local of the caller, so listeners get its
  // id and cannot look it up in the slots any more.
  _game->SaveSoon();
  _screens.Tell(&IUIOvenEventsListener::OnOvenRecipeSentToCounter, recipe.Id);
}

}  // namespace ambervine::production
