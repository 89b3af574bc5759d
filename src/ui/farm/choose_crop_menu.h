#pragma once

#include <string>
#include <vector>

#include "production/garden/crop_events.h"
#include "ui/farm/choose_crop_ui_service.h"
#include "ui/kit/common.h"
#include "ui/kit/list.h"
#include "ui/other_screens.h"
#include "ui/system/ambervine_menu_controller.h"
#include "ui/zones/models/requirements_ui_model_service.h"

namespace ambervine::ui {

class CropsMenuController;
class RequirementsMenuController;

/// A crop to choose, with what the warehouse has of it.
class CropTile final : public Button {
 public:
  Icon& icon = Add<Icon>("icon");
  FactChip& stock = Add<FactChip>("stock");
  Label& badge = Add<Label>("badge");

  void Fill(const CropModel& model, const std::string& selected);
  const std::string& CropId() const { return _cropId; }
  void OnDisable() override;

 private:
  /// Counts to a new amount, unless it has just come.
  void ShowStock(int amount);

  std::string _cropId;
  int _amount = -1;  // none was shown yet
  Inject<Texts> _texts;
  Inject<Tweens> _tweens;
};

class ChooseCropMenu final : public AmbervineMenu {
 public:
  Box& sheet = Add<Box>("sheet");
  SheetHead& head = sheet.Add<SheetHead>("head");
  List<FactChip>& facts = head.words.Add<List<FactChip>>("facts");
  List<CropTile>& crops = sheet.Add<List<CropTile>>("crops");
  NeedLine& need = sheet.Add<NeedLine>("need");
  TextButton& choose = sheet.Add<TextButton>("choose");
  TextButton& close = AddCross(sheet);

  ChooseCropMenu();
  /// The needs are those of the selected crop.
  void Fill(const std::vector<CropModel>& models, const std::string& selected,
            const std::string& growing, const RequirementsUIModelService::Requirements& needs);

 private:
  void FillSelected(const CropModel& model, bool isGrowing);
  Inject<Texts> _texts;
};

class ChooseCropMenuController final : public AmbervineMenuController<ChooseCropMenu>,
                                       public IChooseCropMenu {
 public:
  /// Begins with what grows there.
  Tween ShowMenu(const std::string& zoneId) override;

 protected:
  void InitializeInternal() override;
  void SubscribeToEventsInternal() override;
  void TickInternal(float) override { Refresh(); }

 private:
  void Refresh();

  std::string _zoneId, _selected;
  std::vector<std::string> _cropIds;  // in the order that they had at first
  Inject<ChooseCropUIService> _crops;
  Inject<RequirementsMenuController> _requirementsMenu;
  Inject<RequirementsUIModelService> _requirements;
};

/// Closes the choice once a patch has taken a crop.
class UICropsEventsListener final : public production::IUICropsEventsListener {
 public:
  void OnPatchSetToProduce(const std::string& patchId, const std::string& cropId) override;

 private:
  Inject<ChooseCropMenuController> _chooseCrop;
  Inject<ChooseCropUIService> _crops;
  Inject<CropsMenuController> _cropsMenu;
};

}  // namespace ambervine::ui
