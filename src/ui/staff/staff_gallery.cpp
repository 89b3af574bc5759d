/*
 * Registers sample states of the staff and hiring screens with the gallery, filled from fixed
 * people, places and prices instead of the game's services. Small functions build the employees;
 * Worker and Place turn them into tiles, and Zones, Facts and Candidate combine these into what
 * the menus take. AddStaffScreens is the way in and ends by calling AddHiring. Some samples are
 * altered copies of others, so a change to one person can show on several screens.
 */
#include "ui/families.h"
#include "ui/gallery/gallery.h"
#include "ui/hiring/assign_menu.h"
#include "ui/hiring/hire_menu.h"
#include "ui/staff/employee_menus.h"
#include "ui/staff/employees_menu.h"

namespace ambervine::ui {

namespace {

using enum people::eEmployeeRarity;
using eStates = StaffTileModel::eStates;

EmployeeUIModel Aiko() {
  return {.id = 1,
          .name = "Aiko Tan",
          .rarity = SPECIAL,
          .look = {.hair = "bun",
                   .hairColor = {0.13f, 0.12f, 0.12f, 1},
                   .wears = {"scarf", "blossom", "lashes"}},
          .traits = {{"hammer", "Skilled", "<b>+20%</b><i> work</i>", false, "TraitSpecial"},
                     {"happy", "Charming", "<b>+20%</b><i> tips</i>", false, "TraitCommon"}},
          .salary = Gallery::Amount("-120"),
          .zoneId = "",
          .zoneName = "Not assigned",
          .zoneIcon = "asleep"};
}

EmployeeUIModel Mireia() {
  return {.id = 2,
          .name = "Mireia Sol",
          .rarity = EPIC,
          .look = {.hair = "long",
                   .hat = "chef",
                   .hairColor = {0.72f, 0.32f, 0.14f, 1},
                   .wears = {"apron"}},
          .traits = {{"bolt", "Lightning hands", "<b>+25%</b><i> speed</i>", false, "TraitEpic"},
                     {"snail", "Dawdler", "<b>-10%</b><i> speed</i>", true, "TraitNegative"}},
          .salary = Gallery::Amount("-145"),
          .zoneId = "NIGIRI",
          .zoneName = "Nigiri counter",
          .zoneIcon = "dish_nigiri_sake"};
}

// Starts as a copy of Mireia, so the id, salary, traits and zone remain hers. The rarity picks the
// outfit: LEGENDARY gives bob, rainhat and glasses, COMMON gives short hair, headband and beard.
EmployeeUIModel Kenji(people::eEmployeeRarity rarity) {
  EmployeeUIModel model = Mireia();
  model.name = "Kenji Mori";
  model.rarity = rarity;
  // Replaces the look as a whole: her hair colour and apron are gone, and members not named here
  // return to their defaults.
  model.look = {.hair = rarity == LEGENDARY ? "bob" : "short",
                .hat = rarity == LEGENDARY ? "rainhat" : "headband",
                .hasBeard = rarity == COMMON,
                .hasGlasses = rarity == LEGENDARY,
                .accent = {0.96f, 0.72f, 0.25f, 1}};
  // Relies on Mireia having at least one trait; the second keeps its negative look.
  if (rarity == LEGENDARY) model.traits[0].look = "TraitLegendary";
  return model;
}

// Copies only rarity and look. The tile knows nothing of the employee's own zone, which is why
// Aiko can stand in the dining room although her model says "Not assigned".
StaffTileModel Worker(const EmployeeUIModel& model, const char* recipe = "") {
  StaffTileModel tile;
  tile.rarity = model.rarity;
  tile.look = model.look;
  tile.recipeIcon = recipe;
  return tile;
}

StaffTileModel Place(eStates state) {
  StaffTileModel tile;
  tile.state = state;
  // Set whatever the state, so unassigned and unavailable places carry a price too.
  tile.buildCosts["MONEY"] = 9000;
  return tile;
}

// Covers a worker and the states UNASSIGNED, BUILD and UNAVAILABLE, with one group at the end for
// those without a place.
std::vector<StaffZoneModel> Zones() {
  return {
      {"ROOM",
       "Dining room",
       "plate",
       {Worker(Kenji(COMMON)), Worker(Aiko()), Place(eStates::UNASSIGNED), Place(eStates::BUILD)}},
      {"NIGIRI",
       "Nigiri counter",
       "dish_nigiri_sake",
       {Worker(Mireia()), Place(eStates::UNAVAILABLE)}},
      {"", "Not assigned", "asleep", {Worker(Kenji(LEGENDARY))}}};
}

StaffFactsModel Facts() {
  // Set by hand and not counted from Zones(), which holds four workers while this says nine.
  return {.count = 9, .most = 20, .salaries = Gallery::Amount("-1.1K"), .candidates = 4};
}

CandidateModel Candidate(EmployeeUIModel person) {
  CandidateModel model;
  // The person is taken by value and moved in, so callers can pass a temporary without a further
  // copy.
  model.person = std::move(person);
  model.price["MONEY"] = 340;
  model.mostEmployees = 20;
  return model;
}

// Puts the given candidate before the same two others each time, so that the samples differ only
// in the first one and in the state of work.
void FillHireMenu(HireMenu& menu, const CandidateModel& first,
                  HireMenu::eWork work = HireMenu::eWork::WAITS) {
  // 9 and 20 agree with the count and the most in Facts().
  menu.Fill({first, Candidate(Kenji(COMMON)), Candidate(Mireia())}, 9, 20, work);
  menu.FillTime(186, 300);
}

/// What no screen shows yet: cooks with what they make, who was just hired, and his stars.
class RareStaffParts final : public Screen {
 public:
  // The order of these members matters: cooks, hired and stars are added to sheet, which must
  // therefore be initialised before them.
  Box& sheet = Add<Box>("sheet");
  StaffZone& cooks = sheet.Add<StaffZone>("cooks");
  PersonRow& hired = sheet.Add<PersonRow>("hired");
  Box& stars = sheet.Add<Box>("stars");
  void Fill() {
    StaffTileModel free = Place(eStates::UNASSIGNED);
    free.recipeIcon = "cucumber";
    // The free place is handed over apart from the list of cooks.
    cooks.FillCooks("COOKS", {Worker(Mireia(), "dish_nigiri_sake"),
                              Worker(Aiko(), "dish_nigiri_humble"), free});
    hired.FillHired({Kenji(LEGENDARY), "145"});
    // LEGENDARY gives three, so three stars are added.
    for (int i = 0; i < GetStarsAmountByRarity(LEGENDARY); ++i) {
      stars.Add<RarityStarWidget>("star").SetData({0.96f, 0.65f, 0.14f, 1});
    }
  }
};

void AddHiring(Gallery& gallery) {
  gallery.Add<HireMenu>("hire", [](HireMenu& menu) {
    CandidateModel model = Candidate(Aiko());
    model.isNew = true;
    FillHireMenu(menu, model);
  });
  gallery.Add<HireMenu>("hire-for-video", [](HireMenu& menu) {
    CandidateModel model = Candidate(Kenji(COMMON));
    model.isForVideo = true;
    FillHireMenu(menu, model, HireMenu::eWork::TO_BUILD);
  });
  gallery.Add<HireMenu>("hire-premium", [](HireMenu& menu) {
    CandidateModel model = Candidate(Kenji(LEGENDARY));
    model.premiumId = "STAR";
    model.dot = model.person.rarity;
    // Candidate() has already put in 340 MONEY; emptying the price first leaves 60 GEMS as the
    // only cost.
    model.price = {};
    model.price["GEMS"] = 60;
    model.remainingTime = "5h 12m";
    FillHireMenu(menu, model);
  });
  gallery.Add<HireMenu>("hire-full", [](HireMenu& menu) {
    CandidateModel model = Candidate(Aiko());
    // This flag alone makes the sample differ; the menu is still filled with 9 of 20.
    model.needsSpace = true;
    FillHireMenu(menu, model);
  });
  gallery.Add<HireMenu>("hire-nobody", [](HireMenu& menu) { menu.Fill({}, 9, 20); });
}

}  // namespace

void AddStaffScreens(Gallery& gallery) {
  gallery.Add<EmployeesMenu>("employees", [](EmployeesMenu& menu) {
    menu.Fill(Zones());
    menu.FillFoot(Facts());
  });
  gallery.Add<EmployeesMenu>("employees-full", [](EmployeesMenu& menu) {
    menu.Fill(Zones());
    // The zones stay as in the sample before; only the foot tells that all 20 are employed and no
    // candidate is left.
    menu.FillFoot({.count = 20, .most = 20, .salaries = "-4K", .candidates = 0});
  });
  gallery.Add<RareStaffParts>("staff-rare", [](RareStaffParts& parts) { parts.Fill(); });
  gallery.Add<AssignMenu>("assign", [](AssignMenu& menu) {
    menu.Fill({"Dining room", "room", {Aiko()}, {Mireia(), Kenji(LEGENDARY), Kenji(COMMON)}});
    menu.FillFoot(Facts());
  });
  gallery.Add<AssignMenu>("assign-nobody", [](AssignMenu& menu) {
    menu.Fill({"Dining room", "room", {}, {}});
    menu.FillFoot(Facts());
  });
  gallery.Add<EmployeeMenu>("employee", [](EmployeeMenu& menu) { menu.Fill(Mireia()); });
  gallery.Add<EmployeeMenu>("employee-without-work", [](EmployeeMenu& menu) {
    // A changed copy, which keeps her traits and salary. Id, name and icon of the zone have to be
    // changed together, or the menu gets a mixture of both states.
    EmployeeUIModel free = Mireia();
    free.zoneId = "";
    free.zoneName = "Not assigned";
    free.zoneIcon = "asleep";
    menu.Fill(free);
  });
  gallery.Add<FireMenu>("fire", [](FireMenu& menu) { menu.Fill(Mireia()); });
  gallery.Add<QuittingMenu>("quitting", [](QuittingMenu& menu) { menu.Fill(Kenji(COMMON)); });
  AddHiring(gallery);
}

}  // namespace ambervine::ui
