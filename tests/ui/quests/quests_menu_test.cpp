/*
 * Checks how the quests menu moves between its states and how its list of cards follows the quests
 * it is given. Each test fills the menu with a model, runs the engine for part of a transition and
 * looks at what is shown and what can be pressed. A Fill with the model alone settles at once,
 * while one with false after it plays the change over time.
 */
#include "ui/quests/quests_menu.h"

#include <gtest/gtest.h>

#include "shell/numbers/prettifier_service.h"
#include "ui/kit/kit_fixture.h"
#include "ui/services/ui_currency_service.h"

namespace ambervine::ui {
namespace {

using enum eQuestMenuState;

class QuestsPanel : public Kit {
 protected:
  QuestsPanel() {
    engine.Services().Single<shell::PrettifierService>();
    engine.Services().Single<UICurrencyService>();
    menu.Object().SetActive(true);
  }
  static QuestsMenuModel In(eQuestMenuState state) {
    QuestsMenuModel model;
    model.state = state;
    return model;
  }
  /// Which of its faces take touches, and which are seen.
  std::string Faces() const {
    // Writes two signs per face, in the order prize, wait, none: T if it takes touches, S if it is
    // seen. "-S T- -- " is a change under way, with the prize still in view but deaf, and the wait
    // face taking touches before it is seen.
    std::string faces;
    for (const Widget* face :
         std::initializer_list<const Widget*>{&menu.prize, &menu.wait, &menu.none}) {
      faces += face->Object().GetElementGroup()->blocksPointers ? "T" : "-";
      faces += face->IsShown() ? "S " : "- ";
    }
    return faces;
  }

  QuestsMenu& menu = AddScreen<QuestsMenu>(engine.scenes.Lasting(), "QuestsMenu");
};

TEST_F(QuestsPanel, GoesThroughTheStepsOfANewState) {
  menu.Fill(In(IN_PROGRESS));
  EXPECT_EQ(Faces(), "TS -- -- ");
  EXPECT_FALSE(menu.claim.IsShown());

  // The time goes first, and the button comes last.
  menu.Fill(In(READY_TO_CLAIM), false, false);
  engine.RunFor(0.6);
  EXPECT_GT(menu.claimCell.preferredSize.x, 0);
  EXPECT_FALSE(menu.claimCell.Object().GetElementGroup()->isInteractable);
  engine.RunFor(0.5);
  EXPECT_TRUE(menu.claimCell.Object().GetElementGroup()->isInteractable);
  EXPECT_EQ(menu.background.tint, style->ColorOf("honeyPale"));
  EXPECT_FALSE(menu.tip.IsShown());

  // Whatever was under way is at its end before the next state begins.
  menu.Fill(In(WAITING_NEXT_QUESTS), false, false);
  engine.RunFor(0.1);
  EXPECT_EQ(Faces(), "-S T- -- ");
  menu.Fill(In(NO_QUESTS), false, false);
  // The circle belongs to the wait state's later steps and starts from nothing. It is at full size
  // by the end, though this state came before those steps were played.
  EXPECT_EQ(menu.circle.Object().Local().scale.x, 0);
  EXPECT_FALSE(menu.claim.IsShown());
  engine.RunFor(1.1);
  EXPECT_EQ(Faces(), "-- -- TS ");
  EXPECT_EQ(menu.circle.Object().Local().scale.x, 1);
}

TEST_F(QuestsPanel, LetsAnUnchangedStateBe) {
  menu.Fill(In(NO_QUESTS));
  menu.Fill(In(READY_TO_CLAIM), false, false);
  engine.RunFor(0.9);
  menu.Fill(In(READY_TO_CLAIM), false, false);
  engine.RunFor(0.2);
  // The button takes touches about 1.1 seconds after the change began, here 0.9 and 0.2. Had the
  // second Fill started over, just 0.2 seconds would have passed. The Fill below, with true at the
  // end, does start over.
  EXPECT_TRUE(menu.claimCell.Object().GetElementGroup()->isInteractable) << "it wasn't begun anew";
  menu.Fill(In(READY_TO_CLAIM), false, true);
  EXPECT_FALSE(menu.claimCell.Object().GetElementGroup()->isInteractable);
}

TEST_F(QuestsPanel, LeavesTheRowsInPlaceForTheNextClaim) {
  // Makes one quest for each letter; all are completed but "c", so that one never gets a claim
  // button.
  auto model = [](const std::string& ids) {
    QuestsMenuModel model;
    for (char id : ids) model.quests.push_back({.id = {id}, .isCompleted = id != 'c'});
    return model;
  };
  // Reads the cards from the top, with "!" after those that show a claim button.
  auto rows = [&] {
    std::string ids;
    for (int i = 0; i < menu.quests.Count(); ++i) {
      const QuestCard& card = menu.quests[i];
      ids += card.claim.IsShown() ? card.QuestId() + "!" : card.QuestId();
    }
    return ids;
  };
  menu.Fill(model("abc"));
  EXPECT_EQ(rows(), "a!b!c");
  menu.Fill(model("bc"), false);
  EXPECT_EQ(rows(), "ab!c");
  engine.RunFor(2);
  // Claiming "b" two seconds after "a" puts off the clearing for both: "a" is still there four
  // seconds after its own claim, and both rows are gone two seconds later.
  menu.Fill(model("c"), false);
  engine.RunFor(2);
  EXPECT_EQ(rows(), "abc");
  engine.RunFor(2);
  EXPECT_EQ(rows(), "c");
  // No quest is left from the old list, so the rows are replaced at once.
  menu.Fill(model("def"), false);
  EXPECT_EQ(rows(), "d!e!f!");

  menu.Fill(model("efc"), false);
  EXPECT_EQ(rows(), "de!f!") << "another one would push them away";
  engine.RunFor(4);
  EXPECT_EQ(rows(), "e!f!c");
}

}  // namespace
}  // namespace ambervine::ui
