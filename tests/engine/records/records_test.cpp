/*
 * Checks how records become JSON text or Values and back, and how a Table keeps its entries. The
 * types at the top each bring one difficulty, such as a derived type behind a pointer, a name that
 * differs from the C++ one or a kind told by its content; Garden holds many field types at once.
 * Most tests read a text with FromJson or fill an existing object with FillFromJson, then compare
 * the fields or the text that ToJson gives. Filling checks the whole text before it changes
 * anything, and many tests rest on that rule.
 */
#include <cstring>
#include <map>
#include <memory>
#include <random>

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/base/observable.h"
#include "engine/records/chosen_type.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "engine/records/record.h"
#include "engine/records/value.h"

namespace ambervine::garden {

// The values have a gap, and JSON carries the number and not the name, so Clay is written as 2.
enum class eSoil { Sand = 0, Clay = 2 };

struct Seed {
  std::string name;
  float weight = 0.1f;
};
RECORD(Seed);
RECORD_FIELDS(Seed, name, weight)

struct Plot {
  virtual ~Plot() = default;
  std::string id;
  int level = 1;
  std::unique_ptr<Seed> seed;
};
RECORD(Plot);
// The order here is the order in the text. Fields of a base come before those of the derived type.
RECORD_FIELDS(Plot, id, level, seed)

struct WaterPlot : Plot {
  double depth = 0;
};
RECORD(WaterPlot);
RECORD_DESCRIPTION(WaterPlot) {
  // The whole string, comma and blank included, is what "$type" holds for this type; it has
  // nothing to do with the C++ name. Changing it would make texts written earlier unreadable.
  record.Name("Old.Farm.WaterPlot, Old.Farm").DerivesFrom<Plot>().Field<&WaterPlot::depth>("depth");
}

// A known record that is no Plot, for the case where "$type" names a real type that does not fit
// the pointer.
struct Stone {};
RECORD(Stone);
RECORD_FIELDS(Stone)

struct HeavySeed : Seed {
  std::string cargo;
};
RECORD(HeavySeed);
DERIVED_RECORD_FIELDS(HeavySeed, Seed, cargo)

/// Replaces its prices as a whole, and keeps a name that is a keyword.
struct Stall {
  // It starts with an entry so that a test can tell replacing from merging: after reading
  // {"corn":3} the rice must be gone.
  Table<std::string, int> prices{{"rice", 2}};
  bool isDefault = false;
};
RECORD(Stall);
RECORD_DESCRIPTION(Stall) {
  record.Field<&Stall::isDefault>("default");
  // The getter hands out a copy and the setter takes a whole table, so entries cannot be filled in
  // place as they are for a plain Table field such as Garden's plots.
  record.Property<Table<std::string, int>>(
      "prices", [](const Stall& stall) { return stall.prices; },
      [](Stall& stall, Table<std::string, int> prices) { stall.prices = std::move(prices); });
}

/// Its kinds are known by what they have.
struct Tool {
  virtual ~Tool() = default;
  virtual std::string Use() const = 0;
  std::string name;
};
RECORD(Tool);

struct Rake : Tool {
  std::string Use() const override { return name + " rakes"; }
};
RECORD(Rake);
DERIVED_RECORD_FIELDS(Rake, Tool)

struct Hose : Tool {
  std::string Use() const override { return name + " reaches " + std::to_string(metres); }
  int metres = 0;
};
RECORD(Hose);
DERIVED_RECORD_FIELDS(Hose, Tool, metres)

RECORD_FIELDS(Tool, name)
static const bool isToolChosen = ChoosesType<Tool>([](const JsonNode& tool) -> const RecordType& {
  for (int i = 0; i < tool.Size(); ++i) {
    if (tool.MemberName(i) == "metres") return DescribeRecord(static_cast<Hose*>(nullptr));
  }
  return DescribeRecord(static_cast<Rake*>(nullptr));
});

// The defaults matter: the tests expect soil 2 and coins 5 wherever a text does not set them.
struct Garden {
  Table<std::string, std::unique_ptr<Plot>> plots;
  std::vector<int> paths;
  std::optional<int> fence;
  eSoil soil = eSoil::Clay;
  DateTime founded;
  Observable<int> coins{5};
  Vector2 gate{1.5f, -2};
  Value note;
  // One byte wide, so that 256 is the first number out of range.
  std::uint8_t gnomes = 0;
};
RECORD(Garden);
RECORD_FIELDS(Garden, plots, paths, fence, soil, founded, coins, gate, note, gnomes)

TEST(Records, AreWrittenInDeclaredOrderAndReadBack) {
  Garden garden;
  // "b" goes in before "a" to show that a table is written in the order of insertion, not sorted.
  garden.plots["b"] = std::make_unique<WaterPlot>();
  garden.plots["a"] = std::make_unique<Plot>();
  garden.plots["a"]->seed = std::make_unique<Seed>(Seed{"rice \"x\"\n", 0.1f});
  garden.founded = FromUnixSeconds(1609459200);
  garden.note = FromJson<Value>(R"({"k":[1,2.5,null,true]})");
  std::string text = ToJson(garden);
  // "$type" appears only for "b", whose real type differs from the pointer's. The float 0.1f is
  // written with the few digits that give it back, whole floating numbers keep a ".0", and the
  // date is written as Unix seconds.
  EXPECT_EQ(text,
            R"({"plots":{"b":{"$type":"Old.Farm.WaterPlot, Old.Farm","id":"","level":1,)"
            R"("seed":null,"depth":0.0},"a":{"id":"","level":1,"seed":{"name":"rice \"x\"\n",)"
            R"("weight":0.1}}},"paths":[],"fence":null,"soil":2,"founded":1609459200,"coins":5,)"
            R"("gate":{"x":1.5,"y":-2.0},"note":{"k":[1,2.5,null,true]},"gnomes":0})");
  EXPECT_EQ(ToJson(FromJson<Garden>(text)), text);
  EXPECT_EQ(ToValue(garden), FromJson<Value>(text));
  EXPECT_EQ(ToJson(garden, {.skipsNone = true, .writesTypes = false}).find("$type"),
            std::string::npos);
}

