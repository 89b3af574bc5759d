/*
 * Walks through the game's screens with its real contents and gathers each label whose text
 * doesn't fit. The LookAt methods bring up screens, Look inspects what is visible, and
 * LookAndClose also returns home for the next one. Findings from all rounds of language and screen
 * shape collect in one set, which is checked at the end, so a single run reports them together.
 */
#include <optional>
#include <set>
#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "app/start.h"
#include "core/text/string_extensions.h"
#include "engine/assets/content.h"
#include "engine/view/element_walk.h"
#include "people/draft/employee_draft_system.h"
#include "people/employees/employee_controller.h"
#include "people/traits/employee_traits.h"
#include "ui/kit/label.h"
#include "ui/other_screens.h"
#include "ui/quests/quests_menu.h"
#include "ui/research/research_popups.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

/// Whatever the game has to say, in the screens that say it. The gallery has sample texts only.
class RealTexts : public testing::Test {
 protected:
  void SetUp() override {
    PutSave(_folder.GetPath(), PlayedSave());
    start.emplace(_folder.GetPath(), 2);
    start->Arrive();
  }
  template <class T>
  T& Get() {
    return start->Get<T>();
  }
  Value Rows(const char* file) { return LoadContent<Value>(start->engine.assets, file); }
  void Look(const std::string& where) {
    // A short run lets the newly opened screen lay itself out before it is measured.
    start->engine.RunFor(0.1);
    const Vector2 screen = start->engine.view.Size();
    for (const SeenElement& seen : ElementWalk::Through(start->engine.scenes, screen)) {
      auto* label = dynamic_cast<const ui::Label*>(seen.element);
      if (!label || label->text.empty()) continue;
      // Text may use only what the padding leaves: a label 200 wide with a horizontal padding of
      // 20 has 180 for its lines.
      const float width = seen.rect.size.x - label->GetLook().Pads().x;
      if (label->LinesFor(width).IsCut()) cut.insert(where + ": " + label->text);
    }
  }
  void LookAndClose(const std::string& where) {
    Look(where);
    // Some screens lie over others, so back is pressed until home shows, but at most five times to
    // keep a stuck screen from looping forever.
    for (int i = 0; i < 5 && !start->player.IsHome(); ++i) {
      start->player.PressBack();
      start->engine.RunFor(0.5);
    }
  }

  void LookAtScreens() {
    for (const char* button : {"staff", "orders", "quests", "research", "shop", "video", "build",
                               "chests", "settings"}) {
      start->player.Tap("MainMenu/" + std::string(button));
      LookAndClose(button);
    }
  }
  void LookAtResearch() {
    const Value research = Rows("game/investigations");
    for (const auto& [id, row] : research.Members()) {
      // Quality research has a menu of its own, and the ending of the id decides which one is
      // opened.
      if (id.ends_with("_QUALITY")) {
        Get<ui::QualityMenuController>().Show(id);
      } else {
        Get<ui::InnovationMenuController>().ShowMenu(id);
      }
      LookAndClose(id);
    }
  }
  void LookAtDishes() {
    const Value recipes = Rows("game/recipes");
    for (const auto& [id, row] : recipes.Members()) {
      Get<ui::IProductInfoPopup>().ShowMenu(row["output"].AsText());
      LookAndClose(id);
    }
  }
  /// One of each kind, and one that isn't built.
  void LookAtZones() {
    std::set<std::string> seen;
    for (zones::ZoneController* zone : Get<zones::IZonesSystem>().All()) {
      const zones::ZoneModel& model = zone->Model();
      const std::string state = model.level > 0 ? " is built" : " is not";
      // Insertion fails for a type and state already visited. Two zones of one type at levels 1
      // and 3 both count as built, so only the first is opened.
      if (!seen.insert(model.staticModel.zoneType + state).second) continue;
      Get<zones::IZonesEventsListenerProxy>().OnZoneClicked(*zone);
      LookAndClose(model.id);
    }
  }
  void LookAtTraits() {
    auto candidates = Get<people::IEmployeeDraftSystem>().Candidates();
    const Value traits = Rows("game/employeeTraits");
    std::size_t next = 0;
    for (const auto& [id, row] : traits.Members()) {
      const auto* trait = Get<people::IEmployeeTraitsService>().GetTrait(id);
      candidates[next++ % candidates.size()]->SetTraits({trait});
      // Traits are dealt out one per candidate, and the hiring screen is opened only when all
      // candidates have a new one or the traits run out. With 3 candidates and 7 traits it opens
      // after the 3rd, 6th and 7th. There must be at least one candidate, or the remainder divides
      // by zero.
      if (next % candidates.size() != 0 && next < traits.Members().size()) continue;
      start->player.Tap("MainMenu/staff");
      start->player.Tap("EmployeesMenu/hire");
      LookAndClose(id);
    }
  }
  void LookAtQuests(const char* language) {
    start->player.Tap("MainMenu/quests");
    const Value quests = Rows("texts/QUESTS");
    for (const auto& [key, texts] : quests.Members()) {
      ui::QuestModel quest{.id = key, .goal = 200, .hasWay = true};
      // The number filled into the text equals the goal above, so both show the same amount.
      quest.text = core::StringExtensions::Fill(texts[language].AsText(), "200");
      // Replaces the whole list, so the open menu shows one quest at a time and needs closing only
      // after the last.
      Get<ui::QuestsMenu>().quests.Fill(std::vector{quest});
      Look(key);
    }
    LookAndClose("quests");
  }

  std::optional<Start> start;
  std::set<std::string> cut;

 private:
  TemporaryFolder _folder;
};

TEST_F(RealTexts, FitInTheirScreens) {
  // The third round repeats Spanish on a wide screen, where the layout has other widths to offer.
  const std::pair<const char*, Vector2> rounds[] = {
      {"EN", {540, 960}}, {"ES", {540, 960}}, {"ES", {1707, 960}}};
  for (const auto& [language, screen] : rounds) {
    start->engine.texts.SwitchLanguage(language);
    start->engine.view.SetShape(screen);
    LookAtScreens();
    LookAtResearch();
    LookAtDishes();
    LookAtZones();
    LookAtTraits();
    LookAtQuests(language);
  }
  // A failure prints the set, naming the place and text of each cut label.
  EXPECT_THAT(cut, testing::IsEmpty());
  EXPECT_EQ(start->log.Count(LogLevel::Error), 0);
}

}  // namespace
}  // namespace ambervine::app
