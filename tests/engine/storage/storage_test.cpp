#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"

namespace ambervine {
namespace {

TEST(Files, AreReplacedInOneStep) {
  TemporaryFolder folder;
  Path file = folder.GetPath() / "deep" / "save";
  EXPECT_FALSE(ReadFile(file));
  EXPECT_TRUE(WriteFile(file, std::string("a\0b", 3)));
  EXPECT_EQ(ReadFile(file), std::string("a\0b", 3));
  EXPECT_TRUE(WriteFile(file, ""));
  EXPECT_EQ(ReadFile(file), "");

  LogCapture log;
  std::filesystem::create_directory(folder.GetPath() / "taken");
  EXPECT_FALSE(WriteFile(folder.GetPath() / "taken", "x"));
  EXPECT_TRUE(log.Has(LogLevel::Error, "taken"));
  EXPECT_FALSE(std::filesystem::exists(folder.GetPath() / "taken.new"));
}

TEST(Files, NamesFromOutsideStayInTheirFolder) {
  for (const char* name : {"", ".", "..", "../x", "a/../../x", "/etc/passwd"}) {
    EXPECT_FALSE(PathWithin("/data", name)) << name;
  }
  EXPECT_EQ(PathWithin("/data", "a/../b.png"), Path("/data/b.png"));
}

TEST(Files, AFolderBelongsToOneProgramAtATime) {
  TemporaryFolder folder;
  {
    FolderLock lock(folder.GetPath() / "data");
    EXPECT_FALSE(lock.IsRefused());
    EXPECT_TRUE(FolderLock(folder.GetPath() / "data").IsRefused());
  }
  EXPECT_FALSE(FolderLock(folder.GetPath() / "data").IsRefused());
}

TEST(Preferences, OutliveTheRun) {
  TemporaryFolder folder;
  Path file = folder.GetPath() / "preferences.json";
  {
    Preferences preferences(file);
    preferences.SetInt("sessions", 3);
    preferences.SetFloat("volume", 0.1f);
    preferences.SetText("lpid", "player 1");
    preferences.SetText("gone", "x");
    preferences.Delete("gone");
  }
  Preferences preferences(file);
  EXPECT_EQ(preferences.GetInt("sessions"), 3);
  EXPECT_EQ(preferences.GetFloat("volume"), 0.1f);
  EXPECT_EQ(preferences.GetText("lpid"), "player 1");
  EXPECT_EQ(preferences.GetText("sessions", "another kind"), "another kind");
  EXPECT_FALSE(preferences.Has("gone"));
}

TEST(Preferences, WhatCannotBeWrittenIsNotTriedInEveryFrame) {
  TemporaryFolder folder;
  Path file = folder.GetPath() / "preferences.json";
  Preferences preferences(file);
  std::filesystem::create_directory(file);
  LogCapture log;
  preferences.SetInt("sessions", 1);
  for (int frame = 0; frame < 5; ++frame) preferences.SaveInFrame();
  EXPECT_EQ(log.Count(LogLevel::Error), 1);
  std::filesystem::remove(file);
  preferences.SetInt("sessions", 2);
  preferences.SaveInFrame();
  EXPECT_EQ(Preferences(file).GetInt("sessions"), 2);
}

TEST(Preferences, ADamagedFileIsSetAside) {
  TemporaryFolder folder;
  Path file = folder.GetPath() / "preferences.json";
  WriteFile(file, "{\"lpid\":");
  LogCapture log;
  Preferences preferences(file);
  EXPECT_FALSE(preferences.Has("lpid"));
  EXPECT_TRUE(log.Has(LogLevel::Error, "preferences"));
  EXPECT_EQ(ReadFile(folder.GetPath() / "preferences.json.damaged"), "{\"lpid\":");
}

}  // namespace
}  // namespace ambervine
