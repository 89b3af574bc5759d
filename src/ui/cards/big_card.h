#pragma once

#include "ui/cards/card_ui_models.h"
#include "ui/kit/label.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

/// A card with all that is known of it.
class BigCard final : public Widget {
 public:
  Box& stage = Add<Box>("stage");
  Icon& icon = stage.Add<Icon>("icon");
  Label& level = Add<Label>("level");
  Label& rarity = Add<Label>("rarity");
  Label& name = Add<Label>("name");
  Bar& progress = Add<Bar>("progress");
  Label& held = Add<Label>("held");
  Label& text = Add<Label>("text");
  Box& bonus = Add<Box>("bonus");
  Icon& gift = bonus.Add<Icon>("gift");
  Label& value = bonus.Add<Label>("value");

  /// As it stands in the collection: one that the player hasn't got yet is grey.
  void Fill(const GachaItemInfoPopupUIModel& model);
  /// As it comes out of a chest. The rest says what it does.
  void FillWon(const GachaItemUIModel& model, const GachaDescUIModel& desc);
  /// Where it stands on the way to the next level.
  void ShowLevel(const GachaItemUIModel& model);
  void ShowCards(int cards, int neededCards);
  /// It has reached its highest level.
  void ShowComplete();
  /// Instead of what the card does.
  void ShowRecycled(const GachaRecycledDescUIModel& model);

 private:
  void FillAll(const GachaItemUIModel& model, const GachaDescUIModel& desc);

  economy::eCardRarity _rarity = economy::eCardRarity::COMMON;
  Inject<Texts> _texts;
};

/// "2 / 8"
std::string CardsOf(int cards, int neededCards);

}  // namespace ambervine::ui
