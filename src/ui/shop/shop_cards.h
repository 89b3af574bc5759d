#pragma once

#include <string>
#include <vector>

#include "ui/kit/common.h"
#include "ui/kit/list.h"
#include "ui/kit/purchase_button.h"
#include "ui/shop/chest.h"
#include "ui/shop/claim_area.h"

namespace ambervine::ui {

// What stands on the shelves of the shop.

/// A part of a pack.
class Loot final : public Widget {
 public:
  struct Model {
    std::string picture, amount;
  };
  Icon& icon = Add<Icon>("icon");
  Label& amount = Add<Label>("amount");
  void Fill(const Model& model);
};

/// A pack with several things, which may be sold for a limited time only.
struct SaleCardModel {
  std::string saleId;  // empty: it is always there
  InAppUIModel pack;
  std::string picture;
  std::string time;  // that is left
  std::vector<Loot::Model> loot;
};

class SaleCard final : public Widget {
 public:
  Box& top = Add<Box>("top");
  Label& name = top.Add<Label>("name");
  Label& off = top.Add<Label>("off");
  Label& time = top.Add<Label>("time");
  Box& row = Add<Box>("row");
  Icon& picture = row.Add<Icon>("picture");
  Chest& chest = row.Add<Chest>("chest");
  List<Loot>& loot = row.Add<List<Loot>>("loot");
  PurchaseButton& buy = row.Add<PurchaseButton>("buy");
  TextButton& info = Add<TextButton>("info");
  void Fill(const SaleCardModel& model);
  const SaleCardModel& Model() const { return _model; }

 private:
  SaleCardModel _model;
};

struct ManagerCardModel {
  InAppUIModel pack;
  std::vector<PortraitLook> looks;  // of each whom it brings
  std::string quote, profit;
};

/// Somebody who helps for ever, or several. They stay here when they were hired.
class ManagerCard final : public Widget {
 public:
  Box& stage = Add<Box>("stage");
  List<Portrait>& people = stage.Add<List<Portrait>>("people");
  Box& words = Add<Box>("words");
  Label& name = words.Add<Label>("name");
  Label& quote = words.Add<Label>("quote");
  Label& profit = words.Add<Label>("profit");
  PurchaseButton& buy = Add<PurchaseButton>("buy");
  Label& done = Add<Label>("done");
  void Fill(const ManagerCardModel& model);
  const std::string& PackId() const { return _packId; }

 private:
  std::string _packId;
  Inject<Texts> _texts;
};

/// The special employee of the day.
class StarCard final : public Widget {
 public:
  Box& top = Add<Box>("top");
  Box& stage = top.Add<Box>("stage");
  Portrait& portrait = stage.Add<Portrait>("portrait");
  Box& words = top.Add<Box>("words");
  Label& name = words.Add<Label>("name");
  List<TraitLine>& traits = words.Add<List<TraitLine>>("traits");
  Label& time = words.Add<Label>("time");
  BuyButton& hire = Add<BuyButton>("hire");
  Label& done = Add<Label>("done");
  Label& note = Add<Label>("note");
  StarCard() { stage.clipsChildren = true; }
  void Fill(const PremiumEmployeeUIModel& model);
  const std::string& PremiumId() const { return _premiumId; }

 private:
  std::string _premiumId;
  Inject<Texts> _texts;
};

class BuilderTeam final : public Widget {
 public:
  struct Model {
    std::string name, picture;
    bool isHere = false;
  };
  Icon& icon = Add<Icon>("icon");
  Label& name = Add<Label>("name");
  void Fill(const Model& model);
};

struct TeamCardModel {
  std::vector<BuilderTeam::Model> teams;
  bool isComplete = false;
  InGameUIModel next;
};

/// All builders, and the next one to be hired.
class TeamCard final : public Widget {
 public:
  List<BuilderTeam>& teams = Add<List<BuilderTeam>>("teams");
  BuyButton& buy = Add<BuyButton>("buy");
  Label& done = Add<Label>("done");
  void Fill(const TeamCardModel& model);
  const std::string& PackId() const { return _packId; }

 private:
  std::string _packId;
  Inject<Texts> _texts;
};

/// So much of one thing, for a resource of the game or for money.
struct PackTileModel {
  std::string packId;
  std::string picture, look;  // worn by the picture: "LargeHeap"
  std::string amount;
  std::string price;
  std::string originalPrice = {};  // empty without a discount
  std::string costResource = {};   // empty: for money
  int cost = 0;                    // of the resource
};

class PackTile final : public Button {
 public:
  Icon& picture = Add<Icon>("picture");
  Label& amount = Add<Label>("amount");
  Box& price = Add<Box>("price");
  Icon& coin = price.Add<Icon>("coin");
  Label& cost = price.Add<Label>("cost");
  OldPrice& old = price.Add<OldPrice>("old");
  void Fill(const PackTileModel& model);
  const PackTileModel& Model() const { return _model; }

 protected:
  /// Gems that are missing lead to where there are more.
  bool AcceptsClick() override;
  int GemsToPay() const override;

 private:
  PackTileModel _model;
  Inject<UICurrencyService> _currencies;
  Inject<INotEnoughGemsPopup> _notEnoughGems;
  Inject<Texts> _texts;
};

/// Leads to where gems are earned.
class GemSource final : public TextButton {
 public:
  struct Model {
    std::string picture, name;
    std::string button;  // of the main menu
  };
  void Fill(const Model& model);
  const std::string& MenuButton() const { return _button; }

 private:
  std::string _button;
};

class ChestCard final : public Widget {
 public:
  Label& name = Add<Label>("name");
  Label& cards = Add<Label>("cards");
  Chest& chest = Add<Chest>("chest");
  ClaimArea& claim = Add<ClaimArea>("claim");
  TextButton& info = Add<TextButton>("info");
  void Fill(const SpinUIModel& model);
  const std::string& SpinId() const { return _spinId; }

 private:
  std::string _spinId;
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
