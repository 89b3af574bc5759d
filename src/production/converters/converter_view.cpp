/*
 * Shows a station's goods and the board of ingredients that floats over it. The zone view gets
 * lists of items with amounts and turns them into icons in a row at a pivot, which are kept and
 * reused under the item's name, and into cells of the widget. The cells write their number, colour
 * and warning into a shared board, at their own index. Icons and widget have the same way to grow
 * and shrink, where the shown flag changes at once while the motion still runs.
 */
#include "production/converters/converter_view.h"

#include <algorithm>
#include <cmath>
#include <set>

#include "core/text/string_extensions.h"
#include "engine/audio/audio.h"
#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "engine/scenery/thing.h"
#include "engine/tweens/tweens.h"
#include "engine/view/marks.h"
#include "engine/view/sight.h"
#include "shell/sounds/ambient_sounds.h"

namespace ambervine::production {

namespace {

constexpr float kItemHeight = 0.3f;  // metres
constexpr float kItemSpacing = 0.3f;

/// The first in the row where nothing lies: a station has room for some goods, not for all.
Vector3 FindFreePlace(SceneObject& row) {
  std::set<float> taken;
  for (int i = 0; i < row.ChildCount(); ++i) {
    auto view = row.Child(i)->Get<ConverterItemView>();
    // A view that is shrinking no longer counts as shown, so its place can be taken again at once.
    if (view && view->IsShown()) taken.insert(row.Child(i)->Local().position.x);
  }
  // Comparing floats exactly works because the places come from this same repeated addition. With
  // 0 and 0.3 taken, the result is 0.6.
  Vector3 place(0);
  while (taken.contains(place.x)) place.x += kItemSpacing;
  return place;
}

void SetScale(SceneObject& object, float scale) {
  Transform place = object.Local();
  place.scale = Vector3(scale);
  object.SetLocal(place);
}

}  // namespace

void GrowingView::SetShown(bool isShown) {
  // The flag starts as false, so a first call with false does nothing; those who create such an
  // object therefore make it inactive themselves.
  if (isShown == std::exchange(_isShown, isShown)) return;
  constexpr double kSeconds = 0.25;
  _growth.Kill();
  if (!isShown) {
    _growth = _tweens->Scale(Object(), Vector3(0), kSeconds).SetEase(Ease::InBack);
    _growth.OnComplete([this] { Object().SetActive(false); });
    return;
  }
  // One that was still shrinking is active, and grows on from the size it has.
  if (!Object().IsActive()) SetScale(Object(), 0);
  Object().SetActive(true);
  _growth = _tweens->Scale(Object(), Vector3(1), kSeconds).SetEase(Ease::OutBack);
}

// Goods on the station

void ConverterItemView::SetIcon(const std::string& icon) {
  Icon& mark = Object().Add<Icon>();
  mark.picture = icon;
  mark.height = kItemHeight;
}

void ConverterItemView::SetData(int amount, bool showAmount) {
  if (showAmount && amount > 0) {
    if (!_badge) {
      SceneObject& badge = Object().AddChild("Amount");
      badge.SetLocalPosition({0.23f, 0.15f, 0});
      _badge = badge.Add<Sign>();
      _badge->rank = 1;
      _badge->isSmall = true;
      _badge->icon = Object().Get<Icon>()->picture;  // which it may cover
    }
    _badge->text = std::to_string(amount);
  }
  SetShown(amount > 0);
}

// The widget

void ConverterWorldIngredientWidget::SetPlace(Amounts& board, int index) {
  _board = board;
  _index = static_cast<std::size_t>(index);
}

// The cell's tween writes into the board by index, and SpawnCells clears those entries right after
// this.
void ConverterWorldIngredientWidget::Remove() {
  _change.Kill();  // the object is there until the frame ends
  Object().Destroy();
}

void ConverterWorldIngredientWidget::Show(int amount, const Color& color) {
  _shownAmount = amount;
  Amounts::Entry& entry = _board->entries[_index];
  entry.text = std::to_string(amount);
  entry.color = color;
}

void ConverterWorldIngredientWidget::Settle(int amount) {
  const Color zero{1, 0.45f, 0.4f, 1};
  Show(amount, amount < 1 ? zero : marks::kWhite);
  _board->entries[_index].warning = amount < 1 ? 1 : 0;
}

void ConverterWorldIngredientWidget::SetData(int amount, bool instantly) {
  if (amount == _amount && !instantly) return;
  _change.Complete();
  // The change before is brought to its end first, so the count starts from its goal: if 5 to 8 is
  // interrupted by 6, it goes on from 8.
  int from = std::exchange(_amount, amount);
  _board->entries[_index].isGrey = amount == 0;
  if (instantly) return Settle(amount);

  const Color plus{0.6f, 0.95f, 0.55f, 1}, minus{1, 0.8f, 0.4f, 1};
  auto count = [this, from, amount, color = amount > from ? plus : minus](float part) {
    // From 10 to 4 with part at 0.5, this adds -3 and shows 7.
    Show(from + static_cast<int>(std::round(part * static_cast<float>(amount - from))), color);
  };
  auto setSize = [this](float size) { _board->entries[_index].size = size; };
  auto setWarning = [this](float size) { _board->entries[_index].warning = size; };
  _change = _tweens->Sequence();
  _change.SetTarget(this)
      .Append(_tweens->Change<float>(0, 1, TWEEN_AMOUNT_DURATION, count))
      .Join(_tweens->Change<float>(1, PULSE_SCALE, PULSE_DURATION, setSize).SetLoops(2, true))
      .OnComplete([this, amount] { Settle(amount); });
  // The warning grows when the last unit goes and shrinks when the first one comes, over the 0.24
  // seconds that the pulse takes there and back.
  if (amount == 0 || from == 0) {
    float end = amount == 0 ? 1 : 0;
    _change.Join(_tweens->Change<float>(1 - end, end, 2 * PULSE_DURATION, setWarning)
                     .SetEase(amount == 0 ? Ease::OutBack : Ease::InBack));
  }
}

// 2 ingredients take 2 rows, 9 take 3 and 10 take 4.
int ConverterWorldWidget::GetRowCount(int ingredients) {
  return std::min(ingredients, ingredients < 10 ? 3 : 4);
}

void ConverterWorldWidget::SetData(StoredItems ingredients) {
  _ingredients = std::move(ingredients);
  if (IsShown()) Refresh();
}

void ConverterWorldWidget::SetVisible(bool isVisible) {
  // Refreshed before SetShown, while IsShown is still false, so the numbers stand at once and do
  // not count up from what was seen last time.
  if (isVisible && !IsShown()) Refresh();
  SetShown(isVisible);
}

void ConverterWorldWidget::Refresh() {
  // With the same number of items and the same ids the cells can stay; a different order alone
  // does not move them.
  bool isSame = _ingredients.size() == _cells.size() &&
                std::ranges::all_of(_ingredients, [this](const StoredItem& each) {
                  return _cells.contains(each.item->Id);
                });
  if (!isSame) SpawnCells();
  // Numbers count only on a widget that is fully grown and has kept its cells; otherwise they are
  // set directly.
  bool instantly = !isSame || !IsShown() || IsMoving();
  for (const StoredItem& each : _ingredients) {
    _cells[each.item->Id]->SetData(each.amount, instantly);
  }
}

void ConverterWorldWidget::SpawnCells() {
  for (const auto& [id, cell] : _cells) {
    if (cell) cell->Remove();
  }
  _cells.clear();
  if (!_board) {
    _board = Object().Add<Amounts>();
    _board->rank = Mark::kAlwaysStays;  // the player has asked for it
    _board->isSmall = true;
  }
  _board->entries.clear();
  int count = static_cast<int>(_ingredients.size());
  // At least one row, as the next line divides by it. 7 ingredients get 3 rows and (7 + 2) / 3 = 3
  // columns.
  int rows = std::max(1, GetRowCount(count));
  _board->columns = static_cast<std::size_t>((count + rows - 1) / rows);
  for (const StoredItem& each : _ingredients) {
    auto& cell = Object().AddChild(each.item->Id).Add<ConverterWorldIngredientWidget>();
    cell.SetPlace(*_board, static_cast<int>(_board->entries.size()));
    _board->entries.push_back({.icon = each.item->Icon, .text = ""});
    _cells[each.item->Id] = cell;
  }
}

// The station

SceneObject& ConverterZoneView::PivotOf(const char* name) {
  Ref<SceneObject> pivot = Object().Find(name);
  return pivot ? *pivot : Object().AddChild(name);
}

void ConverterZoneView::RefreshZoneViewData() {
  AmbervineZoneView::RefreshZoneViewData();
  Ref<SceneObject> look = SceneInstance();
  if (!look || Level() < 1) return;
  for (const char* name : {INGREDIENT_VIEWS_NAME, PRODUCT_VIEWS_NAME, UI_POINT}) {
    // The pivots belong to the station and not to the look, so what hangs on them survives a
    // change of look; just their place is copied. Without such a point in the look, the pivot
    // stays where it was.
    if (Ref<SceneObject> point = look->Find(name)) {
      PivotOf(name).SetLocal(point->Local());
    } else {
      Log::Error("#CONVERTERS# converter with id = " + id + " at level " + look->Name() +
                 " -> could not find any child with name \"" + name + "\"");
    }
  }
  // The things of a new look have not been told yet whether somebody works.
  ShowWork(_isWorking);
}

void ConverterZoneView::ShowWork(bool isWorking) {
  _isWorking = isWorking;
  if (!SceneInstance()) return;
  for (auto& thing : SceneInstance()->GetAllInChildren<Thing>(Inactive::Include)) {
    thing->isIdle = !isWorking;
  }
}

void ConverterZoneView::ShowItems(SceneObject& pivot, const StoredItems& items, bool showAmount) {
  for (const StoredItem& each : items) {
    const std::string name = core::StringExtensions::ToLower(each.item->Id);
    Ref<SceneObject> object = pivot.Find(name);
    if (!object) {
      object = pivot.AddChild(name);
      object->SetActive(false);
      object->Add<ConverterItemView>().SetIcon(each.item->Icon);
    }
    Ref<ConverterItemView> view = object->Get<ConverterItemView>();
    // Must come before SetData, after which the view counts as shown and would block its own
    // place. Goods that lie there already do not move when their amount changes.
    if (each.amount > 0 && !view->IsShown()) object->SetLocalPosition(FindFreePlace(pivot));
    view->SetData(each.amount, showAmount);
  }
}

void ConverterZoneView::ShowIngredients(const StoredItems& items) {
  ShowItems(PivotOf(INGREDIENT_VIEWS_NAME), items, false);
  if (!_widget) {
    SceneObject& widget = PivotOf(UI_POINT).AddChild("IngredientsWidget");
    widget.SetActive(false);
    _widget = widget.Add<ConverterWorldWidget>();
  }
  _widget->SetData(items);
}

void ConverterZoneView::ShowProducts(const StoredItems& items) {
  ShowItems(PivotOf(PRODUCT_VIEWS_NAME), items, true);
}

// Before the first ShowIngredients there is no widget, and the call has no effect.
void ConverterZoneView::ShowWorldWidget(bool isVisible) {
  if (_widget) _widget->SetVisible(isVisible);
}

void ConverterZoneView::PlayCooking() {
  const std::optional<float> loudness = FindLoudness(*_view, Object().Position());
  if (!loudness) return;
  if (!_cooking) {
    SceneObject& sounds = Object().AddChild("CookingSounds");
    _cooking = sounds.Add<shell::ScenePlayer>();
    sounds.Add<shell::RandomizeAudioClip>(
        std::vector<std::string>{"cooking_pot", "cooking_sizzle"});
  }
  AudioPlayer& player = _cooking->Player();
  // A second cook does not restart the sound.
  if (player.IsPlaying()) return;
  player.decibels = *loudness;
  player.Play();  // at first there is no clip yet; that begins by itself
}

}  // namespace ambervine::production
