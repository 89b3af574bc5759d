/*
 * Builds the suppliers screen from a delivery panel and a scrolling list of material lines on the
 * shared storage sheet, and declares the controller that fills them. The controller refreshes them
 * on each tick and leaves the zone's upgrade to a StoragePanelController of its own.
 */
#pragma once

#include <string>
#include <vector>

#include "ui/kit/controls.h"
#include "ui/kit/scroll.h"
#include "ui/kit/video_button.h"
#include "ui/storage/storage_menu.h"
#include "ui/storage/storage_models.h"
#include "ui/system/ambervine_menu_controller.h"
#include "ui/system/zone_screen.h"

namespace ambervine::zones {
class ISuppliersSystem;
}

namespace ambervine::ui {

/// When the next lorry comes. A video makes it come at once.
class DeliveryPanel final : public Widget {
 public:
  Icon& icon = Add<Icon>("icon");
  Box& words = Add<Box>("words");
  Label& note = words.Add<Label>("note");
  Bar& time = words.Add<Bar>("time");
  VideoButton& skip = Add<VideoButton>("skip");
  Label& later = Add<Label>("later");

  DeliveryPanel() { skip.SetContext("SUPPLIERS"); }
  void Fill(const DeliveryModel& model);

 private:
  Inject<Texts> _texts;
};

class MaterialLine final : public Widget {
 public:
  Icon& icon = Add<Icon>("icon");
  Label& name = Add<Label>("name");
  Slider& slider = Add<Slider>("slider");
  Label& amount = Add<Label>("amount");
  void Fill(const MaterialModel& model);
  const std::string& ItemId() const { return _itemId; }

 private:
  // Of the material last filled in; the slider's listener orders by it.
  std::string _itemId;
};

/// What the suppliers bring with every delivery.
class SuppliersMenu final : public StorageMenu {
 public:
  DeliveryPanel& delivery = sheet.Add<DeliveryPanel>("delivery");
  Scroll& scroll = sheet.Add<Scroll>("scroll");
  // Built inside scroll, so it has to be declared after it.
  List<MaterialLine>& materials = scroll.Add<List<MaterialLine>>("materials");
  TextButton& close = AddCross(sheet);
  // Makes the capacity bar take gains of SUPPLIER_AMOUNT instead of the default STORAGE_AMOUNT, as
  // both id and family.
  SuppliersMenu() { storage.top.attributeId = "SUPPLIER_AMOUNT"; }
};

class SuppliersMenuController final : public AmbervineMenuController<SuppliersMenu>,
                                      public IZoneScreen {
 public:
  Tween ShowMenu(const std::string& zoneId) override;

 protected:
  void InitializeInternal() override;
  void SubscribeToEventsInternal() override;
  // _storage holds subscriptions of its own, which have to end together with those of this screen.
  void UnSubscribeToEventsInternal() override { _storage.UnSubscribeToEvents(); }
  void TickInternal(float) override { Refresh(); }

 private:
  void FindMaterials();
  void Refresh();

  StoragePanelController _storage;
  std::vector<std::string> _materials;  // since the screen was opened, or the zone grew
  Inject<StorageModelsService> _models;
  Inject<zones::ISuppliersSystem> _suppliers;
};

}  // namespace ambervine::ui
