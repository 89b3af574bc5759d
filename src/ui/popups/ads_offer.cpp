/*
 * Offers the pack without adverts: Refresh shows it only while the videos system makes it visible,
 * the player lacks it and a model for it is found.
 */
#include "ui/popups/ads_offer.h"

#include "liveops/ads/videos_system.h"
#include "ui/kit/text_localize.h"
#include "ui/shop/shop_ui_models.h"
#include "ui/shop/shop_ui_service.h"

namespace ambervine::ui {

AdsOffer::AdsOffer() {
  icon.picture = "forbidden";
  name.Object().Add<TextLocalize>("UI_NO_MORE_ADS");
  _bought =
      buy.onClick.Subscribe([this] { _shop->PurchaseInApp(IShopUIService::kNoAdsPack, "shop"); });
  SetShown(false);
}

void AdsOffer::Refresh() {
  bool isOffered = _videos->HasNoAdsVisible() && !_videos->HasNoAds();
  // Without a model there is no price to show, so the offer stays hidden.
  auto pack = isOffered ? _packs->GetInAppModel(IShopUIService::kNoAdsPack) : std::nullopt;
  SetShown(pack.has_value());
  if (pack) Fill(*pack);
}

void AdsOffer::Fill(const InAppUIModel& model) {
  SetShown(true);
  buy.SetInApp(model.price, model.originalPrice);
}

}  // namespace ambervine::ui
