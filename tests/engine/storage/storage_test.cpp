/*
 * Checks how contents reach the disk and come back. WriteFile and ReadFile work directly; a
 * FileWriter takes functions that make the contents, writes them in the background and reports
 * through callbacks; Preferences load from a file and save through such a writer. Every test works
 * in a temporary folder of its own, apart from the one that just compares paths. Writers are
 * declared before the preferences that use them, so they outlive them.
 */
#include <future>

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/storage/file_writer.h"
#include "engine/storage/files.h"
#include "engine/storage/preferences.h"

namespace ambervine {
namespace {

TEST(Files, AreReplacedInOneStep) {
  TemporaryFolder folder;
  Path file = folder.GetPath() / "deep" / "save";
  EXPECT_FALSE(ReadFile(file));
  // The length is given because a plain literal would end at the zero byte; the missing folder is
  // made on the way.
  EXPECT_TRUE(WriteFile(file, std::string("a\0b", 3)));
  EXPECT_EQ(ReadFile(file), std::string("a\0b", 3));
  EXPECT_TRUE(WriteFile(file, ""));
  // An empty file is a result of its own, unlike a missing one, which gives none.
  EXPECT_EQ(ReadFile(file), "");
  // Claims 2^41 bytes, 2 TiB, so reading has to refuse by size instead of asking for the memory.
  std::filesystem::resize_file(file, 1LL << 41);
  EXPECT_FALSE(ReadFile(file)) << "a damaged disk may name any size";
  EXPECT_FALSE(ReadFile("/dev/zero")) << "it has no end";

  LogCapture log;
  std::filesystem::create_directory(folder.GetPath() / "taken");
  // A folder of that name is in the way, so the last step fails, and the new file beside it has to
  // be cleared away.
  EXPECT_FALSE(WriteFile(folder.GetPath() / "taken", "x"));
  EXPECT_TRUE(log.Has(LogLevel::Error, "taken"));
  EXPECT_FALSE(std::filesystem::exists(folder.GetPath() / "taken.new"));
}

TEST(Files, NamesFromOutsideStayInTheirFolder) {
  // The fifth name enters a folder first and then climbs out by two steps, so a look at its
  // beginning would not do.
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
    // The lock must hold even when its file is gone, or a second program could make a new file and
    // get in.
    std::filesystem::remove(folder.GetPath() / "data/lock");
    EXPECT_TRUE(FolderLock(folder.GetPath() / "data").IsRefused());
  }
  EXPECT_FALSE(FolderLock(folder.GetPath() / "data").IsRefused());
}

TEST(FileWriter, WritesInOrderAndOfEachFileTheLast) {
  TemporaryFolder folder;
  std::string heard;
  auto tell = [&](const char* what) {
    return [&heard, what](int reason) { heard += what + std::string(reason ? "failed " : " "); };
  };
  std::string order;  // of the contents that were made
  auto make = [&](const char* content) {
    // Notes when the content is really made, then returns it; the comma operator does both in one
    // expression.
    return [&order, content] { return order += content, std::string(content); };
  };
  // Declared before the writer, like the strings above, because functions waiting in the writer
  // refer to them.
  std::promise<void> mayWrite;
  FileWriter files;
  // Holds the writer up until the promise is kept, so that the next three requests pile up behind
  // it.
  files.Write(folder.GetPath() / "first", [&] { return mayWrite.get_future().wait(), "1"; });
  files.Write(folder.GetPath() / "a", make("2"), tell("a"));
  files.Write(folder.GetPath() / "b", make("3"), tell("b"));
  files.Write(folder.GetPath() / "a", make("4"), tell("a"));
  files.Update();
  EXPECT_EQ(heard, "");
  mayWrite.set_value();
  files.Finish();
  // The second request for "a" replaces the first, so "2" is never made, and "a" now comes after
  // "b".
  EXPECT_EQ(order, "34");
  // Both who asked for "a" are told, once its last content is written.
  EXPECT_EQ(heard, "b a a ");
  EXPECT_EQ(ReadFile(folder.GetPath() / "a"), "4");

  LogCapture log;
  files.Write(folder.GetPath(), make("5"), tell("folder "));
  EXPECT_EQ(files.Read(folder.GetPath()), "5") << "what the disk refuses isn't lost yet";
  EXPECT_EQ(files.Read(folder.GetPath() / "b"), "3");
  // No Finish was called since, so reading already brought the failure to its callback.
  EXPECT_EQ(heard, "b a a folder failed ");
  {
    // A writer that goes away must still write what is waiting.
    FileWriter closing;
    closing.Write(folder.GetPath() / "last", make("6"));
  }
  EXPECT_EQ(ReadFile(folder.GetPath() / "last"), "6");
}

TEST(Preferences, KeepALongTextApart) {
  TemporaryFolder folder;
  Path file = folder.GetPath() / "preferences.json";
  WriteFile(file, R"({"data": "of an older version", "sessions": 3})");
  FileWriter files;
  // The first round finds the long text among the other preferences, the second where the first
  // has put it.
  for (int start = 0; start < 2; ++start) {
    Preferences preferences(file, files);
    EXPECT_EQ(preferences.GetLongText("data"), "of an older version");
    EXPECT_EQ(preferences.GetInt("sessions"), 3);
  }
  EXPECT_EQ(ReadFile(file)->find("older"), std::string::npos);
  Preferences preferences(file, files);
  preferences.SetLongText("data", "new");
  EXPECT_EQ(preferences.GetLongText("data"), "new");
}

TEST(Preferences, OutliveTheRun) {
  TemporaryFolder folder;
  FileWriter files;
  Path file = folder.GetPath() / "preferences.json";
  {
    Preferences preferences(file, files);
    preferences.SetInt("sessions", 3);
    preferences.SetFloat("volume", 0.1f);
    preferences.SetText("lpid", "player 1");
    preferences.SetText("gone", "x");
    preferences.Delete("gone");
  }
  Preferences preferences(file, files);
  EXPECT_EQ(preferences.GetInt("sessions"), 3);
  EXPECT_EQ(preferences.GetFloat("volume"), 0.1f);
  EXPECT_EQ(preferences.GetText("lpid"), "player 1");
  // A value of another kind counts as missing, so the given default comes back.
  EXPECT_EQ(preferences.GetText("sessions", "another kind"), "another kind");
  EXPECT_FALSE(preferences.Has("gone"));
}

TEST(Preferences, WhatCannotBeWrittenIsNotTriedInEveryFrame) {
  TemporaryFolder folder;
  FileWriter files;
  Path file = folder.GetPath() / "preferences.json";
  Preferences preferences(file, files);
  // Made after loading, so it is the saving that fails: a folder can't be replaced by a file.
  std::filesystem::create_directory(file);
  LogCapture log;
  preferences.SetInt("sessions", 1);
  for (int frame = 0; frame < 5; ++frame) {
    preferences.SaveInFrame();
    files.Finish();
  }
  // After a failure nothing is tried again until a value changes, as SetInt does below.
  EXPECT_EQ(log.Count(LogLevel::Error), 1);
  std::filesystem::remove(file);
  preferences.SetInt("sessions", 2);
  preferences.SaveInFrame();
  files.Finish();
  EXPECT_EQ(Preferences(file, files).GetInt("sessions"), 2);
}

TEST(Preferences, ADamagedFileIsSetAside) {
  TemporaryFolder folder;
  FileWriter files;
  Path file = folder.GetPath() / "preferences.json";
  WriteFile(file, "{\"lpid\":");
  LogCapture log;
  Preferences preferences(file, files);
  EXPECT_FALSE(preferences.Has("lpid"));
  EXPECT_TRUE(log.Has(LogLevel::Error, "preferences"));
  // The text is kept whole under another name, so the next save can't destroy what might be
  // rescued.
  EXPECT_EQ(ReadFile(folder.GetPath() / "preferences.json.damaged"), "{\"lpid\":");
}

}  // namespace
}  // namespace ambervine
