#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/table.h"
#include "engine/container/factory.h"
#include "people/cleaning/cleanable_element.h"
#include "people/cleaning/zone_cleaning_service.h"

namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::people {

class CleaningSystem final : public core::IGameService, public IZoneCleaningService {
 public:
  void Tick(float deltaTime) override;
  void Dispose() override;

  /// Null, with an error in the log, when there is none.
  CleanableElementController* GetElement(const std::string& id) const;
  /// The waiter has gone.
  void CancelCleaningProcess(const std::string& elementId);

  void RegisterElement(const std::string& elementId, const std::string& ownerId,
                       const std::string& type) override;
  bool IsElementDirty(const std::string& elementId) const override;
  std::vector<std::string> GetDirtyElementsIDs(const std::string& zoneId) const override;
  void StartCleaning(const std::string& elementId, Ref<SceneObject> bindingPoint) override;
  void ForceSetDirty(const std::string& elementId) override { SetElementAsDirty(elementId); }
  bool TrySetDirty(const std::string& elementId) override;
  void SetElementPosition(const std::string& elementId, Ref<SceneObject> place) override;
  void SetElementAsDirty(const std::string& elementId) override;

 private:
  Inject<zones::IZonesSystem> _zones;
  Factory<CleanableElementController> _factory;
  Table<std::string, std::unique_ptr<CleanableElementController>> _elements;
};

}  // namespace ambervine::people
