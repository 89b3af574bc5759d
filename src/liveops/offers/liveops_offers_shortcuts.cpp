/*
 * Draws one row for each slot of the game data, with buttons that start a test sale or buy the
 * offered pack. Buying takes the usual path through LiveopsOffer::Purchase, so its checks and
 * listeners apply here, too.
 */
#include "liveops/offers/liveops_offers_shortcuts.h"

#include <memory>
#include <utility>

#include <imgui.h>

#include "kernel/data/game_dynamic_model.h"
#include "kernel/time/server_time_controller.h"
#include "liveops/offers/liveops_offers_system.h"
#include "liveops/purchases/native_in_apps.h"
#include "liveops/purchases/sales_use_cases.h"
#include "shell/data/framework_records.h"

namespace ambervine::liveops {

void LiveopsOffersShortcuts::StartSale() const {
  auto sale = std::make_shared<shell::AmbervineSaleDynamicModel>();
  sale->id = "FEAST_SALE";
  sale->in_app = "feast_sale";
  // Server time in seconds, so 3600 is the hour.
  sale->end_time = _serverTime->GetServerTimestamp() + 3600;
  _playerData->sales.Put("FEAST_SALE", std::move(sale));
  _sales->minSessionsToShowSales = 0;
}

void LiveopsOffersShortcuts::Draw() {
  if (_store->areNativeInAppsLoaded() && ImGui::Button("A sale for an hour")) StartSale();
  if (_slots->empty()) ImGui::TextUnformatted("There are no slots.");
  for (const auto& [id, slot] : *_slots) {
    // The table also lists disabled slots, which the system doesn't hold; they answer null, like
    // empty ones.
    LiveopsOffer* offer = _offers->GetOfferOf(id);
    ImGui::Text("%s: %s", id.c_str(), offer ? offer->Model().id.c_str() : "nothing now");
    if (!offer) continue;
    // ImGui tells buttons apart by label and ID, and two slots may sell the same pack. PopID has
    // to be reached on every path from here.
    ImGui::PushID(id.c_str());
    if (!offer->Model().conditions.empty()) {
      ImGui::TextWrapped("while %s", offer->Model().conditions.c_str());
    }
    if (auto left = offer->TimeLeft()) ImGui::Text("for %.0f s", static_cast<double>(*left));
    if (auto pack = _offers->GetAssociatedInAppStaticModel(offer->Model().id)) {
      if (ImGui::Button(("Buy " + pack->id).c_str())) offer->Purchase(nullptr, nullptr);
    }
    ImGui::PopID();
  }
}

}  // namespace ambervine::liveops
