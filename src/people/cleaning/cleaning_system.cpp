/*
 * Keeps the cleanable elements by id and passes calls on to their controllers. `RegisterElement`
 * has `CleanableKinds` make a controller for the type, and calls for a single element then find it
 * by its id, with an error in the log when it is unknown. The table owns the controllers; callers
 * get plain pointers, which hold until `Dispose`.
 */
#include "people/cleaning/cleaning_system.h"

#include "engine/base/log.h"

namespace ambervine::people {

std::unique_ptr<CleanableElementController> CleanableKinds::Create(
    const std::string& type, const std::string& id, const std::string& ownerId) const {
  auto kind = _kinds.find(type);
  // The stored function makes the model from both ids, then the controller around it.
  if (kind != _kinds.end()) return kind->second(_container, id, ownerId);
  Log::Error("#CLEANING# Cleanable element " + id + " has the unknown type " + type);
  return nullptr;
}

void CleaningSystem::Tick(float deltaTime) {
  for (auto& [id, element] : _elements) element->Tick(deltaTime);
}

void CleaningSystem::Dispose() {
  // Each one is disposed before the table lets go of it, as that stops its job and gives its view
  // back to the pool.
  for (auto& [id, element] : _elements) element->Dispose();
  _elements.clear();
}

CleanableElementController* CleaningSystem::GetElement(const std::string& id) const {
  const auto* element = _elements.Find(id);
  if (!element) Log::Error("#CLEANING# Cleanable element " + id + " does not exist");
  return element ? element->get() : nullptr;
}

std::vector<CleanableElementController*> CleaningSystem::Find(
    const std::function<bool(const CleanableElementController&)>& filter) const {
  std::vector<CleanableElementController*> found;
  for (const auto& [id, element] : _elements) {
    if (filter(*element)) found.push_back(element.get());
  }
  return found;
}

void CleaningSystem::RegisterElement(const std::string& elementId, const std::string& ownerId,
                                     const std::string& type) {
  // The first registration wins: a second one with the same id leaves the element, its owner and
  // its dirt as they are.
  if (const auto* known = _elements.Find(elementId)) {
    return Log::Error(
        "#CLEANING# Cleanable element " + elementId + " owned by " + ownerId +
        " has already been added to the system. Current owner: " + (*known)->Model().OwnerID);
  }
  // An unknown type leaves no entry, so `GetElement` will fail for this id later on.
  if (auto element = _kinds->Create(type, elementId, ownerId)) {
    _elements[elementId] = std::move(element);
  }
}

bool CleaningSystem::IsElementDirty(const std::string& elementId) const {
  const CleanableElementController* element = GetElement(elementId);
  return element && element->IsDirty();
}

std::vector<std::string> CleaningSystem::GetDirtyElementsIDs(const std::string& zoneId) const {
  std::vector<std::string> ids;
  for (const auto& [id, element] : _elements) {
    // The owner's id is compared with the zone's; a zone that owns nothing gets an empty list.
    if (element->IsDirty() && element->Model().OwnerID == zoneId) ids.push_back(id);
  }
  return ids;
}

void CleaningSystem::StartCleaning(const std::string& elementId, Ref<SceneObject> bindingPoint) {
  if (auto* element = GetElement(elementId)) element->StartCleaning(std::move(bindingPoint));
}

void CleaningSystem::CancelCleaningProcess(const std::string& elementId) {
  if (auto* element = _elements.Find(elementId)) {
    (*element)->CancelProcess();
  } else if (!_elements.empty()) {  // when the game ends, the elements go before the people
    Log::Error("#CLEANING# Tried to cancel cleaning process for element " + elementId +
               " but element was not found");
  }
}

void CleaningSystem::ForceSetDirty(const std::string& elementId) {
  if (auto* element = GetElement(elementId)) element->ForceSetDirty();
}

bool CleaningSystem::TrySetDirty(const std::string& elementId) {
  CleanableElementController* element = GetElement(elementId);
  if (element) element->TrySetDirty();
  // True also when it was dirty before the try, so this doesn't tell whether the draw hit.
  return element && element->IsDirty();
}

void CleaningSystem::SetElementPosition(const std::string& elementId, Ref<SceneObject> place) {
  if (auto* element = GetElement(elementId)) element->SetViewTransform(place);
}

void CleaningSystem::SetElementAsDirty(const std::string& elementId) {
  if (auto* element = GetElement(elementId)) element->LoadDirt();
}

}  // namespace ambervine::people
