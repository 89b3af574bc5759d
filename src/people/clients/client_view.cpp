#include "people/clients/client_view.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "engine/view/drawable.h"
#include "people/clients/client_order.h"
#include "production/products/products_service.h"

namespace ambervine::people {

namespace {

constexpr Color kGreen{0.45f, 0.78f, 0.36f, 1}, kYellow{0.96f, 0.77f, 0.25f, 1},
    kRed{0.88f, 0.32f, 0.26f, 1}, kInk{0.25f, 0.13f, 0.35f, 1}, kPlate{1, 0.97f, 0.9f, 0.95f};

std::string Readable(int amount) {
  return core::DoubleExtensions::ToDotSeparated(amount, "N0");
}

template <class T>
T& AddOverHead(SceneObject& person, const char* name, const Vector3& place) {
  SceneObject& object = person.AddChild(name);
  object.SetLocalPosition(place);
  object.SetActive(false);
  return object.Add<T>();
}

void SetActive(const Ref<Component>& component, bool isActive) {
  component->Object().SetActive(isActive);
}

}  // namespace

void ClientView::AddTo(SceneObject& person) {
  auto& view = person.Add<ClientView>();
  SceneObject& pivot = person.AddChild("Numbers");
  pivot.SetLocalPosition({0, 2.1f, 0});
  view._numbersPivot = pivot;

  Icon& anger = AddOverHead<Icon>(person, "Angry", {0, 2.3f, 0});
  anger.emoji = "💢";
  anger.height = 0.35f;
  view._angryIndicator = anger.Object();

  view._patience = AddOverHead<Gauge>(person, "Patience", {0, 1.95f, 0});
  view._patience->size = {26, 5};

  view._numbers = AddOverHead<Sign>(person, "Served", {0, 2.1f, 0});
  view._numbers->color = kInk;
  view._numbers->plate = kPlate;
  view._numbers->height = 10;

  for (int i = 0; i < ORDER_ITEMS; ++i) {
    const float side = static_cast<float>(i % 3) - 1, row = static_cast<float>(i / 3);
    // Along the screen's right, which is +x and -z.
    Icon& icon =
        AddOverHead<Icon>(person, "Ordered", {0.3f * side, 2.25f + 0.45f * row, -0.3f * side});
    icon.height = 0.35f;
    Sign& amount = icon.Object().AddChild("Amount").Add<Sign>();
    amount.Object().SetLocalPosition({0.12f, -0.05f, -0.12f});
    amount.color = kInk;
    amount.plate = kPlate;
    amount.height = 8;
    view._orderItems.push_back({icon.Object(), icon, amount});
  }
}

void ClientView::ShowAngryIndicator(bool isShown) {
  _angryIndicator->SetActive(isShown);
}

void ClientView::ShowOrder(const ClientOrder& order) {
  HideOrder();
  const auto count = std::min(order.Products().size(), _orderItems.size());
  for (std::size_t i = 0; i < count; ++i) {
    const ClientOrderProduct& product = order.Products()[i];
    _orderItems[i].icon->emoji = _products->GetIconName(product.id);
    _orderItems[i].amountLabel->text = Readable(product.amount);
    _orderItems[i].object->SetActive(true);
  }
}

void ClientView::HideOrder() {
  for (const OrderItem& item : _orderItems) item.object->SetActive(false);
}

void ClientView::ShowPatience() {
  _patience->color = kGreen;
  SetActive(_patience, true);
}

void ClientView::HidePatience() {
  SetActive(_patience, false);
}

void ClientView::SetPatience(float patience) {
  _patience->value = std::clamp(patience, 0.0f, 1.0f);
}

void ClientView::SetSad() {
  _patience->color = kYellow;
}

void ClientView::SetAngry() {
  _patience->color = kRed;
}

void ClientView::ShowNumbers(int current, int total) {
  _numbers->text = Readable(current) + "/" + Readable(total);
  _numbers->color = current == total ? kGreen : kInk;
  SetActive(_numbers, true);
}

void ClientView::HideNumbers() {
  SetActive(_numbers, false);
}

void ClientView::Hide() {
  ShowAngryIndicator(false);
  HideOrder();
  HidePatience();
  HideNumbers();
}

}  // namespace ambervine::people
