/*
 * Builds a new employee through the people system, then fills in name, id, traits and looks.
 * `CreateEmployee` makes the controller, asks for premium looks and hands both to `Copy`, when
 * there is an employee to start from, or to `Invent`. Looks travel as a pointer that may be null,
 * which tells these two to randomize their own.
 */
#include "people/employees/employees_creator_service.h"

#include <utility>

#include "engine/base/random.h"
#include "engine/texts/texts.h"
#include "people/appearance/people_randomizer.h"
#include "people/employees/employee_controller.h"
#include "people/game/ambervine_people_system.h"
#include "people/names/names_service.h"
#include "shell/globals/globals_system.h"

namespace ambervine::people {

EmployeeController* EmployeesCreatorService::CreateEmployee(const EmployeeCreationData& data) {
  AmbervinePeopleController* person = _peopleSystem->CreateController(data.employeeType);
  auto* employee = dynamic_cast<EmployeeController*>(person);
  // Null means either that nobody was created or that the type isn't staff. In the second case the
  // person already exists in the people system and must be removed again.
  if (!employee) {
    if (person) _peopleSystem->RemovePerson(*person);
    return nullptr;
  }
  employee->EmployeeModel().premiumEmployeeId = data.premiumEmployeeId;
  Looks looks;
  // The result can be ignored: on failure `looks` is null, which `Copy` and `Invent` handle.
  _premiumEmployees->TryGetPremiumEmployeeVisualData(data.premiumEmployeeId, looks);
  if (data.baseEmployee) {
    Copy(*data.baseEmployee, *employee, std::move(looks), data.employeeVisualType);
  } else {
    Invent(*employee, std::move(looks), data);
  }
  return employee;
}

void EmployeesCreatorService::Copy(const EmployeeController& base, EmployeeController& employee,
                                   Looks looks, const std::string& visualType) {
  const EmployeeModel& original = base.EmployeeModel();
  EmployeeModel& model = employee.EmployeeModel();
  model.name = original.name;
  // The same unique id marks both controllers as one person. The hired flag and the zone aren't
  // carried over here.
  model.uniqueId = original.uniqueId;
  model.SetTraits(original.Traits());
  if (!looks && base.Visuals->BaseVisualData()) {
    // The clothes are those of the new job, the rest stays.
    const auto& worn = base.Visuals->BaseVisualData()->Get();
    looks = _randomizer->Randomize({.peopleType = visualType,
                                    .gender = worn.gender,
                                    .skinColor = worn.skinColor,
                                    .groupId = worn.groupId,
                                    .complementIds = worn.complementIds});
  }
  // Reached with no looks when the base has none to go by, or when the randomizer gave nothing for
  // its features; then only the kind of person is asked for.
  if (!looks) looks = _randomizer->Randomize({.peopleType = visualType});
  employee.Visuals->SetBaseVisualData(std::move(looks));
  employee.Visuals->SetSkin(base.Visuals->SkinId());
}

void EmployeesCreatorService::Invent(EmployeeController& employee, Looks looks,
                                     const EmployeeCreationData& data) {
  EmployeeModel& model = employee.EmployeeModel();
  if (!looks) looks = _randomizer->Randomize({.peopleType = data.employeeVisualType});
  // Read before `looks` is moved away below. Without looks the gender is open, and the name may be
  // of either kind.
  eGender gender = looks ? looks->Get().gender : eGender::ANY;
  employee.Visuals->SetBaseVisualData(std::move(looks));
  if (!_premiumEmployees->TryGetPremiumEmployeeName(data.premiumEmployeeId, model.name)) {
    model.name = CreateRandomName(gender);
  }
  // The id is generated from the name, so it comes after both ways of setting one.
  model.uniqueId = _dynamicIds->GenerateId(model.name);
  // A premium employee's are known: no cards are drawn for him.
  if (data.premiumEmployeeId.empty()) {
    model.SetTraits(_traitsService->GenerateTraits(data.isVideoEmployee));
  }
  model.isVideoEmployee = data.isVideoEmployee;
}

std::string EmployeesCreatorService::CreateRandomName(eGender gender) {
  auto culture = eCulture::English;
  if (_texts->Language() == "ES") {
    // Rolls of 0 to 9 give an English name, the others a Spanish one.
    culture = _random->Range(0, 100) < 10 ? eCulture::English : eCulture::Spanish;
  } else if (_texts->Language() == "EN") {
    // Rolls of 0 to 19 give a Spanish name, those from 20 on an English one. Languages other than
    // these two stay with English and don't roll.
    culture = _random->Range(0, 100) > 19 ? eCulture::English : eCulture::Spanish;
  }
  eNameGender nameGender = gender == eGender::MALE     ? eNameGender::Male
                           : gender == eGender::FEMALE ? eNameGender::Female
                                                       : eNameGender::Both;
  return _namesService->GenerateName(nameGender, culture);
}

}  // namespace ambervine::people
