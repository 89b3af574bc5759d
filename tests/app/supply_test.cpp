/*
 * Drives supply through the screens as a player's finger would: ordering rice, selling it,
 * enlarging the warehouse and choosing what the sauce kettle makes. The fixtures start a game and
 * dismiss the staff, so that the amounts stay predictable. The tests then mix taps with direct
 * calls to the services, which bring about what the finger doesn't do here, such as a bonus or a
 * full warehouse, and read the result from menus and models. Menus change over time, so many steps
 * wait for a control before they go on.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/by_hand.h"
#include "economy/research/investigations_system.h"
#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "engine/view/marks.h"
#include "people/employees/employees_system.h"
#include "production/converters/converter_behaviour.h"
#include "production/converters/converter_zone_controller.h"
#include "production/data/production_records.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/screens/ui_ports.h"
#include "ui/kit/text_lines.h"
#include "ui/orders/orders_ui_service.h"
#include "ui/other_screens.h"
#include "ui/services/ui_camera_service.h"
#include "ui/storage/sell_menu.h"
#include "ui/storage/warehouse_menu.h"
#include "ui/zones/amounts/amount_menu_controllers.h"
#include "ui/zones/menu/zone_menu.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/suppliers/suppliers_system.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

constexpr const char* kKettle = "S01_KITCHEN_CONVERTER__SAUCE";

/// A new game without staff, so that no guest pays, and a player with his finger.
class SupplyByHand : public ByHand {
 protected:
  void SetUp() override {
    application.Start();
    EnterWithoutStaff();
  }
  void EnterWithoutStaff() {
    Enter();
    auto& staff = Get<people::IEmployeesSystem>();
    for (auto* employee : staff.Employees()) staff.FireEmployee(employee->Id());
  }
};

TEST_F(SupplyByHand, OrdersRiceSellsItAndEnlargesTheWarehouse) {
  Get<zones::IZonesSystem>().Find("S01_SUPPLIERS")->LevelUp();
  auto& warehouse = Zone<zones::WarehouseController>("S01_WAREHOUSE");
  auto countGoods = [&] {  // that stand in the warehouse
    Ref<SceneObject> look = warehouse.AmbervineView()->SceneInstance();
    int count = 0;
    for (int i = 0; i < look->ChildCount(); ++i) {
      count += look->Child(i)->Name() == "Goods" && look->Child(i)->IsActive();
    }
    return count;
  };
  EXPECT_EQ(countGoods(), 0);
  TapZone("S01_SUPPLIERS");
  // The slider takes a fraction of its length: 6 of at most 14.
  player.Slide("AmountSelectionSlider_RICE", 6 / 14.0f);
  player.Tap("SuppliersMenu/close");
  player.WaitUntil([&] { return warehouse.GetItemAmount("RICE") == 6; }, 90);
  EXPECT_GT(countGoods(), 0);

  Get<shell::IBonusesSystem>().UpdateGlobalBonus("WAREHOUSE_SELL_PRICE", "test", 1);
  TapZone("S01_WAREHOUSE");
  player.Tap("Good_RICE");
  // The popup starts at half the stock, 3 of 6, and one tap makes it 4. At two coins each, with
  // the bonus, that sells for 8.
  player.Tap("SellMenu/more");
  ui::SellMenu& popup = *Get<ui::SellMenuController>().menu;
  EXPECT_EQ(popup.amount.text, "4") << "one more than half of it";
  EXPECT_EQ(dynamic_cast<ui::Icon&>(*popup.sell.price.Parts().front()).picture, "coin");
  EXPECT_EQ(dynamic_cast<ui::Label&>(*popup.sell.price.Parts().back()).text, "8");
  double money = Money();
  player.Tap("SellMenu/sell");
  EXPECT_EQ(Money(), money + 8);

  // The stock changes while the popup is open.
  player.Tap("Good_RICE");
  player.WaitFor("SellMenu/sell");
  int left = warehouse.GetItemAmount("RICE");
  // Sold behind the popup's back: with nothing left its button is disabled, and when 5 come in
  // next the choice starts at 1, not at half of them.
  warehouse.SellItem("RICE", left);
  EXPECT_EQ(popup.sell.state, ui::State::Disabled);
  warehouse.TryAddAmount("RICE", 5);
  EXPECT_EQ(popup.amount.text, "1");
  player.Tap("SellMenu/close");

  money = Money();
  player.Tap("WarehouseMenu/upgrade");
  EXPECT_EQ(Money(), money - 400);
  ui::WarehouseMenu& menu = *Get<ui::WarehouseMenuController>().menu;
  EXPECT_TRUE(menu.storage.attributes.IsShown()) << "what it brings, while it is built";
  player.Tap("WarehouseMenu/finish");
  player.WaitUntil([&] { return menu.storage.IsShowingNewLevel(); });
  // The new level is being shown when rice comes in; the change of stock mustn't end the display
  // early.
  warehouse.TryAddAmount("RICE", 1);
  engine.RunFor(0.3);
  EXPECT_TRUE(menu.storage.IsShowingNewLevel()) << "more rice doesn't cut it short";
  // The warehouse has its new capacity already, but the caption gets it later, so the text is
  // first checked to lack it and then awaited.
  std::string room = ui::OfWhole("honeyPale", std::to_string(warehouse.Capacity()));
  EXPECT_FALSE(menu.storage.top.held.caption.text.ends_with(room));
  player.WaitUntil([&] { return menu.storage.top.held.caption.text.ends_with(room); });
  EXPECT_TRUE(menu.storage.IsShowingNewLevel()) << "the new room has flown there";
  player.WaitFor("WarehouseMenu/upgrade");
  EXPECT_EQ(warehouse.Model().level, 2);
  EXPECT_EQ(menu.level.text, "Level 2");
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(SupplyByHand, WhatFindsNoRoomIsNamedAndLeadsToTheWarehouse) {
  for (const char* id : {"S01_SUPPLIERS", "S01_PATCH_01"}) {
    Get<zones::IZonesSystem>().Find(id)->LevelUp();
  }
  auto& warehouse = Zone<zones::WarehouseController>("S01_WAREHOUSE");
  // Cucumbers fill the warehouse to its last place, so the rice on order can't be stored on
  // arrival.
  warehouse.SetAmount("CUCUMBER", warehouse.Capacity(), false);
  Get<zones::ISuppliersSystem>().MakeOrUpdateRequest("RICE", 5);
  // Searches afresh at each call, since the sign comes and goes; null means that none is shown
  // now.
  auto sign = [this]() -> Ref<Sign> {
    for (const auto& each : engine.scenes.FindAll<Sign>()) {
      if (each->text == "Warehouse full!" && each->Object().IsActiveInTree()) return each;
    }
    return nullptr;
  };
  player.WaitUntil([&] { return static_cast<bool>(sign()); }, 90);
  EXPECT_EQ(sign()->icon, "rice");
  EXPECT_EQ(Get<economy::StatisticsSystem>().GetInt("SUPPLIER_ANY"), 0) << "it is lost";
  EXPECT_EQ(sign()->owner, Ref<SceneObject>(warehouse.AmbervineView()->Object()));
  // Asking for rice leads to the warehouse while it is full; the tap on its close button proves
  // that it opened.
  Get<ui::OrdersUIService>().NavigateToZone("RICE");
  player.Tap("WarehouseMenu/close");
  player.WaitUntilHome();

  player.Tap("bars/energy");
  player.WaitUntil([this] { return Get<ui::IZoneMenus>().IsZoneMenuOpen("S01_ENERGY_GENERATOR"); });
  engine.RunFor(1);
  player.PressBack();
  player.WaitUntilHome();
  player.Tap("bars/warehouse");
  player.Tap("Good_CUCUMBER");
  // Selling some cucumbers makes room, and half a second later the sign must be gone.
  player.Tap("SellMenu/sell");
  engine.RunFor(0.5);
  EXPECT_FALSE(sign());

  // After this research a full warehouse no longer stands in the way: the player is led to the
  // crops.
  Get<economy::IInvestigationsSystem>().TryFinishInvestigation("INV_WAREHOUSE_SMART_STORAGE");
  warehouse.SetAmount("CUCUMBER", warehouse.Capacity(), false);
  Get<ui::OrdersUIService>().NavigateToWhatLacks("RICE");
  player.WaitFor("CropsMenu/close");  // what is harvested now is sold
}

TEST_F(SupplyByHand, AKettleWithoutARecipeAsksForResearch) {
  for (const char* id : {"S01_KITCHEN", kKettle}) Get<zones::IZonesSystem>().Find(id)->LevelUp();
  player.WaitUntilHome();
  TapZone(kKettle);
  player.WaitFor("ZoneMenu/edit");
  const ui::GoodsPanel& goods = Get<ui::ZoneMenu>().goods;
  // The kettle has no recipe yet, so its first place names research instead of an amount.
  EXPECT_EQ(goods.goods[0].amount.text, "Research");
  EXPECT_FALSE(goods.edit.badge.IsShown()) << "there is nothing to choose yet";
}

class SauceKettle : public SupplyByHand {
 protected:
  /// The kettle has room for ten, and here three recipes.
  void SetUp() override {
    application.Start();
    production::ConverterGameStaticModel* data = nullptr;
    // The table can be read once the Game scene is there, and its recipes are replaced before the
    // game is entered and the kettle raised, so that both find three.
    player.WaitUntil([&] { return (data = FindData()) != nullptr; }, 30);
    data->recipeIds = {"NIGIRI_HUMBLE_RECIPE", "NIGIRI_SAKE_RECIPE", "SOYA_SAUCE_RECIPE"};
    EnterWithoutStaff();
    for (const char* id : {"INV_NIGIRI_SAKE_RECIPE", "INV_MAKI_DRAGON_RECIPE"}) {
      Get<economy::IInvestigationsSystem>().TryFinishInvestigation(id);
    }
    Get<economy::StatisticsSystem>().SetInt("COLLECT_RAW_MATERIALS_SALMON", 1);
    for (const char* id : {"S01_KITCHEN", kKettle}) Get<zones::IZonesSystem>().Find(id)->LevelUp();
    player.WaitUntilHome();
  }
  production::ConverterGameStaticModel* FindData() {
    using Stations = kernel::GameTable<production::ConverterGameStaticModel>;
    // Null while the scene isn't loaded, so a caller may ask again and again until it is.
    Ref<Scene> game = engine.scenes.Find("Game");
    return game ? game->Services().Get<Stations>("converters").Get(kKettle) : nullptr;
  }
  // Ten is the kettle's room: an amount of 4 goes to 0.4 of the slider.
  void Slide(const std::string& item, int amount) {
    player.Slide("AmountSelectionSlider_" + item, static_cast<float>(amount) / 10);
  }
  // Confirms the question that follows the tap and returns once the kettle's menu is back, so the
  // next step may read it.
  void Apply() {
    player.Tap("ProductionMenu/apply");
    player.Tap("TwoButtonsGenericPopup/accept");
    player.WaitFor("ZoneMenu/edit");
  }
  std::vector<std::string> Shown() {
    std::vector<std::string> amounts;
    const auto& rows = Get<ui::ProductionMenuController>().menu->rows;
    for (int i = 0; i < rows.Count(); ++i) amounts.push_back(rows[i].amount.text);
    return amounts;
  }
};

TEST_F(SauceKettle, SharesItsRoomAmongItsProducts) {
  using testing::ElementsAre;
  double money = Money();
  TapZone(kKettle);
  player.WaitFor("ZoneMenu/edit");
  const ui::GoodsPanel& goods = Get<ui::ZoneMenu>().goods;
  EXPECT_EQ(goods.edit.badge.text, "!") << "it makes nothing yet";
  player.Tap("ZoneMenu/edit");
  Slide("NIGIRI_HUMBLE", 4);
  Apply();
  EXPECT_EQ(goods.edit.badge.text, "!") << "nor all that it can";
  player.Tap("ZoneMenu/edit");
  Slide("NIGIRI_SAKE", 3);
  Slide("SOYA_SAUCE", 3);
  Apply();
  EXPECT_FALSE(goods.edit.badge.IsShown());
  EXPECT_EQ(goods.goods[0].amount.text, "4/10");
  player.Tap("ZoneMenu/edit");
  // The three amounts were 4, 3 and 3. Raising the first to 7 leaves 10 - 7 = 3 for the others,
  // which shrink to 1 and 2.
  Slide("NIGIRI_HUMBLE", 7);
  EXPECT_THAT(Shown(), ElementsAre("7", "1", "2"));
  Apply();

  // Who leaves without applying is asked, and changes nothing.
  player.Tap("ZoneMenu/edit");
  EXPECT_THAT(Shown(), ElementsAre("7", "1", "2"));
  Slide("SOYA_SAUCE", 9);
  const ui::AmountRow& sauce = Get<ui::ProductionMenuController>().menu->rows[2];
  std::string time = sauce.time.text;
  // Speed and stock both change while the menu is open; the time has to follow, but the 9 not yet
  // applied must survive.
  Get<shell::IBonusesSystem>().UpdateLocalBonus(kKettle, "PRODUCE_SPEED", "test", 1);
  Zone<production::ConverterZoneController>(kKettle).StorageSub->InputContainer->RawData.SetAmount(
      "RICE", 1, false);
  engine.Frame();
  EXPECT_NE(sauce.time.text, time) << "the kettle has become faster";
  EXPECT_EQ(sauce.amount.text, "9") << "and the choice stays";
  player.PressBack();
  // Declining keeps the menu open with its choice; the second question, from the close button, is
  // accepted and drops it.
  player.Tap("TwoButtonsGenericPopup/decline");
  player.Tap("ProductionMenu/close");
  player.Tap("TwoButtonsGenericPopup/accept");
  player.Tap("ZoneMenu/close");
  player.WaitUntilHome();
  auto& kettle = *Zone<production::ConverterZoneController>(kKettle).BehaviourSub;
  // The amounts last applied, 7 and 2, hold; the 9 is gone.
  EXPECT_EQ(kettle.GetOutputCapacity("NIGIRI_HUMBLE"), 7);
  EXPECT_EQ(kettle.GetOutputCapacity("SOYA_SAUCE"), 2);
  EXPECT_EQ(Money(), money);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(SauceKettle, AsksBeforeAnotherPlaceTakesWhatWasChosen) {
  auto& kettle = *Zone<production::ConverterZoneController>(kKettle).BehaviourSub;
  // Opens the warehouse by a direct call, while the kettle's menu is still up.
  auto openWarehouse = [this] {
    Get<ui::IZoneMenus>().Open("WarehouseMenu", "S01_WAREHOUSE");
    engine.RunFor(0.1);
  };
  TapZone(kKettle);
  player.Tap("ZoneMenu/edit");
  Slide("SOYA_SAUCE", 9);
  openWarehouse();
  player.Tap("TwoButtonsGenericPopup/decline");
  EXPECT_THAT(Shown(), testing::Contains("9")) << "he goes on choosing";
  Apply();
  EXPECT_EQ(kettle.GetOutputCapacity("SOYA_SAUCE"), 9);

  // This time nothing was changed, so the warehouse opens without a question.
  player.Tap("ZoneMenu/edit");
  player.WaitFor("ProductionMenu/close");
  openWarehouse();
  player.Tap("WarehouseMenu/close");
  player.WaitUntilHome();  // nothing of the kettle comes back
}

TEST_F(SauceKettle, TellsHowAProductIsMadeWhileItIsHeld) {
  TapZone(kKettle);
  player.WaitFor("ZoneMenu/edit");
  const ui::ZoneMenu& menu = Get<ui::ZoneMenu>();
  // The middle of the first product in view coordinates, where the finger goes down and stays.
  Vector2 product = menu.goods.goods[0].GetRect({View::kWidth, View::kHeight}).Center();
  auto opacity = [&] { return menu.bubble.Object().GetElementGroup()->opacity; };
  engine.input.Press(product);
  engine.RunFor(0.2);
  EXPECT_EQ(opacity(), 0) << "a short touch shows nothing";
  // Half a second held in all, so the bubble has to appear between 0.2 and 0.5 seconds.
  engine.RunFor(0.3);
  EXPECT_EQ(opacity(), 1);
  EXPECT_EQ(menu.bubble.name.text, "Humble nigiri");
  EXPECT_EQ(menu.bubble.parts[0].label.text, "x1");
  engine.input.Release();
  engine.RunFor(0.3);
  EXPECT_FALSE(menu.bubble.IsShown());
}

}  // namespace
}  // namespace ambervine::app
