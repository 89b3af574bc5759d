#pragma once

#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "engine/tweens/tween.h"
#include "production/products/product_models.h"
#include "zones/game/ambervine_zone_view.h"

namespace ambervine {
class Amounts;
class Sign;
class Tweens;
class View;
}  // namespace ambervine
namespace ambervine::shell {
class ScenePlayer;
}

namespace ambervine::production {

struct StoredItem {
  const AmbervineItemStaticModel* item = nullptr;
  int amount = 0;
};
using StoredItems = std::vector<StoredItem>;

/// Grows when it is to be seen, and shrinks before it is hidden.
class GrowingView : public Component {
 public:
  /// Also while it grows, but not while it shrinks.
  bool IsShown() const { return _isShown; }

 protected:
  void SetShown(bool isShown);
  bool IsMoving() const { return _growth.IsActive(); }
  Inject<Tweens> _tweens;

 private:
  Tween _growth;
  bool _isShown = false;
};

/// Goods that lie on a kitchen station, as long as there are any.
class ConverterItemView final : public GrowingView {
 public:
  void SetIcon(const std::string& icon);
  /// With the number on it, if that is to be seen.
  void SetData(int amount, bool showAmount);

 private:
  Ref<Sign> _badge;
};

/// One ingredient of the widget over a station: its icon and how much there is, among the others on
/// a board. A change counts up or down; without any left there is a warning.
class ConverterWorldIngredientWidget final : public Component {
 public:
  static constexpr float TWEEN_AMOUNT_DURATION = 0.5f;  // seconds
  static constexpr float PULSE_DURATION = 0.12f;        // seconds there, and as many back
  static constexpr float PULSE_SCALE = 1.25f;
  void SetPlace(Amounts& board, int index);
  /// Leaves the board.
  void Remove();
  void SetData(int amount, bool instantly);
  /// The number that is seen now.
  int ShownAmount() const { return _shownAmount; }

 private:
  void Show(int amount, const Color& color);
  void Settle(int amount);

  Inject<Tweens> _tweens;
  Tween _change;
  Ref<Amounts> _board;
  std::size_t _index = 0;
  int _shownAmount = -1;
  int _amount = -1;  // where the change leads
};

/// Floats over a kitchen station and shows what it has to cook with.
class ConverterWorldWidget final : public GrowingView {
 public:
  static int GetRowCount(int ingredients);
  /// While it is hidden it only remembers them.
  void SetData(StoredItems ingredients);
  void SetVisible(bool isVisible);

 private:
  void Refresh();
  void SpawnCells();

  StoredItems _ingredients;
  Ref<Amounts> _board;
  Table<std::string, Ref<ConverterWorldIngredientWidget>> _cells;  // by item
};

/// A kitchen station as it stands in the city, with its goods. They stay when its look changes;
/// where they lie, and where the widget floats, are points of the look.
class ConverterZoneView final : public zones::AmbervineZoneView {
 public:
  static constexpr const char* INGREDIENT_VIEWS_NAME = "input storage view pivot";
  static constexpr const char* PRODUCT_VIEWS_NAME = "output storage view pivot";
  static constexpr const char* UI_POINT = "ui_point";

  void ShowIngredients(const StoredItems& items);
  void ShowProducts(const StoredItems& items);
  void ShowWorldWidget(bool isVisible);
  /// Somebody begins to cook: a knife, a pan or a pot is heard if the station is seen.
  void PlayCooking();
  /// Pots steam only while somebody works there.
  void ShowWork(bool isWorking);
  void RefreshZoneViewData() override;

 private:
  SceneObject& PivotOf(const char* name);
  void ShowItems(SceneObject& pivot, const StoredItems& items, bool showAmount);

  bool _isWorking = false;
  Ref<ConverterWorldWidget> _widget;
  Ref<shell::ScenePlayer> _cooking;
  Inject<View> _view;
};

}  // namespace ambervine::production
