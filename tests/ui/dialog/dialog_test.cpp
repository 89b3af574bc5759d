/*
 * Plays tutorial scripts against a real DialogPopup and checks what the player sees and may do.
 * Launch starts a script that the test then follows through time, while Play runs one and gives
 * the seconds it took; some tests call the popup directly instead. Time passes only through the
 * engine, so the waits in a test decide which moment of a fade or of the typing is looked at.
 * Sprites takes the place of the asset provider and keeps a list of the pictures asked for.
 */
#include <set>

#include <gmock/gmock.h>

#include "core/assets/asset_provider.h"
#include "core/audio/sound_service.h"
#include "engine/assets/content.h"
#include "tutorial/script/script_stage.h"
#include "ui/dialog/dialog_commands.h"
#include "ui/dialog/dialog_popup.h"
#include "ui/kit/drawing.h"
#include "ui/kit/kit_installer.h"
#include "ui/menus/screen.h"

namespace ambervine::ui {
namespace {

using testing::ElementsAre;

/// Any name is a picture.
struct Sprites final : core::IAssetProvider {
  Asset Provide(TypeKey, const std::string& name, bool, core::CleanType) override {
    asked.push_back(name);
    return std::make_shared<const Picture>(Picture{name, "", "🍣"});
  }
  bool UnloadResource(const std::string&) override { return false; }
  // Names are kept in the order of the requests, repeated ones included, so a picture that is
  // loaded twice shows up here.
  std::vector<std::string> asked;
};

class Dialogs : public tutorial::ScriptStage {
 protected:
  Dialogs() {
    engine.Services().Install<KitInstaller>();
    engine.Services().Install<DialogTxtCommandsInstaller>();
    engine.Services().Instance<core::IAssetProvider>(sprites);
    engine.Services().Single<core::SoundService, core::ISoundService>();
    engine.Services().Instance(dialog);
  }
  // The short run afterwards lets the tap take effect before the test looks at the popup.
  void Tap() {
    engine.input.Tap({270, 420});
    engine.RunFor(0.1);
  }
  std::vector<Ref<Portrait>> Characters() { return dialog.Object().GetAllInChildren<Portrait>(); }
  static float OpacityOf(const Widget& widget) {
    return widget.Object().GetElementGroup()->opacity;
  }

