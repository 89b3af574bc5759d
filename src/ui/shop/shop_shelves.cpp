/*
 * Builds the content of the shop from game data, store products and the player's state. Get()
 * reads the packs for money once and hands them to the shelves, where the small tests below sort
 * them into people, mixed cards and plain tiles. Nothing is kept between calls, so a changed
 * price, time or purchase shows only after a new Get(). A shelf without offers is still returned,
 * with a note in their place.
 */
#include "ui/shop/shop_shelves.h"

#include <functional>

#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "economy/currencies/currency_service.h"
#include "engine/scenery/people_artist.h"
#include "engine/scenery/person_look.h"
#include "engine/texts/culture.h"
#include "engine/texts/texts.h"
#include "kernel/data/game_static_model.h"
#include "liveops/ads/videos_system.h"
#include "liveops/purchases/native_in_apps.h"
#include "people/managers/managers_system.h"
#include "shell/numbers/prettifier_service.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/sales/sales_ui_models.h"
#include "ui/shop/shop_ui_service.h"
#include "ui/staff/portraits_service.h"
#include "ui/system/ambervine_ui_system.h"
#include "world/builders/builders.h"
#include "world/city/city_system.h"

namespace ambervine::ui {

using economy::ICurrencyService;

namespace {

constexpr const char* kShopSheet = "SHOP";
constexpr const char* kChestsPlace = "chests";  // where a spin is offered
constexpr const char *kGems = "gem", *kResearch = "microscope", *kBuilder = "builder",
                     *kCards = "cards";

// Groups the digits and drops decimals: 12500 becomes 12,500 where the culture uses commas.
std::string WithSeparators(int amount) {
  return Culture::Current().Format(amount, "N0");
}

// The kNoAdsPack counts as a manager whatever it brings. Another pack needs managers and nothing
// else: one manager with 100 gems makes others 100, and the pack is left to IsMixed.
bool IsForManager(const InAppUIModel& pack) {
  int others = pack.gemsAmount + pack.tokensAmount + pack.cardsAmount + pack.buildersAmount;
  return pack.inAppId == IShopUIService::kNoAdsPack || (!pack.managers.empty() && others == 0);
}

/// Several things, or cards, need a card of their own.
bool IsMixed(const InAppUIModel& pack) {
  // Each comparison adds 0 or 1, so this counts kinds, not amounts: 500 gems are one kind and stay
  // a tile, 500 gems with 1 builder are two and need a card.
  int kinds = (pack.gemsAmount > 0) + (pack.tokensAmount > 0) + (pack.buildersAmount > 0);
  return !IsForManager(pack) && (kinds > 1 || pack.cardsAmount > 0 || !pack.managers.empty());
}

/// Only people are had once and for all.
bool IsOwned(const InAppUIModel& pack) {
  // hasAllInAppContent is also true for a pack that brings nobody. Without the second test, a pack
  // of gems and tokens would count as owned and vanish from the offers.
  return pack.hasAllInAppContent && (!pack.managers.empty() || pack.buildersAmount > 0);
}

/// Those that bring only so much of one thing.
void AddTiles(const std::vector<InAppUIModel>& packs, int InAppUIModel::*amount,
              const char* picture, std::vector<PackTileModel>& tiles) {
  for (const InAppUIModel& pack : packs) {
    // Mixed packs belong to the offers shelf and would appear twice. The member pointer lets one
    // loop serve gems, tokens and builders.
    if (IsMixed(pack) || pack.*amount == 0) continue;
    tiles.push_back({.packId = pack.inAppId,
                     .picture = picture,
                     .look = {},
                     .amount = WithSeparators(pack.*amount),
                     .price = pack.price,
                     .originalPrice = pack.originalPrice});
  }
}

/// From a small heap to a large one.
void Grow(std::vector<PackTileModel>& tiles) {
  // A single tile keeps its plain look, as it would be both ends at once. The looks go by
  // position, not by amount.
  if (tiles.size() < 2) return;
  tiles.front().look = "SmallHeap";
  tiles.back().look = "LargeHeap";
}

}  // namespace

bool ShopShelfModel::HasContent() const {
  // Sources don't count, but Gems sets a note whenever it adds them.
  return star || team || !note.empty() ||
         sales.size() + managers.size() + packs.size() + chests.size() > 0;
}

// With a store the order is limited, sales, managers, star, builders, gems, research, chests.
// Without one the first three are left out, chests lead and gems come last.
std::vector<ShopShelfModel> ShopShelves::Get() const {
  Packs packs = PacksForMoney();
  std::vector<ShopShelfModel> shelves;
  bool hasStore = _store->areNativeInAppsLoaded();
  if (hasStore) {
    AddSales(shelves, packs);
    AddManagers(shelves, packs);
  } else {
    shelves.push_back(Chests());
  }
  shelves.push_back(Star());
  shelves.push_back(Builders(packs));
  if (hasStore) shelves.push_back(Gems(packs));
  shelves.push_back(Research(packs));
  shelves.push_back(hasStore ? Chests() : Gems(packs));
  // Must run after all shelves are filled. Gems may have set a note of its own, which HasContent
  // keeps from being overwritten.
  for (ShopShelfModel& shelf : shelves) {
    if (!shelf.HasContent()) shelf.note = _texts->Get("UI_NO_OFFERS", "UI");
  }
  return shelves;
}

ShopShelfModel ShopShelves::Shelf(eShopCategoryType category, const char* icon,
                                  const char* nameKey) const {
  // The description is optional: for UI_GEMS the key is UI_GEMS_ABOUT, and the text stays empty
  // when the sheet lacks it.
  std::string about = std::string(nameKey) + "_ABOUT";
  return {.category = category,
          .icon = icon,
          .name = _texts->Get(nameKey, "UI"),
          .about = _texts->Has(about, "UI") ? _texts->Get(about, "UI") : ""};
}

ShopShelves::Packs ShopShelves::PacksForMoney() const {
  Packs packs;
  // The empty list is also what makes Gems show how gems are earned.
  if (!_store->areNativeInAppsLoaded()) return packs;
  for (const auto& [id, row] : _gameData->inApps) {
    if (!row->show_in_shop) continue;
    if (auto pack = _models->GetInAppModel(id)) packs.push_back(*std::move(pack));
  }
  return packs;
}

SaleCardModel ShopShelves::ToCard(InAppUIModel pack) const {
  // The pack is moved into the card first, so the amounts below must be read from card.pack and no
  // longer from the parameter.
  SaleCardModel card{.pack = std::move(pack), .picture = "basket"};
  auto add = [&](const char* picture, int amount) {
    if (amount > 0) card.loot.push_back({picture, _numbers->ToShortPrettyNumber(amount)});
  };
  add(kCards, card.pack.cardsAmount);
  add(kGems, card.pack.gemsAmount);
  add(kResearch, card.pack.tokensAmount);
  add(kBuilder, card.pack.buildersAmount);
  add("manager", static_cast<int>(card.pack.managers.size()));
  return card;
}

std::optional<SaleCardModel> ShopShelves::GetCard(const SaleUIModel& sale) const {
  auto pack = _models->GetInAppModel(sale.inAppId);
  if (!pack) return {};
  SaleCardModel card = ToCard(*std::move(pack));
  card.saleId = sale.saleId;
  card.time = core::ShortTime(*_texts, sale.remainingTime);
  if (!sale.icon.empty()) card.picture = sale.icon;
  return card;
}

/// Boxes of cards are there for a short time, and so come first.
void ShopShelves::AddSales(std::vector<ShopShelfModel>& shelves, const Packs& packs) const {
  ShopShelfModel limited = Shelf(eShopCategoryType::LIMITED, "clock", "UI_ONLY_NOW");
  ShopShelfModel offers = Shelf(eShopCategoryType::SALES, "tag", "UI_OFFERS");
  for (const SaleUIModel& sale : _sales->GetActiveSales()) {
    auto card = GetCard(sale);
    // Cards decide the shelf: a sale with 20 cards is limited even if it brings gems too.
    if (card) (card->pack.cardsAmount > 0 ? limited : offers).sales.push_back(*std::move(card));
  }
  for (const InAppUIModel& pack : packs) {
    // Packs outside of sales follow the sales. Plain and manager packs are skipped, having shelves
    // of their own.
    if (IsMixed(pack) && pack.isAvailable && !IsOwned(pack)) {
      offers.sales.push_back(ToCard(pack));
    }
  }
  shelves.push_back(std::move(limited));
  shelves.push_back(std::move(offers));
}

void ShopShelves::AddManagers(std::vector<ShopShelfModel>& shelves, const Packs& packs) const {
  ShopShelfModel shelf = Shelf(eShopCategoryType::MANAGERS, "manager", "UI_MANAGERS");
  for (const InAppUIModel& pack : packs) {
    // HasNoAds keeps the kNoAdsPack on the shelf once the player has it; before that it must be
    // visible. Owned managers stay as well, since IsOwned isn't asked here.
    bool isOffered = pack.inAppId != IShopUIService::kNoAdsPack || _videos->HasNoAds() ||
                     _videos->HasNoAdsVisible();
    if (!IsForManager(pack) || !isOffered) continue;
    // For starter_pack the keys are STARTER_PACK_QUOTE and STARTER_PACK_PROFIT_DESC. Only the
    // profit text is optional.
    std::string key = core::StringExtensions::ToUpper(pack.inAppId), profit = key + "_PROFIT_DESC";
    ManagerCardModel& card = shelf.managers.emplace_back();
    card.pack = pack;
    for (const std::string& manager : pack.managers) {
      card.looks.push_back(_portraits->GetLook(people::ManagerLook(_artist->Data(), manager)));
    }
    card.quote = _texts->Get(key + "_QUOTE", kShopSheet);
    card.profit = _texts->Has(profit, kShopSheet) ? _texts->Get(profit, kShopSheet) : "";
  }
  shelves.push_back(std::move(shelf));
}

ShopShelfModel ShopShelves::Star() const {
  ShopShelfModel shelf = Shelf(eShopCategoryType::EMPLOYEES, "star", "UI_GUEST_STAR");
  // During an event star stays unset, and Get() adds the general note. Otherwise it is set even
  // when nobody is on offer, which its state then tells.
  if (!_city->IsEvent()) shelf.star = _models->GetPremiumEmployeeUIModel();
  return shelf;
}

ShopShelfModel ShopShelves::Builders(const Packs& packs) const {
  ShopShelfModel shelf = Shelf(eShopCategoryType::BUILDERS, kBuilder, "UI_BUILDERS");
  int here = _builders->TotalBuildersCount();
  TeamCardModel& team = shelf.team.emplace();
  // Teams count from 0, builders from 1: with 2 builders, teams 0 and 1 are marked, and the next
  // pack asked for below is number 3.
  for (int i = 0; i < _builders->MaxBuilders(); ++i) {
    const std::string colour(NameOf(static_cast<world::eBuilderType>(i)));
    team.teams.push_back({_texts->Get("BUILDERS_TEAM_" + std::to_string(i), "UI"),
                          "builder_" + core::StringExtensions::ToLower(colour), i < here});
  }
  team.isComplete = _builders->HasMaxBuilders();
  // With all builders there is nothing left to sell, so next and the tiles stay empty.
  if (team.isComplete) return shelf;
  team.next = _models->GetBuilderInGameModel(here + 1);
  AddTiles(packs, &InAppUIModel::buildersAmount, kBuilder, shelf.packs);
  return shelf;
}

ShopShelfModel ShopShelves::Gems(const Packs& packs) const {
  ShopShelfModel shelf = Shelf(eShopCategoryType::GEMS, kGems, "UI_GEMS");
  AddTiles(packs, &InAppUIModel::gemsAmount, kGems, shelf.packs);
  Grow(shelf.packs);
  // Without tiles, the shelf becomes a guide to other ways of getting gems.
  if (!shelf.packs.empty()) return shelf;
  auto text = [this](const char* key) { return _texts->Get(key, "UI"); };
  shelf.note = text("UI_GEMS_ARE_EARNED");
  shelf.sources.push_back({"scroll", text("UI_QUESTS"), "quests"});
  if (_uiSystem->MainMenu()->GetButton("video").IsShown()) {
    shelf.sources.push_back({"present", text("UI_DAILY_REWARDS"), "video"});
  }
  shelf.sources.push_back({kCards, text("UI_SPARE_CARDS"), "chests"});
  return shelf;
}

ShopShelfModel ShopShelves::Research(const Packs& packs) const {
  ShopShelfModel shelf = Shelf(eShopCategoryType::TOKENS, kResearch, "UI_RESEARCH_SHELF");
  for (const auto& [id, row] : _gameData->inGames) {
    if (row->result_resource != ICurrencyService::RESEARCH_TOKENS_CURRENCY) continue;
    auto pack = _models->GetInGameModel(id);
    if (!pack) continue;
    // These are paid with a resource of the game, so they carry a cost and no price. The tiles
    // that AddTiles puts behind them have a price and no cost.
    shelf.packs.push_back({.packId = pack->id,
                           .picture = kResearch,
                           .look = {},
                           .amount = WithSeparators(pack->productAmount),
                           .price = {},
                           .costResource = pack->costResource,
                           .cost = pack->cost});
  }
  AddTiles(packs, &InAppUIModel::tokensAmount, kResearch, shelf.packs);
  // Called once both kinds are in, so that the two heaps stand at the ends of the whole row.
  Grow(shelf.packs);
  return shelf;
}

ShopShelfModel ShopShelves::Chests() const {
  ShopShelfModel shelf = Shelf(eShopCategoryType::CHESTS, "present", "UI_LUNCH_BOXES");
  for (const auto& [id, row] : _gameData->spins) {
    if (!row->active || row->store_location != kChestsPlace) continue;
    if (auto chest = _models->GetSpinModel(id)) shelf.chests.push_back(*std::move(chest));
  }
  return shelf;
}

}  // namespace ambervine::ui
