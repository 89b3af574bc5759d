/*
 * Checks that CheckWorkstations repairs a kitchen whose staff was assigned to the kitchen itself.
 * Two workstations are put under it, three employees join it, and then levels and staff are
 * compared.
 */
#include "game/people/people_fixture.h"
#include "zones/game/zones_persistence.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"

namespace ambervine::people {
namespace {

TEST_F(PeopleFixture, StaffOfOldSavesFindsWorkstations) {
  auto& zones = Service<zones::IZonesSystem>();
  FillFromJson(R"({"zones": {"PLACE": {"id": "PLACE", "controller_type": "Workstation",
                                       "maxLevel": 2}}})",
               Service<shell::AmbervineGameStaticModel>());
  for (const char* id : {"B", "A"}) {
    zones.Find("KITCHEN_A")->Hierarchy->Add(zones.Create(id, "PLACE"));
  }
  // B is at level 2 already and must keep it, whereas A is raised to 1.
  zones.Find("B")->Model().level = 2;
  for (int i = 0; i < 3; ++i) staff->AssociateToZone(Hire().Id(), "KITCHEN_A");
  ASSERT_EQ(staff->FindEmployeesAtZone("KITCHEN_A").size(), 3u);
  Service<zones::ZonesPersistence>().CheckWorkstations();
  EXPECT_EQ(zones.Find("A")->Model().level, 1);
  EXPECT_EQ(zones.Find("B")->Model().level, 2);
  // One of the three leaves the kitchen's list but stays employed, so the total does not change.
  EXPECT_EQ(staff->FindEmployeesAtZone("KITCHEN_A").size(), 2u);
  EXPECT_EQ(staff->EmployeeAmount(), 3);
}

}  // namespace
}  // namespace ambervine::people
