/*
 * Checks how server replies in JSON change a GameDynamicModel and how its game variables are read.
 * A reply is merged into records that other code may hold, with different rules for different
 * parts. Reading a variable falls back to the caller's default when it is missing, has another
 * type or can't be parsed.
 */
#include "kernel/data/game_dynamic_model.h"

#include <gtest/gtest.h>

#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "engine/records/json.h"

namespace ambervine::kernel {
namespace {

TEST(GameDynamicModel, StartsWithTheMainCharacter) {
  GameDynamicModel model;
  EXPECT_TRUE(model.GetMainCharacter());
  EXPECT_EQ(model.characters.size(), 1u);
  // The main character is stored among the characters, but Characters() leaves it out.
  EXPECT_TRUE(model.Characters().empty());
  model.Clear();
  EXPECT_FALSE(model.GetMainCharacter());
}

TEST(GameDynamicModel, RepliesUpdateRecordsThatOthersHold) {
  GameDynamicModel model;
  FillFromJson(R"({"items":{"i":{"id":"i","templateId":"T","quantity":5}},
                   "sales":{"a":{"id":"a"},"b":{"id":"b"}},
                   "main_player":{"level":3},"inbox":{"message_count":2}})",
               model);
  // Pointers taken before the second reply, to tell an update in place from a replacement.
  ItemDynamicModel* item = model.items.Get("i");
  CharacterDynamicModel* hero = model.GetMainCharacter();
  auto inbox = model.inbox;
  EXPECT_EQ(hero->level.Value(), 3);

  FillFromJson(R"({"items":{"i":{"id":"i","level":2},"j":{}},"sales":{"c":{"id":"c"}},
                   "main_player":{"xp":10},"inbox":{}})",
               model);
  EXPECT_EQ(model.items.Get("i"), item);
  EXPECT_EQ(item->level, 2);
  EXPECT_EQ(item->templateId, "T") << "a text that the reply lacks stays";
  EXPECT_EQ(item->quantity, 0) << "a number that it lacks falls back";
  // An entry without any fields still creates a record.
  EXPECT_TRUE(model.items.contains("j"));
  EXPECT_EQ(model.sales.size(), 1u) << "sales come whole";
  EXPECT_EQ(model.GetMainCharacter(), hero);
  // The main character's level survives a reply that lacks it, unlike the item's quantity above.
  EXPECT_EQ(hero->level.Value(), 3);
  // Even an empty object replaces the inbox, whereas the main character is updated in place.
  EXPECT_NE(model.inbox, inbox);
  EXPECT_EQ(model.GetProgressLevel("unknown"), -1);
}

TEST(GameVariables, AReadNeverFails) {
  using namespace std::chrono;
  GameDynamicModel model;
  // A name that is in use gets the new variable instead of the old one.
  auto put = [&](const char* name, const char* type, const char* value) {
    auto variable = std::make_shared<GameVariableModel>();
    variable->name = name, variable->type = type, variable->value = value;
    model.gameVariables.Put(name, variable);
  };
  LogCapture log;
  EXPECT_EQ(model.GetVariableLong("missing", 7), 7);
  // A missing variable is no error; a wrong type or an unreadable value is logged.
  EXPECT_EQ(log.Count(LogLevel::Error), 0);

  // Spaces around a whole number are accepted.
  put("n", "long", " 42 ");
  EXPECT_EQ(model.GetVariableLong("n", 7), 42);
  // The type must match exactly: a long isn't converted to a double.
  EXPECT_EQ(model.GetVariableDouble("n", 1.5), 1.5);
  EXPECT_TRUE(
      log.Has(LogLevel::Error, "Trying to read n as an double variable, it's of type long"));
  // A fraction isn't cut to 4 but refused, so the default comes back.
  put("n", "long", "4.2");
  EXPECT_EQ(model.GetVariableLong("n", 7), 7);
  EXPECT_TRUE(log.Has(LogLevel::Error, "Unable to parse server value for n"));

  // The hour is read by a clock of 12 hours: 12:30 gives half past midnight, and 18:30 is refused.
  // Dates that don't exist, a single-digit hour, a sign, a "T" and extra characters at either end
  // give the default too.
  struct Case {
    const char* text;
    int hour;  // -1: the default
  } dates[] = {{"2024-05-01 09:30", 9},   {"2024-05-01 12:30", 0},  {"2024-05-01 18:30", -1},
               {"2024-02-30 09:30", -1},  {"2024-05-01 9:30", -1},  {" 2024-05-01 09:30", -1},
               {"2024-05-01 09:30x", -1}, {"2024-05-01T09:30", -1}, {"2024-05-01 -9:30", -1}};
  for (const Case& one : dates) {
    put("d", "datetime", one.text);
    DateTime day = sys_days(year(2024) / 5 / 1);
    DateTime expected = one.hour < 0 ? DateTime() : day + hours(one.hour) + minutes(30);
    EXPECT_EQ(model.GetVariableDateTime("d", DateTime()), expected) << one.text;
  }

  // Commas may group the digits before the point, but may not come first, after the point or in
  // the exponent. Here -1 is the default and marks a refusal.
  for (auto [text, value] : {std::pair{"1,234.5", 1234.5},
                             {"1.5e3", 1500.0},
                             {"-.5", -0.5},
                             {"1.2,3", -1.0},
                             {"1e1,0", -1.0},
                             {",1", -1.0},
                             {"nan", -1.0}}) {
    put("f", "float", text);
    EXPECT_EQ(model.GetVariableDouble("f", -1), value) << text;
  }

  put("i", "image", "banners/sale.png");
  // The path alone yields no picture; it takes SetFinalImage to supply one.
  EXPECT_FALSE(model.GetVariableSprite("i", nullptr));
  auto picture = std::make_shared<Picture>();
  model.gameVariables.Get("i")->SetFinalImage(picture);
  EXPECT_EQ(model.GetVariableSprite("i", nullptr), picture);
  put("ix", "long", "1");
  // Only "i" and "ix" match; "n", "d" and "f" are also in the model.
  EXPECT_EQ(model.GetVariablesStartingWith("i").size(), 2u);
}

}  // namespace
}  // namespace ambervine::kernel
