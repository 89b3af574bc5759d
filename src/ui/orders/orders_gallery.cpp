/*
 * Registers sample states of the order screens with the gallery, filled with fixed data instead of
 * live orders. Each entry pairs a name with a function that fills the menu directly, without its
 * controller, so selection and visibility are set by hand.
 */
#include "ui/families.h"
#include "ui/gallery/gallery.h"
#include "ui/orders/order_needs.h"
#include "ui/orders/orders_menu.h"

namespace ambervine::ui {

namespace {

// The patience values cover the three moods of a card: 0.55 is happy, 0.34 uneasy and 0.1 angry.
// The last argument matches the nine cards, so none appears to be leaving.
void FillOrders(OrdersMenu& menu) {
  menu.Fill({{1, {0.9f, "54s"}, {{"dish_nigiri_humble", "2"}, {"dish_sunomono", "1"}}},
             {2, {0.7f, "41s"}, {{"dish_nigiri_sake", "1"}}},
             {3,
              {0.55f, "33s"},
              {{"dish_maki_kappa", "2"}, {"dish_nigiri_humble", "1"}, {"dish_edamame", "1"}}},
             {4, {0.34f, "20s"}, {{"dish_nigiri_sake", "2"}, {"dish_maki_kappa", "1"}}},
             {5, {0.1f, "7s"}, {{"dish_sunomono", "1"}}},
             {6, {0.9f, "52s"}, {{"dish_maki_kappa", "1"}}},
             {7, {0.9f, "55s"}, {{"dish_edamame", "3"}}},
             {8, {1, "1m 2s"}, {{"dish_nigiri_sake", "2"}}},
             {9, {1, "1m 3s"}, {{"dish_sunomono", "1"}}}},
            9);
}

std::vector<NeededItemModel> Needs() {
  return {{"RICE", "Rice", "rice", 14, 9},
          {"CUCUMBER", "Cucumber", "cucumber", 3, 4},
          {"SALMON", "Salmon", "salmon", 2, 5},
          {"AVOCADO", "Avocado", "avocado", 6, 2},
          {"EDAMAME", "Edamame", "soya", 0, 2}};
}

}  // namespace

void AddOrderScreens(Gallery& gallery) {
  gallery.Add<OrdersMenu>("orders", FillOrders);
  // Without cards the note takes the place of the list, and both buttons are disabled.
  gallery.Add<OrdersMenu>("no-orders", [](OrdersMenu& menu) { menu.Fill({}, 0); });
  gallery.Add<OrderNeeds>("order-needs", [](OrderNeeds& menu) {
    menu.Fill(eOrderIngredientsPopupType::INGREDIENTS, Needs());
    // Salmon, by its place in Needs(). It has to follow Fill, which clears the selection.
    menu.items[2].SetSelected(true);
  });
  gallery.Add<NeededMenu>("needed-item", [](NeededMenu& menu) {
    menu.item.Fill(Needs()[2]);
    menu.item.SetShown(true);
    menu.item.offset = {120, 480};
  });
  gallery.Add<NeededMenu>("needed-item-no-room", [](NeededMenu& menu) {
    NeededItemModel salmon = Needs()[2];
    // Brings up the note about the full warehouse.
    salmon.hasNoRoom = true;
    menu.item.Fill(salmon);
    menu.item.SetShown(true);
    menu.item.offset = {120, 480};
  });
}

}  // namespace ambervine::ui
