/*
 * Plays hiring and firing through the running application: a test taps widgets by their paths,
 * lets the engine run, then reads money, staff and draft from the services of the "Game" scene.
 * HiringByHand swaps two of those services before the start, one of them for an offer that a test
 * switches on by setting its staff pointer. TheStar keeps the game's own premium employees and
 * builds on the kitchen fixture, where nobody is employed at first. Amounts are mostly read just
 * before an action and compared after it, so reading them later would change what is tested.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/application.h"
#include "app/kitchen_fixture.h"
#include "economy/currencies/currency_service.h"
#include "economy/currencies/gems_controller.h"
#include "economy/salaries/salaries_service.h"
#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "people/data/people_records.h"
#include "people/draft/employee_draft_system.h"
#include "people/employees/employees_system.h"
#include "people/premium/premium_employees_system.h"
#include "shell/screens/ui_ports.h"
#include "ui/hiring/hire_menu.h"
#include "ui/hiring/premium_offer.h"
#include "ui/player.h"
#include "ui/staff/employee_menus.h"

namespace ambervine::app {
namespace {

/// Somebody special, who is in the shop today.
class Star final : public ui::IPremiumOffer {
 public:
  std::optional<ui::PremiumOfferModel> Get() const override {
    // The pointer is null until a test sets it, so the other tests get no extra card.
    if (!staff) return std::nullopt;
    return ui::PremiumOfferModel{.premiumId = "STAR", .person = {.name = "Mila"}};
  }
  void Hire(const std::string& premiumId, std::function<void(int)> onHired,
            std::function<void()>) override {
    EXPECT_EQ(premiumId, "STAR");
    // Emptied before the callback runs, so whoever asks Get from within onHired already finds no
    // offer. Hire needs the pointer to be set.
    auto* hirer = std::exchange(staff, nullptr);
    // This only employs the person and hands on the new id; bringing him to a place is left to
    // whoever passed onHired.
    onHired(hirer->HireEmployee(*hirer->CreateEmployee(false)));
  }
  people::IEmployeesSystem* staff = nullptr;
};

/// A new game without guests, so that money only moves by what the player does.
class HiringByHand : public testing::Test {
 protected:
  void SetUp() override {
    // Has to be registered before Start, which leads to the loading of this scene.
    engine.scenes.Extend("Game", [this](Scene& scene) {
      scene.Services().Instance<people::AffluenceTable>(noGuests).WithId("affluence").Instead();
      scene.Services().Instance<ui::IPremiumOffer>(star).Instead();
    });
    application.Start();
    // Home alone isn't enough, as the splash scene can still be loaded then.
    player.WaitUntil([this] { return player.IsHome() && !engine.scenes.IsLoaded("Splash"); }, 30);
    // Taken only now, because the scene has to exist before its services can be reached.
    services = &engine.scenes.Find("Game")->Services();
    // A known sum that pays for a new place and for a first round of salaries.
    services->Get<economy::ICurrencyService>().MoneyController().SetAmount(1000);
  }
  void TearDown() override { engine.scenes.NotifyQuit(); }
  double Money() {
    return services->Get<economy::ICurrencyService>().MoneyController().GetAmount();
  }
  std::size_t Waiters() {
    return services->Get<people::IEmployeesSystem>().FindEmployeesAtZone("S01_ROOM").size();
  }

  ui::CandidateCard& Card(int page) { return services->Get<ui::HireMenu>().cards[page]; }
  void OpenHireMenu() {
    player.Tap("EmployeesMenu/hire");
    player.WaitFor("HireMenu/close");
  }

  // Members are destroyed in reverse order, so the star, the folder and the log outlive the engine
  // and the application that work with them.
  people::AffluenceTable noGuests;
  Star star;
  TemporaryFolder folder;
  LogCapture log;
  Engine engine{{.dataFolder = folder.GetPath()}};
  Application application{engine};
  ui::Player player{engine};
  Container* services = nullptr;
};

TEST_F(HiringByHand, BringsAWaiterToANewPlaceAndFiresHim) {
  const std::string place = "S01_ROOM_WORKSTATION_02";
  const std::string free = "Employee_UNASSIGNED_State_" + place;
  player.Tap("MainMenu/staff");
  std::size_t waiters = Waiters();
  player.WaitFor("Employee_BUILD_State_" + place);
  OpenHireMenu();
  // Nothing is built yet, so there is no free place to hire for.
  EXPECT_THAT(services->Get<ui::HireMenu>().noWork.text, testing::HasSubstr("build one"));
  player.Tap("HireMenu/close");
  double money = Money();
  player.Tap("Employee_BUILD_State_" + place);
  // Building takes 100 at once, for instance from 1000 to 900.
  EXPECT_EQ(Money(), money - 100);
  player.Tap(free);

  player.Tap("AssignMenu/hire");
  player.WaitFor("TUTO_HireEmployeeWidgetButton");
  EXPECT_THAT(Card(0).traits[0].value.text, testing::StartsWith("<i></i><b>"));
  auto& draft = services->Get<people::IEmployeeDraftSystem>();
  std::size_t candidates = draft.Candidates().size();
  money = Money();
  Card(0).decline.InvokeClick();
  engine.RunFor(0.5);
  // Only somebody who isn't common brings up this question. Unanswered, it would leave him in the
  // draft and the count below unchanged.
  if (player.CanTap("TwoButtonsGenericPopup/accept")) {  // it may be a rare one
    player.Tap("TwoButtonsGenericPopup/accept");
    engine.RunFor(0.5);
  }
  EXPECT_EQ(draft.Candidates().size(), candidates - 1);
  EXPECT_EQ(Money(), money);

  // Read before the tap, since hiring changes who stands in front.
  double price = draft.GetHireCost(draft.Candidates().front()->Id());
  player.Tap("TUTO_HireEmployeeWidgetButton");
  EXPECT_EQ(Money(), money - price);
  player.WaitFor("EmployeesMenu/close");
  EXPECT_EQ(Waiters(), waiters + 1);
  // One waiter more doesn't tell where he went; that the free sign is gone from this place does.
  EXPECT_FALSE(player.CanTap(free));

  player.Tap("Employee_ASSIGNED_State_" + place);
  player.WaitFor("EmployeeMenu/fire");
  EXPECT_FALSE(services->Get<ui::EmployeeMenu>().card.salary.IsShown()) << "nobody is paid";
  player.Tap("EmployeeMenu/fire");
  player.Tap("FireMenu/fire");
  // The sign is the one for a free place, not the one for building: firing leaves the place built.
  player.WaitFor(free);
  EXPECT_EQ(Waiters(), waiters);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(HiringByHand, AsksBeforeSomebodyRareIsSentAway) {
  auto& draft = services->Get<people::IEmployeeDraftSystem>();
  // Gives the first candidate who isn't common, or null. The loop below draws new candidates until
  // there is one, so the test can rely on the result afterwards.
  auto findRare = [&]() -> people::EmployeeController* {
    for (auto* one : draft.Candidates()) {
      if (one->EmployeeModel().Rarity() != people::eEmployeeRarity::COMMON) return one;
    }
    return nullptr;
  };
  while (!findRare()) draft.RefillAllSlots();
  // The id is kept instead of the pointer, because it is still needed for counting when he has
  // left the draft.
  const int id = findRare()->Id();
  player.Tap("MainMenu/staff");
  OpenHireMenu();
  // Looks for the card by the person's id, not by position, answers the question, and returns how
  // often he is still in the draft: 1 if he stayed, 0 if he is gone.
  auto decline = [&](const char* answer) {
    for (int i = 0; i < services->Get<ui::HireMenu>().cards.Count(); ++i) {
      if (Card(i).Model().person.id == id) Card(i).decline.InvokeClick();
    }
    player.Tap(answer);
    player.WaitFor("HireMenu/close");
    return std::ranges::count(draft.Candidates(), id, &people::EmployeeController::Id);
  };
  // Saying no has to come first, as it keeps him there for the second try.
  EXPECT_EQ(decline("TwoButtonsGenericPopup/decline"), 1);
  EXPECT_EQ(decline("TwoButtonsGenericPopup/accept"), 0);
}

TEST_F(HiringByHand, WhoIsNotPaidQuitsUnlessHeIsAskedToStay) {
  auto& staff = services->Get<people::IEmployeesSystem>();
  auto& salaries = services->Get<economy::SalariesService>();
  auto& money = services->Get<economy::ICurrencyService>().MoneyController();
  auto& statistics = services->Get<economy::StatisticsSystem>();
  // The statistic is 0 both when the salaries were paid and once the question about quitting has
  // been answered.
  auto isOver = [&] { return statistics.GetInt("HAS_DEFAULT_PENDING") == 0; };
  salaries.PayAll();
  EXPECT_LT(money.GetAmount(), 1000);
  EXPECT_TRUE(isOver());
  const auto before = staff.Employees().size();
  // The check at the top runs after 0, 1 and 2 unpaid rounds, so the menu may come only with the
  // third. Money is set to 1 each time so that no round can be paid.
  for (int payment = 0; payment < 3; ++payment) {
    EXPECT_FALSE(player.CanTap("QuittingMenu/leave"));
    money.SetAmount(1);
    salaries.PayAll();
  }
  player.WaitFor("QuittingMenu/leave");
  // Back must not close this menu, or the next tap would find nothing to press.
  player.PressBack();
  player.Tap("QuittingMenu/keep");
  player.WaitUntilHome();
  EXPECT_TRUE(isOver());
  EXPECT_EQ(staff.Employees().size(), before);

  // Once he was asked to stay, one more unpaid round is enough to bring the menu back.
  salaries.PayAll();
  player.Tap("QuittingMenu/leave");
  player.WaitFor("EmployeesMenu/close");
  EXPECT_TRUE(isOver());
  EXPECT_EQ(staff.Employees().size(), before - 1);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(HiringByHand, CallsCandidatesNewUntilTheyWereSeen) {
  services->Get<people::IEmployeeDraftSystem>().RefillAllSlots();
  player.Tap("MainMenu/staff");
  OpenHireMenu();
  // The second card hasn't been in view yet, so it still counts as new.
  EXPECT_TRUE(Card(1).badge.IsShown());
  // Dragging to the left brings the second card into view. The badges are checked after reopening
  // the menu.
  player.Drag("TUTO_HireEmployeeWidgetButton", {-250, 0});
  engine.RunFor(1);
  player.Tap("HireMenu/close");
  OpenHireMenu();
  EXPECT_FALSE(Card(0).badge.IsShown());
  EXPECT_FALSE(Card(1).badge.IsShown());
  EXPECT_EQ(Card(2).badge.IsShown(), !services->Get<ui::HireMenu>().pages.ShowsAll())
      << "all are seen at once where there is room";

  // Who makes way for somebody from a saved game is no news any more.
  auto& draft = services->Get<people::EmployeeDraftSystem>();
  // Saves the present candidates, draws others, then loads the first ones back. The last of those
  // drawn in between is news until the loading removes him.
  Value saved = draft.GenerateSaveModel();
  draft.RefillAllSlots();
  const std::string id = draft.Candidates().back()->EmployeeModel().uniqueId;
  EXPECT_TRUE(services->Get<ui::INewsService>().IsNew(id));
  draft.LoadSaveModel(saved);
  EXPECT_FALSE(services->Get<ui::INewsService>().IsNew(id));
}

TEST_F(HiringByHand, SendsTheStarOfTheDayToTheFreePlace) {
  player.Tap("MainMenu/staff");
  player.Tap("Employee_BUILD_State_S01_ROOM_WORKSTATION_02");
  // Set before the menu opens, so that the offer is there when the cards are filled.
  star.staff = &services->Get<people::IEmployeesSystem>();
  std::size_t waiters = Waiters();
  player.Tap("Employee_UNASSIGNED_State_S01_ROOM_WORKSTATION_02");
  player.Tap("AssignMenu/hire");
  player.WaitFor("HireMenu/close");
  int last = services->Get<ui::HireMenu>().cards.Count() - 1;
  EXPECT_EQ(Card(last).name.text, "Mila");
  Card(last).hire.InvokeClick();
  player.WaitFor("EmployeesMenu/close");
  // Star only employs her, so the room's count rises only if the menu's callback brought her to
  // the free place.
  EXPECT_EQ(Waiters(), waiters + 1);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

/// The special employee of the day, as the game offers him.
class TheStar : public TheKitchen {
 protected:
  // The base class has already set services when stars is bound. It waits only until the game is
  // playing, hence the further wait for home.
  TheStar() : player(engine), stars(services->Get<people::IPremiumEmployeesSystem>()) {
    player.WaitUntil([this] { return player.IsHome() && !engine.scenes.IsLoaded("Splash"); }, 30);
  }
  /// Has his card in front, with a price that the player may have.
  ui::CandidateCard& Open() {
    services->Get<ui::HireMenuController>().ShowMenu({});
    player.WaitFor("HireMenu/close");
    auto& cards = services->Get<ui::HireMenu>().cards;
    // The offer of the day has the last card.
    return cards[cards.Count() - 1];
  }
  int Gems() { return static_cast<int>(services->Get<economy::GemsController>().GetAmount()); }
  int Staff() { return services->Get<people::IEmployeesSystem>().EmployeeAmount(); }
  ui::Player player;
  people::IPremiumEmployeesSystem& stars;
};

TEST_F(TheStar, CostsHisGemsOnce) {
  EXPECT_EQ(Gems(), 50);
  ui::CandidateCard& mila = Open();
  EXPECT_EQ(mila.name.text, "Mila");
  mila.hire.InvokeClick();
  engine.RunFor(2);
  // The kitchen fixture has fired the first staff, so 0 means that nobody was hired. 50 gems are
  // too few for a price of 60.
  EXPECT_EQ(Staff(), 0) << "she costs 60";
  EXPECT_EQ(Gems(), 50);
  player.Tap("NotEnoughGemsPopup/close");
  player.Tap("HireMenu/close");
  player.WaitUntilHome();

  player.StayFor(24);
  ui::CandidateCard& tomas = Open();
  EXPECT_EQ(tomas.name.text, "Tomás");
  tomas.hire.InvokeClick();
  // The offer changes while the purchase is under way; the one who was clicked must still be
  // hired, not the one now on offer.
  player.StayFor(24);  // his day is over before the server answers
  EXPECT_EQ(stars.PremiumEmployee()->staticModel->id, "PREMIUM_MILA");
  // Stops the test on failure, because the first employee is read below.
  ASSERT_TRUE(engine.RunUntil([this] { return Staff() == 1; }, 10));
  // Of 50 gems 5 are left, so 45 went for him, and not the 60 that Mila costs.
  EXPECT_EQ(Gems(), 5);
  const auto& hired = services->Get<people::IEmployeesSystem>().Employees()[0]->EmployeeModel();
  EXPECT_EQ(hired.name, "Tomás");
  EXPECT_EQ(hired.Traits().size(), 3u);
  player.StayFor(24);
  // After Mila's first day came Tomás; now that he is employed, she stays on offer.
  EXPECT_EQ(stars.PremiumEmployee()->staticModel->id, "PREMIUM_MILA") << "he is hired";
}

}  // namespace
}  // namespace ambervine::app
