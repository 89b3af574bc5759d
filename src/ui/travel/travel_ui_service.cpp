#include "ui/travel/travel_ui_service.h"

#include <exception>
#include <stdexcept>
#include <utility>

#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "engine/objects/scene.h"
#include "engine/objects/scenes.h"
#include "engine/routines/routines.h"
#include "kernel/boot/restart_manager.h"
#include "kernel/bus/events.h"
#include "kernel/bus/message_bus.h"
#include "shell/numbers/prettifier_service.h"
#include "ui/menus/loading_curtain.h"
#include "world/city/city_system.h"
#include "world/travel/city_travel_service.h"

namespace ambervine::ui {

namespace {

/// It outlasts the city in which it begins, and so the services there.
Routine TravelBehind(Ref<LoadingCurtain> curtain, Routine journey,
                     kernel::IMessageBusGlobalSubscriber* messageBus,
                     kernel::RestartManager* restartManager) {
  // The splash screen tells the player what is wrong, and lets him try again.
  bool hasRestarted = false;
  auto loginFailed = messageBus->SubscribeToGlobalBus<kernel::LoginErrorEvent>(
      [&hasRestarted, restartManager](const kernel::LoginErrorEvent&) {
        if (!std::exchange(hasRestarted, true)) restartManager->Restart();
      });
  co_await curtain->ShowCoroutine();
  std::exception_ptr failure;
  try {
    co_await std::move(journey);
  } catch (...) {
    failure = std::current_exception();
  }
  co_await curtain->HideCoroutine();
  curtain->Object().Destroy();
  if (failure) std::rethrow_exception(failure);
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

void TravelUIService::TravelToNextCity(bool ignoresCost) {
  const world::City* next = _travelService->NextCity();
  if (!next) return Log::Error("#TRAVEL# could not travel to next city, no more cities");
  economy::CurrencyController& money = _currencyService->MoneyController();
  int cost = ignoresCost ? 0 : NextCityCost();
  if (!money.CanAffordPrice(cost)) return Log::Error("#TRAVEL# could not afford travel cost");
  Start(_travelService->Travel(next->level, [&money, cost] {
    if (cost > 0 && !money.SpendAmount(cost)) {
      throw std::runtime_error("The journey can't be paid any more");
    }
  }));
}

void TravelUIService::TravelToEventCity() {
  Start(_travelService->TravelToEventCity());
}

void TravelUIService::TravelToMainCity() {
  Start(_travelService->TravelToMainCity());
}

/// One journey at a time: its curtain tells that it goes on.
void TravelUIService::Start(Routine journey) {
  if (!_scenes->FindAll<LoadingCurtain>(Inactive::Include).empty()) return;
  auto& curtain = _scenes->Lasting().Create("LoadingCurtain").Add<LoadingCurtain>();
  _routines->Start(
      TravelBehind(curtain, std::move(journey), &*_messageBus, &*_restartManager));
}

}  // namespace ambervine::ui
