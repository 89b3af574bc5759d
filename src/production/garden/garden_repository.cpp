/*
 * Looks crops up in the game data by id and asks the requirements system whether they are
 * unlocked.
 */
#include "production/garden/garden_repository.h"

#include "economy/requirements/requirements_system.h"
#include "engine/base/log.h"

namespace ambervine::production {

std::vector<std::string> GardenRepository::CropIds() const {
  std::vector<std::string> ids;
  for (const auto& [id, crop] : *_crops) ids.push_back(id);
  return ids;
}

const CropStaticModel* GardenRepository::GetCrop(const std::string& cropId) const {
  const CropStaticModel* crop = _crops->Get(cropId);
  if (!crop) Log::Error("#GARDEN# could not find static for crop with id = " + cropId);
  return crop;
}

bool GardenRepository::CanCrop(const std::string& cropId) const {
  // HasCrop goes first because it answers without logging: an unknown id is simply false, and no
  // requirements are looked up for it.
  return HasCrop(cropId) && !_requirements->HasPendingLevelRequirements(cropId, 1);
}

}  // namespace ambervine::production
