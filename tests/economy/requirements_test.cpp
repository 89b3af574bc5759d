/*
 * Checks when a level counts as blocked, what a zone opens up, and what the current city locks.
 * Game data goes in as JSON, the "requirements" part is initialized after it, and the tests then
 * ask IRequirementsSystem. Between questions they change zone levels, statistics or the city
 * without a second Initialize, so the answers have to follow the live state.
 */
#include "economy/economy_world.h"
#include "economy/requirements/requirements_system.h"

namespace ambervine::economy {
namespace {

using testing::ElementsAre;

class RequirementsTest : public EconomyWorld {
 protected:
  // rows has to be a whole JSON object, braces included, because Load adds just the outer one.
  void Load(const std::string& rows) {
    GameData(R"({"zoneRequirements": )" + rows + "}");
    Life("requirements").Initialize();
  }
  bool IsPending(const std::string& id, int level) {
    return Get<IRequirementsSystem>().HasPendingLevelRequirements(id, level);
  }
  std::vector<std::string> IdsOf(const std::vector<RequirementStaticModel>& elements) {
    std::vector<std::string> ids;
    for (const auto& element : elements) ids.push_back(element.OwnerId);
    return ids;
  }
};

TEST_F(RequirementsTest, OnlyTheLevelThatIsAskedAboutCounts) {
  Load(R"({
    "1": {"id": "1", "owner_id": "HALL", "level": 2, "type": "Zone", "required_id": "YARD", "required_level": 3},
    "2": {"id": "2", "owner_id": "HALL", "level": 1, "type": "-"},
    "3": {"id": "3", "owner_id": "HALL", "level": 3, "type": "Zone", "required_id": "ELSEWHERE", "required_level": 3},
    "4": {"id": "4", "owner_id": "HALL", "level": 4, "type": "Moon", "required_id": "", "required_level": 1}})");
  // One level short of the 3 that row 1 asks for. Row 2 has the type "-", which holds back
  // nothing; row 4 has an unknown type, which blocks and is logged as an error.
  auto& yard = Zone("YARD", 2);
  EXPECT_FALSE(IsPending("HALL", 1));
  EXPECT_TRUE(IsPending("HALL", 2));
  EXPECT_FALSE(IsPending("HALL", 3)) << "zones of other cities stand in nobody's way";
  EXPECT_TRUE(IsPending("HALL", 4));
  EXPECT_TRUE(log.Has(LogLevel::Error, "requirementType = Moon"));
  yard.Model().level = 3;
  EXPECT_FALSE(IsPending("HALL", 2));
  // Tells whether requirements exist, fulfilled or not, so it stays true after IsPending has
  // turned false.
  EXPECT_TRUE(Get<IRequirementsSystem>().HasLevelRequirements("HALL", 2));
}

TEST_F(RequirementsTest, StatisticsAreCounted) {
  Load(
      R"({"1": {"id": "1", "owner_id": "HALL", "level": 1, "type": "Statistic", "required_id": "SALES", "required_level": 3}})");
  Get<StatisticsSystem>().SetInt("SALES", 2);
  EXPECT_TRUE(Get<IRequirementsSystem>().HasPendingLevelRequirementOfType("HALL", 1, "Statistic"));
  Get<StatisticsSystem>().SetInt("SALES", 3);
  EXPECT_FALSE(IsPending("HALL", 1));
}

/// Older games have cooked it without.
TEST_F(RequirementsTest, WhoHasCookedADishNeedsNoFirstHarvestForIt) {
  GameData(R"({"productsRequirements": {
    "1": {"id": "1", "owner_id": "SOUP", "level": 1, "type": "Statistic", "required_id": "PEAS", "required_level": 1},
    "2": {"id": "2", "owner_id": "SOUP", "level": 1, "type": "Zone", "required_id": "YARD", "required_level": 1}}})");
  Life("requirements").Initialize();
  auto& yard = Zone("YARD", 1);
  EXPECT_TRUE(IsPending("SOUP", 1));
  // PEAS is still unset, so the dish's own count is what lifts the statistic row. The zone row
  // gets no such pardon and blocks again once YARD falls to 0.
  Get<StatisticsSystem>().SetInt("PRODUCE_MANUFACTURED_OF_TYPE_SOUP", 1);
  EXPECT_FALSE(IsPending("SOUP", 1));
  yard.Model().level = 0;
  EXPECT_TRUE(IsPending("SOUP", 1)) << "in the next city, its places are still to be built";
}

TEST_F(RequirementsTest, TellsWhatSomethingUnlocksAloneAndTogether) {
  Load(R"({
    "1": {"id": "1", "owner_id": "A", "level": 1, "type": "Zone", "required_id": "YARD", "required_level": 2},
    "2": {"id": "2", "owner_id": "B", "level": 1, "type": "Zone", "required_id": "YARD", "required_level": 2},
    "3": {"id": "3", "owner_id": "B", "level": 1, "type": "Statistic", "required_id": "X", "required_level": 1},
    "4": {"id": "4", "owner_id": "ELSEWHERE", "level": 1, "type": "Zone", "required_id": "YARD", "required_level": 2}})");
  // Owners without a zone in this city are left out, which is why ELSEWHERE appears in no list
  // though its row matches.
  Zone("A", 0);
  Zone("B", 0);
  auto& requirements = Get<IRequirementsSystem>();
  EXPECT_THAT(IdsOf(requirements.GetElementsUnlockedBy("YARD", 2, false)), ElementsAre("A", "B"));
  // With true, an owner is listed if YARD is the last thing it lacks. B still lacks X, so it stays
  // in the partial list until X reaches 1.
  EXPECT_THAT(IdsOf(requirements.GetElementsUnlockedBy("YARD", 2, true)), ElementsAre("A"));
  EXPECT_THAT(IdsOf(requirements.GetElementsUnlockedPartiallyBy("YARD", 2)), ElementsAre("B"));
  EXPECT_THAT(IdsOf(requirements.GetElementsUnlockedBy("YARD", 1, false)), ElementsAre());
  Get<StatisticsSystem>().SetInt("X", 1);
  EXPECT_THAT(IdsOf(requirements.GetElementsUnlockedBy("YARD", 2, true)), ElementsAre("A", "B"))
      << "nothing else is missing any more";
  EXPECT_THAT(IdsOf(requirements.GetElementsUnlockedPartiallyBy("YARD", 2)), ElementsAre());
}

TEST_F(RequirementsTest, CitiesDecideWhatExists) {
  Load(R"({
    "1": {"id": "1", "owner_id": "LATER", "level": 1, "type": "City", "required_id": "PELLAVY_02"},
    "2": {"id": "2", "owner_id": "FESTIVE", "level": 1, "type": "City", "required_id": "LOMERRY_03"}})");
  auto locked = [&] {
    std::string ids;
    for (const char* id : {"PLAIN", "LATER", "FESTIVE"}) {
      if (Get<IRequirementsSystem>().IsLockedByCity(id, 1)) ids += std::string(id) + " ";
    }
    return ids;
  };
  EXPECT_EQ(locked(), "LATER FESTIVE ");
  GoTo(2);
  EXPECT_EQ(locked(), "FESTIVE ");
  GoTo(3);
  // The third city turns the rule round: what has no City row naming it is locked. That shuts
  // PLAIN, open so far, and LATER, which city 2 had let in.
  EXPECT_EQ(locked(), "PLAIN LATER ");
  EXPECT_TRUE(Get<IRequirementsSystem>().IsLockedByCity("PLAIN", 2));
}

}  // namespace
}  // namespace ambervine::economy
