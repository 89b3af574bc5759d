/*
 * Registers the orders service as a single one and adds three order menus to the UI system, with
 * OrderNeeds also reachable through IOrderIngredientsPopup.
 */
#include "engine/container/container.h"
#include "ui/families.h"
#include "ui/orders/order_needs.h"
#include "ui/orders/orders_menu.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

void InstallOrderScreens(Container& services, AmbervineUISystem& system) {
  services.Single<OrdersUIService>();
  system.AddMenu<OrdersMenuController>("OrdersMenu");
  system.AddMenu<OrderNeedsController, IOrderIngredientsPopup>("OrderNeeds");
  system.AddMenu<NeededMenuController>("NeededMenu");
}

}  // namespace ambervine::ui
