#include "ui/startup/greeting_tasks.h"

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
  bool canShow =
      _store->areNativeInAppsLoaded() && _tutorials->HasOpened() && _sales->ShouldSalesBeVisible();
  auto sales = canShow ? _sales->GetActiveSales() : std::vector<liveops::SalesUseCases::Sale>();
  if (sales.empty()) return Complete();
  _menu->ShowMenu(sales.front()->id, [task = Ref<TaskTryShowSalesMenu>(this)] {
    if (task) task->Complete();
  });
}

void TaskTryShowUnpaymentPopupAndEnableShow::DoStart() {
  _salaries->SetPopupVisibility(true);
  _salaries->TryShowUnpaymentPopupsFlow([task = Ref<TaskTryShowUnpaymentPopupAndEnableShow>(this)] {
    if (task) task->Complete();
  });
}

}  // namespace ambervine::ui
