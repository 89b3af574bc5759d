#pragma once

#include <memory>
#include <optional>

#include "people/game/people_save_models.h"
#include "people/game/people_slot_sub_controller.h"
#include "people/game/people_type.h"
#include "people/game/people_visuals_sub_controller.h"
#include "people/person/people_controller.h"

namespace ambervine::people {

class AmbervinePeopleView;

class AmbervinePeopleModel : public PeopleModel {
 public:
  using PeopleModel::PeopleModel;
  eAmbervinePeopleType PeopleType() const { return _type; }

  /// Where it will stand when it next enters the world.
  std::optional<Vector3> startPosition;

 private:
  const eAmbervinePeopleType _type = ParsePeopleType(staticModel.type);
};

/// The base of every guest and of all staff.
class AmbervinePeopleController : public PeopleController {
 public:
  using PeopleController::PeopleController;

  AmbervinePeopleModel& AmbervineModel() const {
    return static_cast<AmbervinePeopleModel&>(Model());
  }
  eAmbervinePeopleType PeopleType() const { return AmbervineModel().PeopleType(); }
  /// Null out of the world.
  AmbervinePeopleView* AmbervineView() const;

  // Null before `Initialize`.
  std::unique_ptr<PeopleSlotSubController> Slot;
  std::unique_ptr<PeopleVisualsSubController> Visuals;

  std::unique_ptr<AmbervinePeopleSaveModel> Save() const;
  void Load(const AmbervinePeopleSaveModel& saveModel);

 protected:
  void InitializeInternal() override;
  void DisposeInternal() override;
  void SpawnInWorldInternal() override;
  void DespawnFromWorldInternal() override;
  /// A record of the kind that this person needs.
  virtual std::unique_ptr<AmbervinePeopleSaveModel> GeneratePersistentModel() const;
  virtual std::unique_ptr<AmbervinePeopleSaveModel> SaveInternal() const {
    return GeneratePersistentModel();
  }
  /// The looks are up to who overrides this.
  virtual void LoadInternal(const AmbervinePeopleSaveModel& /*saveModel*/) {}

 private:
  Factory<PeopleSlotSubController> _slotFactory;
  Factory<PeopleVisualsSubController> _visualsFactory;
};

}  // namespace ambervine::people
