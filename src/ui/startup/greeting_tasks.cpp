/*
 * Three tasks greet the player. One switches notifications on and completes at once; the other two
 * complete from the callback they hand to what they open, so the next task waits for the player.
 */
#include "ui/startup/greeting_tasks.h"

#include "engine/base/if_there.h"
#include "liveops/purchases/native_in_apps.h"
#include "liveops/purchases/sales_use_cases.h"
#include "shell/data/framework_records.h"
#include "shell/screens/ui_ports.h"
#include "tutorial/tutorial_ports.h"
#include "ui/news/notifications_service.h"
#include "ui/sales/sales_ui_models.h"

namespace ambervine::ui {

void EnableNotificationsTask::DoStart() {
  _notices->EnableNotifications(true);
  _problems->RefreshNotifications();
  Complete();
}

void TaskTryShowSalesMenu::DoStart() {
  // The first condition that fails ends the checks. The sales are then not fetched, and the empty
  // list completes the task with no menu.
  bool canShow = _store->areNativeInAppsLoaded() && _tutorials->HasRestaurantOpened() &&
                 _sales->ShouldSalesBeVisible();
  auto sales = canShow ? _sales->GetActiveSales() : std::vector<liveops::SalesUseCases::Sale>();
  if (sales.empty()) return Complete();
  _menu->ShowMenu(sales.front()->id, IfThere(this, [this] { Complete(); }));
}

void TaskTryShowUnpaymentPopupAndEnableShow::DoStart() {
  _salaries->SetPopupVisibility(true);
  _salaries->TryShowUnpaymentPopupsFlow(IfThere(this, [this] { Complete(); }));
}

}  // namespace ambervine::ui