TEST(Records, MayBeToldApartByTheirContent) {
  const std::string text = R"([{"name":"Red","metres":7},{"name":"Old"},null])";
  auto tools = FromJson<std::vector<std::unique_ptr<Tool>>>(text);
  ASSERT_EQ(tools.size(), 3u);
  EXPECT_EQ(tools[0]->Use(), "Red reaches 7");
  EXPECT_EQ(tools[1]->Use(), "Old rakes");
  // The kind is seen from the members, so no "$type" is written, and the empty pointer goes back
  // to null.
  EXPECT_EQ(ToJson(tools), text);
}

TEST(Records, FillingKeepsWhatIsThereAndTellsSubscribers) {
  Garden garden;
  garden.plots["a"] = std::make_unique<WaterPlot>();
  garden.paths = {1, 2, 3};
  // Kept to show that filling works on the plot that is there and does not put a new one in its
  // place.
  Plot* plot = garden.plots["a"].get();
  int heard = 0;
  Subscription subscription = garden.coins.Subscribe([&](int coins) { heard = coins; });
  // Numbers and strings are converted into each other where they fit: "7" becomes 7, and 3 becomes
  // "3". Tables are merged by key while lists are replaced, so paths ends as 9 alone. An unknown
  // member and a null for a number are no errors.
  FillFromJson(R"({"plots":{"a":{"level":"7","depth":2},"c":{"id":3}},"paths":[9],"coins":11,
                   "unknown":{"x":1},"gnomes":null})",
               garden);
  EXPECT_EQ(garden.plots["a"].get(), plot);
  EXPECT_EQ(plot->level, 7);
  EXPECT_EQ(static_cast<WaterPlot*>(plot)->depth, 2);
  EXPECT_EQ(garden.plots["c"]->id, "3");
  EXPECT_EQ(garden.paths, std::vector{9});
  EXPECT_EQ(heard, 11);
}

