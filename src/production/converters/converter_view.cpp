#include "production/converters/converter_view.h"

#include <algorithm>
#include <cmath>

#include "core/text/string_extensions.h"
#include "engine/objects/scene_object.h"
#include "engine/tweens/tweens.h"
#include "engine/view/drawable.h"

namespace ambervine::production {

namespace {

constexpr float kItemHeight = 0.3f;  // metres
constexpr float kItemSpacing = 0.3f;

Icon& AddIcon(SceneObject& parent, const char* name, const Vector3& place, float height) {
  SceneObject& object = parent.AddChild(name);
  object.SetLocalPosition(place);
  Icon& icon = object.Add<Icon>();
  icon.height = height;
  return icon;
}

Sign& AddSign(SceneObject& parent, const char* name, const Vector3& place) {
  SceneObject& object = parent.AddChild(name);
  object.SetLocalPosition(place);
  Sign& sign = object.Add<Sign>();
  sign.height = 10;
  sign.plate = {0.12f, 0.17f, 0.2f, 0.7f};
  return sign;
}

void GrowIn(Tweens& tweens, SceneObject& object) {
  Transform small = object.Local();
  small.scale = Vector3(0.01f);
  object.SetLocal(small);
  tweens.Scale(object, Vector3(1), 0.25).SetEase(Ease::OutBack);
}

}  // namespace

// Goods on the station

void ConverterItemView::SetIcon(const std::string& icon) {
  Icon& picture = Object().Add<Icon>();
  picture.emoji = icon;
  picture.height = kItemHeight;
}

void ConverterItemView::SetData(int amount, bool showAmount) {
  if (showAmount) {
    if (!_badge) _badge = AddSign(Object(), "Amount", {0.1f, 0.3f, 0});
    _badge->text = std::to_string(amount);
  }
  bool isThere = amount > 0;
  if (isThere == Object().IsActive()) return;
  Object().SetActive(isThere);
  if (isThere) GrowIn(*_tweens, Object());
}

// The widget

void ConverterWorldIngredientWidget::SetIcon(const std::string& icon) {
  Icon& picture = AddIcon(Object(), "Icon", {0, 0, 0}, 0.34f);
  picture.emoji = icon;
  _label = AddSign(Object(), "Amount", {0.12f, -0.08f, 0});
  Icon& alert = AddIcon(Object(), "Alert", {-0.12f, 0.2f, 0}, 0.2f);
  alert.emoji = "❗";
  _alert = alert.Object();
}

void ConverterWorldIngredientWidget::Show(int amount, const Color& color) {
  _shownAmount = amount;
  _label->text = std::to_string(amount);
  _label->color = color;
}

void ConverterWorldIngredientWidget::Settle(int amount) {
  const Color zero{1, 0.45f, 0.4f, 1}, some{1, 1, 1, 1};
  Show(amount, amount < 1 ? zero : some);
  _alert->SetActive(amount < 1);
}

void ConverterWorldIngredientWidget::SetData(int amount, bool instantly) {
  if (amount == std::exchange(_amount, amount)) return;
  _counting.Kill();
  if (instantly || _shownAmount < 0) return Settle(amount);
  const Color plus{0.6f, 0.95f, 0.55f, 1}, minus{1, 0.8f, 0.4f, 1};
  int from = _shownAmount;
  _counting = _tweens->Change<float>(
      0, 1, TWEEN_AMOUNT_DURATION, [this, from, amount, plus, minus](float part) {
        Show(from + static_cast<int>(std::round(part * static_cast<float>(amount - from))),
             amount > from ? plus : minus);
      });
  _counting.SetTarget(this).OnComplete([this, amount] {
    Settle(amount);
    if (amount < 1) GrowIn(*_tweens, *_alert);
  });
  _pulse.Complete();
  _pulse = _tweens->Scale(Object(), Vector3(PULSE_SCALE), PULSE_DURATION).SetLoops(2, true);
}

int ConverterWorldWidget::GetRowCount(int ingredients) {
  return std::min(ingredients, ingredients < 10 ? 3 : 4);
}

void ConverterWorldWidget::SetData(const StoredItems& ingredients) {
  bool isSame = ingredients.size() == _cells.size() &&
                std::ranges::all_of(ingredients, [this](const StoredItem& each) {
                  return _cells.contains(each.item->Id);
                });
  if (!isSame) {
    for (const auto& [id, cell] : _cells) {
      if (cell) cell->Object().Destroy();
    }
    _cells.clear();
    int count = static_cast<int>(ingredients.size());
    int rows = GetRowCount(count);
    int columns = rows == 0 ? 0 : (count + rows - 1) / rows;
    for (int i = 0; i < count; ++i) {
      const AmbervineItemStaticModel& item = *ingredients[static_cast<std::size_t>(i)].item;
      SceneObject& object = Object().AddChild(item.Id);
      float column = static_cast<float>(i % columns) - static_cast<float>(columns - 1) / 2;
      object.SetLocalPosition(
          {column * CELL_SIZE, static_cast<float>(rows - 1 - i / columns) * CELL_SIZE, 0});
      auto& cell = object.Add<ConverterWorldIngredientWidget>();
      cell.SetIcon(item.Icon);
      _cells[item.Id] = cell;
    }
  }
  for (const StoredItem& each : ingredients) {
    _cells[each.item->Id]->SetData(each.amount, !isSame || !Object().IsActiveInTree());
  }
}

// The station

Ref<SceneObject> ConverterZoneView::FindPivot(const char* name, const Vector3& place) {
  Ref<SceneObject> pivot = SceneInstance() ? SceneInstance()->Find(name) : nullptr;
  if (!pivot) pivot = Object().Find(name);
  if (!pivot) {
    pivot = Object().AddChild(name);
    pivot->SetLocalPosition(place);
  }
  return pivot;
}

void ConverterZoneView::ShowItems(const Ref<SceneObject>& pivot, const StoredItems& items,
                                  bool showAmount) {
  int place = 0;
  for (const StoredItem& each : items) {
    const std::string name = core::StringExtensions::ToLower(each.item->Id);
    Ref<SceneObject> object = pivot->Find(name);
    if (!object) {
      object = pivot->AddChild(name);
      object->SetLocalPosition({static_cast<float>(place) * kItemSpacing, 0, 0});
      object->SetActive(false);
      object->Add<ConverterItemView>().SetIcon(each.item->Icon);
    }
    ++place;
    if (Ref<ConverterItemView> view = object->Get<ConverterItemView>()) {
      view->SetData(each.amount, showAmount);
    } else {
      object->SetActive(each.amount > 0);
    }
  }
}

void ConverterZoneView::ShowIngredients(const StoredItems& items) {
  ShowItems(FindPivot(INGREDIENT_VIEWS_NAME, {-0.6f, 0.8f, 0.25f}), items, false);
  if (!_widget) {
    SceneObject& widget = FindPivot(UI_POINT, {0, 1.6f, 0})->AddChild("IngredientsWidget");
    widget.SetActive(false);
    _widget = widget.Add<ConverterWorldWidget>();
  }
  _widget->SetData(items);
}

void ConverterZoneView::ShowProducts(const StoredItems& items) {
  ShowItems(FindPivot(PRODUCT_VIEWS_NAME, {-0.6f, 0.8f, -0.3f}), items, true);
}

void ConverterZoneView::ShowWorldWidget(bool isVisible) {
  if (_widget) _widget->Object().SetActive(isVisible);
}

}  // namespace ambervine::production
