/*
 * Shows the shop as one long scroll of shelves with a tab for each, and carries out what is bought
 * there. The controller gets the shelf models and fills the menu; the menu keeps tabs and scroll
 * in step, in both directions. Clicks on cards come back to the controller, which hands them to
 * the shop or hiring service, and the callbacks fill the menu anew. Listeners are attached when a
 * list makes a widget and read its model or id only at the click, so they stay right after a
 * refill.
 */
#include "ui/shop/shop_menu.h"

#include <algorithm>
#include <cmath>

#include "core/audio/sound_service.h"
#include "engine/texts/texts.h"
#include "kernel/time/server_time_controller.h"
#include "ui/hiring/premium_offer.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/sales/chest_info.h"
#include "ui/sales/sales_ui_models.h"
#include "ui/shop/shop_ui_service.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

namespace {
constexpr const char* kContext = "shop";
constexpr float kFocusing = 0.25f;  // seconds
}  // namespace

void ShopShelf::Fill(const ShopShelfModel& model) {
  name.text = model.name;
  about.text = model.about;
  about.SetShown(!model.about.empty());
  // A shelf has room for each kind of goods, and those that its model leaves empty are hidden.
  auto fill = [](auto& list, const auto& models) {
    list.Fill(models);
    list.SetShown(!models.empty());
  };
  fill(sales, model.sales);
  fill(managers, model.managers);
  fill(packs, model.packs);
  fill(chests, model.chests);
  fill(sources, model.sources);
  star.SetShown(model.star.has_value());
  if (model.star) star.Fill(*model.star);
  team.SetShown(model.team.has_value());
  if (model.team) team.Fill(*model.team);
  none.SetShown(!model.note.empty());
  none.Set(model.icon, model.note);
}

void AmbervineShopButton::Fill(const ShopShelfModel& model) {
  _category = model.category;
  Set(model.icon, "");
}

ShopMenu::ShopMenu() {
  _givesWay = true;
  _showHeader = _showHeaderEnergy = _showHeaderWater = _showHeaderWarehouse = true;
  tabs.onMade = [this](AmbervineShopButton& tab) {
    Listen(tab, [this, &tab] { FocusOnCategory(tab.Category()); });
  };
}

void ShopMenu::Fill(const std::vector<ShopShelfModel>& models) {
  title.text = _texts->Get("UI_SHOP", "UI");
  shelves.Fill(models);
  tabs.Fill(models);
  // Falls back to the first tab if the remembered category has no shelf any more, for instance
  // when a limited offer is over.
  int selected = 0;
  for (int i = 0; i < tabs.Count(); ++i) {
    if (tabs[i].Category() == _selected) selected = i;
  }
  SelectTab(selected);
}

void ShopMenu::SelectTab(int index) {
  for (int i = 0; i < tabs.Count(); ++i) tabs[i].SetSelected(i == index);
  // Without tabs the remembered category stays as it was.
  if (index < tabs.Count()) _selected = tabs[index].Category();
}

void ShopMenu::FocusOnCategory(eShopCategoryType category) {
  int index = 0;
  for (int i = 0; i < tabs.Count(); ++i) {
    if (tabs[i].Category() == category) index = i;
  }
  SelectTab(index);
  if (index < shelves.Count()) scroll.MoveToTopOf(shelves[index], kFocusing);
}

void ShopMenu::PreShow() {
  AmbervineMenu::PreShow();
  StartRoutine(FocusWhenPlaced());
}

Routine ShopMenu::FocusWhenPlaced() {
  // The shelves were only just filled, and their places are needed for scrolling, so this waits a
  // frame for them to be laid out.
  co_await NextFrame();
  scroll.SetPosition(0);
  FocusOnCategory(_selected);
}

void ShopMenu::SubscribeToEventsInternal() {
  Listen(scroll.onScrolled, [this] { OnScroll(); });
}

void ShopMenu::OnScroll() {
  // The lowest shelves can't reach the top, as the scroll ends first, so they share what is left
  // of the way. With a range of 1000 and tops at 0, 400, 900, 1200 and 1500, the last to reach the
  // top is the one at 900; the two below count as 950 and 1000. At position 960 the fourth tab is
  // selected.
  const int count = shelves.Count();
  int last = 0;  // that can come to the top; those below it share the rest of the way
  while (last + 1 < count && scroll.TopOf(shelves[last + 1]) <= scroll.Range()) ++last;
  auto distance = [&](int i) {
    float place = scroll.TopOf(shelves[std::min(i, last)]);
    // Here at least one shelf lies below the last, so the divisor is never zero.
    if (i > last) {
      place += (scroll.Range() - place) * static_cast<float>(i - last) /
               static_cast<float>(count - 1 - last);
    }
    return std::abs(place - scroll.Position());
  };
  int nearest = 0;
  for (int i = 1; i < count; ++i) {
    // At equal distance the upper shelf wins.
    if (distance(i) < distance(nearest)) nearest = i;
  }
  SelectTab(nearest);
}

// What it does

