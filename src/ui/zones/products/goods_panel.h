#pragma once

#include <string>
#include <vector>

#include "ui/kit/common.h"
#include "ui/kit/scroll_row.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

/// Something that a station keeps in stock.
struct StationGoodModel {
  std::string productId, icon;
  std::string amount;  // that the player wants, of what there is room for; or what opens it
  bool isLocked = false;
  bool isProducing = false;
  float progress = 0;  // from 0 to 1
  bool isNew = false;  // the player hasn't looked at it yet
};

struct StationGoodsModel {
  int stock = 0, capacity = 0;
  int newProducts = 0;  // that the player hasn't looked at
  std::vector<StationGoodModel> goods;
  bool isUnwanted = false;  // one that could be made isn't: the player wants none yet
};

class GoodButton final : public Button {
 public:
  Icon& icon = Add<Icon>("icon");
  Label& amount = Add<Label>("amount");
  Bar& progress = Add<Bar>("progress");
  Icon& shine = Add<Icon>("shine");
  Label& badge = Add<Label>("badge");

  const std::string& ProductId() const { return _productId; }
  void Fill(const StationGoodModel& model);

 private:
  std::string _productId;
};

/// What a station keeps in stock, and the way to change that.
class GoodsPanel final : public Widget {
 public:
  Signal<const GoodButton&> onHeld;  // a product whose recipe the player wants to see
  Signal<> onLetGo;

  Box& top = Add<Box>("top");
  Label& heading = top.Add<Label>("heading");
  Bar& storage = top.Add<Bar>("storage");
  BadgeButton& edit = top.Add<BadgeButton>("edit");
  ScrollWidgetsDisplayer<GoodButton>& shelf = Add<ScrollWidgetsDisplayer<GoodButton>>("shelf");
  List<GoodButton>& goods = shelf.list;

  GoodsPanel();
  void Fill(const StationGoodsModel& model);

 private:
  Inject<Texts> _texts;
  std::vector<Subscription> _touches;
};

}  // namespace ambervine::ui
