#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/container/inject.h"
#include "engine/objects/scene_object.h"
#include "engine/scenery/person_look.h"

namespace ambervine::people {

class PeopleBodies;

enum class eGender { ANY = 0, MALE = 1, FEMALE = 2 };
ENUM_NAMES(eGender, ANY, MALE, FEMALE);

/// What is asked of an appearance; the rest is left to chance.
struct RandomizeData {
  std::string peopleType;  // whose clothes
  eGender gender = eGender::ANY;
  std::string skinColor;
  std::string bodyId;
  std::string groupId = "default";
  std::optional<std::vector<std::string>> complementIds;  // exactly these, also when empty
};

/// How one person looks, by the ids of the catalogue, and the body that shows it.
class PeopleRandomizerViewData {
 public:
  struct Description {
    std::string groupId;
    eGender gender = eGender::ANY;
    std::string skinColor;
    std::string color;  // of the hair; empty without any
    std::string bodyId;
    std::vector<std::string> complementIds;
    PersonLook look;  // for whoever draws it: the body in the city, a portrait in the screens
  };
  explicit PeopleRandomizerViewData(Description description)
      : _description(std::move(description)) {}
  ~PeopleRandomizerViewData() { Despawn(); }

  const Description& Get() const { return _description; }
  /// Taken from the pool when it is first asked for. None while the game has no pool.
  Ref<SceneObject> View();
  /// Gives the body back.
  void Despawn();

 private:
  Description _description;
  Ref<SceneObject> _view;
  Inject<PeopleBodies> _bodies;
};

}  // namespace ambervine::people
