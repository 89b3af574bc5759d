#pragma once

#include <functional>
#include <string>
#include <vector>

#include "ui/kit/list.h"
#include "ui/kit/purchase_button.h"
#include "ui/shop/chest.h"
#include "ui/shop/claim_area.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine::ui {

class IShopUIService;
class ShopMenuController;

/// How likely the cards of a rarity are, and how many there are in any case.
class CardOdds final : public Widget {
 public:
  Label& rarity = Add<Label>("rarity");
  Label& chance = Add<Label>("chance");
  Label& sure = Add<Label>("sure");
  void Fill(const CardOddsModel& model);

 private:
  Inject<Texts> _texts;
};

/// What a box of cards brings, with the same button as in the shop.
class ChestInfo : public AmbervineMenu {
 public:
  BackgroundButton& shade = AddShade();
  Box& sheet = Add<Box>("sheet");
  Label& title = sheet.Add<Label>("title");
  Chest& chest = sheet.Add<Chest>("chest");
  Label& cards = sheet.Add<Label>("cards");
  Box& odds = sheet.Add<Box>("odds");
  Box& heads = odds.Add<Box>("heads");
  Label& chance = heads.Add<Label>("chance");
  Label& sure = heads.Add<Label>("sure");
  List<CardOdds>& rarities = odds.Add<List<CardOdds>>("rarities");
  ClaimArea& claim = sheet.Add<ClaimArea>("claim");
  PurchaseButton& buy = sheet.Add<PurchaseButton>("buy");
  TextButton& close = AddCross(sheet);

  ChestInfo();

 protected:
  void FillCards(std::string name, economy::eCardRarity cloth, int amount,
                 const std::vector<CardOddsModel>& itsOdds);
  Inject<Texts> _texts;
};

/// A chest of the shop.
class ChestInfoPopup final : public ChestInfo {
 public:
  ChestInfoPopup() { buy.SetShown(false); }
  void Fill(const SpinUIModel& model);
};

/// A pack of cards that is sold for money.
class SaleChestInfoPopup final : public ChestInfo {
 public:
  SaleChestInfoPopup() { claim.SetShown(false); }
  void Fill(const InAppUIModel& model);
};

class ChestInfoPopupController final : public AmbervineMenuController<ChestInfoPopup> {
 public:
  Tween ShowMenu(const std::string& spinId);

 protected:
  void SubscribeToEventsInternal() override;
  void TickInternal(float deltaTime) override;

 private:
  void ClaimChest();

  std::string _spinId;
  Inject<IShopUIModelsService> _models;
  Inject<IShopUIService> _shop;
  Inject<ShopMenuController> _shopMenu;
};

class SalesChestInfoPopupController final : public AmbervineMenuController<SaleChestInfoPopup> {
 public:
  /// The action buys it, when the player wants to. Doesn't open for an unknown pack.
  Tween ShowMenu(const std::string& packId, std::function<void()> onBuy);

 protected:
  void SubscribeToEventsInternal() override;

 private:
  std::function<void()> _onBuy;
  Inject<IShopUIModelsService> _models;
};

}  // namespace ambervine::ui
