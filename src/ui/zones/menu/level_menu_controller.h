/*
 * Keeps the level panel of a zone's screen up to date and passes its buttons on to the services.
 * ShowMenu stores the zone and fills the menu before it appears; after that every tick fetches the
 * model and fills it again, so the button handlers needn't refresh anything. Derived screens
 * extend Refresh and InitializeInternal and call these versions first.
 */
#pragma once

#include <string>
#include <vector>

#include "ui/system/ambervine_menu_controller.h"
#include "ui/system/zone_screen.h"
#include "ui/zones/build/requirements_menu.h"
#include "ui/zones/menu/level_panel.h"
#include "ui/zones/menu/needs_guide.h"
#include "ui/zones/models/zones_ui_model_service.h"

namespace ambervine::ui {

/// Lets the level panel of a screen build the next level of its zone.
template <class MENU>
class LevelMenuController : public AmbervineMenuController<MENU>, public IZoneScreen {
 public:
  Tween ShowMenu(const std::string& zoneId) override {
    // Refresh and the button handlers all work on this id, so it is set before anything else.
    _zoneId = zoneId;
    Refresh();
    return AmbervineMenuController<MENU>::ShowMenu();
  }

 protected:
  void InitializeInternal() override {
    LevelPanel& panel = this->menu->level;
    this->Listen(panel.upgrade, [this] { _models->LevelUpZone(_zoneId); });
    this->Listen(panel.finish, [this] { _models->FinalizeZone(_zoneId); });
    this->Listen(panel.go, [this] { _requirements->LeadToNeedsOf(_zoneId); });
    _levelNeeds.Lead(panel.needs, _zoneId, NavigationConstants::SOURCE_TYPE_BUILD);
  }
  void TickInternal(float) override { Refresh(); }
  virtual void Refresh() {
    auto model = _models->GetZoneExpansionModel(_zoneId);
    // This screen plays no opening: it completes the level right away and fetches the model again,
    // since the first one describes the time before.
    if (model && model->isInaugurating) {
      _models->CompleteBuildingProcess(_zoneId);
      model = _models->GetZoneExpansionModel(_zoneId);
    }
    // Without a model the menu keeps what it last showed.
    if (!model) return;
    // Must precede both Fill and StateOf, which would otherwise answer LOCKED_BY_IMPROVEMENTS.
    model->isLockedByImprovements = false;  // here only what is missing elsewhere keeps it waiting
    this->menu->Fill(*model);
    const eZoneInfoState state = StateOf(*model);
    if (state != eZoneInfoState::REQUIREMENTS && state != eZoneInfoState::IDLE) return;
    // The needs belong to the next level: at level 4 those of level 5. They are filled last,
    // because filling the panel hides them.
    const auto needs = _levelNeeds.Get(model->level + 1);
    if (ShowsMetNeeds() || IsAnyMissing(needs)) this->menu->level.FillNeeds(needs);
  }
  /// Also when nothing is missing.
  virtual bool ShowsMetNeeds() const { return false; }

  std::string _zoneId;
  Inject<NavigationService> _navigation;
  Inject<RequirementsMenuController> _requirements;
  Inject<ZonesUIModelService> _models;

 private:
  NeedsGuide _levelNeeds;
};

}  // namespace ambervine::ui
