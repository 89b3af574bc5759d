#include "liveops/offers/liveops_offers_shortcuts.h"

#include <imgui.h>

#include "kernel/data/records/shop_records.h"
#include "liveops/offers/liveops_offers_system.h"

namespace ambervine::liveops {

void LiveopsOffersShortcuts::Draw() {
  if (_slots->empty()) ImGui::TextUnformatted("There are no slots.");
  for (const auto& [id, slot] : *_slots) {
    LiveopsOffer* offer = _offers->GetOfferOf(id);
    ImGui::Text("%s: %s", id.c_str(), offer ? offer->Model().id.c_str() : "nothing now");
    if (!offer) continue;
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
