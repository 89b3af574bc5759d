/*
 * Adds sample states of the product popups to the gallery, from fixed models instead of the game's
 * services. The samples build on Nigiri, a product on its way to the next quality, and change only
 * what their case needs.
 */
#include "ui/families.h"
#include "ui/gallery/gallery.h"
#include "ui/zones/products/dish_button.h"
#include "ui/zones/products/goods_panel.h"
#include "ui/zones/products/new_product.h"
#include "ui/zones/products/product_menu.h"

namespace ambervine::ui {

namespace {

ProductInfoModel Nigiri() {
  ProductInfoModel model;
  model.name = "Humble nigiri";
  model.icon = "dish_nigiri_humble";
  model.price = Gallery::Amount("27");
  model.made = {{"clock", "5s"}, {"rice", "1"}};
  model.quality = 2;
  model.maxQuality = 3;
  model.sold = 34;
  model.neededSales = 50;
  model.canUpgrade = true;
  return model;
}

// Keeps canUpgrade from Nigiri, so the lower row still shows, but the lock swaps its bar for the
// note and hides the stars.
ProductInfoModel Sashimi() {
  ProductInfoModel model = Nigiri();
  model.name = "Salmon sashimi";
  model.icon = "dish_sashimi_sake";
  model.made = {{"clock", "6s"}, {"salmon", "2"}};
  model.isLocked = true;
  return model;
}

void Show(ProductMenu& menu, const ProductInfoModel& model) {
  menu.info.Fill(model);
  menu.info.SetShown(true);
  menu.info.offset = {70, 320};
}

}  // namespace

void AddProductScreens(Gallery& gallery) {
  gallery.Add<ProductMenu>("product", [](ProductMenu& menu) { Show(menu, Nigiri()); });
  gallery.Add<ProductMenu>("product-at-its-best", [](ProductMenu& menu) {
    ProductInfoModel model = Nigiri();
    // Equals maxQuality, so the note takes the place of the bar and the button goes.
    model.quality = 3;
    model.tickets = "6";
    Show(menu, model);
  });
  gallery.Add<ProductMenu>("product-locked", [](ProductMenu& menu) { Show(menu, Sashimi()); });
  gallery.Add<NewProduct>("new-product", [](NewProduct& menu) {
    menu.Fill({Sashimi(), 3, "Nigiri counter"});
  });
}

}  // namespace ambervine::ui
