/*
 * Keeps one controller for each shown store under a number and passes refreshes on to it. Create
 * picks the factory bound to the kind's name and returns the number, or -1 when there is none;
 * RefreshStorageVisual and Remove need that number. The default controller turns type and amount
 * into a suffix by the settings, and its loader brings the model with that suffix.
 */
#include "world/storage_visuals/storage_visuals_system.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "engine/records/fields.h"

namespace ambervine::world {

RECORD_FIELDS(StorageVisuallNamePerAmount, minAmount, suffixName)
RECORD_FIELDS(StorageVisualPerType, type, namesPerAmount, templateFolder, templatePrefix)
RECORD_FIELDS(StorageVisualSettings, visualsPerType)

std::string StorageVisualPerType::GetSuffixNameForAmount(int amount) const {
  std::string suffix;
  for (const auto& entry : namesPerAmount) {
    // The last entry reached wins, so the list has to rise. With entries from 1 and 10, an amount
    // of 12 gives the second, 5 the first and 0 an empty suffix.
    if (entry.minAmount <= amount) suffix = entry.suffixName;
  }
  return suffix;
}

Ref<SceneObject> StorageVisualController::RefreshVisual(const std::string& visualType,
                                                        int numberOfElements) {
  const auto& visuals = _settings->visualsPerType;
  auto visual = std::ranges::find(visuals, visualType, &StorageVisualPerType::type);
  // A loader is made for its type's folder and prefix, so a new type, even an unknown one, drops
  // it.
  if (std::exchange(_lastType, visualType) != visualType) _loader.reset();
  if (visual == visuals.end()) {
    Log::Error("#StorageVisuals# Did not find visual settings for type " + visualType);
    return nullptr;
  }
  if (!_visualParent) return nullptr;
  if (!_loader) {
    _loader = _loaders.Create(visual->templateFolder, visual->templatePrefix, _visualParent);
  }
  std::string suffix = visual->GetSuffixNameForAmount(numberOfElements);
  if (!suffix.empty()) return _loader->Load(suffix);
  _loader->Unload();
  return nullptr;
}

int StorageVisualsSystem::Create(Ref<SceneObject> parent, const std::string& controllerType) {
  auto* controllers = _container.Find<IStorageVisualControllerFactory>(controllerType);
  if (!controllers) {
    Log::Error("#StorageVisuals# Could not create visual for controller type " + controllerType);
    return -1;
  }
  int id = _lastUniqueId;
  _storageVisualsInScene[id] = controllers->Create(std::move(parent));
  // Keeps _lastUniqueId at a free number for the next call: it goes back to 0 after HIGHEST_ID and
  // steps over numbers still in use.
  do {
    _lastUniqueId = _lastUniqueId == HIGHEST_ID ? 0 : _lastUniqueId + 1;
  } while (_storageVisualsInScene.contains(_lastUniqueId));
  return id;
}

Ref<SceneObject> StorageVisualsSystem::RefreshStorageVisual(int id, const std::string& visualType,
                                                            int count) {
  if (auto* visual = _storageVisualsInScene.Find(id))
    return (*visual)->RefreshVisual(visualType, count);
  Log::Error("#StorageVisuals# Could not find controller with ID " + std::to_string(id) + ".");
  return nullptr;
}

void StorageVisualsSystem::Remove(int id) {
  if (_storageVisualsInScene.erase(id)) return;
  Log::Info("#StorageVisuals# Could not find controller with ID " + std::to_string(id) + ".");
}

}  // namespace ambervine::world
