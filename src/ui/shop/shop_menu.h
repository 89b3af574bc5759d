#pragma once

#include <string>
#include <vector>

#include "engine/routines/routine.h"
#include "ui/kit/scroll.h"
#include "ui/shop/shop_shelves.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine::core {
class ISoundService;
}
namespace ambervine::kernel {
class ServerTimeController;
}

namespace ambervine::ui {

class ChestInfoPopupController;
class IPremiumOffer;
class SalesChestInfoPopupController;

class ShopShelf final : public Widget {
 public:
  Label& name = Add<Label>("name");
  Label& about = Add<Label>("about");
  List<SaleCard>& sales = Add<List<SaleCard>>("sales");
  List<ManagerCard>& managers = Add<List<ManagerCard>>("managers");
  StarCard& star = Add<StarCard>("star");
  TeamCard& team = Add<TeamCard>("team");
  List<PackTile>& packs = Add<List<PackTile>>("packs");
  List<ChestCard>& chests = Add<List<ChestCard>>("chests");
  EmptyNote& none = Add<EmptyNote>("none");
  List<GemSource>& sources = Add<List<GemSource>>("sources");
  void Fill(const ShopShelfModel& model);
};

/// A tab of the shop, which leads to the shelf of its category.
class AmbervineShopButton final : public TextButton {
 public:
  void Fill(const ShopShelfModel& model);
  eShopCategoryType Category() const { return _category; }
  void SetSelected(bool isSelected) { state = isSelected ? State::Selected : State::None; }

 private:
  eShopCategoryType _category = eShopCategoryType::NONE;
};

/// All shelves below each other. Tabs lead to them, and tell which one is seen.
class ShopMenu final : public AmbervineMenu {
 public:
  Box& sheet = Add<Box>("sheet");
  Label& title = sheet.Add<Label>("title");
  Scroll& scroll = sheet.Add<Scroll>("scroll");
  List<ShopShelf>& shelves = scroll.Add<List<ShopShelf>>("shelves");
  List<AmbervineShopButton>& tabs = sheet.Add<List<AmbervineShopButton>>("tabs");
  TextButton& close = AddCross(sheet);

  ShopMenu();
  void Fill(const std::vector<ShopShelfModel>& models);
  /// Where it will begin when it is shown next.
  void SetCategoryToShow(eShopCategoryType category) { _selected = category; }
  /// Moves to the shelf; to the first one when the category has none.
  void FocusOnCategory(eShopCategoryType category);

 protected:
  void PreShow() override;
  void SubscribeToEventsInternal() override;

 private:
  /// The shelves have no places before.
  Routine FocusWhenPlaced();
  void SelectTab(int index);
  /// That of the shelf that is nearest to the top.
  void OnScroll();

  eShopCategoryType _selected = eShopCategoryType::NONE;
  Inject<Texts> _texts;
};

class ShopMenuController final : public AmbervineMenuController<ShopMenu>, public IShopMenu {
 public:
  void ShowMenu(eShopCategoryType category) override;
  /// While the shop is open.
  void TryRefresh();

 protected:
  void InitializeInternal() override;
  void PreShow() override;
  /// Prices, sales and the day's offers come and go with the time.
  void TickInternal(float deltaTime) override;

 private:
  void Refresh();
  void ListenTo(ShopShelf& shelf);
  void Buy(const SaleCardModel& offer);
  void Buy(const PackTileModel& pack);
  void PurchaseInApp(const std::string& packId);
  void PurchaseInGame(const std::string& packId);
  void HirePremiumEmployee(const std::string& premiumId);

  int _refreshedAt = 0;  // server time, in seconds
  Inject<ChestInfoPopupController> _chestInfo;
  Inject<IPremiumOffer> _premium;
  Inject<ISalesUIModelsService> _sales;
  Inject<IShopUIService> _shop;
  Inject<SalesChestInfoPopupController> _saleChestInfo;
  Inject<ShopShelves> _shelves;
  Inject<core::ISoundService> _sounds;
  Inject<kernel::ServerTimeController> _serverTime;
};

}  // namespace ambervine::ui
