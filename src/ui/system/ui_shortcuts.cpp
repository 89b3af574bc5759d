/*
 * Draws an ImGui panel whose buttons open the game's screens directly, with ids and numbers typed
 * in beside them. `Draw` is to be called each frame; it draws the sections in the order of its
 * calls, which is also their order on the panel. A button returns true only in the frame of its
 * click, so each action runs once per click. What is typed stays in fields between frames, and
 * some of it is shared: `DrawOrders` uses the product from `DrawScreens`.
 */
#include "ui/system/ui_shortcuts.h"

#include <imgui.h>
#include <imgui_stdlib.h>

#include "engine/base/log.h"
#include "engine/objects/scene.h"
#include "engine/view/view.h"
#include "ui/cards/cards_menu.h"
#include "ui/farm/no_crop_menu.h"
#include "ui/gifts/rotating_events_menu.h"
#include "ui/gifts/video_rewards_menu.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/kit/safe_area_fitter.h"
#include "ui/menus/loading_screen_service.h"
#include "ui/navigation/navigation_service.h"
#include "ui/news/news_service.h"
#include "ui/orders/order_needs.h"
#include "ui/orders/orders_menu.h"
#include "ui/other_screens.h"
#include "ui/quests/quests_record.h"
#include "ui/research/research_popups.h"
#include "ui/research/ui_investigations_service.h"
#include "ui/settings/settings_menu_controller.h"
#include "ui/startup/consent.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/welcome/welcome_menu.h"
#include "ui/zones/build/build_finished_popup.h"
#include "ui/zones/build/requirements_menu.h"
#include "ui/zones/kitchen/new_ingredient.h"

