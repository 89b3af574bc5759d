/*
 * Follows employees through the game: drawn as candidates, hired, put to work in zones, swapped,
 * fired, saved and loaded, with the traits, names, managers and premium offers around them. The
 * draft and premium systems make candidates, the staff system turns them into employees, and a
 * zone's worker type decides what they become there. Since taking work makes a new controller,
 * tests look people up again by zone or id and compare unique ids, names and looks. Saves go
 * through GenerateSaveModel and LoadSaveModel, often with the record edited in between.
 */
#include "core/game/save_part.h"
#include "economy/statistics/statistics_system.h"
#include "game/people/people_fixture.h"
#include "people/appearance/people_appearance.h"
#include "people/draft/employee_draft_system.h"
#include "people/managers/managers_system.h"
#include "people/names/names_service.h"
#include "people/premium/premium_employees_system.h"
#include "people/traits/employee_traits_service.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/decks/deck_system.h"
#include "tutorial/tutorial_ports.h"
#include "zones/game/ambervine_zone_controller.h"

namespace ambervine::people {
namespace {

class Staff : public PeopleFixture {
 protected:
  EmployeeTraits Traits(const std::vector<std::string>& ids) {
    EmployeeTraits traits;
    for (const auto& id : ids) traits.push_back(Service<IEmployeeTraitsService>().GetTrait(id));
    return traits;
  }
  /// The only one who works there.
  EmployeeController* At(const std::string& zoneId) {
    auto there = staff->FindEmployeesAtZone(zoneId);
    // Null for an empty zone and also for one with two in it, so a place taken twice fails the
    // test as well.
    return there.size() == 1 ? there[0] : nullptr;
  }
};

TEST_F(Staff, KeepWhoTheyAreWhenTheyGetWork) {
  EmployeeController& hired = Hire();
  EXPECT_FALSE(hired.BaseView());
  // Copied now, since the cook found below is another controller than hired.
  std::string name = hired.EmployeeModel().name, id = hired.EmployeeModel().uniqueId;
  auto looks = hired.Visuals->VisualData()->Get();
  staff->AssociateToZone(hired.Id(), "KITCHEN_A");
  EmployeeController* cook = At("KITCHEN_A");
  ASSERT_TRUE(cook);
  EXPECT_EQ(cook->PeopleType(), eAmbervinePeopleType::CONVERTER_WORKER);
  EXPECT_EQ(cook->EmployeeModel().name, name);
  EXPECT_EQ(cook->EmployeeModel().uniqueId, id);
  const PersonLook& look = cook->Visuals->VisualData()->Get().look;
  EXPECT_EQ(look.body, "station_cook");
  EXPECT_EQ(look.complements, looks.look.complements);
  EXPECT_EQ(look.skin, looks.look.skin);
  EXPECT_TRUE(cook->BaseView());
  EXPECT_EQ(staff->EmployeeAmount(), 1);
}

TEST_F(Staff, ChangePlacesAndGo) {
  staff->AssociateToZone(Hire().Id(), "KITCHEN_A");
  staff->AssociateToZone(Hire().Id(), "KITCHEN_B");
  std::string first = At("KITCHEN_A")->EmployeeModel().uniqueId;
  staff->SwapEmployees(At("KITCHEN_A")->Id(), At("KITCHEN_B")->Id());
  ASSERT_TRUE(At("KITCHEN_B"));
  EXPECT_EQ(At("KITCHEN_B")->EmployeeModel().uniqueId, first);

  EmployeeController& free = Hire();
  std::string newcomer = free.EmployeeModel().uniqueId;
  // A swap with somebody who has no zone: the newcomer takes the place and the other stays on the
  // staff without one, so the count is 3.
  staff->SwapEmployees(At("KITCHEN_B")->Id(), free.Id());
  EXPECT_EQ(At("KITCHEN_B")->EmployeeModel().uniqueId, newcomer);
  EXPECT_EQ(staff->EmployeeAmount(), 3);

  int id = At("KITCHEN_B")->Id();
  staff->FireEmployee(id);
  engine.RunFor(0.1);
  EXPECT_FALSE(At("KITCHEN_B"));
  EXPECT_FALSE(Service<IPeopleSystem>().Find(id));
  EXPECT_FALSE(log.Has(LogLevel::Error, "#EMPLOYEES#"));
  staff->FireEmployee(id);
  EXPECT_TRUE(log.Has(LogLevel::Error, "could not find hired employee"));
}

TEST_F(Staff, CountWhereTheyWorkNow) {
  auto& statistics = Service<economy::StatisticsSystem>();
  AddKitchen("SHED_A", "SHED");
  staff->AssociateToZone(Hire().Id(), "KITCHEN_A");
  staff->AssociateToZone(Hire().Id(), "KITCHEN_B");
  EXPECT_EQ(statistics.GetInt("CONVERTER_WORKERS_COUNT"), 2);
  // Moving to a SHED makes a cook a FARMER, so one count falls from 2 to 1 while the other rises
  // to 1.
  staff->AssociateToZone(At("KITCHEN_B")->Id(), "SHED_A");
  EXPECT_EQ(statistics.GetInt("CONVERTER_WORKERS_COUNT"), 1);
  EXPECT_EQ(statistics.GetInt("FARMERS_COUNT"), 1);
}

TEST_F(Staff, ComeBackFromASavedGame) {
  EmployeeController& hired = Hire();
  hired.SetTraits(Traits({"FAST", "SLOW"}));
  staff->AssociateToZone(hired.Id(), "KITCHEN_A");
  auto& part = Service<EmployeesSystem>();
  Value saved = part.GenerateSaveModel();
  auto look = At("KITCHEN_A")->Visuals->VisualData()->Get().look;

  // Two more records are made from the cook's: one with a job, an id and traits that do not fit,
  // one with a zone that does not exist.
  Value unknown = saved.Items().front();
  unknown.Set("peopleType", "JUGGLER");
  unknown.Set("uniqueId", "");
  unknown.Set("traits", Value::List{"GREEDY", "WINGS", "FAST"});
  saved.Append(unknown);
  Value homeless = saved.Items().front();
  homeless.Set("associatedZoneId", "KITCHEN_OF_OLD");
  saved.Append(homeless);
  part.Initialize();
  part.LoadSaveModel(saved);
  part.PostLoad();
  ASSERT_EQ(staff->EmployeeAmount(), 3);
  // The juggler's record names KITCHEN_A as well, yet only the cook is given the place.
  EXPECT_EQ(staff->AssignedEmployees().size(), 1u) << "whose place is gone can get another";
  EmployeeController* cook = At("KITCHEN_A");
  ASSERT_TRUE(cook);
  EXPECT_TRUE(cook->BaseView());
  EXPECT_EQ(cook->Visuals->VisualData()->Get().look, look);
  EXPECT_EQ(cook->EmployeeModel().Traits().size(), 2u);

  // Who was paid for stays, also when his job is unknown.
  EmployeeController* juggler = staff->Employees()[1];
  EXPECT_EQ(juggler->PeopleType(), eAmbervinePeopleType::EMPLOYEE);
  // An empty unique id is replaced by a new one that begins with the name and an underscore.
  EXPECT_TRUE(juggler->EmployeeModel().uniqueId.starts_with(juggler->EmployeeModel().name + "_"));
  ASSERT_EQ(juggler->EmployeeModel().Traits().size(), 2u);
  // Three trait ids went in and two came out; GREEDY, the first, is read as IMPOLITE.
  EXPECT_EQ(juggler->EmployeeModel().Traits()[0]->id, "IMPOLITE");
}

TEST_F(Staff, CarryAndWalkByTheirTraits) {
  staff->AssociateToZone(Hire().Id(), "KITCHEN_A");
  auto* carrier = dynamic_cast<Carrier*>(At("KITCHEN_A"));
  ASSERT_TRUE(carrier);
  EmployeeTraitStaticModel strong{.id = "S",
                                  .rarity = eEmployeeTraitRarity::COMMON,
                                  .effect = "MODIFY_CARRY_CAPACITY",
                                  .value = 0.125f};
  EmployeeTraitStaticModel slow{.id = "N",
                                .rarity = eEmployeeTraitRarity::NEGATIVE,
                                .effect = "MODIFY_MOVEMENT_SPEED",
                                .value = -0.25f};
  carrier->SetTraits({&strong, &slow});
  carrier->UpdateMovementSpeed();
  // 2.4 without a load, less a quarter: 1.8. The capacity is 8 * 1.125 = 9.
  EXPECT_FLOAT_EQ(carrier->BaseView()->Speed(), 2.4f * 0.75f);
  EXPECT_EQ(carrier->GetGlobalStorageCapacity(), 9);
  auto& bonuses = Service<shell::IBonusesSystem>();
  bonuses.UpdateGlobalBonus("EMPLOYEES_POSITIVE_TRAIT_BONUS", "test", 1);  // not for the negative
  // 2.9 counts as 2 whole units, so the base goes from 8 to 10, and the bonus above doubles the
  // strong trait from 0.125 to 0.25. The 12.5 that follows gives 12.
  bonuses.UpdateGlobalBonus("CARRY_CAPACITY_RAW_MATERIAL", "test", 2.9f);
  EXPECT_EQ(carrier->GetGlobalStorageCapacity(), 12);  // 10 * 1.25 is half way between two
  carrier->Storage->RawData.AddAmount("RICE", 3);
  // The load alone lowers the base speed to 2.0; the test does not call UpdateMovementSpeed again.
  // The slow trait still takes a quarter, so the bonus for positive traits has left it alone.
  EXPECT_FLOAT_EQ(carrier->BaseView()->Speed(), 2.0f * 0.75f);
  staff->FireEmployee(carrier->Id());
  EXPECT_TRUE(carrier->Storage->RawData.IsEmpty());
}

TEST_F(Staff, TraitsNeverClash) {
  auto& traits = Service<EmployeeTraitsService>();
  std::size_t most = 0;
  for (int i = 0; i < 200; ++i) {
    std::set<std::string> effects;
    EmployeeTraits drawn = traits.GenerateTraits(i % 2 == 0);
    for (const auto* trait : drawn) {
      EXPECT_TRUE(effects.insert(trait->effect).second) << trait->id;
    }
    most = std::max(most, drawn.size());
  }
  // An upper limit and a proof that it is reached: 200 draws have to give three traits at least
  // once.
  EXPECT_EQ(most, 3u);
  EmployeeTraitsService::Effects all;
  for (const auto& [id, trait] :
       engine.Services().Get<kernel::GameTable<EmployeeTraitStaticModel>>("employeeTraits")) {
    all.insert(trait->effect);
  }
  // With every effect taken no trait is left to pick, so the answer is null and an error is
  // logged.
  EXPECT_FALSE(traits.PickTrait(eEmployeeTraitRarity::EPIC, all));
  EXPECT_TRUE(log.Has(LogLevel::Error, "could not find any trait with rarity = EPIC"));
}

TEST_F(Staff, HaveNamesOfTheirCulture) {
  auto& names = Service<INamesService>();
  for (int i = 0; i < 50; ++i) {
    std::string name =
        names.GenerateName(eNameGender::Both, i % 2 ? eCulture::Spanish : eCulture::English);
    // A blank at index 0 or 1 fails, so a first name of a single letter would be caught.
    EXPECT_GT(name.find(' '), 1u);
    EXPECT_EQ(name.find('\r'), std::string::npos);
    std::string nick = names.GenerateNickName(eNameGender::Female, eCulture::English, name);
    EXPECT_EQ(nick.find_first_of("{} "), std::string::npos) << nick;
  }
}

TEST_F(Staff, CandidatesChangeAndCost) {
  auto& draft = Service<EmployeeDraftSystem>();
  ASSERT_EQ(draft.SlotCount(), 4);
  EmployeeController* candidate = draft.Candidates()[0];
  EXPECT_EQ(draft.MaxRefreshTimeout(), 300);
  EXPECT_GT(draft.GetHireCost(candidate->Id()), 0);
  // 1.2 would take off more than the whole price; the cost stops at 0 instead of going below.
  Service<shell::IBonusesSystem>().UpdateGlobalBonus("HIRING_PRICE", "test", 1.2f);
  EXPECT_EQ(draft.GetHireCost(candidate->Id()), 0);

  draft.RemoveCandidate(candidate->Id());
  int hired = staff->HireEmployee(*candidate);
  EXPECT_EQ(draft.EmptySlotCount(), 1);
  int rejected = draft.Candidates()[0]->Id();
  Value saved = draft.GenerateSaveModel();
  // Candidates() leaves out empty slots: with the first slot empty, index 0 is the second slot.
  // After the load somebody new is in the first, and the same person is at index 1.
  std::string name = draft.Candidates()[0]->EmployeeModel().name;
  draft.RefillAllSlots();
  engine.RunFor(0.1);
  EXPECT_FALSE(Service<IPeopleSystem>().Find(rejected));
  EXPECT_TRUE(staff->Find(hired));
  EXPECT_EQ(draft.EmptySlotCount(), 0);
  draft.LoadSaveModel(saved);
  EXPECT_EQ(draft.Candidates()[1]->EmployeeModel().name, name);
  EXPECT_EQ(draft.EmptySlotCount(), 0);  // one that was saved empty has somebody new
}

/// Who of them comes for a film.
std::string Films(const EmployeeDraftSystem& draft) {
  // One digit for each candidate in row order, with 1 for a film. Empty slots do not appear, so
  // the length tells how many are there.
  std::string films;
  for (const EmployeeController* candidate : draft.Candidates()) {
    films += candidate->EmployeeModel().isVideoEmployee ? "1" : "0";
  }
  return films;
}

TEST_F(Staff, TheLastTwoCandidatesComeForAFilmAlsoInALongerRow) {
  auto& draft = Service<EmployeeDraftSystem>();
  EXPECT_EQ(Films(draft), "0011");
  Service<shell::IBonusesSystem>().UpdateGlobalBonus("HIRE_MORE_OPTIONS", "test", 1);
  draft.Refresh();
  draft.RefillAllSlots();
  EXPECT_EQ(Films(draft), "00011");
  // Leaves one gap among the first three and one at the end, so the load has to fill each with the
  // right kind.
  draft.RemoveCandidate(draft.Candidates()[2]->Id());
  draft.RemoveCandidate(draft.Candidates().back()->Id());
  Value saved = draft.GenerateSaveModel();

  // A start makes a row before research adds to it.
  Service<shell::IBonusesSystem>().UpdateGlobalBonus("HIRE_MORE_OPTIONS", "test", 0);
  // Four slots at first, five after Refresh; the saved row of five must still end in two for a
  // film.
  draft.Initialize();
  Service<shell::IBonusesSystem>().UpdateGlobalBonus("HIRE_MORE_OPTIONS", "test", 1);
  draft.Refresh();
  draft.LoadSaveModel(saved);
  EXPECT_EQ(Films(draft), "00011");
}

struct Learned final : tutorial::ITutorialProgressService {
  bool IsCompleted(const std::string&) const override { return true; }
};

TEST_F(Staff, CandidatesMakeWayForOthersHoweverOftenTheGameIsStarted) {
  Learned learned;
  engine.Services().Instance<tutorial::ITutorialProgressService>(learned).Instead();
  auto& draft = Service<EmployeeDraftSystem>();
  auto names = [&] {
    std::set<std::string> names;
    for (const auto* each : draft.Candidates()) names.insert(each->EmployeeModel().uniqueId);
    return names;
  };
  EmployeeController* hired = draft.Candidates()[0];
  draft.RemoveCandidate(hired->Id());
  staff->HireEmployee(*hired);
  // Thirty seconds are left when the game is saved. After the load 29 pass without a change and
  // the 30th brings a new row, so the clock is part of the save.
  draft.Tick(draft.MaxRefreshTimeout() - 30);
  const Value saved = draft.GenerateSaveModel();
  draft.Initialize();
  draft.LoadSaveModel(saved);
  const std::set<std::string> before = names();
  draft.Tick(29);
  EXPECT_EQ(names(), before);
  draft.Tick(1);
  EXPECT_EQ(draft.EmptySlotCount(), 0);
  for (const std::string& name : names()) EXPECT_FALSE(before.contains(name));
}

TEST_F(Staff, ACityWithoutAFarmerAlwaysHasSomebodyToHire) {
  Learned learned;
  engine.Services().Instance<tutorial::ITutorialProgressService>(learned).Instead();
  auto& draft = Service<EmployeeDraftSystem>();
  const auto first = draft.Candidates();
  draft.Tick(100);
  for (int i : {0, 1}) draft.RemoveCandidate(first[i]->Id());
  draft.Tick(1);
  EXPECT_EQ(draft.EmptySlotCount(), 2);
  // With no FARMER on the staff the gaps are filled after this wait, without a refresh of the
  // whole row.
  draft.Tick(EmployeeDraftSystem::SECONDS_TO_FIRST_FARMER);
  const auto now = draft.Candidates();
  ASSERT_EQ(now.size(), 4u);
  EXPECT_EQ(Films(draft), "0011");
  EXPECT_EQ(now[2], first[2]) << "who comes for a film stays";
  EXPECT_EQ(now[3], first[3]);
  // 100 + 1 + the wait have gone by: filling the gaps early does not set the clock back to its
  // start.
  EXPECT_EQ(draft.RefreshTimeout(),
            draft.MaxRefreshTimeout() - 101 - EmployeeDraftSystem::SECONDS_TO_FIRST_FARMER);
}

TEST_F(Staff, PremiumEmployeesTakeTurns) {
  auto& premium = Service<PremiumEmployeesSystem>();
  const PremiumEmployeeModel* offer = premium.PremiumEmployee();
  ASSERT_TRUE(offer);
  EXPECT_EQ(offer->employee->EmployeeModel().name, "Mila");
  EXPECT_EQ(offer->employee->EmployeeModel().Traits().size(), 3u);
  const PersonLook look = offer->employee->Visuals->VisualData()->Get().look;
  EXPECT_EQ(look.body, "premium_mila");
  EXPECT_EQ(look.complements.at("hair"), "bun");
  // The offer keeps its own person; the staff gets another one with a different id but the same
  // look.
  int hired = staff->HireEmployee(*offer->employee);
  EXPECT_NE(hired, offer->employee->Id());
  PeopleVisualsSubController& visuals = *staff->Find(hired)->Visuals;
  EXPECT_EQ(visuals.VisualData()->Get().look, look);
  visuals.SetSkin("SK_GUEST_DISGUISE");
  const PersonLook& disguised = visuals.VisualData()->Get().look;
  EXPECT_NE(disguised.body, look.body);
  EXPECT_EQ(disguised.hair, look.hair);
  EXPECT_EQ(disguised.complements.at("hair"), "bun");
  EXPECT_EQ(disguised.complements.at("extra"), "glasses");
  EXPECT_EQ(staff->Find(hired)->EmployeeModel().name, "Mila");
  EXPECT_TRUE(staff->Find(hired)->EmployeeModel().IsLoyal()) << "who was paid with gems stays";
  EXPECT_TRUE(premium.IsPremiumEmployeeHired("PREMIUM_MILA"));
  EXPECT_EQ(premium.PremiumEmployee(), offer);  // until the day ends

  Value saved = premium.GenerateSaveModel();
  const std::int64_t today = saved["lastDayAccessed"].AsInt();
  saved.Set("lastDayAccessed", today + 40);  // the clock was wrong for one start
  premium.LoadSaveModel(saved);
  // A last day that lies 40 days ahead is brought back to today.
  EXPECT_EQ(premium.PremiumEmployee()->day, today);
  saved.Set("lastDayAccessed", today - 1);
  premium.LoadSaveModel(saved);
  // A day has passed and PREMIUM_MILA is hired, so it is the turn of the next.
  EXPECT_EQ(premium.PremiumEmployee()->staticModel->id, "PREMIUM_TOMAS");
  staff->HireEmployee(*premium.PremiumEmployee()->employee);
  saved.Set("lastGeneratedEmployee", "PREMIUM_TOMAS");
  premium.LoadSaveModel(saved);
  // Both are hired by now; another new day has nobody to offer and the answer is null.
  EXPECT_FALSE(premium.PremiumEmployee());
}

TEST_F(Staff, ManagersCountInTheirKindOfCity) {
  auto& managers = Service<ManagersSystem>();
  auto& multipliers = Service<IAmbervineManagerMultipliersService>();
  FillFromJson(R"({"managers": {
      "M1": {"id": "M1", "type": "MONEY", "value": 0.25}, "M2": {"id": "M2", "type": "MONEY", "value": 0.5},
      "M3": {"id": "M3", "type": "MONEY", "value": 4, "is_event": true}}})",
               Service<shell::AmbervineGameStaticModel>());
  // M2 is hired twice and NOBODY is not in the managers above; neither may change the sum.
  for (const char* id : {"M1", "M2", "M3", "M2", "NOBODY"}) managers.HireManager(id);
  // Values are added: 1 + 0.25 + 0.5 = 1.75, where multiplying would give 1.875. M3 is for events
  // and stays out.
  EXPECT_FLOAT_EQ(multipliers.GetTotalProfitsMultiplier(), 1.75f);
  EXPECT_EQ(multipliers.GetEventPointsMultiplier(), 0);
  Value saved = managers.GenerateSaveModel();
  EXPECT_EQ(saved["unlockedManagers"].Items().size(), 3u);
  managers.FireManager("M1");
  EXPECT_FLOAT_EQ(multipliers.GetTotalProfitsMultiplier(), 1.5f);
  managers.LoadSaveModel(saved);
  EXPECT_TRUE(managers.HasManager("M1"));
}

}  // namespace
}  // namespace ambervine::people
