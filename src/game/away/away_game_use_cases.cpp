/*
 * Pays a returning player for the time that the loaded city ran without him. SimulateAway starts
 * one routine, which holds saves, lets the simulator catch up, places clients and then either ends
 * quietly or opens the welcome menu. The money is credited in the menu's callback, and there the
 * hold is released as well. The installer at the end binds this class and its helpers.
 */
#include "game/away/away_game_use_cases.h"

#include <algorithm>
#include <utility>

#include "economy/currencies/currency_service.h"
#include "engine/objects/scenes.h"
#include "engine/records/fields.h"
#include "engine/routines/routines.h"
#include "game/away/away_clients_placement.h"
#include "game/away/away_simulator_service.h"
#include "game/away/away_time_service.h"
#include "liveops/ads/videos_system.h"
#include "shell/globals/globals_system.h"
#include "shell/screens/ui_ports.h"
#include "shell/sounds/game_sounds.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::game {

RECORD_FIELDS(AwaySettings, videoMultiplier)

AwayGameUseCases::~AwayGameUseCases() {
  _simulation.Stop();
}

void AwayGameUseCases::SimulateAway(std::function<void()> onComplete) {
  if (_time->CalculateTimeAwayStartTime() < 1) return onComplete();  // nothing was ever saved
  _simulation = _routines->Start(Simulate(std::move(onComplete)));
}

Routine AwayGameUseCases::Simulate(std::function<void()> onComplete) {
  _hold = _game->HoldSaves();
  int realSeconds = _time->CalculateRealTimeAway();
  // A player who left this city at 1000 and another one at 5000 comes back at 5600: the city is
  // 4600 seconds behind, he only 600.
  int playerSeconds = std::max(0, _time->GetCurrentTime() - std::max(0, _time->LastSeenTime()));
  AwaySimulationResult result =
      _simulator->SimulateGame(_time->CalculateLimitedTimeAway(), realSeconds, playerSeconds);
  co_await _placement->SimulateAndPlaceClients();
  if (!_simulator->IsLongEnough(realSeconds) || !_tutorials->HasRestaurantOpened()) {
    // The hold goes first, so that the callback no longer runs under it.
    _hold = nullptr;
    onComplete();
    co_return;
  }
  while (_scenes->IsLoaded("Splash")) co_await NextFrame();
  _mainMenu->RefreshHeader();
  ui::WelcomeUIModel model = CreateModel(result);
  _welcomeMenu->ShowMenu(
      model, [this, model, onComplete = std::move(onComplete)](bool hasSeenVideo) {
        double amount = model.moneyToObtain * model.videoMultiplier;
        // With 100 to obtain and the default multiplier of 2 he gets 200, or 400 after a video.
        if (hasSeenVideo) amount *= VIDEO_MULTIPLIER;
        economy::CurrencyController& money = _currencies->MoneyController();
        money.ShowExplosionFromUiPoint(_welcomeMenu->PlaceOfSum());
        money.AddAmountWithAnimationFromUIPoint(amount, _welcomeMenu->PlaceOfSum());
        if (_sounds) _sounds->PlaySound(shell::eSound::ClaimMoneyReward);
        _hold = nullptr;
        onComplete();
      });
}

ui::WelcomeUIModel AwayGameUseCases::CreateModel(const AwaySimulationResult& result) const {
  double least = _globals->GetFloat("MIN_WELCOMEBACK_AMOUNT");
  // An absence that earned less than the global still pays that much.
  return {.moneyToObtain = std::max(result.MoneyGenerated, least),
          .currentMoney = _currencies->MoneyController().GetAmount(),
          .hasNoAdsManager = _videos->HasNoAds(),
          .videoMultiplier = _settings->videoMultiplier,
          .timeElapsed = result.TimeElapsed,
          .timeLimit = _time->CalculateTimeAwayLimit(),
          .maxTimeLimit = _time->CalculateMaxTimeAwayLimit()};
}

void AwayInstaller::InstallBindings(Container& container) const {
  container.Keep(settings);
  container.Single<AwayTimeService, AwayTimeService, shell::IAwayTimeService>();
  container.Single<AwaySimulatorService>();
  container.Single<AwayClientsPlacement>();
  container.Single<AwayGameUseCases>();
}

}  // namespace ambervine::game
