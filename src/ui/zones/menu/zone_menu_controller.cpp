/*
 * Keeps a zone's screen up to date and carries out what its buttons ask. Each tick reads the
 * models of `_zoneId` again and refills the menu, so handlers mostly change a model or the
 * selection and leave the display to `Refresh`. The level steps report when the opening of a
 * finished level starts and ends; the start completes the building and looks for a new product,
 * the end may bring a review request or an ad. `InitializeInternal` has to run before the first
 * `ShowMenu`, because it creates those steps.
 */
#include "ui/zones/menu/zone_menu_controller.h"

#include <utility>

#include "engine/base/log.h"
#include "engine/tweens/tweens.h"
#include "liveops/ads/videos_system.h"
#include "liveops/reviews/review_system.h"
#include "shell/screens/ui_ports.h"
#include "tutorial/tutorial_ports.h"
#include "ui/other_screens.h"
#include "ui/staff/employees_ui_model_service.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/zones/amounts/amount_models.h"
#include "ui/zones/amounts/restock_door.h"
#include "ui/zones/build/requirements_menu.h"
#include "ui/zones/models/improvements_ui_model_service.h"
#include "ui/zones/models/zones_ui_model_service.h"
#include "ui/zones/products/station_products_service.h"

namespace ambervine::ui {

Tween ZoneMenuController::ShowMenu(const std::string& zoneId) {
  // The callbacks of the steps act on whatever `_zoneId` holds, so the steps of the previous zone
  // are ended before the id changes.
  _steps->End();
  _zoneId = zoneId;
  _selected.clear();
  // Fills the menu before it is shown, so that it doesn't appear with the content of the previous
  // zone.
  Refresh();
  return AmbervineMenuController::ShowMenu();
}

void ZoneMenuController::InitializeInternal() {
  _steps = _makeSteps.Create(*menu);
  _steps->onInaugurationStarted = [this] { OnInaugurationStarted(); };
  _steps->onInaugurationFinished = [this] { OnInaugurationFinished(); };
  Listen(menu->onLeave, [this] { _steps->End(); });
  Listen(menu->onShow, [this](ui::Menu&) { ShowNewProduct(); });
  ListenToButtons();
  _navigation->SetGuide(NavigationConstants::TARGET_TYPE_IMPROVEMENT,
                        [this](const std::string& id) -> std::optional<Way> {
                          std::string zoneId = _improvements->ZoneOf(id);
                          if (zoneId.empty()) {
                            Log::Error("#NAVIGATION# could not find improvement with id = " + id);
                            return {};
                          }
                          auto way = _navigation->WayToZone(zoneId);
                          // The capture copies the old `go` before the assignment replaces it, so
                          // the new one can still open the zone first and then select the
                          // improvement. Without a way to the zone the empty answer is passed on.
                          if (way)
                            way->go = [this, open = way->go, id] {
                              return GoToImprovement(open, id);
                            };
                          return way;
                        });
}

void ZoneMenuController::ListenToButtons() {
  Listen(menu->level.upgrade, [this] { _models->LevelUpZone(_zoneId); });
  Listen(menu->level.finish, [this] { _models->FinalizeZone(_zoneId); });
  Listen(menu->level.go, [this] {
    // Read at the press, because the needs may have changed since the button was shown. One need
    // leads straight to its target, two or more open the list of them.
    auto model = _models->GetBuildZoneWidgetModel(_zoneId);
    if (!model || model->requirements.empty()) return;
    if (model->requirements.size() > 1) {
      _requirements->ShowMenuZone(_zoneId);
    } else {
      GoToNeed(model->requirements.front());
    }
  });
  Listen(menu->detail.buy, [this] { BuyImprovement(); });
  Listen(menu->detail.go, [this] {
    // Here there is no list to open: with several needs the press leads to the first.
    auto needs = _improvements->GetSelectedImprovement(_selected).requirements;
    if (!needs.empty()) GoToNeed(needs.front());
  });
  Listen(menu->staff, [this] { _staffMenu->ShowMenu(""); });
  Listen(menu->restock, [this] { _restock->Open(_zoneId); });
  Listen(menu->goods.edit, [this] { _productionMenu->Show(_zoneId); });
  Listen(menu->goods.onHeld, [this](const GoodButton& good) {
    menu->bubble.Fill(_amounts->GetRecipe(_zoneId, good.ProductId()));
    menu->bubble.Show(good);
  });
  Listen(menu->goods.onLetGo, [this] { menu->bubble.Hide(); });
  menu->dishes.onMade = [this](DishButton& button) {
    Listen(button, [this, &button] {
      // Remembered so that `FillProducts` can mark this dish while its popup is open.
      _dish = button.ProductId();
      _productInfo->ShowMenu(_dish, &button);
    });
  };
  menu->improvements.onMade = [this](ImprovementButton& button) {
    // With "a" selected, a press on "a" passes an empty id and clears the selection, while a press
    // on "b" moves it there.
    Listen(button,
           [this, &button] { SelectImprovement(button.Id() == _selected ? "" : button.Id()); });
  };
}

void ZoneMenuController::Refresh(float seconds) {
  auto model = _models->GetZoneExpansionModel(_zoneId);
  if (model && !_steps->Refresh(*model, seconds)) {
    model = _models->GetZoneExpansionModel(_zoneId);
    _steps->Refresh(*model, seconds);
  }
  if (!model) return;
  menu->FillImprovements(_improvements->GetImprovementsForZone(_zoneId),
                         _improvements->GetSelectedImprovement(_selected), model->isExpanding);
  _improvementBar.Show(menu->detail.steps, seconds, false);
  menu->FillStaffDoor(_models->StaffSign(_zoneId), _staff->ZoneHasAvailableWorkerSlots(_zoneId));
  _restock->Fill(menu->restock, _zoneId);
  // Must precede `FillProducts`, so that the same refresh already drops the mark of the dish.
  if (_uiSystem->TopMostMenu() == &*menu) _dish.clear();  // its popup has gone
  menu->FillProducts(_products->GetDishes(_zoneId), _dish, _products->GetGoods(_zoneId));
}

void ZoneMenuController::SelectImprovement(const std::string& improvementId) {
  _selected = improvementId;
  // Refreshes before the bar is shown, since the bar works on the detail that this fills for the
  // new selection.
  Refresh();
  _improvementBar.Show(menu->detail.steps, 0, true);
}

void ZoneMenuController::SelectImprovementProgramatically(const std::string& improvementId) {
  // Unlike a press on the button, asking for the improvement that is already selected keeps it
  // selected.
  if (improvementId != _selected) SelectImprovement(improvementId);
}

void ZoneMenuController::TrySelectAnAvailableImprovement() {
  auto ids = _improvements->GetInProgressImprovementsIDs(_zoneId);
  // With nothing in progress the present selection stays.
  if (!ids.empty()) SelectImprovementProgramatically(ids.front());
}

void ZoneMenuController::GoToNeed(const RequirementsInfoUIModel& need) {
  _navigation->Navigate(_zoneId, need.RequiredId, NavigationConstants::SOURCE_TYPE_IMPROVEMENT,
                        need.RequiredRawType);
}

void ZoneMenuController::BuyImprovement() {
  if (!_improvements->LevelUp(_selected)) return;
  // Read after the purchase, so the gain is that of the improvement at its new level. Its id and
  // family pick the widgets that are told of the upgrade.
  AttributeUIModel gain = _improvements->GetSelectedImprovement(_selected).gain;
  Refresh();
  for (const auto& line :
       _uiSystem->TryGetParticlesAttributeReceiverWidgets(gain.Id, gain.Family)) {
    line->OnUpgraded();
  }
}

void ZoneMenuController::OnInaugurationStarted() {
  _models->CompleteBuildingProcess(_zoneId);
  _newProduct = _models->TryGetNewRecipe(_zoneId);
  if (_newProduct.empty()) return;
  _news->RegisterAsNew(_newProduct);
  // When the menu is hidden, `_newProduct` keeps the id and the listener to `onShow` tells of it
  // later.
  if (menu->IsVisible()) ShowNewProduct();
}

void ZoneMenuController::ShowNewProduct() {
  const std::string dish = _products->FindNewDish(_zoneId);
  // A product from an opening comes first and is told of even during a tutorial; a dish that is
  // merely still new has to wait until no tutorial runs. If the opening brought "sauce" and the
  // new dish is "soup", the popup shows "sauce" and "soup" stays new.
  if (_newProduct.empty() && !_tutorials->IsAnyTutorialRunning()) _newProduct = dish;
  if (_newProduct.empty()) return;
  // Emptied before the popup opens, so that showing the menu again doesn't announce the same
  // product twice.
  std::string product = std::exchange(_newProduct, {});
  if (product == dish) _news->SetAsSeen(dish);  // sauces stay new until one sees their stock
  _newProductPopup->ShowMenu(product, [this, product] { PlayNewProductAnimation(product); });
}

// A product without a dish button matches nothing, and then nothing is played. The unlock waits as
// long as the scroll takes, so it starts once the button is at the center.
void ZoneMenuController::PlayNewProductAnimation(const std::string& productId) {
  constexpr float kSecondsToCenter = 0.5f;
  for (int i = 0; i < menu->dishes.Count(); ++i) {
    DishButton& dish = menu->dishes[i];
    if (dish.ProductId() != productId) continue;
    menu->shelf.scroll.MoveToCenterOf(dish, kSecondsToCenter);
    _tweens->Sequence().SetTarget(&dish).OnRealTime().Wait(kSecondsToCenter).Call([&dish] {
      dish.Unlock();
    });
  }
}

void ZoneMenuController::OnInaugurationFinished() {
  if (menu->IsVisible() && !_tutorials->IsAnyTutorialRunning() &&
      _tutorialProgress->IsCompleted("NEW_TUT_EMPLOYEE_SLOTS")) {
    _reviews->RequestReview();
  }
  // Doesn't depend on the menu being visible, unlike the review above. Level 1 reports a finished
  // build, level 2 or more an upgrade, and level 0 shows no ad.
  int level = _models->GetZoneLevel(_zoneId);
  if (level > 0) {
    _videos->WatchInterstitial(level == 1 ? "ZONE_BUILD_COMPLETED" : "ZONE_UPGRADED", {});
  }
}

// The parameters are taken by value because a coroutine goes on after its caller's arguments are
// gone; references could dangle after the wait.
Routine ZoneMenuController::GoToImprovement(Way::Steps openZone, std::string improvementId) {
  co_await openZone();
  // Opening may have ended on another screen or zone, so both are checked before anything is
  // selected.
  bool isOpen = _uiSystem->TopMostMenu() == &*menu;
  if (isOpen && _zoneId == _improvements->ZoneOf(improvementId)) {
    SelectImprovementProgramatically(improvementId);
  }
}

}  // namespace ambervine::ui