namespace ambervine::ui {

// Looks the service up in the scene's container at the moment of the click, so a screen needs no
// field here. The type must be registered there.
template <class Service>
Service& UIShortcuts::Get() const {
  return Object().GetScene().Services().Get<Service>();
}

void UIShortcuts::Draw() {
  const AmbervineMainMenu* hud = _uiSystem->MainMenu();
  if (!hud || !hud->IsInitialized()) return;  // nothing can be opened while the game is loaded
  if (ImGui::Button("Close the top one")) _uiSystem->HideTopMostMenu();
  ImGui::SameLine();
  if (ImGui::Button("Settings")) Get<SettingsMenuController>().ShowMenu();
  ImGui::SameLine();
  if (ImGui::Button("Orders")) Get<OrdersMenuController>().ShowMenu();
  ImGui::SameLine();
  if (ImGui::Button("Cards")) Get<GachaCollectionMenuController>().Show();
  if (ImGui::Button("Festival")) Get<RotatingEventsMenuController>().ShowMenu();
  ImGui::SameLine();
  if (ImGui::Button("Videos")) Get<VideoRewardsMenuController>().Show();
  ImGui::SameLine();
  if (ImGui::Button("Quests' record")) Get<QuestsRecordMenuController>().ShowMenu();
  if (ImGui::Button("Tracking")) {
    Get<AskingIdfaSystem>().ShowMenu(true, [] { Log::Answer("#Debug# The player has answered."); });
  }
  DrawMainMenu();
  DrawWelcome();
  DrawLoadingScreen();
  DrawScreens();
  DrawSafeArea();
  DrawNews();
}

void UIShortcuts::DrawWelcome() {
  ImGui::SliderFloat("Hours away", &_hoursAway, 0, 24);
  ImGui::SliderFloat("Paid for", &_hoursPaid, 1, 24);
  ImGui::SliderFloat("At the most", &_mostHours, 1, 24);
  // The sliders come before this return, so they stay on the panel and can be moved in frames
  // without a click.
  if (!ImGui::Button("Welcome back")) return;
  // The cast cuts off fractions of a second: 1.5 hours give 5400.
  auto seconds = [](float hours) { return static_cast<int>(hours * 3600); };
  // The manager counts as owned once the paid hours reach the most: 8 of 8 says yes, 2 of 8 no.
  // The sliders don't limit each other, so 10 paid of at most 4 is possible and says yes, too.
  _welcome->ShowMenu({.moneyToObtain = 12500,
                      .hasNoAdsManager = _hoursPaid >= _mostHours,
                      .timeElapsed = seconds(_hoursAway),
                      .timeLimit = seconds(_hoursPaid),
                      .maxTimeLimit = seconds(_mostHours)},
                     [this](bool) { _uiSystem->ShowMainMenu(); });
}

void UIShortcuts::DrawLoadingScreen() {
  if (ImGui::Button("Let the curtain fall")) {
    // Logged from the callback, so the line marks the end of the move and not the click.
    _loadingScreen->Show([] { Log::Answer("#Debug# Loading screen show finished."); });
  }
  ImGui::SameLine();
  if (ImGui::Button("and rise")) {
    _loadingScreen->Hide([] { Log::Answer("#Debug# Loading screen hide finished."); });
  }
}

void UIShortcuts::DrawOrders() {
  // Both buttons are drawn before either result is looked at. A return after the first would take
  // the second off the panel.
  const bool isAboutOne = ImGui::Button("Who needs it");
  ImGui::SameLine();
  const bool isAboutAll = ImGui::Button("What guests wait for");
  if (!isAboutOne && !isAboutAll) return;
  if (isAboutAll) {
    Log::Answer("#Debug# " + std::to_string(_ordersService->GetOrders().size()) + " orders wait.");
  }
  // Both lists are fetched before the loop begins and live until it ends. Products come first,
  // then ingredients.
  for (const auto& items :
       {_ordersService->GetAllProductsNeeded(), _ordersService->GetAllIngredientsNeeded()}) {
    for (const NeededItemModel& item : items) {
      // Opens the popup only if an order needs the typed product; otherwise the click does
      // nothing.
      if (isAboutOne && item.itemId == _productId) _needed->ShowMenu(item, nullptr);
      if (!isAboutAll) continue;
      Log::Answer("#Debug# " + item.itemId + ": " + std::to_string(item.stock) + " of " +
                  std::to_string(item.need));
    }
  }
}

void UIShortcuts::DrawNews() {
  ImGui::Text("New to the player: %zu, seen: %zu", _news->PendingToSee().size(),
              _news->AlreadySeen().size());
  // A copy, so that "Seen" and "Forget" can change the service's list while the loop goes on.
  const std::vector<std::string> pending = _news->PendingToSee();
  for (const std::string& id : pending) {
    // ImGui tells buttons apart by their label and the ids pushed around them. Without this, the
    // "Seen" buttons of all rows would be the same one. Each push needs its `PopID`.
    ImGui::PushID(id.c_str());
    ImGui::TextUnformatted(id.c_str());
    ImGui::SameLine();
    if (ImGui::Button("Seen")) _news->SetAsSeen(id);
    ImGui::SameLine();
    if (ImGui::Button("Forget")) _news->Forget(id);
    ImGui::PopID();
  }
}

void UIShortcuts::DrawSafeArea() {
  const Rect safe = _view->SafeArea();
  // The sum of what is lost on opposite sides: a view 800 high with a safe height of 740 gives 60,
  // without telling whether that is above or below.
  const Vector2 hidden = _view->Size() - safe.size;
  ImGui::Text("Device SafeArea Position: %s\n Device SafeArea Size: %s\nHidden: %s",
              SafeAreaFitter::ToText(safe.position).c_str(),
              SafeAreaFitter::ToText(safe.size).c_str(), SafeAreaFitter::ToText(hidden).c_str());
  if (ImGui::Button("Is that a notch?")) Log::Answer(_safeArea->HasNotch() ? "Yes." : "No.");
}

void UIShortcuts::DrawMainMenu() {
  AmbervineMainMenu* hud = _uiSystem->MainMenu();
  if (!hud) return;
  if (ImGui::Button("Expense")) hud->ShowExpense("money", _random->Range(5000, 50000));
  ImGui::SameLine();
  if (ImGui::Button("Offer")) hud->ShowVipsNotification({"test_id", "coin", "🎬", "2.1K"});
  ImGui::SameLine();
  if (ImGui::Button("Show offers")) hud->ShowVipsNotificationsBar();
  ImGui::SameLine();
  if (ImGui::Button("Hide offers")) hud->HideVipsNotificationsBar();
}

void UIShortcuts::DrawScreens() {
  // The text goes to the buttons below as it was typed; nothing here checks that such a zone
  // exists.
  ImGui::InputText("Zone", &_zoneId);
  if (ImGui::Button("Requirements")) Get<RequirementsMenuController>().ShowMenuZone(_zoneId);
  ImGui::SameLine();
  if (ImGui::Button("Production")) Get<IProductionMenu>().Show(_zoneId);
  ImGui::SameLine();
  if (ImGui::Button("Restock")) Get<IAutorestockMenu>().Show(_zoneId);
  ImGui::SameLine();
  if (ImGui::Button("Build")) Get<IZoneMenus>().Open("BuildMenu", _zoneId);
  ImGui::SameLine();
  if (ImGui::Button("It is built")) Get<ZoneBuildingFinishedPopupController>().ShowMenu(_zoneId);
  // Each string is both the label and the name given to `Open`, so changing one for looks would
  // ask for another screen.
  for (const char* screen :  // that nothing else opens
       {"ImprovementsMenu", "ParentZoneMenu", "PlotMenu", "KitchenConverterMenu", "OvenMenu"}) {
    if (ImGui::SmallButton(screen)) Get<IZoneMenus>().Open(screen, _zoneId);
  }

  ImGui::InputText("Patch", &_patchId);
  if (ImGui::Button("Crops")) Get<IZoneMenus>().Open("CropsMenu", _patchId);
  ImGui::SameLine();
  if (ImGui::Button("Nothing grows")) Get<NoCropMenuController>().ShowMenu(_patchId);

  ImGui::InputText("Product", &_productId);
  if (ImGui::Button("About it")) Get<IProductInfoPopup>().ShowMenu(_productId);
  ImGui::SameLine();
  if (ImGui::Button("It is new")) Get<INewProductPopup>().ShowMenu(_productId, {});
  ImGui::SameLine();
  if (ImGui::Button("It is a new ingredient")) {
    Get<NewIngredientMenuController>().ShowMenu(_productId);
  }
  ImGui::SameLine();
  if (ImGui::Button("What orders need")) Get<IOrderIngredientsPopup>().ShowMenuIngredients();
  ImGui::SameLine();
  if (ImGui::Button("Where it is made")) _ordersService->NavigateToZone(_productId);
  // Drawn here because "Who needs it" works on the product typed above.
  DrawOrders();

  ImGui::InputText("Research", &_researchId);
  if (ImGui::Button("Go there")) {
    Get<NavigationService>().Navigate("NOTIFICATION", _researchId, "",
                                      NavigationConstants::TARGET_TYPE_RESEARCH);
  }
  ImGui::SameLine();
  if (ImGui::Button("Quality")) Get<QualityMenuController>().Show(_researchId);
  ImGui::SameLine();
  if (ImGui::Button("Innovation")) Get<InnovationMenuController>().ShowMenu(_researchId);
  ImGui::SameLine();
  // This one and the next go to the investigations service instead of a menu's controller, with
  // the same id as the rest of the row.
  if (ImGui::Button("Begin it")) Get<UIInvestigationsService>().StartInvestigation(_researchId);
  ImGui::SameLine();
  if (ImGui::Button("Finish it for gems")) {
    Get<UIInvestigationsService>().AccelerateInvestigation(_researchId);
  }

  ImGui::InputText("Card", &_cardId);
  if (ImGui::Button("What it does")) Get<GachaItemInfoPopupController>().ShowMenu(_cardId);
}

}  // namespace ambervine::ui
