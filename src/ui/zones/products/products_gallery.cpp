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
  model.icon = "dish:nigiri_humble";
  model.price = Gallery::Amount("27");
  model.made = {{"⏱️", "5s"}, {"🍚", "1"}};
  model.quality = 2;
  model.maxQuality = 3;
  model.sold = 34;
  model.neededSales = 50;
  model.canUpgrade = true;
  return model;
}

ProductInfoModel Sashimi() {
  ProductInfoModel model = Nigiri();
  model.name = "Salmon sashimi";
  model.icon = "dish:sashimi_sake";
  model.made = {{"⏱️", "6s"}, {"🐟", "2"}};
  model.isLocked = true;
  return model;
}

void Show(ProductMenu& menu, const ProductInfoModel& model) {
  menu.info.Fill(model);
  menu.info.SetShown(true);
  menu.info.offset = {70, 320};
}

/// Parts of the stations' screens.
class ProductsSample final : public AmbervineMenu {
 public:
  Box& sheet = Add<Box>("sheet");
  List<DishButton>& dishes = sheet.Add<List<DishButton>>("dishes");
  GoodsPanel& goods = sheet.Add<GoodsPanel>("goods");
};

void FillSample(ProductsSample& sample) {
  sample.dishes.Fill(
      std::vector<DishModel>{
          {"A", "dish:nigiri_humble", Gallery::Amount("27"), 2, false, true},
          {"B", "dish:nigiri_kappa", Gallery::Amount("54"), 1},
          {"C", "dish:nigiri_sake", Gallery::Amount("108")},
          {"D", "dish:sashimi_sake", Gallery::Amount("126"), 0, true},
      },
      std::string("B"));
  sample.goods.Fill({12,
                     20,
                     1,
                     {{"A", "dish:soya_sauce", "8/20", false, true, 0.4f},
                      {"B", "🌶️", "4/20"},
                      {"C", "🫙", "Level 3", true}}});
}

}  // namespace

void AddProductScreens(Gallery& gallery) {
  gallery.Add<ProductsSample>("station-products", FillSample);
  gallery.Add<ProductMenu>("product", [](ProductMenu& menu) { Show(menu, Nigiri()); });
  gallery.Add<ProductMenu>("product-at-its-best", [](ProductMenu& menu) {
    ProductInfoModel model = Nigiri();
    model.quality = 3;
    Show(menu, model);
  });
  gallery.Add<ProductMenu>("product-locked", [](ProductMenu& menu) { Show(menu, Sashimi()); });
  gallery.Add<NewProduct>("new-product", [](NewProduct& menu) { menu.Fill({Sashimi(), 3}); });
}

}  // namespace ambervine::ui