TEST(Records, WhatCannotBeReadNamesThePlaceAndChangesNothing) {
  // Most texts set coins to 7 before the part that fails. Coins that still read 5 afterwards prove
  // that nothing was assigned before the whole text had been checked.
  struct Case {
    const char* text;
    // Has to occur somewhere in the message. Lines and columns count from 1: in the second line of
    // the broken list, the bracket after the comma is the 14th character.
    const char* problem;
  } cases[] = {
      {R"({"coins":7,"plots":{"a":{"level":"seven"}}})", "plots.a.level: expected a whole number"},
      {R"({"coins":7,"paths":[1,{}]})", "paths[1]: expected a whole number, got an object"},
      {R"({"coins":7,"gnomes":256})", "gnomes: 256 is out of range"},
      {R"({"coins":7,"founded":"yesterday"})",
       "founded: Unexpected token parsing date. Expected Integer, got String."},
      {R"({"coins":7,"plots":{"a":{"$type":"ambervine::garden::Stone"}}})", "is no"},
      {R"({"coins":7,"plots":{"a":{"$type":"Nothing"}}})", "is no"},
      {R"({"coins":7,"founded":-9223372036854775808})", "founded: the date is out of range"},
      {R"({"coins":7,"gate":{"x":1e300}})", "gate.x: the number is out of range"},
      {R"({"coins":7,"plots":[]})", "plots: expected an object, got a list"},
      {"{\"coins\":7,\n  \"paths\":[1,]}", "line 2, column 14"},
      {"", "line 1, column 1"},
  };
  for (const Case& wrong : cases) {
    Garden garden;
    try {
      FillFromJson(wrong.text, garden);
      ADD_FAILURE() << wrong.text;
    } catch (const JsonError& error) {
      EXPECT_NE(std::string(error.what()).find(wrong.problem), std::string::npos) << error.what();
    }
    EXPECT_EQ(garden.coins.Value(), 5) << wrong.text;
    EXPECT_TRUE(garden.plots.empty());
  }
  Garden old;
  // This date cannot be written, and neither can infinity, for which JSON has no form.
  old.founded = kZeroDate;
  EXPECT_THROW(ToJson(old), JsonError);
  EXPECT_THROW(ToJson(Seed{"", std::numeric_limits<float>::infinity()}), JsonError);
  // The shortest digits for the largest float, 3.4028235e38, are a little above it when read as a
  // double. The range check must allow for the rounding to float, or this value could not be read
  // back.
  constexpr float largest = std::numeric_limits<float>::max();
  EXPECT_EQ(FromJson<Seed>(ToJson(Seed{"", largest})).weight, largest);
}

// With leavesOutUnfit the smallest part that does not fit is dropped with a warning and its
// neighbours are still read. In the second case plot "a" keeps its id and the usual level 1, while
// "b" is not made at all.
TEST(Records, OnRequestOnlyWhatDoesNotFitIsLeftOut) {
  struct Case {
    const char* text;
    const char* result;  // of what it is read onto
  } cases[] = {
      {R"({"coins":[],"gnomes":256,"fence":2})", R"("fence":2,"soil":2,"coins":5,"gnomes":0)"},
      {R"({"plots":{"a":{"level":"x","id":"a"},"b":7},"fence":2})",
       R"("plots":{"a":{"id":"a","level":1}},"fence":2,"soil":2,"coins":5,"gnomes":0)"},
      {R"({"paths":[1,"x",3],"gate":{"x":[],"y":1}})",
       R"("paths":[1,3],"soil":2,"coins":5,"gnomes":0)"},
      {R"({"plots":{"a":{"$type":"Nothing"}},"fence":2})",
       R"("fence":2,"soil":2,"coins":5,"gnomes":0)"},
  };
  for (const Case& one : cases) {
    LogCapture log;
    Garden garden;
    // Makes the gate the same known text in each case, so it can be cut out below. The third case
    // relies on it too: its bad x drops the vector as a whole, so y stays 0 and does not become 1.
    garden.gate = {};
    // The counter is shared and goes on from test to test, so only the difference counts.
    int before = JsonReader::unfitParts;
    FillFromJson(one.text, garden, {.leavesOutUnfit = true});
    std::string text = ToJson(garden, {.skipsNone = true});
    for (const char* usual : {R"("founded":0,)", R"("gate":{"x":0.0,"y":0.0},)"}) {
      // Cuts out what is the same in each case. If the part were missing, find would give npos and
      // erase would throw, so this also checks that it is there.
      text.erase(text.find(usual), std::strlen(usual));
    }
    EXPECT_EQ(text, "{" + std::string(one.result) + "}");
    EXPECT_EQ(JsonReader::unfitParts - before, log.Count(LogLevel::Warning));
    EXPECT_GT(JsonReader::unfitParts, before);
  }
  Garden garden;
  // When the outermost value does not fit there is nothing left to keep, so it is an error even
  // with this option.
  EXPECT_THROW(FillFromJson("[]", garden, {.leavesOutUnfit = true}), JsonError);
}

