#include "ui/families.h"
#include "ui/gallery/gallery.h"
#include "ui/sales/chest_info.h"
#include "ui/sales/no_ads_menu.h"
#include "ui/sales/not_enough_popups.h"
#include "ui/zones/models/zones_ui_model_service.h"

namespace ambervine::ui {

namespace {

void AddChest(Gallery& gallery, const char* name, SpinUIModel::eState state) {
  gallery.Add<ChestInfoPopup>(name, [state](ChestInfoPopup& popup) {
    bool isForGems = state == SpinUIModel::eState::GEMS;
    popup.Fill({.id = "1",
                .title = isForGems ? "Fine lunch" : "Lunch of the day",
                .rarity = isForGems ? economy::eCardRarity::EPIC : economy::eCardRarity::COMMON,
                .state = state,
                .gemsCost = 30,
                .timesClaimedToday = 2,
                .maxDailyClaims = 5,
                .timeLeftForAvailability = 252,
                .cardsAmount = isForGems ? 6 : 3,
                .odds = GetCardOdds({70, 20, 7.5f, 2.5f}, {2, 0, 0, 0})});
  });
}

void AddNoBuilders(Gallery& gallery, const char* name, bool hasMaxBuilders) {
  gallery.Add<NotEnoughBuildersPopup>(name, [hasMaxBuilders](NotEnoughBuildersPopup& popup) {
    BuildersUIModel model;
    model.zone.name = "Maki counter";
    model.zone.remainingTime = 112;
    model.zone.progress = 0.6f;
    model.zone.accelerateCosts["gems"] = 4;
    model.hasMaxBuilders = hasMaxBuilders;
    model.formattedBuilders = hasMaxBuilders ? "0/4" : "0/2";
    popup.Fill(model);
  });
}

}  // namespace

void AddSaleScreens(Gallery& gallery) {
  AddChest(gallery, "chest-info", SpinUIModel::eState::VIDEO_AVAILABLE);
  AddChest(gallery, "chest-info-waits", SpinUIModel::eState::VIDEO_COOLDOWN);
  AddChest(gallery, "chest-info-gems", SpinUIModel::eState::GEMS);
  gallery.Add<SaleChestInfoPopup>("chest-info-sale", [](SaleChestInfoPopup& popup) {
    popup.Fill({.title = "Festival lunch",
                .price = "3,49 €",
                .originalPrice = "4,99 €",
                .cardsAmount = 12,
                .guaranteedAmount = {4, 2, 1, 1},
                .raritiesProbability = {40, 30, 20, 10}});
  });
  AddNoBuilders(gallery, "no-builders", false);
  AddNoBuilders(gallery, "no-builders-complete", true);
  gallery.Add<NotEnoughGemsPopup>("no-gems", [](NotEnoughGemsPopup& popup) { popup.Fill(); });
  gallery.Add<NoAdsSaleMenu>("no-ads", [](NoAdsSaleMenu& menu) { menu.Fill({.price = "4,99 €"}); });
}

}  // namespace ambervine::ui
