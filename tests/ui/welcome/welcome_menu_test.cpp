#include "ui/welcome/welcome_menu.h"

#include "liveops/ads/videos_system.h"
#include "ui/kit/kit_fixture.h"
#include "ui/shop/shop_ui_models.h"
#include "ui/shop/shop_ui_service.h"

namespace ambervine::ui {
namespace {

struct Videos final : liveops::IVideosSystem {
  bool hasNoAds = false, isOffered = false;
  bool HasNoAds() const override { return hasNoAds; }
  bool HasNoAdsVisible() const override { return isOffered; }
};

// One object serves as both shop interfaces. While isOpen is false there is no model for a pack,
// and so no price to show.
struct Store final : IShopUIModelsService, IShopUIService {
  bool isOpen = false;
  std::string bought;
  std::optional<InAppUIModel> GetInAppModel(const std::string&) const override {
    if (!isOpen) return {};
    return InAppUIModel{.price = "4,99 €"};
  }
  void PurchaseInApp(const std::string& packId, const std::string&, Action, Action,
                     Action) override {
    bought = packId;
  }
};

struct Greeting final : Screen {
  AdsOffer& offer = Add<AdsOffer>("offer");
};

TEST_F(Kit, AGameWithoutAdvertsIsOfferedUntilItIsBought) {
  Videos videos;
  Store store;
  engine.Services().Instance<liveops::IVideosSystem>(videos);
  engine.Services().Instance<IShopUIModelsService, IShopUIService>(store);
  AdsOffer& offer = Show<Greeting>().offer;
  // The offer is seen when it is offered, the store has a model for it and adverts aren't gone
  // already; the three other cases each break one of these.
  const struct {
    bool isOffered, hasStore, hasNoAds, isSeen;
  } kCases[] = {{false, true, false, false},
                {true, false, false, false},
                {true, true, false, true},
                {true, true, true, false}};
  for (const auto& each : kCases) {
    videos.isOffered = each.isOffered;
    videos.hasNoAds = each.hasNoAds;
    store.isOpen = each.hasStore;
    offer.Refresh();
    EXPECT_EQ(offer.IsShown(), each.isSeen);
  }
  // The click goes straight to the button, though the last case has hidden the offer.
  offer.buy.InvokeClick();
  EXPECT_EQ(store.bought, "no_ads");
}

}  // namespace
}  // namespace ambervine::ui
