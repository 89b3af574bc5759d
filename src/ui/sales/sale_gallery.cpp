/*
 * Puts the sale screens into the gallery with made-up models, so that they can be seen without a
 * store or a running sale. Each entry has a name and a function that fills the menu directly, past
 * its controller. The samples are chosen to take different branches of the Fill methods: chests by
 * state, a pack with cards and one with a picture.
 */
#include "ui/families.h"
#include "ui/gallery/gallery.h"
#include "ui/sales/chest_info.h"
#include "ui/sales/no_ads_menu.h"
#include "ui/sales/not_enough_gems.h"
#include "ui/sales/sales_menu.h"

namespace ambervine::ui {

namespace {

void AddChest(Gallery& gallery, const char* name, SpinUIModel::eState state) {
  // The state is captured by value, because the function may outlive this call.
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
                .odds = GetCardOdds(isForGems ? 6 : 3, {70, 20, 7.5f, 2.5f}, {2, 0, 0, 0})});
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
  gallery.Add<NotEnoughGemsPopup>("no-gems", [](NotEnoughGemsPopup& popup) { popup.Fill(); });
  gallery.Add<NoAdsSaleMenu>("no-ads", [](NoAdsSaleMenu& menu) { menu.Fill({.price = "4,99 €"}); });
  // With cards the menu shows the chest and hides the picture. The discount of 0.3 becomes a label
  // of -30%.
  gallery.Add<SalesMenu>("sale", [](SalesMenu& menu) {
    menu.Fill({.pack = {.title = "Festival lunch",
                        .price = "3,49 €",
                        .originalPrice = "4,99 €",
                        .discount = 0.3f,
                        .cardsAmount = 12,
                        .guaranteedAmount = {4, 2, 1, 1}},
               .time = "1d 4h",
               .loot = {{"cards", "12"}, {"gem", Gallery::Amount("80")}}});
  });
  // Names no cards, discount or original price: this is the look with a picture, and without the
  // chest's info button.
  gallery.Add<SalesMenu>("sale-basket", [](SalesMenu& menu) {
    menu.Fill({.pack = {.title = "Weekend basket", .price = "9,99 €"},
               .picture = "basket",
               .time = "5h 12m",
               .loot = {{"gem", Gallery::Amount("500")}, {"microscope", "40"}}});
  });
}

}  // namespace ambervine::ui
