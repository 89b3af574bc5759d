#pragma once

#include <memory>
#include <string>

#include "engine/container/factory.h"
#include "ui/navigation/navigation_service.h"
#include "ui/system/ambervine_menu_controller.h"
#include "ui/system/zone_screen.h"
#include "ui/zones/menu/level_steps.h"

namespace ambervine::liveops {
class IReviewSystem;
class IVideosSystem;
}  // namespace ambervine::liveops
namespace ambervine::tutorial {
class ITutorialProgressService;
class ITutorialsSystem;
}  // namespace ambervine::tutorial

namespace ambervine::ui {

class AmountModelsService;
class EmployeesUIModelService;
class IEmployeesMenu;
class INewProductPopup;
class INewsService;
class IProductInfoPopup;
class IProductionMenu;
class ImprovementsUIModelService;
class RequirementsMenuController;
class RestockDoor;
struct RequirementsInfoUIModel;
class StationProductsService;
class ZonesUIModelService;

/// Builds the next level of a zone, buys its improvements, and opens a finished level as soon as
/// the player comes to see it.
class ZoneMenuController final : public AmbervineMenuController<ZoneMenu>, public IZoneScreen {
 public:
  Tween ShowMenu(const std::string& zoneId) override;
  /// Also when its button is out of sight.
  void SelectImprovementProgramatically(const std::string& improvementId);
  /// The first that can grow at the zone's level, if any.
  void TrySelectAnAvailableImprovement();

 protected:
  void InitializeInternal() override;
  void TickInternal(float deltaTime) override { Refresh(deltaTime); }

 private:
  void Refresh(float seconds = 0);
  void ListenToButtons();
  void SelectImprovement(const std::string& improvementId);
  void GoToNeed(const RequirementsInfoUIModel& need);
  void BuyImprovement();
  void OnInaugurationStarted();
  void OnInaugurationFinished();
  void ShowNewProduct();
  void PlayNewProductAnimation(const std::string& productId);
  /// Opens the screen of its zone, and selects it there.
  Routine GoToImprovement(Way::Steps openZone, std::string improvementId);

  std::string _zoneId;
  std::string _selected;    // the id of an improvement, or empty
  std::string _dish;        // whose popup is open
  std::string _newProduct;  // that the menu tells of when it is visible
  Factory<LevelSteps> _makeSteps;
  std::unique_ptr<LevelSteps> _steps;
  RisingBar _improvementBar;

  Inject<AmountModelsService> _amounts;
  Inject<EmployeesUIModelService> _staff;
  Inject<IEmployeesMenu> _staffMenu;
  Inject<INewProductPopup> _newProductPopup;
  Inject<INewsService> _news;
  Inject<IProductInfoPopup> _productInfo;
  Inject<IProductionMenu> _productionMenu;
  Inject<ImprovementsUIModelService> _improvements;
  Inject<NavigationService> _navigation;
  Inject<RequirementsMenuController> _requirements;
  Inject<RestockDoor> _restock;
  Inject<StationProductsService> _products;
  Inject<Tweens> _tweens;
  Inject<ZonesUIModelService> _models;
  Inject<liveops::IReviewSystem> _reviews;
  Inject<liveops::IVideosSystem> _videos;
  Inject<tutorial::ITutorialProgressService> _tutorialProgress;
  Inject<tutorial::ITutorialsSystem> _tutorials;
};

}  // namespace ambervine::ui
