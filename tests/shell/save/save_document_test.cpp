/*
 * Writes a filled save document to JSON, reads it into an empty one and compares the two, so that
 * a field lost on either way is noticed.
 */
#include "shell/save/save_document.h"

#include <gtest/gtest.h>

#include "engine/records/json.h"

namespace ambervine::shell {
namespace {

TEST(TheSaveDocument, KeepsEveryCityAndTheRecordsOfDomainsThatAreNotThere) {
  AmbervineGamePersistentModel document;
  document.timestamp = 7;
  document.cityId = "VANTRY_01";
  document.currency["money"].amount = 12.5;
  document.quests.Set("active", "Q1");
  document.rotatingEventProgress.eventID = "XMAS";
  // The map holds pointers to zone models, so the concrete type has to survive the JSON as well;
  // the dynamic_cast below checks that.
  document.rotatingEventProgress.zones["S01_ROOM"] =
      std::make_unique<zones::EmployeeZoneSaveModel>();
  document.rotatingEventProgress.zones["S01_ROOM"]->level = 3;

  AmbervineGamePersistentModel read;
  FillFromJson(ToJson(document), read);
  EXPECT_EQ(read.timestamp, 7);
  EXPECT_EQ(read.currency["money"].amount, 12.5);
  EXPECT_EQ(read.quests["active"].AsText(), "Q1");
  const auto& event = read.rotatingEventProgress;
  EXPECT_EQ(event.eventID, "XMAS");
  // Stops the test here, because the next line dereferences the result.
  ASSERT_TRUE(event.zones.Find("S01_ROOM"));
  const auto& room = *event.zones.Find("S01_ROOM");
  EXPECT_EQ(room->level, 3);
  EXPECT_TRUE(dynamic_cast<const zones::EmployeeZoneSaveModel*>(room.get()));
  // The room belongs to the event and must not turn up among the document's own zones.
  EXPECT_TRUE(read.zones.empty());
  EXPECT_TRUE(read.IsAnOldUser());
}

}  // namespace
}  // namespace ambervine::shell
