#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/objects/scene_object.h"

namespace ambervine::people {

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

/// A part of a person, with an object of its own while it is seen.
class IPeopleRandomizerBodyViewData {
 public:
  virtual ~IPeopleRandomizerBodyViewData() = default;
  virtual const std::string& Id() const = 0;
  virtual const std::string& BodySprite() const = 0;
  virtual const std::string& ClothesSprite() const = 0;
  /// Taken from the pool when it is first asked for.
  virtual Ref<SceneObject> View() = 0;
  virtual Ref<SceneObject> GetBindingSlot(const std::string& name) = 0;
  virtual void Despawn() = 0;
};

class IPeopleRandomizerComplementViewData {
 public:
  virtual ~IPeopleRandomizerComplementViewData() = default;
  virtual const std::string& Id() const = 0;
  virtual int Layer() const = 0;
  virtual const std::string& Slot() const = 0;
  virtual const std::string& Template() const = 0;
  virtual const std::string& Sprite() const = 0;
  /// None for a part that only pictures have.
  virtual Ref<SceneObject> View() = 0;
  virtual void BindTo(const Ref<SceneObject>& slot) = 0;
  virtual void Despawn() = 0;
};

/// How one person looks. Its objects go back to their pools with it.
class IPeopleRandomizerViewData {
 public:
  virtual ~IPeopleRandomizerViewData() = default;
  virtual const std::string& SkinColor() const = 0;
  /// That of the hair; empty without hair.
  virtual const std::string& Color() const = 0;
  virtual eGender Gender() const = 0;
  virtual const std::string& GroupId() const = 0;
  /// Null when the catalogue had none that fits.
  virtual IPeopleRandomizerBodyViewData* Body() const = 0;
  virtual const std::vector<std::unique_ptr<IPeopleRandomizerComplementViewData>>& Complements()
      const = 0;
  virtual void BindComplementsToBody() = 0;
  /// Gives its objects back, and keeps the data.
  virtual void Despawn() = 0;
};

}  // namespace ambervine::people
