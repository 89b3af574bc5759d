/*
 * Declares the menu of a single sale and its controller. The menu draws a ready SaleCardModel; the
 * controller keeps the sale's id and the caller's action, asks for the model anew and starts the
 * purchase.
 */
#pragma once

#include <functional>
#include <string>

#include "economy/cards/cards_system.h"
#include "ui/kit/background_parallax.h"
#include "ui/sales/sales_ui_models.h"
#include "ui/shop/shop_cards.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine::ui {

class IShopUIService;
class SalesChestInfoPopupController;
class ShopShelves;

/// So many cards of a rarity are sure.
class CardCount final : public Widget {
 public:
  // One row of the list; SalesMenu builds them from the pack's guaranteed amounts.
  struct Model {
    economy::eCardRarity rarity;
    int amount;
  };
  Label& rarity = Add<Label>("rarity");
  Label& sure = Add<Label>("sure");
  void Fill(const Model& model);

 private:
  Inject<Texts> _texts;
};

/// One pack, before a ground that moves.
class SalesMenu final : public AmbervineMenu {
 public:
  Box& ground = Add<Box>("ground");
  BackgroundParallax& dots = Add<BackgroundParallax>("dots");
  Box& sheet = Add<Box>("sheet");
  Label& title = sheet.Add<Label>("title");
  // Shares its place with the chest below: Fill shows the chest for a pack with cards, and this
  // for others.
  Icon& picture = sheet.Add<Icon>("picture");
  Chest& chest = sheet.Add<Chest>("chest");
  List<Loot>& loot = sheet.Add<List<Loot>>("loot");
  List<CardCount>& rarities = sheet.Add<List<CardCount>>("rarities");
  Label& time = sheet.Add<Label>("time");
  PurchaseButton& buy = sheet.Add<PurchaseButton>("buy");
  Label& off = sheet.Add<Label>("off");
  // Opens the odds of the cards, and is hidden when the pack has none.
  TextButton& info = sheet.Add<TextButton>("info");
  TextButton& close = AddCross(sheet);

  SalesMenu();
  void Fill(const SaleCardModel& model);

 private:
  Inject<Texts> _texts;
};

class SalesMenuController final : public AmbervineMenuController<SalesMenu>, public ISalesMenu {
 public:
  void ShowMenu(const std::string& saleId, std::function<void()> onDone) override;

 protected:
  // Listens for the menu's hiding, so the action runs however it was closed.
  void InitializeInternal() override;
  void SubscribeToEventsInternal() override;
  void TickInternal(float deltaTime) override;

 private:
  /// Answers false for an unknown sale or pack, and without a store.
  bool Refresh();
  // Used by this menu's button and by the one in the chest's popup.
  void Buy();
  void Complete();

  std::string _saleId;
  // Empty when nobody waits, or when it has already run.
  std::function<void()> _onDone;
  Inject<ISalesUIModelsService> _sales;
  Inject<ShopShelves> _shelves;
  Inject<IShopUIService> _shop;
  Inject<SalesChestInfoPopupController> _chestInfo;
};

}  // namespace ambervine::ui