TEST(Records, NumbersSurviveARoundTrip) {
  std::mt19937_64 source(1);
  for (int i = 0; i < 20000; ++i) {
    // Random bits instead of random numbers reach all sizes of exponent, very small values
    // included. The fixed seed makes each run the same.
    std::uint64_t bits = source();
    double value;
    std::memcpy(&value, &bits, 8);
    if (!std::isfinite(value)) continue;
    ASSERT_EQ(FromJson<std::vector<double>>(ToJson(std::vector{value}))[0], value);
    auto less = static_cast<float>(value);
    if (!std::isfinite(less)) continue;
    // A float must become the same Value directly as by way of its text: 0.1f has to count as 0.1,
    // not as the longer double it widens to.
    ASSERT_EQ(ToValue(less), FromJson<Value>(ToJson(less)));
  }
}

TEST(Records, MergingKeepsWhatTheNewRecordLacks) {
  Garden held = FromJson<Garden>(R"({"plots":{"a":{"id":"a","seed":{"name":"rice","weight":2}}},
                                     "paths":[1],"fence":3,"coins":8})");
  Garden fresh = FromJson<Garden>(R"({"plots":{"a":{"level":4,"seed":{"weight":3}}}})");
  // skipsNone leaves out nulls, empty strings and empty lists, so the id, name, paths and fence
  // already held survive. Coins has no empty state: its default 5 is written and replaces the 8.
  FillFromJson(ToJson(fresh, {.skipsNone = true, .writesTypes = false}), held);
  const Plot& plot = *held.plots["a"];
  EXPECT_EQ(plot.id, "a");
  EXPECT_EQ(plot.level, 4);
  EXPECT_EQ(plot.seed->name, "rice");
  EXPECT_EQ(plot.seed->weight, 3);
  EXPECT_EQ(held.paths, std::vector{1});
  EXPECT_EQ(held.fence, 3);
  EXPECT_EQ(held.coins.Value(), 5);
}

TEST(Records, OperationsMayStandForAField) {
  Stall stall;
  FillFromJson(R"({"default":true,"prices":{"corn":3}})", stall);
  EXPECT_EQ(ToJson(stall), R"({"default":true,"prices":{"corn":3}})");
  // The first member alone would be fine, but the second fails, so not even "default" may be set.
  // Setters too are called only after the check.
  EXPECT_THROW(FillFromJson(R"({"default":false,"prices":{"corn":[]}})", stall), JsonError);
  EXPECT_TRUE(stall.isDefault);
}

TEST(Records, ATypeFromOutsideMustFitThePointer) {
  // A Seed has no virtual destructor, so nothing but a Seed may stand behind a pointer to one.
  auto seed = FromJson<std::unique_ptr<Seed>>(
      R"({"$type":"ambervine::garden::HeavySeed","name":"x","cargo":"y"})");
  // The derived type is not taken, so the cargo is dropped as an unknown member and a plain Seed
  // is read.
  EXPECT_EQ(ToJson(seed), R"({"name":"x","weight":0.1})");
}

// Only the last "a" counts, and it is a plain Plot to which "depth" is unknown. If the first one
// still chose the type, the "x" would reach a number field without having been checked as one.
TEST(Records, ARepeatedMemberIsReadAsItWasChecked) {
  Garden garden;
  FillFromJson(
      R"({"plots":{"a":{"$type":"Old.Farm.WaterPlot, Old.Farm"},"a":{"id":"a","depth":"x"}}})",
      garden);
  EXPECT_EQ(ToJson(garden.plots["a"]), R"({"id":"a","level":1,"seed":null})");
}

TEST(Records, DamagedCharactersAreReplacedWhenWritten) {
  std::string text = ToJson(Seed{"\xC3\xA9\xF0\x9F\x8D\x85 \xC3|\xED\xA0\x80|\xF0\x9F"});
  // Whole characters stay, and each byte that belongs to none becomes one replacement mark: one
  // for the lone lead byte, three for the encoded surrogate, two for the character cut off at the
  // end.
  EXPECT_EQ(FromJson<Seed>(text).name, "\u00e9\U0001F345 \uFFFD|\uFFFD\uFFFD\uFFFD|\uFFFD\uFFFD");
}

