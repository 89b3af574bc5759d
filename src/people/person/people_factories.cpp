/*
 * Looks up the static data of a kind of person before making the model, so an unknown template id
 * ends in a logged error and null.
 */
#include "people/person/people_factories.h"

#include "engine/base/log.h"

namespace ambervine::people {

std::unique_ptr<PeopleModel> PeopleModelDefaultFactory::CreateModel(
    int id, const std::string& templateId) const {
  if (const PeopleStaticModel* kind = _staticModels->FindPeopleStaticModel(templateId)) {
    return _models.Create(id, *kind);
  }
  Log::Error("Failed to create people model " + std::to_string(id) + ". No static model " +
             templateId + " found.");
  return nullptr;
}

}  // namespace ambervine::people
