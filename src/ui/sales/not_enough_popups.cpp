/*
 * Runs two popups for things that the player lacks: a free builder, or gems. The first takes a
 * busy builder's zone from the zones service, remembers its id and refreshes time and price with
 * each tick. It closes when that zone is finished, or when it gains focus and a builder is idle.
 * The second has fixed words and leads to the shop.
 */
#include "ui/sales/not_enough_popups.h"

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "shell/utilities/readable_values.h"
#include "ui/other_screens.h"
#include "ui/zones/models/zones_ui_model_service.h"
#include "world/builders/builders.h"

namespace ambervine::ui {

NotEnoughBuildersPopup::NotEnoughBuildersPopup() {
  Wear("NoBuilders");
  _showHeader = _showHeaderEnergy = _showHeaderWater = _showHeaderWarehouse = true;
  PortraitLook builder;
  builder.face = "surprised";
  builder.hasBeard = true;
  builder.clothes = {0.96f, 0.65f, 0.14f, 1};
  speaker.Set(builder);
}

void NotEnoughBuildersPopup::Fill(const BuildersUIModel& model) {
  auto text = [this](const char* key) { return _texts->Get(key, "UI"); };
  title.text = text("UI_EVERYBODY_BUILDS");
  FillWork(model.zone);
  // With the most builders already there is nothing to sell, so the whole box goes, with its shop
  // button.
  more.SetShown(!model.hasMaxBuilders);
  icon.picture = "👷";
  question.text = text("UI_MORE_BUILDERS");
  free.text = core::StringExtensions::Fill(text("UI_BUILDERS_FREE"), model.formattedBuilders);
  shop.Set("", text("UI_SHOP"));
}

void NotEnoughBuildersPopup::FillWork(const BuildZoneWidgetModel& zone) {
  name.text = zone.name;
  progress.value = zone.progress;
  // The cast cuts fractions off: 59.9 is shown as 59.
  progress.caption.text =
      shell::TimeUtils::ToReadableTimeUnitsScaled(*_texts, static_cast<int>(zone.remainingTime));
  finish.SetPrice(_texts->Get("UI_FINISH_NOW", "UI"), zone.accelerateCosts);
}

void NotEnoughBuildersPopup::GainFocusInternal() {
  // The base handles the focus first, since a listener may hide the menu in answer to the signal.
  AmbervineMenu::GainFocusInternal();
  onFocus.Notify();
}

void NotEnoughBuildersPopupController::Show() {
  auto model = _zones->GetBusyBuilder();
  // When no builder is busy there is nothing to wait for, and the popup doesn't open.
  if (!model) return;
  // The finish button, the ticks and OnZoneBuildFinished all go by this id, so it is set before
  // the menu opens.
  _zoneId = model->zone.zoneId;
  menu->Fill(*model);
  ShowMenu();
}

void NotEnoughBuildersPopupController::Hide() {
  // May be called while the popup is closed; then it does nothing.
  if (menu->IsVisible()) HideMenu();
}

void NotEnoughBuildersPopupController::OnZoneBuildFinished(const std::string& zoneId,
                                                           const std::string&) {
  // Another zone's end doesn't close it, because the work shown here still goes on.
  if (zoneId == _zoneId) Hide();
}

void NotEnoughBuildersPopupController::SubscribeToEventsInternal() {
  Listen(menu->finish, [this] { _zones->FinalizeZone(_zoneId); });
  // Unlike the gems popup, this one isn't hidden before the shop opens. When it has the focus
  // again, the listener below checks whether a builder is idle now and closes it if so.
  Listen(menu->shop, [this] { _shop->ShowMenu(eShopCategoryType::BUILDERS); });
  Listen(menu->onFocus, [this] {
    if (_builders->IdleBuildersCount() > 0) Hide();
  });
}

void NotEnoughBuildersPopupController::TickInternal(float) {
  // Refreshes the work alone; the part about more builders stays as Show filled it. If the zone
  // has no model any more, the last values stay.
  if (auto zone = _zones->GetZoneExpansionModel(_zoneId)) menu->FillWork(*zone);
}

NotEnoughGemsPopup::NotEnoughGemsPopup() {
  Wear("NoGems");
  _showHeader = _showHeaderEnergy = _showHeaderWater = _showHeaderWarehouse = true;
  PortraitLook cook;
  cook.hair = "long";
  cook.hairColor = {0.72f, 0.32f, 0.14f, 1};
  cook.hat = "chef";
  cook.face = "sad";
  cook.clothes = {1, 1, 1, 1};
  speaker.Set(cook);
}

void NotEnoughGemsPopup::Fill() {
  title.text = _texts->Get("UI_NOT_ENOUGH_GEMS", "UI");
  text.text = _texts->Get("UI_WHERE_GEMS", "UI");
  shop.Set("💎", _texts->Get("UI_SHOW_ME", "UI"));
}

void NotEnoughGemsPopupController::Show() {
  menu->Fill();
  ShowMenu();
}

void NotEnoughGemsPopupController::SubscribeToEventsInternal() {
  // Chained to the hiding, so that the shop opens from its callback and not while this popup is
  // still being told to close.
  Listen(menu->shop,
         [this] { HideMenu().Call([this] { _shop->ShowMenu(eShopCategoryType::GEMS); }); });
}

}  // namespace ambervine::ui
