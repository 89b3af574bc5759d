#pragma once

#include <optional>
#include <string>
#include <vector>

#include "ui/other_screens.h"
#include "ui/shop/shop_cards.h"

namespace ambervine {
class PeopleArtist;
}
namespace ambervine::world {
class CitySystem;
class IBuildersService;
}  // namespace ambervine::world

namespace ambervine::ui {

class AmbervineUISystem;
class ISalesUIModelsService;
class PortraitsService;
struct SaleUIModel;

/// All offers of one category.
struct ShopShelfModel {
  eShopCategoryType category = eShopCategoryType::NONE;
  std::string icon, name;  // the icon is that of its tab
  std::string about = {};  // what it is good for
  std::vector<SaleCardModel> sales = {};
  std::vector<ManagerCardModel> managers = {};
  std::optional<PremiumEmployeeUIModel> star = {};
  std::optional<TeamCardModel> team = {};
  std::vector<PackTileModel> packs = {};
  std::vector<SpinUIModel> chests = {};
  std::string note = {};  // instead of offers
  std::vector<GemSource::Model> sources = {};
  bool HasContent() const;
};

/// What the shop has today. Whatever costs money stands there once the store has told of its
/// products, and without them there is no shelf for it.
class ShopShelves final {
 public:
  std::vector<ShopShelfModel> Get() const;
  /// None for an unknown pack.
  std::optional<SaleCardModel> GetCard(const SaleUIModel& sale) const;

 private:
  using Packs = std::vector<InAppUIModel>;
  /// Those that the store sells now, but for sales.
  Packs PacksForMoney() const;
  void AddSales(std::vector<ShopShelfModel>& shelves, const Packs& packs) const;
  void AddManagers(std::vector<ShopShelfModel>& shelves, const Packs& packs) const;
  ShopShelfModel Star() const;
  ShopShelfModel Builders(const Packs& packs) const;
  ShopShelfModel Gems(const Packs& packs) const;
  ShopShelfModel Research(const Packs& packs) const;
  ShopShelfModel Chests() const;
  SaleCardModel ToCard(InAppUIModel pack) const;
  ShopShelfModel Shelf(eShopCategoryType category, const char* icon, const char* nameKey) const;

  Inject<AmbervineUISystem> _uiSystem;
  Inject<IShopUIModelsService> _models;
  Inject<ISalesUIModelsService> _sales;
  Inject<PeopleArtist> _artist;
  Inject<PortraitsService> _portraits;
  Inject<Texts> _texts;
  Inject<kernel::GameStaticModel> _gameData;
  Inject<liveops::INativeInAppSystem> _store;
  Inject<liveops::IVideosSystem> _videos;
  Inject<shell::PrettifierService> _numbers;
  Inject<world::IBuildersService> _builders;
  Inject<world::CitySystem> _city;
};

}  // namespace ambervine::ui
