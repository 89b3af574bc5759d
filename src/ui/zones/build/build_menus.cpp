/*
 * Runs the screens that carry a build card. ShowMenu stores the zone id and calls Refresh, which
 * fetches the model and passes it to the virtual Fill; there each screen adds its own part, such
 * as closing itself or listing the zones that open next. The card's buttons act on the stored id.
 */
#include "ui/zones/build/build_menus.h"

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "ui/services/ui_camera_service.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/zones/build/requirements_menu.h"

namespace ambervine::ui {

void BuildCardMenu::Fill(const BuildZoneWidgetModel& model) {
  FillHead(model);
  Card().Fill(model);
  // A zone at level 1 of 1 has no card; one at level 3 of 3 keeps it, with the highest level note.
  Card().SetShown(!(model.isAtMaxLevel && model.level == 1));  // it is simply there
}

OpenedZone::OpenedZone() {
  _pressed = onPress.Subscribe([this] { ScaleIcon(0.9f, Ease::OutQuad); });
  _released = onRelease.Subscribe([this] { ScaleIcon(1, Ease::OutBack); });
}

void OpenedZone::ScaleIcon(float scale, Ease ease) {
  // The tween below is tagged with the icon as its target, so this call finds it. A quick release
  // then replaces the shrinking instead of running against it.
  _tweens->KillAllOf(&icon);
  _tweens->Scale(icon.Object(), {scale, scale, 1}, 0.2).SetEase(ease).SetTarget(&icon).OnRealTime();
}

void OpenedZone::Fill(const OpenedZoneModel& model) {
  _model = model;
  icon.picture = model.icon;
  badge.text = "+" + std::to_string(model.count);
  Wear(model.type == "Improvement" ? "OpenedImprovement" : "");
}

OpenedZones::OpenedZones() {
  zones.onMade = [this](OpenedZone& zone) {
    _touches.push_back(zone.onPress.Subscribe([this, &zone] { ShowName(zone); }));
    _touches.push_back(zone.onRelease.Subscribe([this] { bubble.Hide(); }));
    _touches.push_back(zone.onClick.Subscribe([this, &zone] { onChosen.Notify(zone); }));
  };
}

void OpenedZones::ShowName(const OpenedZone& zone) {
  // Read at the moment of the press, so the name is that of the zone's latest Fill.
  bubble.name.text = zone.Model().name;
  bubble.Show(zone);
}

void OpenedZones::Fill(const std::vector<OpenedZoneModel>& models, int nextLevel) {
  SetShown(!models.empty());
  heading.text =
      core::StringExtensions::Fill(_texts->Get("UI_LEVEL_OPENS", "UI"), std::to_string(nextLevel));
  zones.Fill(models);
}

// What they do

template <class MENU>
Tween BuildCardMenuController<MENU>::ShowMenu(const std::string& zoneId) {
  // Must come before Refresh, which looks the model up by this id.
  _zoneId = zoneId;
  Refresh();
  return Base::ShowMenu();
}

template <class MENU>
void BuildCardMenuController<MENU>::SubscribeToEventsInternal() {
  MENU& menu = *this->menu;
  this->Listen(menu.card.build, [this] { _models->LevelUpZone(_zoneId); });
  this->Listen(menu.card.finish, [this] { _models->FinalizeZone(_zoneId); });
  this->Listen(menu.card.go, [this] { _requirements->LeadToNeedsOf(_zoneId); });
}

template <class MENU>
void BuildCardMenuController<MENU>::Refresh() {
  if (auto model = _models->GetBuildZoneWidgetModel(_zoneId)) Fill(*model);
}

// The bodies of the template are in this file, so other source files rely on these lines for the
// code of both screens.
template class BuildCardMenuController<NotBuiltMenu>;
template class BuildCardMenuController<BuildMenu>;

void NotBuiltMenuController::Fill(const BuildZoneWidgetModel& model) {
  BuildCardMenuController::Fill(model);
  bool isFinished = model.isInaugurating || model.level > 0;
  // Fill runs again with each tick. The checks on focus and transition keep HideMenu from being
  // called while the menu is still opening or already closing.
  if (isFinished && menu->HasFocus() && !menu->IsTransitioning()) HideMenu();
}

void BuildMenuController::OnZoneBuildFinished(const std::string& zoneId, const std::string&) {
  if (zoneId != _zoneId) return;
  HideMenu().Call([this] {
    // Runs from the closing tween, and leaves the camera alone if another menu is on top by then.
    if (!_uiSystem->TopMostMenu()) _camera->CenterOnZone(_zoneId);
  });
}

void BuildMenuController::Fill(const BuildZoneWidgetModel& model) {
  BuildCardMenuController::Fill(model);
  menu->opens.Fill(_models->GetOpenedZones(_zoneId), model.level + 1);
}

}  // namespace ambervine::ui
