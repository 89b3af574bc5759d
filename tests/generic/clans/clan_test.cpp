/*
 * Checks the Clan wrapper, the filling of its record from JSON and the parameters of the clan
 * requests, all without a server. A Clan shares its record instead of copying it, so changes made
 * through one wrapper, or to the record itself, show in the others.
 */
#include "generic/clans/clan.h"

#include <gtest/gtest.h>

#include "engine/records/json.h"
#include "generic/clans/clan_calls.h"

namespace ambervine::generic {
namespace {

// A new record for each test, since the tests change it. Bo leads and has neither elo nor level.
std::shared_ptr<ClanDynamicModel> Cooks() {
  return std::make_shared<ClanDynamicModel>(FromJson<ClanDynamicModel>(
      R"({"id": "CLAN_1", "leaderId": "b", "visuals": {"flag": "red"},
          "members": {"a": {"id": "a", "nick": "Ana", "elo": 5, "level": 2},
                      "b": {"id": "b", "nick": "Bo"}}})"));
}

TEST(Clans, AClanShowsTheRecordThatItHolds) {
  auto record = Cooks();
  Clan clan(record), other(record);
  ASSERT_TRUE(clan.Leader());
  EXPECT_EQ(clan.Leader()->nick, "Bo");
  EXPECT_EQ(clan.Members()[0]->level, 2);
  EXPECT_EQ(*clan.GetVisualValue("flag"), "red");
  EXPECT_EQ(clan.GetVisualValue("shield"), nullptr);
  clan.SetId("CLAN_2");
  EXPECT_EQ(other.GetId(), "CLAN_2");
  // No member has this id, so Leader() gives null while LeaderId() still tells the raw value.
  record->leaderId = "z";
  EXPECT_EQ(clan.Leader(), nullptr);
  EXPECT_EQ(clan.LeaderId(), "z");
}

TEST(Clans, AReplysMembersReplaceThoseThatAreHeld) {
  auto record = Cooks();
  // Members are replaced as a whole: Bo is gone, and Ana's elo falls from 5 to 0 because the reply
  // leaves it out. Visuals are merged, from one to two, and a field that isn't in the reply keeps
  // its value.
  FillFromJson(R"({"members": {"a": {"id": "a"}}, "visuals": {"shield": "round"}})", *record);
  ASSERT_EQ(record->members.size(), 1u);
  EXPECT_EQ(record->members["a"]->elo, 0);
  EXPECT_EQ(record->visuals.size(), 2u);
  EXPECT_EQ(record->leaderId, "b");
}

TEST(Clans, RequestsCarryWhatIsSet) {
  CallCreateClan create;
  create.ClanName("Cooks");
  // A null description is written out as null, not left out of the request.
  create.ClanDescription(nullptr);
  create.ClanVisuals({{"flag", "red"}});
  EXPECT_EQ(ToJson(create.callParameters()),
            R"({"name":"Cooks","description":null,"visuals":{"flag":"red"}})");
  EXPECT_TRUE(CallUpdateClanDetails().callParameters().Members().empty());
}

}  // namespace
}  // namespace ambervine::generic
