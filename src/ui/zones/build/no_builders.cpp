/*
 * Shows the build that a busy builder is working on, with ways to finish it now or to get more
 * builders. Show opens the popup only if Refresh finds such a build. From then on each tick either
 * closes it, once a builder is idle, or refreshes it.
 */
#include "ui/zones/build/no_builders.h"

#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "ui/other_screens.h"
#include "ui/zones/models/zones_ui_model_service.h"
#include "world/builders/builders.h"

namespace ambervine::ui {

NoBuilders::NoBuilders() {
  PortraitLook builder;
  builder.face = "surprised";
  builder.hasBeard = true;
  builder.clothes = {0.96f, 0.65f, 0.14f, 1};
  speaker.Set(builder);
  icon.picture = "builder";
}

void NoBuilders::Fill(const BuildersUIModel& model) {
  auto word = [this](const char* key) { return _texts->Get(key, "UI"); };
  title.text = word("UI_EVERYBODY_BUILDS");
  name.text = model.zone.name;
  progress.value = model.zone.progress;
  progress.caption.text = core::ShortTime(*_texts, model.zone.remainingTime);
  finish.SetPrice(word("UI_FINISH_NOW"), model.zone.accelerateCosts);
  // A player who has all builders gets no offer of more.
  more.SetShown(!model.hasMaxBuilders);
  question.text = word("UI_MORE_BUILDERS");
  free.text = core::StringExtensions::Fill(word("UI_BUILDERS_FREE"), model.formattedBuilders);
  shop.Set("", word("UI_SHOP"));
}

// What it does

void NotEnoughBuildersPopupController::Show() {
  if (Refresh()) ShowMenu();
}

/// Builds that take longer stay behind the one that ends first.
bool NotEnoughBuildersPopupController::Refresh() {
  auto model = _models->GetBusyBuilder();
  if (!model) return false;
  // Stored anew with each refresh, because another build may have taken the first place; finish
  // must act on the one that is shown.
  _zoneId = model->zone.zoneId;
  menu->Fill(*model);
  return true;
}

void NotEnoughBuildersPopupController::SubscribeToEventsInternal() {
  Listen(menu->finish, [this] { _models->FinalizeZone(_zoneId); });
  Listen(menu->shop, [this] { _shop->ShowMenu(eShopCategoryType::BUILDERS); });
}

void NotEnoughBuildersPopupController::TickInternal(float) {
  // Comes first, so that a popup that is opening, closing or covered is neither hidden again nor
  // refilled.
  if (!menu->HasFocus() || menu->IsTransitioning()) return;
  if (_builders->IdleBuildersCount() > 0) {
    HideMenu();
  } else {
    Refresh();
  }
}

}  // namespace ambervine::ui