TEST(Records, TablesMayHaveNumbersAndEnumerationsAsKeys) {
  using Beds = Table<eSoil, std::array<bool, 2>>;
  // Truth values may also come as numbers or as words in either case. The keys are the
  // enumeration's numbers, so the name "Clay" is refused below.
  Beds beds = FromJson<Beds>(R"({"2":[true,0],"0":["true","False"]})");
  EXPECT_EQ(ToJson(beds), R"({"2":[true,false],"0":[true,false]})");
  EXPECT_TRUE(beds.Find(eSoil::Clay)->front());
  EXPECT_THROW(FromJson<Beds>(R"({"Clay":[true,true]})"), JsonError);
  EXPECT_THROW((FromJson<Table<std::uint8_t, int>>(R"({"256":1})")), JsonError);
}

TEST(Records, ADamagedTextIsReadWholeOrNotAtAll) {
  const std::string text =
      R"({"plots":{"b":{"$type":"Old.Farm.WaterPlot, Old.Farm","id":"","level":1,"depth":0.5},)"
      R"("a":{"id":"7","seed":{"name":"rice \n","weight":0.1}}},"paths":[1,22],"fence":null,)"
      R"("soil":2,"founded":1609459200,"coins":5,"note":{"k":[1,2.5,null,true,"\u00e9"]}})";
  std::mt19937 source(3);
  int read = 0;
  for (int i = 0; i < 20000; ++i) {
    std::string damaged = text;
    for (int changes = 1 + source() % 3; changes > 0; --changes) {
      std::size_t place = source() % damaged.size();
      // Pieces come from the undamaged text, so the result still looks like JSON and often gets
      // past the first characters.
      std::size_t from = source() % text.size();
      if (source() % 2) {
        damaged.replace(place, source() % 9, text, from, source() % 40);
      } else {
        damaged[place] = text[from];
      }
      // An empty text would make the next draw a remainder by zero.
      if (damaged.empty()) damaged = "x";
    }
    Garden garden;
    // A plot that the text also names, so a failed read could leave it half filled; comparing with
    // the text from before would show that.
    garden.plots["a"] = std::make_unique<WaterPlot>();
    const std::string before = ToJson(garden);
    try {
      FillFromJson(damaged, garden);
      ++read;
    } catch (const JsonError&) {
      ASSERT_EQ(ToJson(garden), before) << damaged;
    }
  }
  // Makes sure that the damage is mild enough for both outcomes to be tested.
  EXPECT_GT(read, 100);
  // A million open lists must end in an error and not in an exhausted stack.
  EXPECT_THROW(FromJson<Value>(std::string(1000000, '[') + std::string(1000000, ']')), JsonError);
}

TEST(Table, KeepsItsOrderAndItsAddresses) {
  Table<std::string, int> table{{"b", 1}, {"a", 2}};
  // Entries must not move when the table grows or others are erased, since callers hold pointers
  // to them.
  int* b = &table["b"];
  for (int i = 0; i < 100; ++i) table[std::to_string(i)] = i;
  table.erase("a");
  table["a"] = 3;
  EXPECT_EQ(table.begin()->first, "b");
  EXPECT_EQ(&table["b"], b);
  // An erased key that comes back goes to the end, not to its old place.
  EXPECT_EQ(std::prev(table.end())->first, "a");
  Table<std::string, int> copy = table;
  table.clear();
  // These are "b", the hundred numbers and the new "a"; the copy has its own entries and does not
  // notice the clearing.
  EXPECT_EQ(copy.size(), 102u);
  EXPECT_EQ(*copy.Find("a"), 3);
  EXPECT_EQ(copy.Find("x"), nullptr);
}

TEST(Table, FindsWhatIsThereWhateverCameAndWent) {
  std::mt19937 source(1);
  std::map<std::string, int> expected;
  Table<std::string, int> table;
  for (int i = 0; i < 50000; ++i) {
    // With only 300 keys, the same ones are added and erased again and again, which tries out the
    // places that erased entries leave behind.
    const std::string key = "S01_" + std::to_string(source() % 300);
    if (source() % 2 == 0) {
      table[key] = expected[key] = i;
    } else {
      ASSERT_EQ(table.erase(key), expected.erase(key) > 0);
    }
    const std::string other = "S01_" + std::to_string(source() % 300);
    const int* found = table.Find(other);
    // The map is asked with contains first, because indexing it would add the missing key and
    // spoil the comparison of sizes. Stored values start at 0, so -1 can only mean "not there".
    ASSERT_EQ(found ? *found : -1, expected.contains(other) ? expected[other] : -1);
  }
  EXPECT_EQ(table.size(), expected.size());
}

}  // namespace ambervine::garden
