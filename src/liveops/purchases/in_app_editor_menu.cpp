/*
 * Draws a debug menu of collapsible sections, where a section shows how the last purchase of one
 * system ended and offers a button for what that system can buy. In each frame DrawContent takes
 * the main scene's container and hands it to the open sections, which look up their system there
 * and draw nothing without it. A click is noted while the buttons are drawn, and the purchase
 * starts after the loop. Its call-back does nothing, since later frames read the result from the
 * system itself.
 */
#include "liveops/purchases/in_app_editor_menu.h"

#include <imgui.h>

#include "core/debug/game_editor_ui.h"
#include "engine/container/container.h"
#include "engine/objects/scenes.h"
#include "kernel/data/game_static_model.h"
#include "liveops/purchases/in_app_system.h"
#include "liveops/purchases/in_game_system.h"

namespace ambervine::liveops {

namespace {

void DrawLastResult(const char* what, PURCHASE_RESULT result, const std::string& pack = {}) {
  const char* said = nullptr;
  switch (result) {
    case PURCHASE_RESULT::ERROR:
      said = "error";
      break;
    case PURCHASE_RESULT::IN_PROCESS:
      said = "in process";
      break;
    case PURCHASE_RESULT::SUCCESS:
      said = "success";
      break;
    case PURCHASE_RESULT::CANCEL:
      said = "canceled";
      break;
    // Returning here leaves out the whole line, and also keeps a null text from reaching "%s".
    case PURCHASE_RESULT::PURCHASING_UNAVAILABLE:
      return;
  }
  ImGui::TextWrapped("%s %s %s", what, said, pack.c_str());
}

}  // namespace

void InAppGameEditorMenu::Enable() {
  ScrolledEditorMenu::Enable();
  _areSkusOpen = _areInAppsOpen = _areInGamesOpen = false;
}

void InAppGameEditorMenu::DrawContent() {
  // Anew in each frame: a purchase may restart the game.
  Container& services = _scenes->Main().Services();
  // EndCollapse runs for closed sections too, as the partner of StartCollapse. The returned state
  // goes back into the menu's field and so lasts until the next frame.
  auto draw = [&](const char* label, bool& isOpen, auto drawSection) {
    isOpen = core::GameEditorUI::StartCollapse(label, isOpen);
    if (isOpen) (this->*drawSection)(services);
    core::GameEditorUI::EndCollapse();
  };
  draw("Skus", _areSkusOpen, &InAppGameEditorMenu::DrawSkus);
  draw("InApps", _areInAppsOpen, &InAppGameEditorMenu::DrawInApps);
  draw("InGames", _areInGamesOpen, &InAppGameEditorMenu::DrawInGames);
}

void InAppGameEditorMenu::DrawSkus(Container& services) {
  auto* store = services.Find<INativeInAppSystem>();
  if (!store) return;
  DrawLastResult("Native InApp", store->lastPurchaseResult());
  std::string pressed;
  for (const auto& [sku, product] : store->nativeInApps()) {
    if (ImGui::Button(sku.c_str())) pressed = sku;
  }
  // The loop over the products is over by now, so whatever a purchase changes in that map can't
  // disturb it.
  if (!pressed.empty()) store->Purchase(pressed, [](PURCHASE_RESULT) {});
}

void InAppGameEditorMenu::DrawInApps(Container& services) {
  auto* inApps = services.Find<InAppSystem>();
  if (!inApps) return;
  InAppSystem::Pack last = inApps->InApp();
  DrawLastResult("InApp", inApps->LastPurchaseResult(), last ? last->id : "");
  InAppSystem::Pack pressed;
  for (const auto& [id, pack] : services.Get<kernel::GameStaticModel>().inApps) {
    // ImGui tells buttons apart by their label, so the id in it separates packs that share a code,
    // as in "chest(7)" and "chest(8)".
    if (pack && ImGui::Button((pack->code + "(" + id + ")").c_str())) pressed = pack;
  }
  if (pressed) inApps->Purchase(pressed, "STANDARD", [](int, const Prizes&) {});
}

void InAppGameEditorMenu::DrawInGames(Container& services) {
  auto* inGames = services.Find<InGameSystem>();
  if (!inGames) return;
  DrawLastResult("InGame", inGames->LastPurchaseResult(), inGames->InGame().id);
  std::shared_ptr<const kernel::InGameStaticModel> pressed;
  for (const auto& [id, pack] : services.Get<kernel::GameStaticModel>().inGames) {
    if (pack && ImGui::Button((pack->code + "(" + id + ")").c_str())) pressed = pack;
  }
  if (pressed) inGames->Purchase(*pressed, "Editor", [](PURCHASE_RESULT) {});
}

}  // namespace ambervine::liveops
