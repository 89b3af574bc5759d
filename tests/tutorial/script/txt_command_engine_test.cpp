/*
 * Tests how text scripts are split into commands and played, how they end or replace each other,
 * and how they wait for events and time. The fixture adds a NOTE command that writes each stage of
 * its life into one shared string, so that a test can compare the order of all stages as text.
 * Other tests watch isDone and the time that Play returns.
 */
#include "tutorial/script/txt_command_engine.h"

#include "tutorial/script/script_stage.h"

namespace ambervine::tutorial {
namespace {

/// Says what happens to its lines: NOTE text [lock] [fails].
struct Note final : TxtCommandBase {
  // For a line "NOTE one" this gets "one" when it begins, "one." a frame later and "-one" when it
  // is finished. Static because each line has a Note of its own.
  static inline std::string said;
  void Parse(const std::string& line) override {
    auto fields = GetParsedLine(line);
    // Field 0 is the command's name: "NOTE two 1" gives the text two and the lock 1.
    text = Field(fields, 1);
    if (fields.size() > 2) lock = static_cast<eLockType>(ToInt(fields[2]));
    // A fourth field of whatever content makes the command fail, as in "NOTE one 0 fails".
    fails = fields.size() > 3;
  }
  eLockType BlockType() const override { return lock; }
  Routine Process() override {
    said += text + " ";
    // Thrown after the first word is written, so a failed note shows "one" but never "one.".
    if (fails) throw std::runtime_error("no");
    co_await NextFrame();
    said += text + ". ";
  }
  void OnFinish() override { said += "-" + text + " "; }
  std::string text;
  eLockType lock = eLockType::Lock;
  bool fails = false;
};

class Scripts : public ScriptStage {
 protected:
  Scripts() {
    Note::said.clear();
    engine.Services().Transient<Note, TxtCommandBase>().WithId("NOTE");
  }
};

TEST_F(Scripts, PlayOneLineAfterTheOther) {
  EXPECT_GE(Play("// a comment\r\n\nNOTE\t one\nnote two 1\n   \nNOTE three 2"), 0);
  // The finishing calls come together after the last line has been played, not after each line.
  EXPECT_EQ(Note::said, "one one. two two. three three. -one -two -three ");
  EXPECT_EQ(Heard(),
            "script 1 from line 3\nscript 2 from line 4\nscript 3 from line 6\nscript ends\n");
  EXPECT_EQ(selection.locked, "DialogBackgroundButton") << "the last lock that one asked for stays";
  EXPECT_EQ(log.Count(LogLevel::Error), 0);

  selection.Unlock();
  EXPECT_EQ(Play("// nothing\n\n"), 0);
  EXPECT_EQ(selection.locked, "");
}

TEST_F(Scripts, GoOnWithoutLinesThatAreBroken) {
  // Fields are parted by spaces, so "WAIT\t2" is one unknown word. A comment has to begin in the
  // first column, and "lot" is no number for a lock.
  const char* broken[] = {"NOTE",   "NOTE a lot",   " // indented",   "WAIT\t2",
                          "DANCE",  "CAMERA",       "CAMERA ZOOM",    "CAMERA CENTER",
                          "WAIT",   "WAIT_EVENT",   "WAIT_EVENT a b", "WAIT_MULTI_EVENT",
                          "FILTER", "PARTICLE PLAY"};
  for (const char* line : broken) {
    Note::said.clear();
    int errors = log.Count(LogLevel::Error);
    EXPECT_GE(Play("NOTE one\n" + std::string(line) + "\nNOTE two"), 0) << line;
    EXPECT_EQ(Note::said, "one one. two two. -one -two ") << line;
    EXPECT_GT(log.Count(LogLevel::Error), errors) << line;
  }
  EXPECT_TRUE(log.Has(LogLevel::Error, "Not recognized command on dialog. Command DANCE"));
  Note::said.clear();
  EXPECT_GE(Play("NOTE one 0 fails\nNOTE two"), 0);
  // An error while playing ends only that line; the script goes on and the failed note is still
  // finished.
  EXPECT_EQ(Note::said, "one two two. -one -two ");
}

TEST_F(Scripts, EndWhenAnotherOneIsLaunched) {
  Launch("NOTE first\nWAIT 5\nNOTE late");
  engine.RunFor(1);
  EXPECT_GE(Play("NOTE second"), 0);
  // Runs past the time when WAIT 5 would have ended, to show that the rest of the first script is
  // gone.
  engine.RunFor(6);
  // "late" was never played and yet is finished: when a script is replaced, its commands still to
  // come are finished too, before the new script begins.
  EXPECT_EQ(Note::said, "first first. -first -late second second. -second ");
}

TEST_F(Scripts, MayLaunchTheNextOneAtTheirEnd) {
  bool isSecondDone = false;
  auto& scripts = engine.Services().Get<TxtCommandEngine>();
  scripts.Launch(
      "NOTE first",
      [&] {
        // Launched from inside the end callback, so the engine must have finished "first"
        // completely by then, or it would disturb the new script.
        scripts.Launch(
            "NOTE second", [&] { isSecondDone = true; }, "b");
      },
      "a");
  EXPECT_TRUE(engine.RunUntil([&] { return isSecondDone; }, 1));
  EXPECT_EQ(Note::said, "first first. -first second second. -second ");
  scripts.LaunchFromFile("tutorials/NOBODY", [&] { isSecondDone = false; });
  // It was true before, so the callback has run at once: a missing file still counts as ended, and
  // whoever waits for it isn't stuck.
  EXPECT_FALSE(isSecondDone);
  EXPECT_TRUE(log.Has(LogLevel::Error, "ERROR LOADING DIALOG FROM FILE tutorials/NOBODY"));
}

TEST_F(Scripts, WaitForEvents) {
  // Sent before a script waits for it; it only counts later, where CHECK_HISTORY is given.
  Send("old");
  Launch("WAIT_EVENT new\nWAIT 0");
  selection.Lock("before");
  engine.RunFor(1);
  EXPECT_FALSE(isDone);
  // Names are compared whole, so this doesn't end the wait for "new".
  Send("newer");
  Send("new");
  engine.RunFor(0.1);
  EXPECT_TRUE(isDone);

  Launch("WAIT_EVENT old");
  engine.RunFor(1);
  EXPECT_FALSE(isDone) << "it was sent before";
  // CHECK_HISTORY works with or without the argument before it, and the wait then takes no time.
  for (const char* line : {"WAIT_EVENT old false CHECK_HISTORY", "WAIT_EVENT old CHECK_HISTORY"}) {
    EXPECT_EQ(Play(line), 0) << line;
  }
  selection.Lock("before");
  Launch("WAIT_EVENT next TRUE");
  // With TRUE the lock is already there when Launch returns, before a frame has run.
  EXPECT_EQ(selection.locked, "perritoBonito1234");
  selection.Lock("before");
  // One of the names is enough, but "old" was sent earlier and doesn't count here.
  Launch("WAIT_MULTI_EVENT one old two");
  EXPECT_EQ(selection.locked, "before");
  engine.RunFor(1);
  EXPECT_FALSE(isDone);
  Send("two");
  engine.RunFor(0.1);
  EXPECT_TRUE(isDone);
}

TEST_F(Scripts, WaitInGameTime) {
  EXPECT_NEAR(Play("WAIT 2"), 2, 0.1);
  engine.clock.SetTimeScale(2);
  // Still 2, because Play measures game time, which the scale changes along with the wait.
  EXPECT_NEAR(Play("WAIT 2"), 2, 0.1);
}

}  // namespace
}  // namespace ambervine::tutorial
