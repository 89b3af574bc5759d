/*
 * Checks that a tap counts only for a button the player has had time to notice. The screen has
 * three buttons of which one is shown at a time, in the same spot, so a second tap can hit
 * something that has just replaced the first. The tests vary the time between taps, the currency,
 * the subject and the price, and count the clicks that come through. Waits of 6 s between rounds
 * keep earlier taps from mattering.
 */
#include "shell/numbers/prettifier_service.h"
#include "shell/screens/ui_ports.h"
#include "ui/kit/buy_button.h"
#include "ui/kit/kit_fixture.h"
#include "ui/kit/scroll.h"
#include "ui/services/ui_currency_service.h"

namespace ambervine::ui {
namespace {

// Can pay for anything, so a click that doesn't come was held back for its timing or a changed
// price and not for lack of money.
struct Rich final : UICurrencyService {
  bool HasEnoughCurrency(const std::string&, double) const override { return true; }
  std::string GetResourceIcon(const std::string& id) const override { return id; }
};
struct NoHint final : INotEnoughGemsPopup {
  void Show() override {}
};

/// Builds something: then another button stands there.
struct Site final : Screen {
  Button& build = Add<Button>("build");
  Button& go = Add<Button>("go");
  BuyButton& buy = Add<BuyButton>("buy");
};

class HastyFinger : public Kit {
 protected:
  void SetUp() override {
    engine.Services().Single<Rich, UICurrencyService>();
    engine.Services().Single<NoHint, INotEnoughGemsPopup>();
    engine.Services().Single<shell::PrettifierService>();
    // Equal sizes in a column put whichever button is shown alone at the top, 60 points high. That
    // is why a single place at y 30 hits the middle of each of them.
    style->Add(FromJson<Value>(R"({"Site": {"flow": "column"}, "Site.build": {"size": [200, 60]},
        "Site.go": {"size": [200, 60]}, "Site.buy": {"size": [200, 60]}})"));
    site = &Show<Site>();
    // Keeps the subscriptions in the fixture, next to the counters they add to.
    count = [this](Button& button, int& clicks) {
      clicked.push_back(button.onClick.Subscribe([&clicks] { ++clicks; }));
    };
    count(site->go, went);
    count(site->buy, bought);
    Leave(site->build);
    engine.Frame();
  }
  void Leave(const Widget& only) {
    for (Widget* part : site->Parts()) part->SetShown(part == &only);
  }
  void Tap() {
    engine.input.Tap(place);
    engine.RunFor(0.05);
  }
  Site* site = nullptr;
  Vector2 place{270, 30};
  std::function<void(Button&, int&)> count;
  std::vector<Subscription> clicked;
  int went = 0, bought = 0;
};

TEST_F(HastyFinger, MeansWhatStoodThere) {
  // Money needs the same short wait as a button without a price: 0.3 s is too soon, 0.7 s is
  // enough. Gems cost more to lose, so there 0.7 s is still too soon and 1.7 s is enough.
  const struct {
    const char* price;  // none: a button without one
    double after;       // seconds between the taps
    bool counts;
  } kCases[] = {{"", 0.3, false},     {"", 0.7, true},      {"money", 0.3, false},
                {"money", 0.7, true}, {"gems", 0.7, false}, {"gems", 1.7, true}};
  for (const auto& each : kCases) {
    bool isFree = !*each.price;
    Widget& next = isFree ? static_cast<Widget&>(site->go) : site->buy;
    site->buy.SetPrice("", {{each.price, 5}});
    // Swaps the buttons during the first tap's click, so the second tap meets one that wasn't
    // there when the finger first came down.
    auto built = site->build.onClick.Subscribe([&] { Leave(next); });
    went = bought = 0;
    Tap();
    engine.RunFor(each.after);
    Tap();
    EXPECT_EQ(went + bought, each.counts) << each.price << " after " << each.after;
    Leave(site->build);
    engine.RunFor(6);
  }
}

TEST_F(HastyFinger, GoesOnWithTheSameButton) {
  Leave(site->buy);
  site->buy.SetPrice("", {{"money", 5}});
  engine.RunFor(1);
  for (int i = 1; i <= 5; ++i) {
    Tap();
    EXPECT_EQ(bought, i);
    // The price rises after each purchase, from 5 up to 10, with about 0.1 s between taps. A new
    // price alone doesn't make it another button, so quick buying goes on.
    site->buy.SetPrice("", {{"money", 5 + i}});
    engine.RunFor(0.05);
  }
  // A new subject does make it another button, though the widget is the same: the next tap is
  // dropped, and one 0.7 s later counts.
  site->buy.subject = "another one";
  engine.Frame();
  Tap();
  EXPECT_EQ(bought, 5);
  engine.RunFor(0.7);
  Tap();
  EXPECT_EQ(bought, 6);
}

TEST_F(HastyFinger, NeverPaysGemsTwice) {
  Leave(site->buy);
  site->buy.SetPrice("", {{"gems", 60}});
  engine.RunFor(1);
  Tap();
  // Unlike with money, a quick second tap on the very same button is dropped when gems are paid.
  engine.RunFor(0.3);
  Tap();
  EXPECT_EQ(bought, 1);
  engine.RunFor(1.5);
  Tap();
  EXPECT_EQ(bought, 2);
}

TEST_F(HastyFinger, PaysNothingThatHasJustCome) {
  site->buy.SetPrice("", {{"money", 5}});
  for (double after : {0.3, 0.7}) {
    engine.RunFor(6);  // where it was before doesn't matter
    Leave(site->buy);
    engine.RunFor(after);
    Tap();
    // The counter isn't set back between the rounds: it stays 0 after 0.3 s, so the single
    // purchase after 0.7 s makes it 1.
    EXPECT_EQ(bought, after > 0.5) << after;
    Leave(site->build);
  }
}

TEST_F(HastyFinger, PaysOnlyWhatItHasSeen) {
  Leave(site->buy);
  for (double price : {60.0, 150.0, 40.0}) {
    bought = 0;
    site->buy.SetPrice("", {{"gems", 60}});
    engine.RunFor(6);
    engine.input.Press(place);
    // Lets the button take in the press at 60 gems before the price changes under the finger. On
    // release 60 and 40 are paid, but 150 is more than was seen and buys nothing.
    engine.Frame();
    site->buy.SetPrice("", {{"gems", price}});
    engine.Frame();
    engine.input.Release();
    engine.RunFor(0.05);
    EXPECT_EQ(bought, price <= 60) << price;
  }
}

}  // namespace
}  // namespace ambervine::ui
