/*
 * Checks that a purchase is settled once, whatever becomes of its answer, and that files which
 * can't be read don't cost a player his progress. Holdings is the common measure: it is taken from
 * a running game, and compared with what is due or with what was there before. The faults are set
 * at a door between game and server, and the game is then quit and started again on the same
 * folder to see what it makes of them.
 */
#include <list>

#include <gtest/gtest.h>

#include "app/ending.h"
#include "app/start.h"
#include "liveops/purchases/purchase_service.h"
#include "liveops/spins/spins_system.h"
#include "people/employees/employees_system.h"
#include "people/premium/premium_employees_system.h"
#include "shell/data/game_static_model.h"
#include "ui/startup/popups.h"

namespace ambervine::app {
namespace {

using server::Fault;

constexpr const char* kStar = "PREMIUM_TOMAS";

struct Holdings {
  bool hasStar = false;
  int staff = 0;
  int gems = 0;
  int cards = 0;
  bool isLunchFree = true;
  bool operator==(const Holdings&) const = default;
};

// Waits for home and a second more, so that rewards which arrive late are counted too.
Holdings HoldingsOf(Start& start) {
  start.WaitUntilHome();
  start.engine.RunFor(1);
  Holdings has{
      .hasStar = start.Get<people::IPremiumEmployeesSystem>().IsPremiumEmployeeHired(kStar),
      .staff = start.Get<people::IEmployeesSystem>().EmployeeAmount(),
      .gems = start.Get<economy::ICurrencyService>().GetGems(),
      .isLunchFree = start.Get<liveops::ISpinsSystem>().GetSpin("DAILY_CHEST")->IsAvailable()};
  for (const auto& [id, entity] : start.Get<shell::AmbervineGameDynamicModel>().TokenEntities) {
    // Tokens already spent on levels are added back, so levelling up doesn't change the count:
    // level 2 with 3 tokens gives 6 + 3 = 9. The level must be from 0 to 3.
    constexpr int forLevel[] = {0, 2, 6, 14};
    has.cards += forLevel[entity->level] + entity->tokens;
  }
  return has;
}

/// A star for 15 gems and the lunch of the day, whose answers are lost, and a box for 30 that
/// comes. He gets what the server has taken gems for or given, and that once.
class LostAnswers : public testing::TestWithParam<Fault> {};

TEST_P(LostAnswers, CostNothingAndGiveNothingTwice) {
  TemporaryFolder folder;
  Holdings before;
  {
    Start start = Start::WithDoor(folder.GetPath(), 0);
    before = HoldingsOf(start);
    server::FaultyDoor& door = *start.door;
    // Asking for the lost answer fails as well, so this session can't find out how the purchase
    // ended; that is left to the next start.
    door.SetFault("User/FindAnswer", Fault::DropConnection);
    door.SetFault("User/UsePremiumName", GetParam());
    door.SetFault("Spin/Launch", GetParam(), 3);
    auto& purchases = start.Get<liveops::IPurchaseService>();
    // Success must not be reported while the answer is missing, so the callback fails the test.
    purchases.TryToSpendGems(15, "PremiumEmployee", kStar, [] { ADD_FAILURE(); });
    start.player.Tap("ConnectionErrorPopup/accept");
    bool hasFailed = false;
    purchases.LaunchSpin(
        "DAILY_CHEST", [] { ADD_FAILURE(); }, [&] { hasFailed = true; });
    start.player.WaitUntil([&] { return hasFailed; });
    purchases.LaunchSpin("GEM_CHEST", {}, {});
    start.player.WaitFor("GachaOpenMenu/next");
    Ending::Quit(start.engine);
    // Comes after quitting, so a request that was held back reaches the server when the game can't
    // hear of it any more.
    door.Deliver();
  }
  // Only a dropped connection keeps the request from the server. With 100 gems before, he has 100
  // - 30 = 70 left then, and 55 with the star paid for.
  const bool isDone = GetParam() != Fault::DropConnection;
  const Holdings due{.hasStar = isDone,
                     .staff = before.staff + (isDone ? 1 : 0),
                     .gems = before.gems - 30 - (isDone ? 15 : 0),
                     .cards = 8 + (isDone ? 3 : 0),
                     .isLunchFree = !isDone};
  const Path preferences = folder.GetPath() / "preferences.json";
  const std::string old = *ReadFile(preferences);
  // The first start finds the preferences as they were left, the second finds none, and the third
  // gets the outdated ones back; the holdings have to be the same in all three.
  for (int i = 0; i < 3; ++i) {
    if (i == 2) WriteFile(preferences, old);
    Start start(folder.GetPath(), 0);
    Holdings has;
    if (isDone && i == 0) {  // the lunch opens before him
      start.player.WaitFor("GachaOpenMenu/next", 30);
      start.player.PressBack();
    }
    has = HoldingsOf(start);
    EXPECT_EQ(has.hasStar, due.hasStar);
    EXPECT_EQ(has.staff, due.staff);
    EXPECT_EQ(has.gems, due.gems);
    EXPECT_EQ(has.cards, due.cards);
    EXPECT_EQ(has.isLunchFree, due.isLunchFree);
    Ending::Quit(start.engine);
    start.engine.preferences.DeleteAll();  // the save still knows who he is
  }
}

INSTANTIATE_TEST_SUITE_P(Of, LostAnswers,
                         testing::Values(Fault::LostReply, Fault::DropConnection, Fault::Delay));

/// Is there, but can't be opened while this lives, not even by root.
class Unreadable {
 public:
  // The link points to itself, so opening it runs in a circle and fails for whoever tries, while
  // the name still exists in the folder.
  explicit Unreadable(const Path& file) : _file(file), _hidden(file.string() + ".hidden") {
    std::filesystem::rename(_file, _hidden);
    std::filesystem::create_symlink(_file, _file);
  }
  // Renaming replaces the link with the file, so it needn't be removed first.
  ~Unreadable() { std::filesystem::rename(_hidden, _file); }
  // A copy would move the same file back a second time.
  Unreadable(const Unreadable&) = delete;
  Unreadable& operator=(const Unreadable&) = delete;

