#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "ui/cards/card_ui_models.h"

namespace ambervine {
class Texts;
}
namespace ambervine::kernel {
struct GachaPrizesModel;
}

namespace ambervine::ui {

class IShopUIModelsService;

/// Tells the screens of cards what they show.
class UIGachasService final {
 public:
  /// By rarity, the rarest first. One without cards has a group, too.
  std::vector<GachaItemGroupUIModel> GetGachaCollectionMenuUIModel() const;
  /// None for an unknown card.
  std::optional<GachaItemInfoPopupUIModel> GetGachaItemInfoPopupUIModel(
      const std::string& cardId) const;
  /// What the prizes have done to their cards, which have them already. Other prizes are left out.
  GachaOpenUIModel GetGachaOpenUIModel(const std::vector<kernel::GachaPrizesModel>& prizes,
                                       const std::string& chestId) const;

 private:
  GachaItemUIModel GetGachaItemUIModel(const economy::CardController& card) const;
  GachaDescUIModel GetGachaDescUIModel(const economy::CardController& card) const;
  GachaItemBigAnimatedUIModel GetGachaItemBigAnimatedUIModel(
      const economy::CardController& card, const kernel::GachaPrizesModel& prize) const;

  Inject<economy::CardsSystem> _cards;
  Inject<IShopUIModelsService> _shop;
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
