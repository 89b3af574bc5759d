/*
 * Checks the arithmetic of stats, from the parsing of a modifier's text to the value that
 * listeners hear. A stat is built up in layers: its own value and what is worn make the base
 * value, and modifiers of the current layer come on top. Many expected numbers follow from that
 * order, as a change in a lower layer rebuilds those above it. Linkers feed one stat from another,
 * collections hand modifiers to the stat of their type, and lockers wrap a stat to keep its
 * current value within bounds.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/texts/culture.h"
#include "generic/stats/stat_linker.h"
#include "generic/stats/stat_lockers.h"
#include "generic/stats/stat_modifier.h"
#include "generic/stats/stats_collection.h"

namespace ambervine::generic {
namespace {

using testing::ElementsAre;

constexpr auto kOwn = EStatValueType::Character;
constexpr auto kWorn = EStatValueType::Equipped;
constexpr auto kCurrent = EStatValueType::Modified;

// Kinds by name

enum class eMood { Calm, Angry };
// Gives the plain enum the names by which Parse finds its values.
ENUM_NAMES(eMood, Calm, Angry);

// Case and surrounding white space don't matter. The two kinds differ on an unknown name: a
// StatType becomes NONE with an error in the log, while a plain enum throws.
TEST(StringEnumerations, AreReadByNameOrBecomeTheDefault) {
  LogCapture log;
  EXPECT_EQ(EnumBaseType::Parse<StatType>(" Hp\n"), StatType::HP);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
  auto all = EnumBaseType::Parse<StatType>({"max_hp", "MANA ", ""});
  EXPECT_THAT(all, ElementsAre(StatType::MAX_HP, StatType::NONE, StatType::NONE));
  EXPECT_TRUE(log.Has(LogLevel::Error, "MANA is not defined for type ambervine.generic.StatType"));
  EXPECT_EQ(EnumBaseType::Parse<eMood>("ANGRY "), eMood::Angry);
  EXPECT_THROW(EnumBaseType::Parse<eMood>("sad"), std::invalid_argument);
}

TEST(StringEnumerations, LaterValuesComeFirst) {
  EXPECT_GT(StatType::NONE.CompareTo(StatType::MAX_HP), 0);
  EXPECT_EQ(StatType::HP.CompareTo(StatType::HP), 0);
  EXPECT_EQ(StatType::HP.CompareTo(std::nullopt), -1);
  // Equality goes by the number that an object gets when it is made, and not by its name. A second
  // "hp" is therefore another type, and code has to use the shared constants or copies of them.
  StatType first("hp");
  EXPECT_NE(first, StatType::HP) << "only copies are equal";
  LogCapture log;
  EnumBaseType::Parse<StatType>("MANA");
  // The failed Parse has used up a number as well: if first has n, that one took n + 1 and this
  // new object gets n + 2.
  EXPECT_EQ(StatType("hp").Value(), first.Value() + 2);
}

// Stats

struct Health {
  explicit Health(float value = 100) : stat(StatType::MAX_HP, value) {}
  // Returns the modifier so that a test can delete it later. A text that can't be read yields
  // NullModifier, which is added like the others and changes nothing.
  std::shared_ptr<StatModifier> Add(const char* text, EStatValueType layer,
                                    bool isPermanent = false, bool isRounded = false) {
    auto made = StatModifierFactory::Parse(text, StatType::MAX_HP, isPermanent, isRounded, layer);
    stat.AddModifier(made);
    return made;
  }
  Stat stat;
  std::vector<float> heard;
  // Has to come after the stat and the list, because subscribing calls the listener at once with
  // the current value. That is why heard begins with the starting value, 100.
  Subscription hears = stat.SubscribeOnValueChange([this](float value) { heard.push_back(value); });
};

TEST(Stats, ModifiersAddUpAndListenersHearOnce) {
  Health health;
  auto helmet = health.Add("20", kWorn);
  auto potion = health.Add("*0.5", kCurrent);
  health.Add("20", kWorn);
  // The base value is 140 by now and stays so. The current value becomes 140 + 70 for the potion +
  // 14 for the percentage = 224.
  health.Add("%10", kWorn);  // of the current value all the same
  EXPECT_EQ(health.stat.GetBaseValue(), 140);
  EXPECT_EQ(health.stat.GetCurrentValue(), 224);
  health.stat.DeleteModifier(potion);
  // Already deleted, so nothing changes and nobody is told: 154 is heard once. Without the helmet
  // the base is 120 and the current value 120 + 12 = 132.
  health.stat.DeleteModifier(potion);
  health.stat.DeleteModifier(helmet);
  health.stat.ClearModifiers();
  EXPECT_THAT(health.heard, ElementsAre(100, 120, 180, 210, 224, 154, 132, 100));
}

TEST(Stats, RoundedPercentagesGoToTheEvenNumber) {
  Health health(10);
  // A quarter of 10 is 2.5 and is rounded to 2. With 4 more worn it is a quarter of 14, so 3.5,
  // which is rounded to 4 and gives 18.
  auto quarter = health.Add("%25", kCurrent, false, true);
  EXPECT_EQ(health.stat.GetCurrentValue(), 12);
  health.Add("4", kWorn);
  EXPECT_EQ(health.stat.GetCurrentValue(), 18);
  health.stat.DeleteModifier(quarter);
  EXPECT_EQ(health.stat.GetCurrentValue(), 14);
}

TEST(Stats, WhatIsNotTrackedLastsUntilALowerLayerChanges) {
  Health health;
  auto blessing = health.Add("5", kWorn, true);
  // A permanent modifier isn't kept in the stat's list, so deleting it has no effect and the 5
  // stays in the base value.
  health.stat.DeleteModifier(blessing);
  health.stat.SubstractFromModifiedValue(55);
  EXPECT_EQ(health.stat.GetBaseValue(), 105);
  EXPECT_EQ(health.stat.GetCurrentValue(), 50);
  // A change in the lowest layer rebuilds the others from what is tracked. Neither the 5 nor the
  // subtracted 55 is, so both vanish and 100 + 10 = 110 remains.
  health.stat.AddValue(kOwn, 10);
  EXPECT_EQ(health.stat.GetBaseValue(), 110);
  EXPECT_EQ(health.stat.GetCurrentValue(), 110);
  health.stat.DeleteModifier(health.Add("*1", kOwn));
  EXPECT_EQ(health.stat.GetCurrentValue(), 220) << "nothing below can give it back";
}

TEST(Stats, LinkersPassOnAShareCutToAWholeNumber) {
  // Half of 55 is 27.5 and half of -15 is -7.5; both are cut towards zero, to 27 and -7.
  for (auto [source, share] : {std::pair(55.0f, 27.0f), std::pair(-15.0f, -7.0f)}) {
    auto strength = std::make_shared<Stat>(StatType::HP, source);
    Health health;
    auto link = std::make_shared<RatioBasedLinker>(strength, 0.5f, kCurrent);
    health.stat.AddLinker(link);
    // The same linker counts twice when it is added twice, so 55 gives 100 + 27 + 27 = 154.
    health.stat.AddLinker(link);
    EXPECT_EQ(health.stat.GetCurrentValue(), 100 + 2 * share);
    strength->SetValue(kOwn, 10);
    EXPECT_EQ(health.stat.GetCurrentValue(), 100 + 2 * share) << "it follows with a rebuild";
    // Clearing the modifiers keeps the linkers but works out their shares anew, now 5 each from a
    // source of 10.
    health.stat.ClearModifiers();
    EXPECT_EQ(health.stat.GetCurrentValue(), 110);
    health.stat.ClearLinkers();
    EXPECT_EQ(health.stat.GetCurrentValue(), 100);
  }
}

TEST(Stats, AListenerMayAskForDecreasesOnly) {
  Health health;
  std::vector<float> falls, large;
  auto first = health.stat.OnValueDecreased([&](float value) { falls.push_back(value); });
  auto second = health.stat.Where([](float value) { return value > 84; },
                                  [&](float value) { large.push_back(value); });
  // From 100 the value falls to 80, rises to 90 and falls to 85. The first listener hears the two
  // falls and not the starting value; the second hears that too, since 100 passes its condition,
  // and misses 80.
  for (float value : {80, 90, 85}) health.stat.SetModifiedValue(value);
  EXPECT_THAT(falls, ElementsAre(80, 85));
  EXPECT_THAT(large, ElementsAre(100, 90, 85));
}

TEST(Stats, NothingIsAddedOfNothing) {
  LogCapture log;
  Health health;
  health.stat.AddModifier(nullptr);
  health.stat.AddLinker(nullptr);
  health.stat.RemoveLinker(nullptr);
  health.stat.DeleteModifier(nullptr);
  EXPECT_TRUE(log.Has(LogLevel::Error, "#Stats# Received modifier is null"));
  EXPECT_TRUE(log.Has(LogLevel::Error, "#Stat# Trying to add a null linker"));
  EXPECT_TRUE(log.Has(LogLevel::Error, "#Stat# Trying to remove a null linker"));
  EXPECT_THAT(health.heard, ElementsAre(100));
}

// Texts of modifiers

TEST(StatModifiers, AreReadFromTextsInEveryLanguage) {
  // The culture is shared by the whole process, so it is put back at the end for the tests that
  // follow.
  std::string language = Culture::Current().Name();
  struct Case {
    const char* text;
    // A value of 100 also marks a text that must be rejected, so a valid text that changes nothing
    // can't be listed here. The comma groups digits in both languages, although Spanish writes
    // decimals with it. Space is allowed before a plain number and after the percent sign, but not
    // before "*".
    float current;  // of 100
  } cases[] = {
      {"10", 110},     {"+10", 110},   {" 1e1 ", 110}, {"-5", 95},    {"0.5", 100.5f},
      {"1,000", 1100}, {"*0.5", 150},  {"*-0.5", 50},  {"%10", 110},  {"% 10", 110},
      {"5%", 100},     {"**2", 100},   {"%", 100},     {"", 100},     {"abc", 100},
      {" *2", 100},    {"1.5,0", 100}, {"nan", 100},   {"%inf", 100},
  };
  for (const char* name : {"en-US", "es-ES"}) {
    Culture::SetCurrent(name);
    for (const Case& one : cases) {
      Health health;
      auto made = health.Add(one.text, kWorn);
      EXPECT_EQ(health.stat.GetCurrentValue(), one.current) << one.text << " in " << name;
      EXPECT_EQ(made == StatModifier::NullModifier, one.current == 100) << one.text;
    }
  }
  Culture::SetCurrent(language);
}

// Collections

TEST(StatsCollections, PassModifiersToTheStatThatTheyAreMeantFor) {
  auto most = std::make_shared<Stat>(StatType::MAX_HP, 100);
  auto now = std::make_shared<Stat>(StatType::HP, 100);
  StatsCollection stats({most, now});
  EXPECT_THROW(StatsCollection({most, now, most}), std::invalid_argument);
  // The multiplier works on the value below the layer and not on what the first modifier left: 100
  // - 10 - 50 = 40. The collection has no stat for the third type; that modifier and the null are
  // passed over.
  StatsCollection::Modifiers modifiers = {
      StatModifierFactory::CreateSubModifier(StatType::MAX_HP, "", 10, false, kWorn),
      StatModifierFactory::CreateSubMultModifier(StatType::MAX_HP, "", 0.5f, false, kWorn),
      StatModifierFactory::CreateAddModifier(StatType("MANA"), "", 10, false, kWorn), nullptr};
  stats.AddModifierList(modifiers);
  EXPECT_EQ(stats.GetStat(StatType::MAX_HP)->GetCurrentValue(), 40);
  EXPECT_EQ(now->GetCurrentValue(), 100);
  stats.RemoveModifierList(modifiers);
  EXPECT_EQ(most->GetCurrentValue(), 100);

  auto newer = std::make_shared<Stat>(StatType::MAX_HP, 5);
  stats.AddStat(newer);
  // A stat of a type that is already there takes the old one's place, and the order stays the
  // same. In the constructor such a duplicate throws.
  EXPECT_THAT(std::vector(stats.begin(), stats.end()), ElementsAre(newer, now));
  stats.Clear();
  // A missing type gives the shared NullStat and not a null pointer, so a value can be read from
  // it without a test.
  EXPECT_EQ(stats.GetStat(StatType::HP), Stat::NullStat);
  EXPECT_EQ(stats.GetStat(StatType::HP)->GetCurrentValue(), 0);
}

// Bounds

TEST(StatLockers, LandOnTheBound) {
  auto stat = std::make_shared<Stat>(StatType::HP, 100);
  auto make = [](const char* text) {
    return StatModifierFactory::Parse(text, StatType::HP, false, false, kCurrent);
  };
  // Leaves the base value at 100 and the current one at 90, from which each case starts.
  stat->AddModifier(make("-10"));
  auto past = make("20"), within = make("5"), twice = make("*0.5"), share = make("%50");
  auto harm = make("-130");
  struct Case {
    std::shared_ptr<IStat> locker;
    std::shared_ptr<StatModifier> modifier;
    float value;
  } cases[] = {
      {std::make_shared<MaxStatLockerDecorator>(stat), past, 100},
      {std::make_shared<MaxStatLockerDecorator>(stat), within, 95},
      {std::make_shared<MaxStatLockerDecorator>(stat), twice, 100},
      {std::make_shared<MaxStatLockerDecorator>(stat), share, 140},
      {std::make_shared<MaxStatLockerDecorator>(stat), harm, -40},
      {std::make_shared<MaxAndMinStatLockerDecorator>(stat), past, 100},
      {std::make_shared<MaxAndMinStatLockerDecorator>(stat), harm, 0},
      {std::make_shared<MinStatLockerDecorator>(stat, -20.0f), harm, -20},
      {std::make_shared<MinStatLockerDecorator>(stat, 30.0f), harm, 30},
      {std::make_shared<MinStatLockerDecorator>(stat, 30.0f), past, 110},
  };
  for (const Case& one : cases) {
    one.locker->AddModifier(one.modifier);
    EXPECT_EQ(one.locker->GetCurrentValue(), one.value);
    // Deletes by the original modifier, although the locker may have applied less of it. It has to
    // take back just that part, 10 of the 20, or the shared stat wouldn't return to 90 for the
    // next case.
    one.locker->DeleteModifier(one.modifier);
    EXPECT_EQ(stat->GetCurrentValue(), 90);
  }
  MaxStatLockerDecorator locker(stat);
  locker.AddModifier(past);
  locker.AddModifier(past);
  // This also removes the -10 from the stat, hence 100. The deletion after it must find nothing,
  // or the 10 once added for this modifier would be taken off again and leave 90.
  locker.ClearModifiers();
  locker.DeleteModifier(past);
  EXPECT_EQ(stat->GetCurrentValue(), 100);
}

}  // namespace
}  // namespace ambervine::generic
