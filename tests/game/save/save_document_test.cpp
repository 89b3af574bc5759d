/*
 * Writes a save document to JSON and reads it into a fresh one, which must hold the same records,
 * including those of named parts that no domain here knows.
 */
#include "game/save/save_document.h"

#include <gtest/gtest.h>

#include "engine/records/json.h"

namespace ambervine::game {
namespace {

TEST(TheSaveDocument, KeepsEveryCityAndTheRecordsOfDomainsThatAreNotThere) {
  AmbervineGamePersistentModel document;
  document.timestamp = 7;
  document.cityId = "VANTRY_01";
  document.parts["quests"].Set("active", "Q1");
  document.rotatingEventProgress.eventID = "XMAS";
  document.rotatingEventProgress.parts["zones"].Set("S01_ROOM", 3);

  AmbervineGamePersistentModel read;
  FillFromJson(ToJson(document), read);
  EXPECT_EQ(read.timestamp, 7);
  EXPECT_EQ(read.parts["quests"]["active"].AsText(), "Q1");
  EXPECT_EQ(read.rotatingEventProgress.eventID, "XMAS");
  EXPECT_EQ(read.rotatingEventProgress.parts["zones"]["S01_ROOM"].AsInt(), 3);
  // Parts of the event's progress must not show up among those of the main city.
  EXPECT_FALSE(read.parts.contains("zones"));
  // The version was never set, and a document without one counts as an old user's.
  EXPECT_TRUE(read.IsAnOldUser());
  EXPECT_EQ(ToJson(read), ToJson(document));
}

}  // namespace
}  // namespace ambervine::game
