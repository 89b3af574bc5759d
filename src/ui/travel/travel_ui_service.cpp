/*
 * Sends the player to the next, the event or the main city. Each public Travel method picks a
 * journey and the id of its city and hands both to Start, which drops them while the loading
 * screen is in use and otherwise runs the journey under it. The questions about the next city and
 * its price all go to the same travel service, so they agree on which city is meant.
 */
#include "ui/travel/travel_ui_service.h"

#include <stdexcept>
#include <utility>

#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "engine/base/ref.h"
#include "engine/objects/scene_object.h"
#include "engine/routines/routines.h"
#include "kernel/boot/restart_manager.h"
#include "kernel/bus/events.h"
#include "kernel/bus/message_bus.h"
#include "shell/game/game_root.h"
#include "shell/numbers/prettifier_service.h"
#include "ui/menus/loading_screen_service.h"
#include "world/city/city_system.h"
#include "world/travel/city_travel_service.h"
#include "world/world_ports.h"

namespace ambervine::ui {

namespace {

/// It begins when the curtain has fallen. A restart may have unloaded the city by then, and with it
/// all that the journey needs.
Routine BeginIn(Ref<SceneObject> city, Routine journey) {
  if (city) co_await std::move(journey);
}

/// It outlasts the city in which it begins, and so the services there.
Routine TravelBehind(LoadingScreenService* loadingScreen, Routine journey, std::string cityId,
                     kernel::IMessageBusGlobalSubscriber* messageBus,
                     kernel::RestartManager* restartManager) {
  // The splash screen tells the player what is wrong, and lets him try again.
  bool hasRestarted = false;
  // The subscription handle lives in the coroutine's frame until the cover is done. Keep
  // hasRestarted declared before it: locals die in reverse order, so the flag that the handler
  // refers to outlives the handle.
  auto loginFailed = messageBus->SubscribeToGlobalBus<kernel::LoginErrorEvent>(
      [&hasRestarted, restartManager](const kernel::LoginErrorEvent&) {
        // The exchange returns the old value: the first error sees false and restarts, later ones
        // see true and do nothing.
        if (!std::exchange(hasRestarted, true)) restartManager->Restart();
      });
  co_await loadingScreen->Cover(std::move(journey), std::move(cityId));
}

}  // namespace

bool TravelUIService::HasNextCity() const {
  return _travelService->HasNextCity();
}

std::string TravelUIService::NextCityId() const {
  const world::City* next = _travelService->NextCity();
  return next ? next->staticModel.id : "";
}

int TravelUIService::NextCityCost() const {
  const world::City* next = _travelService->NextCity();
  // MoneyLeft, the check and the charge in TravelToNextCity all use this prettified price, not the
  // raw openCost, so they can't differ by the rounding.
  return next ? _prettifier->Prettify(next->staticModel.openCost) : 0;
}

double TravelUIService::NextCityMoney() const {
  const world::City* next = _travelService->NextCity();
  return next ? next->staticModel.initialMoney : 0;
}

double TravelUIService::MoneyLeft() const {
  return _currencyService->MoneyController().GetAmount() - NextCityCost();
}

void TravelUIService::TravelToNextCity(bool ignoresCost) {
  const world::City* next = _travelService->NextCity();
  if (!next) return Log::Error("#TRAVEL# could not travel to next city, no more cities");
  economy::CurrencyController& money = _currencyService->MoneyController();
  int cost = ignoresCost ? 0 : NextCityCost();
  if (!money.CanAffordPrice(cost)) return Log::Error("#TRAVEL# could not afford travel cost");
  // Travel gets the payment as a callback, and the balance may have changed since the check above.
  // So SpendAmount is tested once more, and a refusal throws instead of letting the journey go on
  // unpaid. A cost of 0 skips the spending.
  auto pay = [&money, cost] {
    if (cost > 0 && !money.SpendAmount(cost)) {
      throw std::runtime_error("The journey can't be paid any more");
    }
  };
  Start(_travelService->Travel(next->level, pay), next->staticModel.id);
}

void TravelUIService::TravelToEventCity() {
  Start(_travelService->TravelToEventCity(), _events->EventCityId());
}

void TravelUIService::TravelToMainCity() {
  Start(_travelService->TravelToMainCity(), _lastCities->LastMainCityId());
}

/// One journey at a time.
void TravelUIService::Start(Routine journey, std::string cityId) {
  if (_loadingScreen->IsInUse()) return;
  // The pointers are taken out of the Inject fields here, so that the coroutine doesn't need this
  // object once it runs. The id is moved into its frame for the same reason.
  _routines->Start(TravelBehind(&*_loadingScreen, BeginIn(_game->Root(), std::move(journey)),
                                std::move(cityId), &*_messageBus, &*_restartManager));
}

}  // namespace ambervine::ui
