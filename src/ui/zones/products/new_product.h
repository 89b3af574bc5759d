/*
 * Declares the popup for a new product and the controller that opens it. The controller looks the
 * product up by id, hands the resulting model to the menu's Fill, and holds the caller's callback
 * until the menu hides.
 */
#pragma once

#include <functional>
#include <string>

#include "ui/kit/common.h"
#include "ui/kit/list.h"
#include "ui/other_screens.h"
#include "ui/system/ambervine_menu_controller.h"
#include "ui/zones/products/product_info_service.h"

namespace ambervine::tutorial {
class ITutorialsSystem;
}

namespace ambervine::ui {

class INotificationsService;

/// Celebrates what a station can make from its new level on.
class NewProduct final : public AmbervineMenu {
 public:
  Box& shade = Add<Box>("shade");
  Box& sheet = Add<Box>("sheet");
  Label& title = sheet.Add<Label>("title");
  Icon& picture = sheet.Add<Icon>("picture");
  Label& name = sheet.Add<Label>("name");
  Box& price = sheet.Add<Box>("price");
  Icon& coin = price.Add<Icon>("coin");
  Label& amount = price.Add<Label>("amount");
  List<Chip>& made = sheet.Add<List<Chip>>("made");
  // Holds the station's name and the level change together, so that hiding this one box removes
  // them all when the model carries no level.
  Box& levels = sheet.Add<Box>("levels");
  Label& station = levels.Add<Label>("station");
  Label& before = levels.Add<Label>("before");
  Label& arrow = levels.Add<Label>("arrow");
  Label& now = levels.Add<Label>("now");
  TextButton& accept = sheet.Add<TextButton>("accept");

  // The accept button doubles as the close button, so accepting leads to the same hiding that
  // triggers the controller's callback.
  NewProduct() { closeButton = accept; }
  void Fill(const NewProductModel& model);

 protected:
  void PostShow() override;

 private:
  Inject<Texts> _texts;
  Inject<tutorial::ITutorialsSystem> _tutorials;
};

class NewProductController final : public AmbervineMenuController<NewProduct>,
                                   public INewProductPopup {
 public:
  Tween ShowMenu(const std::string& productId, std::function<void()> onHidden) override;

 protected:
  void InitializeInternal() override;

 private:
  Inject<INotificationsService> _notices;
  Inject<ProductInfoService> _products;
  // Belongs to the current showing: set by ShowMenu, and emptied when the menu hides.
  std::function<void()> _onHidden;
};

}  // namespace ambervine::ui