void ShopMenuController::InitializeInternal() {
  // Must be set before the first Fill, or the shelves made by then would have no listeners.
  menu->shelves.onMade = [this](ShopShelf& shelf) { ListenTo(shelf); };
  AmbervineMainMenu& hud = *_uiSystem->MainMenu();
  hud.SetOpener("shop", [this] { ShowMenu(eShopCategoryType::LIMITED); });
  hud.SetBadge("shop", [this] { return _sales->AreNewSales() ? -1 : 0; });
}

void ShopMenuController::ListenTo(ShopShelf& shelf) {
  shelf.sales.onMade = [this](SaleCard& card) {
    Listen(card.buy, [this, &card] { Buy(card.Model()); });
    Listen(card.info, [this, &card] {
      // Copied, because the player may accept in the popup after a refresh has given this card
      // another offer.
      SaleCardModel offer = card.Model();
      _saleChestInfo->ShowMenu(offer.pack.inAppId, [this, offer] { Buy(offer); });
    });
  };
  shelf.managers.onMade = [this](ManagerCard& card) {
    Listen(card.buy, [this, &card] { PurchaseInApp(card.PackId()); });
  };
  shelf.packs.onMade = [this](PackTile& tile) {
    Listen(tile, [this, &tile] { Buy(tile.Model()); });
  };
  shelf.chests.onMade = [this](ChestCard& card) {
    Listen(card.claim.onClaim, [this](const std::string& spinId) {
      auto refresh = [this] { TryRefresh(); };
      _shop->LaunchSpin(spinId, refresh, refresh);
    });
    Listen(card.info, [this, &card] { _chestInfo->ShowMenu(card.SpinId()); });
  };
  shelf.sources.onMade = [this](GemSource& source) {
    Listen(source, [this, &source] { _uiSystem->MainMenu()->Open(source.MenuButton()); });
  };
  Listen(shelf.star.hire, [this, &shelf] { HirePremiumEmployee(shelf.star.PremiumId()); });
  Listen(shelf.team.buy, [this, &shelf] { PurchaseInGame(shelf.team.PackId()); });
}

void ShopMenuController::ShowMenu(eShopCategoryType category) {
  // Chosen before the menu opens, so that the filling on the way selects this tab. The call after
  // it serves a menu that is visible by then and scrolls it to the shelf.
  menu->SetCategoryToShow(category);
  AmbervineMenuController::ShowMenu();
  if (menu->IsVisible()) menu->FocusOnCategory(category);
}

void ShopMenuController::PreShow() {
  Refresh();
}

void ShopMenuController::TryRefresh() {
  // An answer may come after the menu was closed. Nothing is lost then, since PreShow refreshes at
  // the next opening.
  if (menu->IsVisible()) Refresh();
}

void ShopMenuController::Refresh() {
  // Remembered so that TickInternal refreshes once for each new timestamp, which keeps the
  // remaining times running, and not on every tick.
  _refreshedAt = _serverTime->GetServerTimestamp();
  std::vector<ShopShelfModel> shelves = _shelves->Get();
  menu->Fill(shelves);
  for (const ShopShelfModel& shelf : shelves) {
    for (const SaleCardModel& offer : shelf.sales) {
      // Each refresh marks all offers with a sale id as viewed, even those on shelves further down
      // that the player hasn't scrolled to.
      if (!offer.saleId.empty()) _sales->SetSaleAsViewed(offer.saleId);
    }
  }
}

void ShopMenuController::TickInternal(float) {
  if (_serverTime->GetServerTimestamp() != _refreshedAt) Refresh();
}

void ShopMenuController::Buy(const SaleCardModel& offer) {
  // An offer without a sale id is always there and is bought like an ordinary pack for money.
  if (offer.saleId.empty()) return PurchaseInApp(offer.pack.inAppId);
  auto refresh = [this] { TryRefresh(); };
  _shop->PurchaseSale(offer.saleId, kContext, refresh, refresh, refresh);
}

void ShopMenuController::Buy(const PackTileModel& pack) {
  // The same rule as in PackTile::Fill: no resource means money.
  if (pack.costResource.empty()) {
    PurchaseInApp(pack.packId);
  } else {
    PurchaseInGame(pack.packId);
  }
}

void ShopMenuController::PurchaseInApp(const std::string& packId) {
  auto refresh = [this] { TryRefresh(); };
  _shop->PurchaseInApp(packId, kContext, refresh, refresh, refresh);
}

void ShopMenuController::PurchaseInGame(const std::string& packId) {
  auto refresh = [this] { TryRefresh(); };
  _shop->PurchaseInGame(packId, kContext, refresh, refresh, refresh);
}

void ShopMenuController::HirePremiumEmployee(const std::string& premiumId) {
  // The sound belongs to the first callback alone; the second only brings the shelves up to date.
  _premium->Hire(
      premiumId,
      [this](int) {
        TryRefresh();
        _sounds->PlaySound("premium_employee_purchased");
      },
      [this] { TryRefresh(); });
}

}  // namespace ambervine::ui
