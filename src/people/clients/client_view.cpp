/*
 * Builds the marks over a client's head and switches them on and off. AddTo makes them all once,
 * hidden, and the other methods then only change their fields or their active state. The order and
 * the served amounts hang at the same height, so showing the amounts hides the order, and the
 * order also goes by itself through a routine. The three looks of the patience bar go through one
 * common Show.
 */
#include "people/clients/client_view.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "engine/scenery/person_figure.h"
#include "engine/view/marks.h"
#include "people/clients/client_order.h"
#include "production/products/products_service.h"

namespace ambervine::people {

/// How he shows his patience.
struct ClientView::Mood {
  // Handed to the figure as its mood; ShowPatience passes an empty one for no mood.
  const char* face;
  Vector2 size;  // of the bar, in points
  Color color;
  float opacity;
  int rank;
  bool isSmall;
};

namespace {

// Metres over the feet.
constexpr float kOverHead = 2.05f, kPatienceHeight = 1.85f, kAngerHeight = 2;

std::string Readable(int amount) {
  return core::DoubleExtensions::ToDotSeparated(amount, "N0");
}

template <class T>
T& AddOverHead(SceneObject& person, const char* name, float height, int rank, bool isSmall) {
  SceneObject& object = person.AddChild(name);
  object.SetLocalPosition({0, height, 0});
  // Switched off before the mark is added, so that it can't be seen until somebody shows it.
  object.SetActive(false);
  T& mark = object.Add<T>();
  mark.rank = rank;
  mark.isSmall = isSmall;
  return mark;
}

void SetActive(const Ref<Component>& component, bool isActive) {
  component->Object().SetActive(isActive);
}

}  // namespace

void ClientView::AddTo(SceneObject& person) {
  auto& view = person.Add<ClientView>();
  SceneObject& pivot = person.AddChild("Numbers");
  pivot.SetLocalPosition({0, kOverHead, 0});
  view._numbersPivot = pivot;

  Icon& anger = AddOverHead<Icon>(person, "Angry", kAngerHeight, Mark::kAlwaysStays, false);
  anger.picture = "anger";
  anger.height = 0.45f;
  view._angryIndicator = anger.Object();
  Icon& joy = AddOverHead<Icon>(person, "Happy", kAngerHeight, 2, false);
  joy.picture = "happy";
  joy.height = 0.45f;
  view._happyIndicator = joy.Object();
  view._patience = AddOverHead<Gauge>(person, "Patience", kPatienceHeight, 2, true);
  view._numbers = AddOverHead<Sign>(person, "Served", kOverHead, 3, true);
  view._order = AddOverHead<Amounts>(person, "Ordered", kOverHead, 3, true);
  view._order->isSpeech = true;
  // SetPlace goes through this list: a new mark that isn't added here would not lead to the table.
  view._marks = {anger, joy, *view._patience, *view._numbers, *view._order};
}

void ClientView::SetPlace(const Ref<SceneObject>& place) {
  for (const Ref<Mark>& mark : _marks) mark->owner = place;
}

void ClientView::ShowAngryIndicator(bool isShown) {
  _angryIndicator->SetActive(isShown);
}

void ClientView::ShowHappyIndicator(bool isShown) {
  _happyIndicator->SetActive(isShown);
}

void ClientView::ShowOrder(const ClientOrder& order) {
  // Also stops the earlier countdown. Without that, an order shown again after 2 seconds would
  // vanish 1 second later, when the first countdown of 3 ran out.
  HideOrder();
  _order->entries.clear();
  for (const ClientOrderProduct& product : order.Products()) {
    // Of eight products, the first six are listed and the rest left out.
    if (_order->entries.size() == ORDER_ITEMS) break;
    _order->entries.push_back({_products->GetIconName(product.id), Readable(product.amount)});
  }
  SetActive(_order, true);
  _hidingOrder = StartRoutine(HideOrderLater());
}

Routine ClientView::HideOrderLater() {
  co_await Seconds(ORDER_SECONDS);
  SetActive(_order, false);
}

void ClientView::HideOrder() {
  _hidingOrder.Stop();
  SetActive(_order, false);
}

// Changes only the look. Whether the bar is seen is up to ShowPatience and HidePatience, so SetSad
// and SetAngry don't bring back a hidden bar.
void ClientView::Show(const Mood& mood) {
  _patience->size = mood.size;
  _patience->color = mood.color;
  _patience->opacity = mood.opacity;
  _patience->rank = mood.rank;
  _patience->isSmall = mood.isSmall;
  if (auto figure = Object().GetInChildren<PersonFigure>()) figure->mood = mood.face;
}

void ClientView::ShowPatience() {
  Show({"", {18, 4}, marks::kGreen, 0.8f, 2, true});
  SetActive(_patience, true);
}

void ClientView::HidePatience() {
  SetActive(_patience, false);
  if (auto figure = Object().GetInChildren<PersonFigure>()) figure->mood.clear();
}

void ClientView::SetPatience(float patience) {
  // Bonuses can't overfill the bar: 1.2 is shown as 1, and anything below 0 as empty.
  _patience->value = std::clamp(patience, 0.0f, 1.0f);
}

void ClientView::SetSad() {
  Show({"sad", {22, 5}, marks::kHoney, 1, 2, true});
}

void ClientView::SetAngry() {
  // The bar grows with his anger, from 18 by 4 over 22 by 5 to 26 by 6, and takes the same rank as
  // the angry icon.
  Show({"angry", {26, 6}, marks::kCoral, 1, Mark::kAlwaysStays, false});
}

void ClientView::ShowNumbers(int current, int total) {
  HideOrder();
  _numbers->text = Readable(current) + "/" + Readable(total);
  // The plate changes once all is served: 2/3 is on ink, 3/3 on leaf.
  _numbers->plate = current == total ? marks::kLeaf : marks::kInk;
  SetActive(_numbers, true);
}

void ClientView::HideNumbers() {
  SetActive(_numbers, false);
}

void ClientView::Hide() {
  ShowAngryIndicator(false);
  ShowHappyIndicator(false);
  HideOrder();
  HidePatience();
  HideNumbers();
  SetPlace(nullptr);
}

}  // namespace ambervine::people
