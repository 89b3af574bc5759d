/*
 * Checks what a buy button displays for a price and what a tap on it does when the purse can or
 * can't pay. The button finds the purse, the gems hint, the number formatter and the tooltip among
 * the engine's services, so they are registered before the screen is made. One button then goes
 * through a table of prices, and each round sets the counters back before its tap.
 */
#include "ui/kit/buy_button.h"

#include "core/audio/audio_installer.h"
#include "engine/audio/audio.h"
#include "shell/numbers/prettifier_service.h"
#include "shell/screens/ui_ports.h"
#include "ui/kit/kit_fixture.h"
#include "ui/popups/tooltip.h"
#include "ui/services/ui_currency_service.h"

namespace ambervine::ui {
namespace {

/// 50 of everything.
struct Purse final : UICurrencyService {
  // The limit itself can still be paid: 50 is enough, 51 is not.
  bool HasEnoughCurrency(const std::string&, double amount) const override { return amount <= 50; }
  // The icon is named after the currency, which lets the test read "money 20 " from the icon
  // followed by the label.
  std::string GetResourceIcon(const std::string& id) const override { return id; }
};
struct GemsHint final : INotEnoughGemsPopup {
  int shown = 0;
  void Show() override { ++shown; }
};
struct Till final : Screen {
  BuyButton& buy = Add<BuyButton>("buy");
};

TEST_F(Kit, WhatAPriceSaysAndDoes) {
  engine.Services().Single<Purse, UICurrencyService>();
  // Registered as its own type as well, so the test can get at the counter of the same popup that
  // the button opens.
  engine.Services().Single<GemsHint, GemsHint, INotEnoughGemsPopup>();
  engine.Services().Single<shell::PrettifierService>();
  engine.Services().Install<core::AudioInstaller>();
  Tooltip& word = AddScreen<Tooltip>(engine.scenes.Lasting(), "Tooltip");
  engine.Services().Instance(word);
  BuyButton& buy = Show<Till>().buy;
  int bought = 0;
  auto clicked = buy.onClick.Subscribe([&] { ++bought; });
  // A currency that costs 0 is left out if another one costs something, and a price of zeros alone
  // reads "Free". An empty price shows nothing and can still be clicked.
  const struct {
    Table<std::string, double> price;
    const char* shown;
    int bought, hints;
  } kCases[] = {{{{"money", 20}}, "money 20 ", 1, 0},
                {{{"money", 0}, {"gems", 5}}, "gems 5 ", 1, 0},
                {{{"money", 0}}, "Free ", 1, 0},
                {{}, "", 1, 0},
                {{{"money", 51}}, "money 51 ", 0, 0},
                {{{"money", 10}, {"research_tokens", 60}}, "money 10 research_tokens 60 ", 0, 0},
                {{{"gems", 1500}}, "gems 1500 ", 0, 1}};
  for (const auto& each : kCases) {
    buy.SetPrice("Buy", each.price);
    engine.RunFor(2);  // a finger that has just been there isn't meant
    std::string shown;
    for (const Widget* part : buy.price.Parts()) {
      // Parts that are hidden at this price may hold old contents, so they are left out.
      if (!part->Object().IsActiveInTree()) continue;
      if (auto* coin = dynamic_cast<const Icon*>(part)) shown += coin->picture + " ";
      if (auto* amount = dynamic_cast<const Label*>(part)) shown += amount->text + " ";
    }
    EXPECT_EQ(shown, each.shown);
    bought = 0;
    auto& hint = engine.Services().Get<GemsHint>();
    hint.shown = 0;
    engine.input.Tap(buy.GetRect(engine.view.Size()).Center());
    engine.RunFor(0.1);
    EXPECT_EQ(bought, each.bought) << each.shown;
    EXPECT_EQ(hint.shown, each.hints) << each.shown;
    // Missing money or tokens bring the error sound and the tooltip. Missing gems bring the hint
    // instead, so that case counts as neither bought nor refused.
    bool isRefused = !each.bought && !each.hints;
    EXPECT_EQ(engine.audio.Played().back() == "GardenToolError", isRefused) << each.shown;
    EXPECT_EQ(word.IsVisible(), isRefused) << "where more comes from: " << each.shown;
  }
}

}  // namespace
}  // namespace ambervine::ui
