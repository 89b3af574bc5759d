#include "ui/travel/travel_ui_service.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "engine/routines/routines.h"
#include "kernel/boot/restart_manager.h"
#include "kernel/bus/events.h"
#include "kernel/bus/message_bus.h"
#include "shell/numbers/prettifier_service.h"
#include "ui/menus/loading_screen_service.h"
#include "world/city/city_system.h"
#include "world/travel/city_travel_service.h"
#include "world/world_ports.h"

namespace ambervine::ui {

namespace {

/// It outlasts the city in which it begins, and so the services there.
Routine TravelBehind(LoadingScreenService* loadingScreen, Routine journey, std::string cityId,
                     kernel::IMessageBusGlobalSubscriber* messageBus,
                     kernel::RestartManager* restartManager) {
  // The splash screen tells the player what is wrong, and lets him try again.
  bool hasRestarted = false;
  auto loginFailed = messageBus->SubscribeToGlobalBus<kernel::LoginErrorEvent>(
      [&hasRestarted, restartManager](const kernel::LoginErrorEvent&) {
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
  return next ? _prettifier->Prettify(next->staticModel.openCost) : 0;
}

double TravelUIService::NextCityMoney() const {
  const world::City* next = _travelService->NextCity();
  return next ? next->staticModel.initialMoney : 0;
}

double TravelUIService::MoneyLeft() const {
  return std::max(0.0, _currencyService->MoneyController().GetAmount() - NextCityCost());
}

void TravelUIService::TravelToNextCity(bool ignoresCost) {
  const world::City* next = _travelService->NextCity();
  if (!next) return Log::Error("#TRAVEL# could not travel to next city, no more cities");
  economy::CurrencyController& money = _currencyService->MoneyController();
  int cost = ignoresCost ? 0 : NextCityCost();
  if (!money.CanAffordPrice(cost)) return Log::Error("#TRAVEL# could not afford travel cost");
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
  _routines->Start(TravelBehind(&*_loadingScreen, std::move(journey), std::move(cityId),
                                &*_messageBus, &*_restartManager));
}

}  // namespace ambervine::ui
