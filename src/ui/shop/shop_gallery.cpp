/*
 * Puts the shop menu into the gallery with made-up shelves, so that its looks can be seen without
 * a server or a purchase. Small builders make sample chests, stars, teams, packs and tiles; three
 * functions put them together as a shop without a store, a shop with one, and a collection of
 * rarer states. Add ties such a function to a screen name and a category, fills the menu from it
 * and scrolls to the shelf of that category. No controller takes part: the models go straight into
 * ShopMenu::Fill.
 */
#include "ui/families.h"
#include "ui/gallery/gallery.h"
#include "ui/shop/shop_menu.h"

namespace ambervine::ui {

namespace {

using enum eShopCategoryType;
using Shelves = std::vector<ShopShelfModel>;

// Whatever the state, the same numbers are filled in, and the claim area picks those it needs:
// "2/5" next to a video, 30 for gems, or 252 seconds, which is 4 minutes and 12 seconds, while
// waiting.
SpinUIModel SampleChest(economy::eCardRarity rarity, SpinUIModel::eState state) {
  bool isCommon = rarity == economy::eCardRarity::COMMON;
  return {.id = "1",
          .title = isCommon ? "Lunch of the day" : "Fine lunch",
          .rarity = rarity,
          .state = state,
          .gemsCost = 30,
          .timesClaimedToday = 2,
          .maxDailyClaims = 5,
          .timeLeftForAvailability = 252,
          .cardsAmount = 8};
}

PremiumEmployeeUIModel Star(ePremiumEmployeeWidgetState state) {
  PremiumEmployeeUIModel star{.state = state, .premiumEmployeeId = "1", .person = {}};
  star.person.name = "Mila";
  star.person.look.hair = "curly";
  star.person.look.skin = {0.55f, 0.36f, 0.22f, 1};
  star.person.look.clothes = {0.96f, 0.65f, 0.14f, 1};
  star.person.traits = {{.picture = "bolt", .name = "Lightning hands", .value = "+25%"},
                        {.picture = "happy", .name = "Charming", .value = "+35%"}};
  star.gemsCost = 60;
  // In seconds: 18720 is 5 hours and 12 minutes.
  star.remainingTime = 18720;
  // Read only in the NO_ROOM state, where the note names this number.
  star.mostEmployees = 20;
  return star;
}

// The first teams of the list, as many as the argument says, are here, and the others look locked.
TeamCardModel Team(int here) {
  TeamCardModel team;
  for (auto [name, picture] : {std::pair{"Beavers", "builder_red"},
                               {"Moles", "builder_blue"},
                               {"Ants", "builder_green"},
                               {"Bees", "builder_brown"}}) {
    // The count goes down once for each of the four teams, also after it has passed zero. Team(2)
    // gives true, true, false, false and ends at -2; Team(4) gives four times true and ends at 0.
    team.teams.push_back({name, picture, here-- > 0});
  }
  // Relies on the count left by the loop: it is zero or more only if there were enough for all
  // four teams.
  team.isComplete = here >= 0;
  team.next = {.id = "1", .title = "Ants", .costResource = "gems", .cost = 60};
  return team;
}

// Any original price that isn't empty brings a fixed discount of 0.3; it isn't worked out from the
// two prices. Samples should therefore use prices about 30% apart, as 3,49 and 4,99 are. The
// original price may be empty but not null, since its first character is read.
InAppUIModel Pack(const char* title, const char* price, const char* originalPrice = "") {
  return {.inAppId = "1",
          .title = title,
          .price = Gallery::hasHugeNumbers ? "1.199,99 €" : price,
          .originalPrice = originalPrice,
          .discount = *originalPrice ? 0.3f : 0};
}

// Three tiles that differ in their heap: small, plain and large. The lists name only id, picture,
// look and amount; the loop below adds the price, either in gems or in money.
std::vector<PackTileModel> Tiles(const char* picture, bool isForGems) {
  std::vector<PackTileModel> tiles = {{"1", picture, "SmallHeap", isForGems ? "5" : "80"},
                                      {"2", picture, "", isForGems ? "12" : "500"},
                                      {"3", picture, "LargeHeap", isForGems ? "30" : "1,200"}};
  const char* prices[] = {"0,99 €", "4,99 €", "9,99 €"};
  const int gems[] = {25, 50, 110};
  for (int i = 0; i < 3; ++i) {
    // An empty resource is what makes PackTile treat the tile as sold for money, so it must go
    // together with a price text, and "gems" with a cost.
    tiles[static_cast<std::size_t>(i)].costResource = isForGems ? "gems" : "";
    tiles[static_cast<std::size_t>(i)].cost = isForGems ? gems[i] : 0;
    tiles[static_cast<std::size_t>(i)].price = isForGems ? "" : prices[i];
  }
  // Only the middle tile gets an old price, so both looks of a money price stand side by side.
  if (!isForGems) tiles[1].originalPrice = "6,99 €";
  return tiles;
}

ShopShelfModel Chests() {
  using enum SpinUIModel::eState;
  return {.category = CHESTS,
          .icon = "present",
          .name = "Lunch boxes",
          .chests = {SampleChest(economy::eCardRarity::COMMON, VIDEO_AVAILABLE),
                     SampleChest(economy::eCardRarity::EPIC, GEMS)}};
}

ShopShelfModel Guest(ePremiumEmployeeWidgetState state) {
  return {.category = EMPLOYEES, .icon = "star", .name = "Guest star", .star = Star(state)};
}

Shelves WithoutStore() {
  // The gems shelf has sources and a note but no packs here, because gems are earned and not
  // bought in this shop. Their menu buttons stay empty, as nobody listens to them in the gallery.
  return {Chests(),
          Guest(ePremiumEmployeeWidgetState::NOT_HIRED),
          {.category = BUILDERS,
           .icon = "builder",
           .name = "Builders",
           .about = "Each team builds in one more place.",
           .team = Team(2)},
          {.category = TOKENS,
           .icon = "microscope",
           .name = "Research",
           .packs = Tiles("microscope", true)},
          {.category = GEMS,
           .icon = "gem",
           .name = "Gems",
           .note = "Gems can't be bought here. You earn them.",
           .sources = {{"scroll", "Quests", ""},
                       {"present", "Daily rewards", ""},
                       {"cards", "Spare cards", ""}}}};
}

Shelves WithStore() {
  SaleCardModel festival{.saleId = "1",
                         .pack = Pack("Festival lunch", "3,49 €", "4,99 €"),
                         .time = "1d 4h",
                         .loot = {{"cards", "12"}, {"gem", Gallery::Amount("80")}}};
  // With cards in the pack the sale card shows the chest, so this offer needs no picture of its
  // own, unlike the basket below.
  festival.pack.cardsAmount = 12;
  SaleCardModel basket{.saleId = "2",
                       .pack = Pack("Weekend basket", "9,99 €"),
                       .picture = "basket",
                       .time = "5h 12m",
                       .loot = {{"gem", Gallery::Amount("500")}, {"microscope", "40"}}};
  ManagerCardModel kenji{.pack = Pack("Kenji", "4,99 €"),
                         .looks = {{.hair = "bun", .hat = "band"}},
                         .quote = "\"I see every plate before you do.\"",
                         .profit = "Dishes sell for 10% more"};
  ManagerCardModel ossery{.pack = Pack("Ossery", "4,99 €"),
                          .looks = {{.hair = "long", .hat = "straw"}},
                          .quote = "\"Adverts? Not in my garden.\"",
                          .profit = "Rewards without videos"};
  // Marks this manager as already bought: the card hides its price and says that he is here.
  ossery.pack.hasAllInAppContent = true;
  // Three looks make this the card that wears "ManagerTeam". Two of them are copied from the
  // managers above, so those must be made first.
  ManagerCardModel crew{.pack = Pack("Festival crew", "6,99 €", "9,99 €"),
                        .looks = {kenji.looks[0], ossery.looks[0], {.hat = "chef"}},
                        .quote = "\"Three lanterns are brighter than one!\"",
                        .profit = "All of them help at the festival"};
  return {{.category = LIMITED, .icon = "clock", .name = "Only now", .sales = {festival}},
          {.category = SALES, .icon = "tag", .name = "Offers", .sales = {basket}},
          {.category = MANAGERS,
           .icon = "manager",
           .name = "Managers",
           .managers = {kenji, crew, ossery}},
          Guest(ePremiumEmployeeWidgetState::NOT_HIRED),
          {.category = BUILDERS, .icon = "builder", .name = "Builders", .team = Team(2)},
          {.category = GEMS, .icon = "gem", .name = "Gems", .packs = Tiles("gem", false)},
          {.category = TOKENS,
           .icon = "microscope",
           .name = "Research",
           .packs = Tiles("microscope", true)},
          Chests()};
}

/// What is rarely seen.
Shelves OtherStates() {
  using enum SpinUIModel::eState;
  using economy::eCardRarity;
  SpinUIModel daily = SampleChest(eCardRarity::COMMON, VIDEO_AVAILABLE);
  // Without a daily limit the free claim hides its count; otherwise it would read "2/0".
  daily.maxDailyClaims = 0;
  return {
      {.category = CHESTS,
       .icon = "present",
       .name = "Lunch boxes",
       .chests = {daily, SampleChest(eCardRarity::COMMON, VIDEO_COOLDOWN),
                  SampleChest(eCardRarity::COMMON, NO_MORE_VIDEOS),
                  SampleChest(eCardRarity::RARE, GEMS), SampleChest(eCardRarity::LEGENDARY, GEMS)}},
      Guest(ePremiumEmployeeWidgetState::HIRED),
      Guest(ePremiumEmployeeWidgetState::NO_EMPLOYEE),
      Guest(ePremiumEmployeeWidgetState::NO_ROOM),
      {.category = BUILDERS, .icon = "builder", .name = "Builders", .team = Team(4)},
      {.category = SALES,
       .icon = "tag",
       .name = "Offers",
       .note = "No offers right now. Have a look later!"}};
}

// The function of the shelves is called again whenever the screen is set up, so each time the menu
// gets fresh models.
void Add(Gallery& gallery, const char* name, Shelves (*shelves)(), eShopCategoryType category) {
  gallery.Add<ShopMenu>(name, [=](ShopMenu& menu) {
    Gallery::hasFilms = shelves == WithStore;
    // The order matters: Fill looks for the tab of the chosen category, and the tops of the
    // shelves can be asked for only after Arrange has placed them.
    menu.SetCategoryToShow(category);
    menu.Fill(shelves());
    menu.Arrange();
    for (int i = 0; i < menu.tabs.Count(); ++i) {
      if (menu.tabs[i].Category() == category) {
        // Jumps there at once, where FocusOnCategory would take a quarter of a second. Tabs and
        // shelves come from the same models, so one index serves both.
        menu.scroll.SetPosition(menu.scroll.TopOf(menu.shelves[i]));
      }
    }
  });
}

}  // namespace

void AddShopScreens(Gallery& gallery) {
  // The category must have a shelf in the function given with it; otherwise the first tab is
  // selected and the menu isn't scrolled.
  Add(gallery, "shop", WithoutStore, CHESTS);
  Add(gallery, "shop-end", WithoutStore, GEMS);
  Add(gallery, "shop-store", WithStore, LIMITED);
  Add(gallery, "shop-store-star", WithStore, EMPLOYEES);
  Add(gallery, "shop-store-end", WithStore, CHESTS);
  Add(gallery, "shop-chest-states", OtherStates, CHESTS);
  Add(gallery, "shop-other-states", OtherStates, SALES);
}

}  // namespace ambervine::ui
