#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/container/inject.h"

namespace ambervine::economy {
class ICurrencyService;
class IImprovementsSystem;
class IInvestigationsSystem;
class ImprovementLevelUpUseCases;
class IRequirementsSystem;
}  // namespace ambervine::economy
namespace ambervine::people {
class EmployeesUIUseCases;
class IEmployeeDraftSystem;
class IEmployeesSystem;
}  // namespace ambervine::people
namespace ambervine::zones {
class AmbervineZoneController;
class EmployeeZoneController;
class IZonesSystem;
class ZoneBuildUseCase;
}  // namespace ambervine::zones

namespace ambervine::app {

class Gifts;

/// Something that only money keeps the player from.
struct Offer {
  std::string id;
  std::string statistic;  // that it raises: quests ask for it
  double price = 0;
  bool isNew = false;  // there is none of it yet
  std::function<bool()> buy;
  bool fillsPlace = false;  // somebody for a workplace that stands empty
};

/// All that a city has to sell: levels of zones, improvements, research and staff.
class Shop {
 public:
  std::vector<Offer> Offers() const;

 private:
  void AddZones(std::vector<Offer>& offers) const;
  void AddImprovements(std::vector<Offer>& offers) const;
  void AddResearch(std::vector<Offer>& offers) const;
  void AddStaff(std::vector<Offer>& offers) const;
  /// One of each kind of work, where the fewest do it.
  std::vector<const zones::EmployeeZoneController*> FreeWorkplaces() const;

  Inject<Gifts> _gifts;
  Inject<economy::ICurrencyService> _currencies;
  Inject<economy::IImprovementsSystem> _improvements;
  Inject<economy::ImprovementLevelUpUseCases> _improving;
  Inject<economy::IInvestigationsSystem> _research;
  Inject<economy::IRequirementsSystem> _requirements;
  Inject<people::EmployeesUIUseCases> _hiring;
  Inject<people::IEmployeeDraftSystem> _draft;
  Inject<people::IEmployeesSystem> _employees;
  Inject<zones::IZonesSystem> _zones;
  Inject<zones::ZoneBuildUseCase> _building;
};

}  // namespace ambervine::app
