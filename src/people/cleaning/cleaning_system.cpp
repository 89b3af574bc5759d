#include "people/cleaning/cleaning_system.h"

#include "engine/base/log.h"
#include "zones/room/hall.h"
#include "zones/zone/zones_system.h"

namespace ambervine::people {

void CleaningSystem::Tick(float) {
  for (auto& [id, element] : _elements) element->Tick();
}

void CleaningSystem::Dispose() {
  for (auto& [id, element] : _elements) element->Dispose();
  _elements.clear();
}

CleanableElementController* CleaningSystem::GetElement(const std::string& id) const {
  const auto* element = _elements.Find(id);
  if (!element) Log::Error("#CLEANING# Cleanable element " + id + " does not exist");
  return element ? element->get() : nullptr;
}

void CleaningSystem::RegisterElement(const std::string& elementId, const std::string& ownerId,
                                     const std::string& /*type*/) {
  const auto* known = _elements.Find(elementId);
  if (known && (*known)->Owner()) {
    return Log::Error(
        "#CLEANING# Cleanable element " + elementId + " owned by " + ownerId +
        " has already been added to the system. Current owner: " + (*known)->Owner()->Model().id);
  }
  auto* table = _zones->Find<zones::TableZoneController>(ownerId);
  if (!table) {
    return Log::Error("#CLEANING# Tried to create table cleanable element but table with id " +
                      ownerId + " was not found.");
  }
  if (known) (*known)->Dispose();  // the player has come back to this city
  _elements[elementId] = _factory.Create(elementId, *table);
}

bool CleaningSystem::IsElementDirty(const std::string& elementId) const {
  const CleanableElementController* element = GetElement(elementId);
  return element && element->IsDirty();
}

std::vector<std::string> CleaningSystem::GetDirtyElementsIDs(const std::string& zoneId) const {
  std::vector<std::string> ids;
  for (const auto& [id, element] : _elements) {
    if (element->IsDirty() && element->Owner() && element->Owner()->Model().id == zoneId) {
      ids.push_back(id);
    }
  }
  return ids;
}

void CleaningSystem::StartCleaning(const std::string& elementId, Ref<SceneObject> bindingPoint) {
  if (auto* element = GetElement(elementId)) element->StartCleaning(std::move(bindingPoint));
}

void CleaningSystem::CancelCleaningProcess(const std::string& elementId) {
  // When the game ends, the elements go before the people.
  if (auto* element = _elements.Find(elementId)) (*element)->CancelProcess();
}

bool CleaningSystem::TrySetDirty(const std::string& elementId) {
  CleanableElementController* element = GetElement(elementId);
  if (element) element->TrySetDirty();
  return element && element->IsDirty();
}

void CleaningSystem::SetElementPosition(const std::string& elementId, Ref<SceneObject> place) {
  if (auto* element = GetElement(elementId)) element->SetViewTransform(place);
}

void CleaningSystem::SetElementAsDirty(const std::string& elementId) {
  if (auto* element = GetElement(elementId)) element->SetDirty();
}

}  // namespace ambervine::people
