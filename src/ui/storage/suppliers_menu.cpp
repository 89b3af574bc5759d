/*
 * Lets the player set how much of each material to order, and shows when the delivery comes.
 * ShowMenu settles the list of material ids, then Refresh rereads the models for those ids and
 * paints them. A moved slider goes to the suppliers system as a request, and the line is then
 * filled again from what that system answers.
 */
#include "ui/storage/suppliers_menu.h"

#include "core/text/string_extensions.h"
#include "engine/base/log.h"
#include "engine/texts/texts.h"
#include "zones/suppliers/suppliers_system.h"

namespace ambervine::ui {

void DeliveryPanel::Fill(const DeliveryModel& model) {
  auto text = [this](const char* key, const std::string& value = "") {
    return core::StringExtensions::Fill(_texts->Get(key, "UI"), value);
  };
  // Unloading wins when both flags are set, which leaves three cases: unloading, waiting for the
  // next delivery, nothing ordered.
  bool isWaiting = model.hasOrders && !model.isDelivering;
  icon.picture = model.isDelivering ? "crates" : isWaiting ? "hourglass" : "order_slip";
  note.text = model.isDelivering ? text("UI_UNLOADING")
              : isWaiting        ? text("UI_NEXT_DELIVERY", model.remainingTime)
                                 : text("UI_NOTHING_ORDERED");
  time.SetShown(model.isDelivering || isWaiting);
  time.value = model.isDelivering ? 1 : model.progress;
  time.Wear(model.isDelivering ? "GreenBar" : "");
  // At most one of skip and later is shown, and neither during unloading.
  skip.SetShown(!model.isDelivering && model.canSkip);
  skip.isUseful = model.hasOrders;
  skip.Set(text("UI_NOW"));
  skip.Refresh();
  later.SetShown(!model.isDelivering && !model.canSkip);
  later.text = text("UI_SKIP_AGAIN", model.cooldown);
}

void MaterialLine::Fill(const MaterialModel& model) {
  _itemId = model.id;
  icon.picture = model.icon;
  name.text = model.name;
  slider.Object().SetName("AmountSelectionSlider_" + model.id);
  slider.SetAmount(model.amount, model.most);
  amount.text = std::to_string(model.amount);
}

void SuppliersMenuController::InitializeInternal() {
  // Has to be set before the list is first filled, or the lines made by then would order nothing.
  menu->materials.onMade = [this](MaterialLine& line) {
    Listen(line.slider.onChanged, [this, &line](float) {
      // The id is read when the slider moves, so a line refilled with another material orders that
      // one.
      _suppliers->MakeOrUpdateRequest(line.ItemId(), line.slider.Amount());
      Refresh();
    });
  };
  _storage.onInaugurated = [this] { FindMaterials(); };
}

void SuppliersMenuController::FindMaterials() {
  _materials = _models->GetMaterialIds();
  std::string listed;
  for (const std::string& id : _materials) {
    MaterialModel material = _models->GetMaterial(id);
    // An id sugar, named Sugar, with an amount of 4 is logged as [sugar supplier, Available True]
    // Sugar, amount: 4.
    listed += (listed.empty() ? "[" : ", [") + id + " supplier, Available True] " + material.name +
              ", amount: " + std::to_string(material.amount);
  }
  Log::Info("#SUPPLIERS# Refreshing SuppliersListWidget with: " + (listed.empty() ? "[]" : listed));
}

Tween SuppliersMenuController::ShowMenu(const std::string& zoneId) {
  FindMaterials();
  _storage.Open(*menu, zoneId);
  menu->scroll.SetPosition(0);
  Refresh();
  return AmbervineMenuController::ShowMenu();
}

void SuppliersMenuController::SubscribeToEventsInternal() {
  _storage.SubscribeToEvents();
  Listen(menu->delivery.skip.onVideoWatched, [this] { _suppliers->AccelerateSupplier(); });
}

void SuppliersMenuController::Refresh() {
  // Goes first because it can inaugurate the zone and so renew _materials, which the loop below
  // walks.
  _storage.Refresh();
  menu->delivery.Fill(_models->GetDelivery());
  std::vector<MaterialModel> models;
  for (const std::string& id : _materials) models.push_back(_models->GetMaterial(id));
  menu->materials.Fill(models);
}

}  // namespace ambervine::ui
