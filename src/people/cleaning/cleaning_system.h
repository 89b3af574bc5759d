#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/table.h"
#include "engine/container/container.h"
#include "people/cleaning/cleanable_element.h"
#include "people/cleaning/zone_cleaning_service.h"

namespace ambervine::people {

/// What can get dirty, by its type. Whoever wants something else to adds a kind when he is
/// installed; a controller of its own is needed only for what the model can't say:
///
///     container.Get<CleanableKinds>().Add<DeskModel>("Desk");
class CleanableKinds {
 public:
  CleanableKinds() : _container(detail::ContainerUnderConstruction()) {}

  template <class Model, class Controller = CleanableElementController>
  void Add(const std::string& type) {
    _kinds[type] = [](Container& container, const std::string& id,
                      const std::string& ownerId) -> std::unique_ptr<CleanableElementController> {
      return container.Make<Controller>(container.Make<Model>(id, ownerId));
    };
  }
  /// Null, with an error in the log, for an unknown type.
  std::unique_ptr<CleanableElementController> Create(const std::string& type, const std::string& id,
                                                     const std::string& ownerId) const;

 private:
  using Make = std::unique_ptr<CleanableElementController> (*)(Container&, const std::string&,
                                                               const std::string&);
  Container& _container;
  std::map<std::string, Make> _kinds;
};

/// All that can get dirty in the loaded city.
class CleaningSystem final : public core::IGameService, public IZoneCleaningService {
 public:
  void Tick(float deltaTime) override;
  void Dispose() override;

  /// Null, with an error in the log, when there is none.
  CleanableElementController* GetElement(const std::string& id) const;
  /// In the order in which they were registered.
  std::vector<CleanableElementController*> Find(
      const std::function<bool(const CleanableElementController&)>& filter) const;
  /// Whoever cleaned it has gone.
  void CancelCleaningProcess(const std::string& elementId);

  void RegisterElement(const std::string& elementId, const std::string& ownerId,
                       const std::string& type) override;
  bool IsElementDirty(const std::string& elementId) const override;
  std::vector<std::string> GetDirtyElementsIDs(const std::string& zoneId) const override;
  void StartCleaning(const std::string& elementId, Ref<SceneObject> bindingPoint) override;
  void ForceSetDirty(const std::string& elementId) override;
  bool TrySetDirty(const std::string& elementId) override;
  void SetElementPosition(const std::string& elementId, Ref<SceneObject> place) override;
  void SetElementAsDirty(const std::string& elementId) override;

 private:
  Inject<CleanableKinds> _kinds;
  Table<std::string, std::unique_ptr<CleanableElementController>> _elements;
};

}  // namespace ambervine::people
