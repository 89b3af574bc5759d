/*
 * Chooses the model and controller of a person by the type in its table row. The model carries
 * that type along, so the second step finds the same kind without the table.
 */
#include "people/game/people_kinds.h"

#include <utility>

#include "engine/base/log.h"
#include "people/data/people_records.h"

namespace ambervine::people {

PeopleKinds::PeopleKinds() {
  // The fallback kind, which must exist because `Find` fetches it with `at`, and that throws for a
  // missing key.
  Add<AmbervinePeopleController, AmbervinePeopleModel>(eAmbervinePeopleType::UNKNOWN);
}

const PeopleKinds::Kind& PeopleKinds::Find(const std::string& type, const char* what) const {
  eAmbervinePeopleType parsed = ParsePeopleType(type);
  auto found = _kinds.find(parsed);
  // UNKNOWN is itself in the map, so it is ruled out here; otherwise an unreadable type would get
  // the plain kind with no error logged.
  if (parsed != eAmbervinePeopleType::UNKNOWN && found != _kinds.end()) return found->second;
  Log::Error("Could not find any " + std::string(what) + " for people type = " + type);
  return _kinds.at(eAmbervinePeopleType::UNKNOWN);
}

std::unique_ptr<AmbervinePeopleController> PeopleKinds::RefuseModel(const std::string& type) {
  Log::Error("Failed to create controller for people with controllerType = " + type +
             ". Model provided could not be casted correctly.");
  return nullptr;
}

std::unique_ptr<PeopleModel> AmbervinePeopleFactory::CreateModel(
    int id, const std::string& templateId) const {
  const AmbervineGamePeopleStaticModel* row = _people->Get(templateId);
  if (!row) {
    Log::Error("Failed to create people model " + std::to_string(id) + ". No static model " +
               templateId + " found.");
    return nullptr;
  }
  return _kinds->Find(row->type, "PeopleModel").makeModel(_container, id, {row->id, row->type});
}

std::unique_ptr<PeopleController> AmbervinePeopleFactory::CreateController(
    std::unique_ptr<PeopleModel> model) const {
  const std::string& type = model->staticModel.type;
  // `makeController` checks that the model fits the kind, and the result is null if it doesn't.
  return _kinds->Find(type, "PeopleController").makeController(_container, std::move(model));
}

}  // namespace ambervine::people
