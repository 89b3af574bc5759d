/*
 * Lets a developer try the reservation of products by hand. The first product put down creates
 * three displays on the counter; later ones fill whichever display is empty. The buttons pass the
 * chosen item, amount and client to the same methods that other code can call, and the list below
 * them shows what each display holds.
 */
#include "zones/room/displays_shortcuts.h"

#include <algorithm>

#include <imgui.h>

#include "engine/base/log.h"
#include "production/products/products_service.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/room/counter.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

void DisplaysShortcuts::AddDisplays() {
  constexpr int kCount = 3;
  constexpr float kHeight = 1;  // metres
  const auto* counter = _zonesSystem->FindFirst<CounterZoneController>();
  const auto* desk = _zonesSystem->FindFirst<CounterDeskZoneController>();
  // Without a counter, a desk or their views no display is made, so PutOnCounter ends in a logged
  // error and the next call tries again.
  if (!counter || !counter->AmbervineView() || !desk || !desk->AmbervineView()) return;
  // On the line to a desk, which stands beside it.
  const Vector3 step = desk->AmbervineView()->Object().Local().position / 4.0f;
  for (int i = 0; i < kCount; ++i) {
    SceneObject& place = counter->AmbervineView()->Object().AddChild("Display");
    // With three displays the factors are -1, 0 and 1: a desk at x = 2 gives a step of 0.5 and
    // displays at x = -0.5, 0 and 0.5.
    place.SetLocalPosition(step * static_cast<float>(i - kCount / 2) + Vector3(0, kHeight, 0));
    _displays.CreateDisplay().BindView(place.Add<ProductDisplayView>());
  }
}

void DisplaysShortcuts::PutOnCounter(const std::string& itemId, int amount) {
  const production::AmbervineItemStaticModel* item = _products->GetItem(itemId);
  if (!item) return Log::Answer("There is no item " + itemId);
  if (_displays.displaySlots.empty()) AddDisplays();
  // The item's id also serves as the product's id, which is what FindDisplay compares. An item put
  // down twice takes two displays, and Reserve and Take then reach the first.
  _displays.AssignProductToFirstEmptySlot(
      std::make_shared<CounterProductModel>(CounterProductModel{
          itemId, itemId, item->VisualGroup, _products->GetItemPrice(itemId), 1}),
      amount);
}

void DisplaysShortcuts::Reserve(const std::string& itemId, int clientId, int amount) {
  if (auto* display = _displays.FindDisplay(itemId)) display->Reserve(clientId, amount);
}

void DisplaysShortcuts::Take(const std::string& itemId, int clientId) {
  if (auto* display = _displays.FindDisplay(itemId)) display->TakeAll(clientId);
}

void DisplaysShortcuts::Draw() {
  if (ImGui::BeginCombo("Item", _item.c_str())) {
    for (const auto& [id, item] : _products->Items()) {
      if (ImGui::Selectable(id.c_str(), id == _item)) _item = id;
    }
    ImGui::EndCombo();
  }
  ImGui::InputInt("Amount", &_amount);
  ImGui::InputInt("Client", &_clientId);
  // Raised before the buttons are handled, so that a typed 0 or -2 reaches them as 1.
  _amount = std::max(_amount, 1);
  if (ImGui::Button("Put on the counter")) PutOnCounter(_item, _amount);
  ImGui::SameLine();
  if (ImGui::Button("Reserve")) Reserve(_item, _clientId, _amount);
  ImGui::SameLine();
  if (ImGui::Button("Take")) Take(_item, _clientId);
  for (const CounterProductDisplay& display : _displays.displaySlots) {
    // Available units come before the total: 3 units with 2 reserved read 1/3.
    const std::string product = display.HasProduct() ? display.GetProduct()->id : "-";
    ImGui::Text("%s %d/%d", product.c_str(), display.AvailableAmount(), display.TotalAmount());
  }
}

}  // namespace ambervine::zones
