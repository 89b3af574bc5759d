#pragma once

#include <string>
#include <vector>

#include "engine/tweens/ease.h"
#include "ui/kit/info_popup.h"
#include "ui/kit/scroll_row.h"
#include "ui/system/ambervine_menu_controller.h"
#include "ui/system/zone_screen.h"
#include "ui/zones/build/build_card.h"
#include "ui/zones/models/zones_ui_model_service.h"
#include "ui/zones/zone_sheet_menu.h"

namespace ambervine::ui {

class RequirementsMenuController;
class UICameraService;

/// What both screens with a build card share.
class BuildCardMenu : public ZoneSheetMenu {
 public:
  virtual BuildCard& Card() = 0;
  void Fill(const BuildZoneWidgetModel& model);
};

/// For an empty place.
class NotBuiltMenu final : public BuildCardMenu {
 public:
  BuildCard& card = sheet.Add<BuildCard>("card");
  TextButton& close = AddCross(sheet);
  BuildCard& Card() override { return card; }
};

class NameBubble final : public InfoPopupWidget {
 public:
  Label& name = Add<Label>("name");
};

/// A kind of zone that the next level opens.
class OpenedZone final : public Button {
 public:
  Icon& icon = Add<Icon>("icon");
  Label& badge = Add<Label>("badge");
  OpenedZone();
  void Fill(const OpenedZoneModel& model);
  const OpenedZoneModel& Model() const { return _model; }

 private:
  void ScaleIcon(float scale, Ease ease);

  OpenedZoneModel _model;
  Subscription _pressed, _released;
  Inject<Tweens> _tweens;
};

/// All that the next level opens. The name of one shows while it is pressed.
class OpenedZones final : public Widget {
 public:
  Signal<const OpenedZone&> onChosen;

  Label& heading = Add<Label>("heading");
  ScrollWidgetsDisplayer<OpenedZone>& shelf = Add<ScrollWidgetsDisplayer<OpenedZone>>("shelf");
  List<OpenedZone>& zones = shelf.list;
  NameBubble& bubble = Add<NameBubble>("bubble");

  OpenedZones();
  void Fill(const std::vector<OpenedZoneModel>& models, int nextLevel);
  void ShowName(const OpenedZone& zone);

 private:
  Inject<Texts> _texts;
  std::vector<Subscription> _touches;
};

/// For a zone whose levels bring others.
class BuildMenu final : public BuildCardMenu {
 public:
  OpenedZones& opens = sheet.Add<OpenedZones>("opens");
  BuildCard& card = sheet.Add<BuildCard>("card");
  TextButton& close = AddCross(sheet);
  BuildCard& Card() override { return card; }
};

/// Lets the card of such a screen build. The prices and times follow the clock.
template <class MENU>
class BuildCardMenuController : public AmbervineMenuController<MENU>, public IZoneScreen {
 public:
  Tween ShowMenu(const std::string& zoneId) override;

 protected:
  using Base = AmbervineMenuController<MENU>;
  void SubscribeToEventsInternal() override;
  void TickInternal(float) override { Refresh(); }
  virtual void Fill(const BuildZoneWidgetModel& model) { this->menu->Fill(model); }

  std::string _zoneId;
  Inject<RequirementsMenuController> _requirements;
  Inject<ZonesUIModelService> _models;

 private:
  void Refresh();
};

/// Closes when its zone is finished: from then on, that has a screen of its own.
class NotBuiltMenuController final : public BuildCardMenuController<NotBuiltMenu> {
 protected:
  void Fill(const BuildZoneWidgetModel& model) override;
};

/// Closes when its zone is finished, and shows it.
class BuildMenuController final : public BuildCardMenuController<BuildMenu>,
                                  public IBuildRefreshMenu {
 public:
  void OnZoneBuildFinished(const std::string& zoneId, const std::string& type) override;

 protected:
  void Fill(const BuildZoneWidgetModel& model) override;

 private:
  Inject<UICameraService> _camera;
};

}  // namespace ambervine::ui
