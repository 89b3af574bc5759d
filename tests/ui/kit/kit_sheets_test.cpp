/*
 * Draws sheets of buttons, bars and portraits and saves them as pictures for comparison by eye.
 * The test itself only checks that saving works and that nothing logs an error. A sheet is filled
 * row by row first; then the save step initializes and shows it, runs a frame, writes the picture
 * and hides the sheet again.
 */
#include <cstdlib>

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "ui/kit/common.h"
#include "ui/kit/controls.h"
#include "ui/kit/drawing.h"
#include "ui/kit/kit_installer.h"
#include "ui/menus/screen.h"

namespace ambervine::ui {
namespace {

/// An improvement.
struct Mark final : BadgeButton {
  Label& amount = Add<Label>("amount");
};

/// All widgets in all states, to be compared with the design's close-ups.
struct KitSheet final : Screen {
  Widget& page = Add<Box>("page");

  void AddHeads(std::initializer_list<const char*> words) {
    Box& row = page.Add<Box>("row");
    for (const char* word : words) row.Add<Label>("head").text = word;
  }
  // The four buttons follow the column heads: normal, pressed, disabled and can't pay. The last
  // comes from the third field of the price, which is true only for the button with index 3.
  void AddPrices(const char* look, const char* word, const char* icon, const char* amount) {
    Box& row = page.Add<Box>("row");
    for (int i = 0; i < 4; ++i) {
      PriceButton& button = row.Add<PriceButton>("price");
      button.Wear(look);
      button.Set(word, {{icon, amount, i == 3}});
      if (i == 2) button.state = State::Disabled;
      // No release follows, so the button is still pressed when the picture is taken.
      if (i == 1) button.OnPointerDown({});
    }
  }
  void AddTexts(const char* look, const char* icon, const char* word) {
    Box& row = page.Add<Box>("row");
    for (int i = 0; i < 3; ++i) {
      TextButton& button = row.Add<TextButton>("text");
      button.Wear(look);
      button.Set(icon, word);
      if (i == 2) button.state = State::Disabled;
      if (i == 1) button.OnPointerDown({});
    }
    // These rows have only three buttons. An empty label takes the fourth column, where price rows
    // show what can't be paid.
    row.Add<Label>("head");
  }
  void AddBars(const char* look, std::initializer_list<float> values) {
    Box& row = page.Add<Box>("row");
    for (float value : values) {
      Bar& bar = row.Add<Bar>("bar");
      bar.Wear(look);
      bar.value = value;
      // The cast cuts off decimals, so 0.5 reads "50 %".
      bar.caption.text = std::to_string(static_cast<int>(value * 100)) + " %";
    }
  }
  void AddPeople(std::initializer_list<PortraitLook> looks) {
    Box& row = page.Add<Box>("row");
    for (const PortraitLook& look : looks) {
      Box& person = row.Add<Box>("person");
      person.Add<Portrait>("portrait").Set(look);
      // Captions the portrait with its face, which is the default one where the look doesn't name
      // any.
      person.Add<Label>("head").text = look.face;
    }
  }
};

/// With AMBERVINE_PICTURES set to a folder, the pictures are left there.
TEST(KitSheets, ShowEveryWidgetInEveryState) {
  LogCapture log;
  Engine engine;
  engine.Services().Install<KitInstaller>();
  auto& style = engine.Services().Get<Style>();
  // The path is relative, so the test has to run from the folder that holds "tests".
  style.Add(FromJson<Value>(*ReadFile("tests/ui/kit/kit.json")));
  const char* chosen = std::getenv("AMBERVINE_PICTURES");
  // Without the variable the pictures go to the engine's data folder.
  Path folder = chosen ? Path(chosen) : engine.DataFolder();
  auto save = [&](KitSheet& sheet, const char* name) {
    sheet.Initialize();
    sheet.ShowInstantly();
    engine.Frame();
    EXPECT_TRUE(engine.view.SavePicture(folder / (std::string(name) + ".png"), 3));
    // Both sheets lie in the same lasting scene. Without this the buttons would still be there
    // when the people are drawn.
    sheet.Object().SetActive(false);
  };
  auto& buttons = AddScreen<KitSheet>(engine.scenes.Lasting(), "buttons");
  buttons.Object().SetActive(true);
  buttons.AddHeads({"normal", "pressed", "disabled", "can't pay"});
  buttons.AddPrices("", "Build", "coin", "250");
  buttons.AddTexts("HoneyButton", "", "Claim");
  buttons.AddTexts("SkyButton", "🎬", "Go");
  buttons.AddPrices("PlumButton", "Finish", "gem", "12");
  buttons.AddTexts("CoralButton", "", "Fire");
  buttons.AddTexts("PlainButton", "", "Keep");
  buttons.AddBars("", {0.05f, 0.5f, 1});
  buttons.AddBars("GreenBar", {0, 0.3f, 0.8f});
  save(buttons, "buttons");

  auto& people = AddScreen<KitSheet>(engine.scenes.Lasting(), "people");
  Color dark{0.13f, 0.125f, 0.12f, 1}, green{0.25f, 0.58f, 0.19f, 1};
  // Fields that aren't named keep their defaults, and the empty braces at the end of the second
  // row show a portrait made of nothing else. The named ones must stay in the order in which
  // PortraitLook declares them, or this doesn't compile.
  people.AddPeople({{.hair = "short", .hat = "chef"},
                    {.hair = "long", .face = "laugh"},
                    {.hair = "bun", .face = "talk", .hasGlasses = true, .hairColor = dark},
                    {.hair = "none", .face = "sad", .hasBeard = true}});
  people.AddPeople({{.hair = "tail", .hat = "cap", .face = "surprised", .clothes = green},
                    {.hair = "curly", .hat = "band", .face = "angry"},
                    {.hair = "short", .hat = "straw", .face = "blink"},
                    {}});
  save(people, "people");
  // The capture began before the engine was made, so this also covers installing the kit and
  // loading the extra looks.
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

}  // namespace
}  // namespace ambervine::ui
