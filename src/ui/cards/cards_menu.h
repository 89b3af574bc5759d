/*
 * Declares the widgets of the card collection and of the popup for a single card, and the
 * controllers that fill and show them. Tiles sit in groups by rarity, and the groups in a scrolled
 * list. The widgets just display the models they are given; fetching these and answering taps is
 * left to the controllers.
 */
#pragma once

#include <string>
#include <vector>

#include "ui/cards/big_card.h"
#include "ui/kit/list.h"
#include "ui/kit/scroll.h"
#include "ui/listeners/refresh_menus.h"
#include "ui/shop/chest.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine::ui {

class IShopMenu;
class UIGachasService;

/// A card of the collection. A tap tells more.
class CardTile final : public Button {
 public:
  // Has to stay above icon and bonus: members are initialised in the order they are declared, and
  // those two are added to the stage.
  Box& stage = Add<Box>("stage");
  Icon& icon = stage.Add<Icon>("icon");
  Label& bonus = stage.Add<Label>("bonus");
  Label& level = Add<Label>("level");
  Label& name = Add<Label>("name");
  Bar& progress = Add<Bar>("progress");
  Label& held = Add<Label>("held");
  void Fill(const GachaItemUIModel& model);
  const std::string& CardId() const { return _cardId; }

 private:
  // Empty until Fill sets it; the collection's controller reads it to know which card was tapped.
  std::string _cardId;
};

/// All cards of a rarity.
class CardGroup final : public Widget {
 public:
  Label& rarity = Add<Label>("rarity");
  List<CardTile>& cards = Add<List<CardTile>>("cards");
  void Fill(const GachaItemGroupUIModel& model);
};

/// The way to more of them.
class CardShop final : public Button {
 public:
  Chest& chest = Add<Chest>("chest");
  Label& label = Add<Label>("label");
};

class CardsMenu final : public AmbervineMenu {
 public:
  Box& sheet = Add<Box>("sheet");
  Label& title = sheet.Add<Label>("title");
  Scroll& scroll = sheet.Add<Scroll>("scroll");
  List<CardGroup>& groups = scroll.Add<List<CardGroup>>("groups");
  CardShop& shop = sheet.Add<CardShop>("shop");
  TextButton& close = AddCross(sheet);

  CardsMenu();
  void Fill(const std::vector<GachaItemGroupUIModel>& models);

 private:
  Inject<Texts> _texts;
};

class CardInfo final : public AmbervineMenu {
 public:
  BackgroundButton& shade = AddShade();
  Box& sheet = Add<Box>("sheet");
  BigCard& card = sheet.Add<BigCard>("card");
  TextButton& close = AddCross(sheet);
  CardInfo();
};

// Opens the popup by card id and asks for the model on every call, so it shows the card's present
// state.
class GachaItemInfoPopupController final : public AmbervineMenuController<CardInfo> {
 public:
  Tween ShowMenu(const std::string& cardId);

 private:
  Inject<UIGachasService> _models;
};

// Being an IGachasRefreshMenu, it hears when tokens are given and fills the whole collection
// again, just as Show does before the menu appears.
class GachaCollectionMenuController final : public AmbervineMenuController<CardsMenu>,
                                            public IGachasRefreshMenu {
 public:
  Tween Show();
  void OnTokenEntitiesGiven() override { Refresh(); }

 protected:
  void InitializeInternal() override;
  void SubscribeToEventsInternal() override;

 private:
  void Refresh();

  Inject<GachaItemInfoPopupController> _info;
  Inject<UIGachasService> _models;
  Inject<IShopMenu> _shop;
};

}  // namespace ambervine::ui
