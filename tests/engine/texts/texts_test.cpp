/*
 * Checks texts by language and the writing of numbers, dates and capitals by culture. Texts reads
 * a folder of JSON files, each a group under its file name, and switches language for all of them,
 * telling its subscribers. Culture hands out pointers to known cultures, null where there is none,
 * and keeps one as the current culture for the whole program.
 */
#include "engine/texts/texts.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/texts/culture.h"

namespace ambervine {
namespace {

TEST(Texts, AreGivenInTheCurrentLanguage) {
  TemporaryFolder folder;
  // NEW_NAME has no Spanish on purpose: it falls back to English below and is listed as missing.
  WriteFile(folder.GetPath() / "ZONES.json",
            R"({"ROOM_NAME": {"EN": "Room", "ES": "Sala"}, "NEW_NAME": {"EN": "New"}})");
  WriteFile(folder.GetPath() / "UI.json", R"({"UI_OK": {"EN": "OK", "ES": "Vale"}})");
  WriteFile(folder.GetPath() / "BAD.json", "{");
  LogCapture log;
  Texts texts(folder.GetPath());
  EXPECT_TRUE(log.Has(LogLevel::Error, "BAD.json"));

  std::string heard;
  // The subscriber hears the current language at once, hence "EN" before any switch; the refused
  // "JA" is not announced.
  Subscription subscription = texts.OnLanguage([&](const auto& code) { heard += code + " "; });
  EXPECT_EQ(texts.Get("ROOM_NAME", "ZONES"), "Room");
  EXPECT_FALSE(texts.SwitchLanguage("JA"));
  EXPECT_TRUE(texts.SwitchLanguage("ES"));
  EXPECT_EQ(texts.Get("ROOM_NAME", "ZONES"), "Sala");
  EXPECT_EQ(texts.Get("NEW_NAME", "ZONES"), "New");
  EXPECT_EQ(texts.Get("UI_OK"), "Vale");
  // An unknown key comes back itself, so a gap is visible on the screen.
  EXPECT_EQ(texts.Get("NO_KEY", "UI"), "NO_KEY");
  EXPECT_FALSE(texts.Has("UI_OK", "ZONES"));
  EXPECT_EQ(heard, "EN ES ");
  EXPECT_EQ(texts.MissingTranslations(), std::vector<std::string>{"ZONES.NEW_NAME: ES"});
}

TEST(Texts, TheGamesOwnAreComplete) {
  // The path is relative, so this has to run from the folder that contains it.
  EXPECT_EQ(Texts("content/texts").MissingTranslations(), std::vector<std::string>{});
}

TEST(Culture, WritesNumbersAsItsCountryDoes) {
  const Culture& spain = *Culture::Find("es-ES");
  const Culture& america = *Culture::Find("en-US");
  // Halves are rounded away from zero, so -0.5 gives -1. A "#" leaves out a zero digit together
  // with the point, so 30.04 becomes 30, and a percent sign multiplies by 100 first.
  struct Case {
    const Culture& culture;
    double value;
    const char* format;
    const char* text;
  } cases[] = {
      {america, 1234567.5, "N0", "1,234,568"},
      {america, -0.5, "N0", "-1"},
      {spain, 1234567.25, "N2", "1.234.567,25"},
      {america, 30.5, "0.#", "30.5"},
      {america, 30.04, "0.#", "30"},
      {america, 5, "00", "05"},
      {america, 0.125, "0.#%", "12.5%"},
      {america, 0.15, "P0", "15%"},
      {america, 1234.5, "C", "$1,234.50"},
      {Culture::Invariant(), 0.3, "0%", "30%"},
      {Culture::Invariant(), 1234.5, "N1", "1,234.5"},
  };
  for (const Case& one : cases) EXPECT_EQ(one.culture.Format(one.value, one.format), one.text);
  EXPECT_EQ(Culture::FormatWithSpaces(1234567, "N0"), "1 234 567");
}

TEST(Culture, IsFoundByLanguageAndCurrency) {
  EXPECT_EQ(Culture::Find("es")->Name(), "es-ES");
  // A name without a script still finds the culture that has one.
  EXPECT_EQ(Culture::Find("sr-RS")->Name(), "sr-Cyrl-RS");
  EXPECT_EQ(Culture::FindByLanguage("French")->Name(), "fr-FR");
  EXPECT_EQ(Culture::FindByCurrency("jpy")->Currency(), "JPY");
  EXPECT_EQ(Culture::FindByCurrency("XXY"), nullptr);
  EXPECT_EQ(Culture::Find("xx-XX"), nullptr);
  EXPECT_EQ(Culture::Find("mr-IN")->FormatDate(FromUnixSeconds(0), "yyyy"), "1970");
  // Turkish keeps dotted and dotless i apart in capitals too.
  EXPECT_EQ(Culture::Find("tr-TR")->ToUpper("iı"), "İI");
  EXPECT_EQ(Culture::Invariant().ToUpper("istraße"), "ISTRASSE");
  // This is 23:59:59 in UTC; the seconds are cut off, not rounded up.
  EXPECT_EQ(Culture::Invariant().FormatDate(FromUnixSeconds(86399), "yyyy-MM-dd HH:mm"),
            "1970-01-01 23:59");

  EXPECT_EQ(Culture::Current().Name(), "en-US");
  EXPECT_TRUE(Culture::SetCurrent("tr-TR"));
  EXPECT_FALSE(Culture::SetCurrent("xx-XX"));
  EXPECT_EQ(Culture::Current().Name(), "tr-TR");
  // The current culture is shared by all tests in the program, so it has to be put back.
  Culture::SetCurrent("en-US");
}

}  // namespace
}  // namespace ambervine
