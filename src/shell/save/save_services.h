#pragma once

#include <memory>

#include "engine/container/container.h"
#include "engine/routines/routine.h"
#include "kernel/save/save_service.h"

namespace ambervine::kernel {
class ServerTimeController;
}

namespace ambervine::zones {
class EnergySystem;
}

namespace ambervine::shell {

struct AmbervineGamePersistentModel;
struct CitySaveModel;
struct SaveDomains;

/// Fills the save document from the running game.
class AmbervinePersistentModelGeneratorService final
    : public kernel::IPersistentModelGeneratorService {
 public:
  AmbervinePersistentModelGeneratorService();
  ~AmbervinePersistentModelGeneratorService() override;

  /// The document that is held, brought up to date: while the player is in the city of an event,
  /// the main city's part stays as it was.
  kernel::SaveDocument GeneratePersistentModel() override;
  kernel::SaveDocument CreateNewPersistentModel() override;

 private:
  void FillCity(CitySaveModel& city) const;

  std::unique_ptr<SaveDomains> _domains;
  Inject<kernel::ServerTimeController> _serverTime;
};

/// Loads the city of a save document, then hands each domain its part in a fixed order.
class AmbervinePersistentModelLoadService {
 public:
  AmbervinePersistentModelLoadService();
  ~AmbervinePersistentModelLoadService();

  /// Nothing is saved meanwhile. Throws what a domain throws; those before it keep what they got.
  Routine LoadPersistentData(std::shared_ptr<AmbervineGamePersistentModel> document);

 private:
  Routine LoadCity(const AmbervineGamePersistentModel& document, bool isEventOver);
  void RestoreDomains(AmbervineGamePersistentModel& document, const CitySaveModel& city);

  std::unique_ptr<SaveDomains> _domains;
  Inject<zones::EnergySystem> _energySystem;
};

/// Binds the saving of the game's document, with the settings of `content/settings/save.json`.
struct AmbervineSaveGameInstaller {
  kernel::SaveSettings settings;
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::shell
