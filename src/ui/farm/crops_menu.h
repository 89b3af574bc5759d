/*
 * Declares the widgets of a patch's screen and the controller that drives them. The controller
 * fetches a `CropsModel` by zone id and hands it to the menu, again on each tick, so the widgets
 * show the patch as it is now. Input runs the other way: drags and keys of the tool buttons reach
 * the controller, which uses the tool on plots and has the menu show what was gained or the button
 * show what was lacking.
 */
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "ui/farm/crops_ui_service.h"
#include "ui/farm/manual_tools_ui_service.h"
#include "ui/kit/common.h"
#include "ui/kit/draggable_button.h"
#include "ui/kit/info_popup.h"
#include "ui/other_screens.h"
#include "ui/services/feature_panels.h"
#include "ui/system/ambervine_menu_controller.h"
#include "ui/system/zone_screen.h"
#include "ui/zones/ambervine_zone_menu.h"

namespace ambervine {
class Scenes;
class View;
}  // namespace ambervine
namespace ambervine::shell {
class GameSounds;
}

namespace ambervine::ui {

class IZoneMenus;
class ParticleEffectsService;
class UIHideableByFeatureService;

/// A tool of the farm, which is dragged over plots.
class ToolButton final : public DraggableButton {
 public:
  Icon& icon = face.Add<Icon>("icon");
  Label& name = Add<Label>("name");
  Box& cost = Add<Box>("cost");
  Icon& coin = cost.Add<Icon>("coin");
  Label& amount = cost.Add<Label>("amount");

  /// While it is held, it stays as it was.
  void Fill(const ToolModel& model);
  /// Turns red for a moment.
  void ShowLack();
  bool IsShowingLack() const { return _lack.IsActive(); }

 private:
  // Has three states: empty is neither usable nor unusable, so a first value can be told from a
  // change.
  std::optional<bool> _isUsable;
  // Its run is what `IsShowingLack` reports, and the controller tells no further lack of this tool
  // until it ends.
  Tween _lack;
  Inject<Tweens> _tweens;
};

/// What a pressed tool would do.
class ToolTip final : public InfoPopupWidget {
 public:
  Label& what = Add<Label>("what");
  Icon& coin = Add<Icon>("coin");
  Label& price = Add<Label>("price");
  void Fill(const ToolModel& model);

 protected:
  bool OnlyGroups() const override { return true; }
};

/// The screen of a patch: what grows there, and the tools to work on it.
class CropsMenu final : public AmbervineZoneMenu {
 public:
  Label& hint = Add<Label>("hint");
  // Members are initialised in the order they stand here, so a box must be declared above the
  // parts that are added to it.
  Box& sheet = Add<Box>("sheet");
  Box& doors = sheet.Add<Box>("doors");
  SwitcheableByFeatureWidget& people =
      doors.Add<SwitcheableByFeatureWidget>("people", eHideableUiFeature::EMPLOYEES);
  // Hangs in the active panel of `people`, not in `doors`, so it belongs to the state in which the
  // employees feature is on.
  BadgeButton& staff = people.activeFeaturePanel.Add<BadgeButton>("staff");
  BadgeButton& zone = doors.Add<BadgeButton>("zone");
  SheetHead& head = sheet.Add<SheetHead>("head");
  Box& facts = head.words.Add<Box>("facts");
  Label& level = facts.Add<Label>("level");
  Label& growing = facts.Add<Label>("growing");
  BadgeButton& change = head.Add<BadgeButton>("change");
  Box& strip = sheet.Add<Box>("strip");
  Bar& storage = strip.Add<Bar>("storage");
  ToolTip& tip = strip.Add<ToolTip>("tip");
  Box& tools = sheet.Add<Box>("tools");
  ToolButton& seeds = tools.Add<ToolButton>("seeds");
  ToolButton& water = tools.Add<ToolButton>("water");
  ToolButton& harvest = tools.Add<ToolButton>("harvest");
  TextButton& close = AddCross(sheet);
  Box& gain = Add<Box>("gain");
  Label& plus = gain.Add<Label>("plus");
  Icon& crop = gain.Add<Icon>("crop");

  Signal<> onLeave;

  CropsMenu();
  // Read from the model, so it is empty until a model with a zone has been stored.
  const std::string& ZoneId() const override { return _model.zoneId; }
  void Arrange() override;
  void Fill(const CropsModel& model);
  // In the order of `eManualTool`, as in `CropsModel::tools`. The members are references, so even
  // a const menu gives out buttons that can be changed; they belong to the menu.
  std::vector<ToolButton*> Tools() const { return {&seeds, &water, &harvest}; }
  bool IsUsingAnyTool() const;
  void ResetToolsPositions();
  void ShowTip(const ToolButton& tool);
  /// Rises from a point of the screen.
  void ShowGain(int amount, const Vector2& place);

 protected:
  void PreHide() override;

 private:
  CropsModel _model;
  Inject<Texts> _texts;
};

class CropsMenuController final : public AmbervineMenuController<CropsMenu>, public IZoneScreen {
 public:
  Tween ShowMenu(const std::string& zoneId) override;
  void Refresh();

 protected:
  void InitializeInternal() override;
  void SubscribeToEventsInternal() override;
  // The patch changes while its screen is open, as plots ripen or dry, so the model is built anew
  // each tick, whatever time has passed.
  void TickInternal(float) override { Refresh(); }

 private:
  void OnDrag(ToolButton& tool, const Vector2& place);
  void UseAt(ToolButton& tool, const Vector2& place);
  void UseEverywhere(ToolButton& tool);
  void Use(ToolButton& tool, const std::string& plotId, const Vector2& place);
  void PlayGrabSound(const ToolButton& tool) const;

  // Empty until the first `ShowMenu`.
  std::string _zoneId;
  // False from the press of a tool until its first drag event, which is how `OnDrag` knows a new
  // grab.
  bool _isGrabbed = false;
  Vector2 _toolPlace{0, 0};  // where the finger held it in the last frame
  Inject<CropsUIService> _crops;
  Inject<IChooseCropMenu> _chooseCrop;
  Inject<IEmployeesMenu> _employees;
  Inject<IZoneMenus> _zoneMenus;
  Inject<ManualToolsUIService> _tools;
  Inject<Scenes> _scenes;
  Inject<ParticleEffectsService> _particles;
  Inject<View> _view;
  Inject<shell::GameSounds> _sounds;
};

}  // namespace ambervine::ui
