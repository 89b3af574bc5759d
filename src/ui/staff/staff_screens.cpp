/*
 * Registers the services behind the staff and hiring screens in the container, and their menus
 * with the UI system under fixed names.
 */
#include "engine/container/container.h"
#include "ui/families.h"
#include "ui/hiring/assign_menu.h"
#include "ui/hiring/hire_menu.h"
#include "ui/hiring/premium_offer.h"
#include "ui/staff/employee_menus.h"
#include "ui/staff/employees_menu.h"
#include "ui/staff/employees_ui_model_service.h"
#include "ui/staff/portraits_service.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

void InstallStaffScreens(Container& services, AmbervineUISystem& system) {
  // One class is bound as itself and as IPremiumOffer, and the next line gives it a named role for
  // payment with gems.
  services.Single<PremiumOffer, PremiumOffer, IPremiumOffer>();
  services.Role<PremiumOffer, liveops::IPaidWithGems>("PremiumEmployee");
  services.Single<PortraitsService>();
  // Injects IPremiumOffer and PortraitsService, so it depends on both bindings above.
  services.Single<EmployeesUIModelService>();
  services.Single<DraftScreens, people::IEmployeeDraftScreens>();
  system.AddMenu<EmployeesMenuController, IEmployeesMenu>("EmployeesMenu");
  system.AddMenu<AssignMenuController>("AssignMenu");
  system.AddMenu<HireMenuController>("HireMenu");
  system.AddMenu<EmployeeMenuController>("EmployeeMenu");
  system.AddMenu<FireMenuController>("FireMenu");
  system.AddMenu<QuittingMenuController, economy::IEmployeeQuittingPopup>("QuittingMenu");
}

}  // namespace ambervine::ui
