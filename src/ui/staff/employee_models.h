#pragma once

#include <string>
#include <vector>

#include "engine/base/table.h"
#include "people/employees/employee_model.h"
#include "ui/kit/common.h"
#include "ui/kit/drawing.h"

namespace ambervine::ui {

// What the staff screens show. An employee who has gone reads neutral.

struct EmployeeUIModel {
  int id = -1;
  std::string name;
  people::eEmployeeRarity rarity = people::eEmployeeRarity::COMMON;
  PortraitLook look;
  std::vector<TraitLine::Model> traits;
  std::string salary;  // "-120"; empty where nobody is paid
  std::string zoneId;  // empty: no work
  std::string zoneName, zoneIcon;
  bool IsAssigned() const { return !zoneId.empty(); }
};

struct HiredEmployeeUIModel : EmployeeUIModel {
  std::string plainSalary;  // "120", the same way
};

/// A place to work, or somebody without one.
struct StaffTileModel {
  enum class eStates { ASSIGNED = 0, UNASSIGNED = 1, UNAVAILABLE = 2, BUILD = 3 };
  eStates state = eStates::ASSIGNED;
  int employeeId = -1;
  people::eEmployeeRarity rarity = people::eEmployeeRarity::COMMON;
  PortraitLook look;
  std::string workstationId, parentZoneId, categoryId;
  Table<std::string, double> buildCosts;
  std::string recipeIcon;  // of what a cook makes
};

struct StaffZoneModel {
  std::string id;  // empty: those without work
  std::string title, icon;
  std::vector<StaffTileModel> places;
};

struct StaffFactsModel {
  int count = 0, most = 0;
  std::string salaries;
  int candidates = 0;
};

struct AssignMenuModel {
  std::string zoneName, zoneIcon;
  std::vector<EmployeeUIModel> free, others;
};

}  // namespace ambervine::ui