 private:
  Path _file, _hidden;
};

TEST(UnreadableFiles, MakeNobodyANewPlayer) {
  TemporaryFolder folder;
  Holdings had;
  {
    Start start(folder.GetPath(), 0);
    start.WaitUntilHome();
    start.Get<liveops::IPurchaseService>().LaunchSpin("GEM_CHEST", {}, {});
    start.player.WaitFor("GachaOpenMenu/next");
    start.player.PressBack();
    had = HoldingsOf(start);
    Ending::Quit(start.engine);
  }
  using Files = std::vector<const char*>;
  for (const Files& files : {Files{"preferences.json", "Save/LocalSave.json"},
                             Files{"preferences.json", "server.sqlite"}, Files{"server.sqlite"}}) {
    SCOPED_TRACE(files.back());
    // A list, because these can be neither copied nor moved, as a growing vector would need.
    std::list<Unreadable> unreadable;
    for (const char* file : files) unreadable.emplace_back(folder.GetPath() / file);
    Start start(folder.GetPath(), 0);
    start.player.WaitFor("LoginErrorPopup/accept");
    // The popup alone isn't enough: he must not slip into a new game behind it either.
    start.engine.RunFor(6);
    EXPECT_FALSE(start.engine.scenes.IsLoaded("Game") && start.player.IsHome());
    EXPECT_EQ(start.engine.scenes.FindAll<ui::LoginErrorPopup>()[0]->errorMessageLabel.text,
              start.engine.texts.Get("UI_UNREADABLE_SAVE_ERROR", "UI"));
    // The files return while the game is still running, and it has to get home with the old
    // holdings without being started anew.
    unreadable.clear();
    EXPECT_EQ(HoldingsOf(start), had);
    Ending::Quit(start.engine);
  }
}

}  // namespace
}  // namespace ambervine::app
