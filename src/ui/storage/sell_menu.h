/*
 * A menu that draws what it is given, and a controller that keeps the choice and asks the storage
 * models for the rest. Show sets the item, so it has to come before the other steps.
 */
#pragma once

#include <string>

#include "ui/listeners/refresh_menus.h"
#include "ui/storage/storage_models.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine::shell {
class GameSounds;
}

namespace ambervine::ui {

class UICurrencyService;

/// Sells a part of what the warehouse has of an item.
class SellMenu final : public AmbervineMenu {
 public:
  BackgroundButton& shade = AddShade();
  // Must be declared before the elements that are added to it, because members are initialized in
  // order of declaration.
  Box& sheet = Add<Box>("sheet");
  Icon& picture = sheet.Add<Icon>("picture");
  Label& title = sheet.Add<Label>("title");
  Box& quantity = sheet.Add<Box>("quantity");
  TextButton& less = quantity.Add<TextButton>("less");
  Label& amount = quantity.Add<Label>("amount");
  TextButton& more = quantity.Add<TextButton>("more");
  PriceButton& sell = sheet.Add<PriceButton>("sell");
  TextButton& close = AddCross(sheet);

  SellMenu();
  // Takes the number as it is; the controller has fitted it to the stock.
  void Fill(const GoodModel& good, int chosen, const std::string& coin);

 private:
  Inject<Texts> _texts;
};

class SellMenuController final : public AmbervineMenuController<SellMenu>,
                                 public IStorageRefreshMenu {
 public:
  /// Proposes one half.
  Tween Show(const std::string& itemId);
  void OnZoneStorageUpdated(const std::string& zoneId, const std::string& type) override;

 protected:
  void SubscribeToEventsInternal() override;

 private:
  void Refresh();
  void AddOne();
  void RemoveOne();
  void Sell();

  // Only the id is kept, so that price and amount are never out of date.
  std::string _itemId;
  // After each Refresh from 1 to the amount, or 0 when there is none.
  int _chosen = 0;
  Inject<StorageModelsService> _models;
  Inject<UICurrencyService> _currencies;
  Inject<shell::GameSounds> _sounds;
};

}  // namespace ambervine::ui
