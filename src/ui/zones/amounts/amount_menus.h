#pragma once

#include <string>

#include "ui/kit/common.h"
#include "ui/kit/controls.h"
#include "ui/kit/info_popup.h"
#include "ui/kit/list.h"
#include "ui/kit/scroll.h"
#include "ui/system/ambervine_menu.h"
#include "ui/zones/amounts/amount_models.h"

namespace ambervine::ui {

/// An item with a slider for its amount.
class AmountRow final : public Widget {
 public:
  Icon& icon = Add<Icon>("icon");
  Box& words = Add<Box>("words");
  Box& top = words.Add<Box>("top");
  Label& name = top.Add<Label>("name");
  Label& time = top.Add<Label>("time");
  Label& amount = top.Add<Label>("amount");
  Slider& slider = words.Add<Slider>("slider");
  TextButton& recipe = Add<TextButton>("recipe");
  Icon& alarm = Add<Icon>("alarm");
  Label& badge = Add<Label>("badge");

  AmountRow();
  void Fill(const AmountRowModel& model);
  const std::string& ItemId() const { return _itemId; }

 private:
  std::string _itemId;
};

/// How a product is made. It comes once the product is held for a moment.
class RecipeBubble final : public ContainedInfoPopupWidget {
 public:
  Label& name = Add<Label>("name");
  Label& time = Add<Label>("time");
  List<Chip>& parts = Add<List<Chip>>("parts");
  void Fill(const RecipeBubbleModel& model);

 protected:
  Tween ShowInternal() override;
};

/// What a product is made of.
class IngredientsBubble final : public InfoPopupWidget {
 public:
  List<Chip>& parts = Add<List<Chip>>("parts");
};

/// Amounts to choose. Whoever leaves with changes is asked first, so it doesn't close by itself.
class AmountMenu : public AmbervineMenu {
 public:
  Box& sheet = Add<Box>("sheet");
  SheetHead& head = sheet.Add<SheetHead>("head");
  Scroll& scroll = sheet.Add<Scroll>("scroll");
  List<AmountRow>& rows = scroll.Add<List<AmountRow>>("rows");
  Box& foot = sheet.Add<Box>("foot");
  Bar& capacity = foot.Add<Bar>("capacity");
  TextButton& apply = foot.Add<TextButton>("apply");
  TextButton& close = sheet.Add<TextButton>("close");

  AmountMenu();
  void Fill(const AmountMenuModel& model, bool hasChanges);
  void OnAndroidBackButtonClicked() override { close.InvokeClick(); }
  bool HoldsChoice() const override { return _hasChanges; }

 private:
  bool _hasChanges = false;
  Inject<Texts> _texts;
};

/// For the ingredients that a zone keeps.
class RestockMenu final : public AmountMenu {};

/// For the products that a kitchen station keeps in stock.
class ProductionMenu final : public AmountMenu {
 public:
  IngredientsBubble& bubble = Add<IngredientsBubble>("bubble");
};

}  // namespace ambervine::ui
