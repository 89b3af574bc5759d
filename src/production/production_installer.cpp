#include "production/production_installer.h"

#include "engine/container/container.h"
#include "production/production_ports.h"

namespace ambervine::production {

void ProductionInstaller::InstallBindings(Container& container) const {
  container.Defaults<IngredientUnlockedCheckUseCases, IDeliverySystem>();
}

}  // namespace ambervine::production