  Sprites sprites;
  // Its initialiser runs before the body of the constructor, which can therefore register the
  // popup as a service.
  DialogPopup& dialog = AddScreen<DialogPopup>(engine.scenes.Lasting(), "DialogPopup");
};

TEST_F(Dialogs, WaitUntilThePlayerHasReadThem) {
  Launch("CHARACTER OSSERY\nSAY TUT_WELCOME\nDIALOG HIDE");
  engine.RunFor(0.35);
  EXPECT_EQ(selection.locked, "DialogBackgroundButton");
  // This tap comes while the line is only beginning. A count of -1 would mean that the whole text
  // is shown, so anything from 0 up proves that the tap hasn't skipped the typing.
  Tap();
  EXPECT_GE(dialog.box.message.visibleLetters, 0) << "a tap as the line comes is no answer to it";
  engine.RunFor(0.6);
  EXPECT_EQ(dialog.box.name.text, "Ossery");
  EXPECT_EQ(dialog.box.message.text, "Welcome! I'm Ossery, and I know everybody in this town.");
  EXPECT_LT(dialog.box.message.visibleLetters, 30);

  // The first tap in the middle of the typing only completes the text. It takes another one, after
  // the sign for more has appeared, to let the script go on to DIALOG HIDE.
  Tap();
  EXPECT_EQ(dialog.box.message.visibleLetters, -1);
  engine.RunFor(0.3);
  EXPECT_EQ(OpacityOf(dialog.box.more), 1);
  EXPECT_TRUE(dialog.IsVisible());
  Tap();
  EXPECT_TRUE(engine.RunUntil([this] { return isDone; }, 1));
  EXPECT_FALSE(dialog.Object().IsActive());
  EXPECT_THAT(engine.audio.Played(),
              testing::IsSupersetOf({"dialog_appear", "dialog_typing", "dialog_disappear"}));
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(Dialogs, TypeAsFastAsTheyAreTold) {
  using enum DialogMessageData::eTextSpeed;
  const std::string kSixty(60, 'x');  // a text that is missing shows its key
  // Sixty characters in 2 seconds make 30 a second; slow is 20 and fast about 45. The last text
  // has 53 letters and 7 characters of tags, and takes as long as 60, so tags count towards the
  // time.
  const struct {
    std::string text;
    DialogMessageData::eTextSpeed speed;
    double seconds;
  } kCases[] = {{kSixty, Normal, 2},
                {kSixty, Slow, 3},
                {kSixty, Fast, 1.33},
                {"<b>" + std::string(53, 'x') + "</b>", Normal, 2}};
  dialog.Show({});
  for (const auto& each : kCases) {
    bool isTyped = false;
    Subscription typed = dialog.onLineFinishedDisplaying.Subscribe([&] { isTyped = true; });
    dialog.ShowMessage(
        {.messageKey = each.text, .colorCode = NARRATOR_COLOR_CODE, .speed = each.speed}, {}, {});
    // The clock starts with the first visible letter, so that whatever happens before the typing
    // isn't measured.
    engine.RunUntil([this] { return dialog.box.message.visibleLetters > 0; });
    double start = engine.clock.Time();
    EXPECT_TRUE(engine.RunUntil([&] { return isTyped; }));
    EXPECT_NEAR(engine.clock.Time() - start, each.seconds, 0.1) << each.text;
    EXPECT_EQ(dialog.box.message.visibleLetters, -1);
  }
  engine.RunFor(1);
  EXPECT_EQ(OpacityOf(dialog.box.more), 0) << "nobody waits for an answer to the narrator";
}

TEST_F(Dialogs, ShowEveryTextWhole) {
  dialog.Show({});
  // The box needs a frame to be laid out, because the check below reads the width of the message.
  engine.Frame();
  Label& message = dialog.box.message;
  const Value texts = LoadContent<Value>(engine.assets, "texts/DIALOG");
  // Without this the loops would pass with nothing checked if the texts came back empty.
  EXPECT_GT(texts.Members().size(), 40u);
  for (const auto& [key, languages] : texts.Members()) {
    for (const auto& [language, text] : languages.Members()) {
      message.text = text.AsText();
      EXPECT_FALSE(message.LinesFor(message.size.x).IsCut()) << key << " " << language;
    }
  }
}

TEST_F(Dialogs, RememberHowSomebodyWasShown) {
  Play("CHARACTER OSSERY\nCHARACTER MARRIT RIGHT FLIPPED happy");
  engine.RunFor(0.3);
  auto characters = Characters();
  ASSERT_EQ(characters.size(), 2u);
  // The portrait is held by reference because LOST_FOCUS makes her the first sibling, after which
  // an index into Characters() may mean somebody else.
  const Portrait& marrit = *characters[1];
  const float right = marrit.position.x;
  EXPECT_GT(right, characters[0]->position.x + 200);
  EXPECT_EQ(marrit.dim.a, 0);

  // No side, mirroring or mood is given this time, so all three must come from the command before.
  Play("CHARACTER MARRIT LOST_FOCUS");
  engine.RunFor(0.3);
  EXPECT_EQ(marrit.position.x, right);
  EXPECT_EQ(marrit.offset, Vector2(0, 0));
  EXPECT_TRUE(marrit.isMirrored);
  EXPECT_EQ(marrit.traits.at("face"), "blink") << "she is quiet, and still happy";
  EXPECT_GT(marrit.dim.a, 0.3f);
  EXPECT_FLOAT_EQ(marrit.Object().Local().scale.x, 0.95f);
  EXPECT_EQ(marrit.Object().SiblingIndex(), 0) << "behind the others";

  Launch("SAY TUT_GUEST sad");
  engine.RunFor(0.6);
  // The mouth moves while she speaks, so either of the two sad faces may be there at this moment.
  EXPECT_THAT(marrit.traits.at("face"), testing::AnyOf("sad", "moan"));
  // She is called back while she is still leaving. After the fades there must be two portraits,
  // not three, and she stands on the right again though the script doesn't say so.
  Launch("CHARACTER MARRIT EXIT\nCHARACTER MARRIT");
  engine.RunFor(0.1);
  EXPECT_LT(OpacityOf(marrit), 1);
  engine.RunFor(1);
  EXPECT_EQ(Characters().size(), 2u);
  EXPECT_EQ(dialog.GetActiveCharacterData("MARRIT")->alignment, eCharacterAlignment::Right);
}

TEST_F(Dialogs, MoveTheMouthOfWhoeverSpeaks) {
  Launch("CHARACTER MARRIT RIGHT\nCHARACTER OSSERY\nSAY TUT_GUEST surprised");
  std::set<std::string> faces, others;
  // Looks at every frame, since a face may last only a short while. The faces of the speaker are
  // forgotten at each call, but those of the other one add up, so that the last check covers both
  // spells.
  auto watch = [&](double seconds) {
    faces.clear();
    for (double end = engine.clock.Time() + seconds; engine.clock.Time() < end; engine.Frame()) {
      faces.insert(Characters()[1]->traits.at("face"));
      others.insert(Characters()[0]->traits.at("face"));
    }
  };
  engine.RunFor(1.5);
  watch(0.5);
  // A set is sorted by name, so this says which faces were seen, not which came first.
  EXPECT_THAT(faces, testing::ElementsAre("amazed", "surprised"));
  engine.RunFor(5);  // all of it is there
  watch(0.5);
  EXPECT_THAT(faces, testing::ElementsAre("amazed"));
  EXPECT_THAT(others, testing::ElementsAre("smile"));
}

TEST_F(Dialogs, NeverLockThePlayerOut) {
  // Nobody opened the dialog.
  Launch("CHARACTER NONE\nDIALOG HIDE\nSAY TUT_GUEST");
  engine.RunFor(6);
  EXPECT_TRUE(dialog.Object().IsActive());
  EXPECT_EQ(OpacityOf(dialog.box.name), 0);
  Tap();
  EXPECT_TRUE(isDone);
  // Nobody can dismiss what stands over the running game.
  EXPECT_GE(Play("BOX 7\nSAY TUT_GUEST\nWAIT 1"), 0);
  EXPECT_FALSE(dialog.background.IsShown());
  EXPECT_FALSE(dialog.Object().GetElementGroup()->blocksPointers);
  // Words that make no sense, or none at all, must not stop the script, and the last command works
  // in small letters too.
  EXPECT_GE(Play("BOX zero\nSAY TUT_GUEST NO_WAIT\nDIALOG\nDIALOG perhaps\nDIALOG hide"), 0);
  EXPECT_FALSE(dialog.IsVisible());
  EXPECT_TRUE(dialog.background.IsShown());
}

TEST_F(Dialogs, MoveTheirBoxUntilTheyAreHidden) {
  Play("DIALOG SHOW\nBOX_OFFSET (30,200)");
  // The script counts upwards and the box downwards, so 200 becomes -200.
  EXPECT_EQ(dialog.box.offset, Vector2(30, -200)) << "up, where the hand's offset leads, too";
  Play("DIALOG HIDE");
  dialog.Show({});
  EXPECT_EQ(dialog.box.offset, Vector2(0, 0));
}

TEST_F(Dialogs, CompleteWhatComesBeforeTheyGo) {
  std::string heard;
  // The pointer is copied into the callback because the parameter is gone by the time it is
  // called; the literals themselves last.
  auto note = [&](const char* what) { return [&heard, what] { heard += what; }; };
  dialog.Show(note("shown "));
  // Hiding cuts the appearing short, and its callback is called at once, before a frame has
  // passed. In the same way the next Show completes the hiding.
  dialog.Hide(note("hidden "));
  EXPECT_EQ(heard, "shown ");
  dialog.Show(note("again "));
  EXPECT_EQ(heard, "shown hidden ");
  engine.RunFor(0.5);
  // The dialog is fully there by now, so there is nothing to wait for and the callback comes right
  // away.
  dialog.Show(note("there"));
  EXPECT_EQ(heard, "shown hidden again there");
}

TEST_F(Dialogs, ShowOnePictureAfterTheOther) {
  Play("DIALOG SHOW\nIMAGE HIDE\nIMAGE rice");
  engine.RunFor(0.5);
  EXPECT_EQ(OpacityOf(dialog.image), 1);
  Play("IMAGE salmon\nIMAGE tuna\nIMAGE soup");
  int shown = 0;
  // Rice is at full opacity already, so starting with true keeps it from being counted.
  bool wasThere = true;
  engine.RunUntil(
      [&] {
        bool isThere = OpacityOf(dialog.image) == 1;
        // Counts only the moments at which the opacity comes up to 1. The exchange is skipped
        // while the picture is faded, which is why the next line sets the flag in any case.
        shown += isThere && !std::exchange(wasThere, isThere);
        wasThere = isThere;
        return false;
      },
      3);
  EXPECT_EQ(shown, 3);
  EXPECT_EQ(OpacityOf(dialog.image), 1) << "the last one stays";
  EXPECT_THAT(sprites.asked, ElementsAre("rice", "salmon", "tuna", "soup"));
  Play("IMAGE HIDE");
  engine.RunFor(0.5);
  EXPECT_EQ(OpacityOf(dialog.image), 0);
}

}  // namespace
}  // namespace ambervine::ui
