#pragma once

#include <memory>

#include "engine/container/container.h"
#include "engine/routines/routine.h"
#include "game/save/save_document.h"
#include "kernel/save/save_service.h"

namespace ambervine::core {
class ISavePart;
}
namespace ambervine::economy {
class IGiveRecipeInvestigationsToOldUsersGameService;
class StatisticsSystem;
}  // namespace ambervine::economy
namespace ambervine::liveops {
class IRotatingEventsPersistenceService;
}
namespace ambervine::world {
class CityPersistenceUseCases;
class CitySystem;
}  // namespace ambervine::world
namespace ambervine::zones {
class IZonesSystem;
class ZonesPersistence;
}  // namespace ambervine::zones

namespace ambervine::game {

class GameSystem;

/// Fills the save document from the running game.
class AmbervinePersistentModelGeneratorService final
    : public kernel::IPersistentModelGeneratorService {
 public:
  /// The document that is held, brought up to date: while the player is in the city of an event,
  /// the main city's part stays as it was.
  kernel::SaveDocument GeneratePersistentModel() override;
  kernel::SaveDocument CreateNewPersistentModel() override;

 private:
  Inject<Container> _container;
  Inject<kernel::ISaveService> _saveService;
  Inject<GameSystem> _game;
  Inject<world::CitySystem> _city;
  Inject<world::CityPersistenceUseCases> _cityPersistence;
  Inject<liveops::IRotatingEventsPersistenceService> _rotatingEvents;
};

/// Loads the city of a save document, then hands each domain its part in a fixed order.
class AmbervinePersistentModelLoadService {
 public:
  /// Nothing is saved meanwhile. Throws what a domain throws; those before it keep what they got.
  Routine LoadPersistentData(std::shared_ptr<AmbervineGamePersistentModel> document);

 private:
  Routine LoadCity(const AmbervineGamePersistentModel& document, bool isEventOver);
  /// Quests ask for them: in the empty city of an event nothing stands any more.
  void ForgetLevelsOfCity();
  void RestoreDomains(AmbervineGamePersistentModel& document, SaveParts& city);

  Inject<Container> _container;
  Inject<zones::ZonesPersistence> _zones;
  Inject<kernel::ISaveService> _saveService;
  Inject<world::CitySystem> _city;
  Inject<world::CityPersistenceUseCases> _cityPersistence;
  Inject<liveops::IRotatingEventsPersistenceService> _rotatingEvents;
  Inject<economy::IGiveRecipeInvestigationsToOldUsersGameService> _oldUsersGrant;
  Inject<economy::StatisticsSystem> _statistics;
  Inject<zones::IZonesSystem> _allZones;
};

/// Binds the saving of the game's document, with the settings of `content/settings/save.json`.
struct AmbervineSaveGameInstaller {
  kernel::SaveSettings settings;
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::game
