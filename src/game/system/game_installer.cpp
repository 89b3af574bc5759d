/*
 * Fills the container of the game's scene, reading each domain's settings from the content folder
 * as it goes. It also answers the economy's question about the initial money from the world's
 * cities, through an interface that the economy defines.
 */
#include "game/system/game_installer.h"

#include <algorithm>
#include <limits>

#include "economy/currencies/currency_service.h"
#include "economy/economy_installer.h"
#include "engine/assets/content.h"
#include "game/away/away_game_use_cases.h"
#include "game/save/save_services.h"
#include "game/system/game_system.h"
#include "liveops/liveops_installer.h"
#include "people/people_installer.h"
#include "production/production_installer.h"
#include "shell/clock/time_service.h"
#include "shell/shell_installer.h"
#include "tutorial/tutorial_installer.h"
#include "world/city/city_system.h"
#include "world/world_installer.h"
#include "zones/game/zones_installer.h"

namespace ambervine::game {

namespace {

/// What the player begins a city with; on a journey, that where he is going.
class CityInitialMoneyService final : public economy::IInitialMoneyService {
 public:
  // The city that is about to be loaded goes before the one that is loaded, since on a journey
  // both may be there. With neither the answer is 0.
  int GetInitialMoney() const override {
    const world::City* city = _citySystem->CityToLoad();
    if (!city) city = _citySystem->CurrentLoadedCity();
    constexpr double kMost = std::numeric_limits<int>::max();
    // Converting a double beyond the range of int is undefined, so the amount is clamped first:
    // 3,000,000,000 becomes 2,147,483,647. The lower bound is the negative of that.
    return city ? static_cast<int>(std::clamp(city->staticModel.initialMoney, -kMost, kMost)) : 0;
  }

 private:
  Inject<world::CitySystem> _citySystem;
};

}  // namespace

void AmbervineGameInstaller::InstallBindings(Container& container) const {
  // One existing object is bound under two types, so whoever asks for the root gets the same game
  // system.
  container.Instance<GameSystem, shell::IGameRoot>(gameSystem);
  container.Install(
      AmbervineSaveGameInstaller{LoadContent<kernel::SaveSettings>(assets, "settings/save")});
  container.Install(
      shell::ShellInstaller{LoadContent<shell::TimeService::Settings>(assets, "settings/clock")});
  container.Install(
      zones::ZonesInstaller{LoadContent<zones::ZoneSettings>(assets, "settings/zones")});
  container.Install<people::PeopleInstaller>();
  container.Install<production::ProductionInstaller>();
  container.Install<economy::EconomyInstaller>();
  container.Install<world::WorldInstaller>();
  container.Install<tutorial::TutorialInstaller>();
  container.Install(liveops::LiveopsInstaller{
      LoadContent<liveops::TimeToGemsService::Settings>(assets, "settings/time_to_gems"),
      LoadContent<liveops::AdMediationSettings>(assets, "settings/adverts"),
      LoadContent<liveops::ReminderSettings>(assets, "settings/reminders")});
  container.Install(AwayInstaller{LoadContent<AwaySettings>(assets, "settings/away")});
  container.Single<CityInitialMoneyService, economy::IInitialMoneyService>();
}

}  // namespace ambervine::game
