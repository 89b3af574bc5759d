#include "ui/travel/travel_ui_service.h"

#include <utility>

#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "engine/objects/scene.h"
#include "engine/objects/scenes.h"
#include "engine/routines/routines.h"
#include "ui/menus/loading_curtain.h"
#include "world/city/city_system.h"
#include "world/travel/city_travel_service.h"

namespace ambervine::ui {

namespace {

/// It outlasts the city in which it begins, and so the services there.
Routine TravelBehind(Ref<LoadingCurtain> curtain, Routine journey) {
  co_await curtain->ShowCoroutine();
  co_await std::move(journey);
  co_await curtain->HideCoroutine();
  curtain->Object().Destroy();
}

}  // namespace

bool TravelUIService::HasNextCity() const {
  return _travel->HasNextCity();
}

int TravelUIService::NextCityCost() const {
  const world::City* next = _travel->NextCity();
  return next ? next->staticModel.openCost : 0;
}

void TravelUIService::TravelToNextCity(bool ignoresCost) {
  const world::City* next = _travel->NextCity();
  if (!next) return Log::Error("#TRAVEL# could not travel to next city, no more cities");
  economy::CurrencyController& money = _currencies->MoneyController();
  int cost = ignoresCost ? 0 : NextCityCost();
  if (!money.CanAffordPrice(cost)) return Log::Error("#TRAVEL# could not afford travel cost");
  Start(_travel->Travel(next->level, [&money, cost] {
    if (cost > 0) money.SpendAmount(cost);
  }));
}

void TravelUIService::TravelToEventCity() {
  Start(_travel->TravelToEventCity());
}

void TravelUIService::TravelToMainCity() {
  Start(_travel->TravelToMainCity());
}

void TravelUIService::Start(Routine journey) {
  auto& curtain = _scenes->Lasting().Create("LoadingCurtain").Add<LoadingCurtain>();
  _routines->Start(TravelBehind(curtain, std::move(journey)));
}

}  // namespace ambervine::ui
