/*
 * Draws a row for each guest in the clients' list: his id and state, the state of his active order
 * if there is one, and, while he has an order, a patience bar with a button that refunds him and
 * sends him away. Nothing is kept between frames, as the systems are asked afresh on each draw.
 */
#include "people/clients/clients_shortcuts.h"

#include <algorithm>

#include <imgui.h>

#include "people/clients/client_controller.h"
#include "people/clients/clients_services.h"
#include "people/data/people_records.h"
#include "people/orders/order_state.h"
#include "people/orders/orders_system.h"
#include "people/waiters/waiter_system.h"

namespace ambervine::people {

namespace {

/// A bar with a red part where he is angry, a green one where he is happy, and a mark where he is.
struct DebugClientSatisfactionView {
  // Bounds and amount share one scale, as wide as range: with angry 0.3, happy 0.6 and range 1,
  // the bar is red for 36 pixels, amber up to 72 and green up to 120.
  float angry = 0, happy = 0, range = 1;

  void Draw(float amount) const {
    constexpr float kWidth = 120;
    const float height = ImGui::GetTextLineHeight();
    const ImVec2 from = ImGui::GetCursorScreenPos();
    auto fill = [&](float begin, float end, ImU32 color) {
      ImGui::GetWindowDrawList()->AddRectFilled({from.x + kWidth * begin, from.y},
                                                {from.x + kWidth * end, from.y + height}, color);
    };
    // Only the mark is held inside the bar; the text below shows the amount as it came.
    const float place = std::clamp(amount / range, 0.0f, 1.0f);
    fill(0, 1, IM_COL32(200, 150, 40, 255));
    fill(0, angry / range, IM_COL32(200, 60, 50, 255));
    fill(happy / range, 1, IM_COL32(80, 160, 60, 255));
    fill(place - 0.01f, place + 0.01f, IM_COL32_WHITE);
    // Painting into the draw list doesn't move the cursor, so this reserves the room before the
    // text.
    ImGui::Dummy({kWidth, height});
    ImGui::SameLine();
    ImGui::Text("%.2f", static_cast<double>(amount));
  }
};

}  // namespace

void ClientsShortcuts::DrawClient(ClientController& client) const {
  // The Refund buttons share one label; the client's id tells their clicks apart.
  ImGui::PushID(client.Id());
  ImGui::Text("%d %s", client.Id(), std::string(NameOf(client.State())).c_str());
  const auto orders = _orders->ActiveOrders();
  const auto order = std::ranges::find(orders, client.Id(), &OrderModel::ClientId);
  if (order != orders.end()) {
    ImGui::SameLine();
    ImGui::Text("%s", std::string(NameOf(StateOf(**order))).c_str());
  }
  const auto* parameters = _patience->GetParametersForCurrentCity();
  if (client.Order->HasOrder() && parameters) {
    DebugClientSatisfactionView{parameters->angryTreshold, parameters->sadTreshold}.Draw(
        client.Patience->GetCurrentPatiencePercentage());
    ImGui::SameLine();
    if (ImGui::SmallButton("Refund")) {
      client.Order->RequestRefund();
      client.SendEvent("FORCE_LEAVE");
    }
  }
  ImGui::PopID();
}

void ClientsShortcuts::Draw() {
  if (ImGui::Button("Deal out what is ready")) _waiters->ReassignAllDeliveries();
  for (ClientController* client : _clients->Clients()) DrawClient(*client);
}

}  // namespace ambervine::people
