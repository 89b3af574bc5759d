#include "ui/shop/shop_ui_service.h"

#include <algorithm>

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/records/json.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_static_model.h"
#include "liveops/ads/videos_system.h"
#include "liveops/purchases/native_in_apps.h"
#include "liveops/purchases/purchase_service.h"
#include "liveops/purchases/sales_use_cases.h"
#include "people/managers/managers_system.h"
#include "shell/data/game_static_model.h"
#include "world/builders/builders.h"

namespace ambervine::ui {
namespace {

struct Managers final : people::IManagersSystem {
  bool HasManager(const std::string& id) const override {
    return std::ranges::find(hired, id) != hired.end();
  }
  void HireManager(const std::string& id) override { hired.push_back(id); }
  std::vector<std::string> hired;
};

// One sku counts as bought, that of the starter pack, which is what a restore has to find.
struct Store final : liveops::INativeInAppSystem {
  bool HasPurchased(const std::string& sku) const override { return sku == "a.starter"; }
};

struct Videos final : liveops::IVideosSystem {
  bool HasNoAdsVisible() const override { return isOffered; }
  bool isOffered = false;
};

// Four builders are the most there can be; a case sets total to say how many the player has.
struct Crew final : world::IBuildersService {
  int MaxBuilders() const override { return 4; }
  int TotalBuildersCount() const override { return total; }
  int IdleBuildersCount() const override { return 0; }
  bool HasMaxBuilders() const override { return total >= 4; }
  void StartService() override {}
  bool PutToWork(const std::string&) override { return false; }
  bool ReleaseFromZone(const std::string&) override { return false; }
  int total = 2;
};

/// Refuses everything.
struct Purchases final : liveops::IPurchaseService {
  void PurchaseInGame(const liveops::InGameData&, Action, Action onError, Action) override {
    onError();
  }
  // Notes the pack and its context before it cancels, so a test can tell that the request came
  // this far. Refusing by cancel here and by error above lets the two ways be told apart.
  void PurchaseInApp(const liveops::InAppData& data, Action, Action, Action onCancel) override {
    asked += data.id + "/" + data.context + " ";
    onCancel();
  }
  std::string asked;
};

struct Screens final : liveops::IPurchaseScreens {
  void ShowConnectionError(int) override { ++errors; }
  int errors = 0;
};

class ShopService : public testing::Test {
 protected:
  // The container hands out these very members, so a test can change managers.hired or crew.total
  // between calls and the service sees it at once.
  ShopService() {
    Container& services = engine.Services();
    services.Install<shell::GameDataInstaller>();
    services.Single<liveops::SalesUseCases>();
    services.Single<ShopUIService>();
    services.Instance<liveops::INativeInAppSystem>(store);
    services.Instance<liveops::IPurchaseScreens>(screens);
    services.Instance<liveops::IPurchaseService>(purchases);
    services.Instance<liveops::IVideosSystem>(videos);
    services.Instance<people::IManagersSystem>(managers);
    services.Instance<world::IBuildersService>(crew);
    // The starter pack alone has a sku. The builder in "crew" is a resource, so owning all of that
    // pack depends on the number of builders as well as on its manager.
    FillFromJson(R"({"inApps": {
        "starter_pack": {"id": "starter_pack", "sku": "a.starter", "managers": ["A", "B"]},
        "master_pack": {"id": "master_pack", "managers": ["A", "B", "C", "D", "E"]},
        "other_pack": {"id": "other_pack", "managers": ["A"]},
        "gems": {"id": "gems", "resource1": "gems", "amount1": 500},
        "crew": {"id": "crew", "resource1": "builder", "amount1": 1, "managers": ["A"]},
        "no_ads": {"id": "no_ads", "managers": ["N"]}}})",
                 services.Get<kernel::GameStaticModel>());
    FillFromJson(R"({"sales": {"SALE": {"id": "SALE", "in_app": "gems"}}})",
                 services.Get<kernel::GameDynamicModel>());
  }
  Engine engine;
  Managers managers;
  Store store;
  Videos videos;
  Crew crew;
  Purchases purchases;
  Screens screens;
};

TEST_F(ShopService, OffersWhatBringsEnoughNewPeople) {
  ShopUIService& service = engine.Services().Get<ShopUIService>();
  // The two bundles go by how many managers would be new. One new of two is enough for the starter
  // pack and four of five for the master pack, but three of five are not, though that pack isn't
  // all owned. The single-manager pack stays on offer even when its manager is hired. The crew
  // pack is complete with A hired and 4 builders; either one alone leaves it incomplete.
  const struct {
    const char* pack;
    std::vector<std::string> hired;
    int builders;
    bool isAvailable, hasAll;
  } kCases[] = {{"starter_pack", {"A"}, 2, true, false},
                {"starter_pack", {"A", "B"}, 2, false, true},
                {"master_pack", {"A"}, 2, true, false},
                {"master_pack", {"A", "B"}, 2, false, false},
                {"other_pack", {"A"}, 2, true, true},
                {"gems", {}, 2, true, true},
                {"crew", {"A"}, 2, true, false},
                {"crew", {"A"}, 4, true, true},
                {"crew", {}, 4, true, false},
                {"no_ads", {}, 2, false, false}};
  for (const auto& each : kCases) {
    SCOPED_TRACE(each.pack);
    managers.hired = each.hired;
    crew.total = each.builders;
    EXPECT_EQ(service.IsInAppAvailable(each.pack), each.isAvailable);
    EXPECT_EQ(service.HasAllInAppContent(each.pack), each.hasAll);
  }
  // This pack goes by what the videos system says, not by its manager: it was refused above with N
  // not hired, and nothing but this flag has to change.
  videos.isOffered = true;
  EXPECT_TRUE(service.IsInAppAvailable("no_ads"));
}

TEST_F(ShopService, TellsOfErrorsAndBringsBackWhatWasBought) {
  ShopUIService& service = engine.Services().Get<ShopUIService>();
  std::string heard;
  // Makes a callback that adds its word to heard, so the string shows which callbacks ran and in
  // what order.
  auto tell = [&](const char* what) { return [&heard, what] { heard += what; }; };
  service.PurchaseInGame("PACK", "shop", tell("ok "), tell("error "), tell("cancel "));
  // Reads the text and empties it in one step, so the next check starts afresh.
  EXPECT_EQ(std::exchange(heard, ""), "error ");
  EXPECT_EQ(screens.errors, 1);
  // The sale leads to the pack "gems", which the purchase service is asked for and cancels. "OVER"
  // is no known sale, so it ends in an error without asking that service.
  service.PurchaseSale("SALE", "shop", tell("ok "), tell("error "), tell("cancel "));
  service.PurchaseSale("OVER", "shop", tell("ok "), tell("error "), tell("cancel "));
  EXPECT_EQ(heard, "cancel error ");
  EXPECT_EQ(purchases.asked, "gems/shop ");
  // Still the one from the in-game purchase: neither a cancelled sale nor an unknown one brings up
  // the connection screen.
  EXPECT_EQ(screens.errors, 1);

  service.RestorePurchases();
  // Nobody was hired in this test, so both come from the starter pack, whose sku the store reports
  // as bought.
  EXPECT_EQ(managers.hired, (std::vector<std::string>{"A", "B"}));
}

}  // namespace
}  // namespace ambervine::ui
