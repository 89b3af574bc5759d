/*
 * Shows a card for each waiting order, with the guest's patience and dishes. The controller holds
 * the cards apart from the service's orders, so that one can linger briefly after its order is
 * taken, served or canceled. Events only add cards or start that delay; the tick removes cards,
 * updates patience and fills the menu again.
 */
#include "ui/orders/orders_menu.h"

#include <algorithm>

#include "core/formatting/number_formatting.h"
#include "engine/texts/texts.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/other_screens.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

namespace {

constexpr float kSecondsToLeave = 0.25f;

struct Mood {
  float leastPatience;
  const char* face;
  const char* look;
};
// Sorted from the highest threshold down, because the first match wins: 0.34 misses 0.4 but
// reaches 0.15, which is uneasy.
constexpr Mood kMoods[] = {{0.4f, "happy", "PatienceHappy"},
                           {0.15f, "uneasy", "PatienceUneasy"},
                           {0, "angry", "PatienceAngry"}};

}  // namespace

void Dish::Fill(const OrderedDishModel& model) {
  icon.picture = model.icon;
  amount.text = model.amount;
}

void OrderCard::Fill(const WaitingOrderModel& model) {
  // The search stops short of the last mood, which is thus the result when nothing matches, even
  // for a value below 0.
  const Mood* now = std::find_if(std::begin(kMoods), std::end(kMoods) - 1, [&](const Mood& each) {
    return model.patience.left >= each.leastPatience;
  });
  mood.picture = now->face;
  patience.Wear(now->look);
  patience.value = model.patience.left;
  patience.caption.text = model.patience.time;
  dishes.Fill(model.dishes);
}

OrdersMenu::OrdersMenu() {
  _showHeader = _showHeaderWater = _showHeaderEnergy = _showHeaderWarehouse = true;
}

void OrdersMenu::Fill(const std::vector<WaitingOrderModel>& cards, int waiting) {
  auto text = [this](const char* key) { return _texts->Get(key, "UI"); };
  title.text = text("UI_ORDERS");
  // Counts orders, not cards: with three waiting and one card leaving, there are four cards and
  // the count says 3.
  count.text = core::IntExtensions::ToDotSeparated(waiting, "N0");
  count.state = waiting > 0 ? State::None : State::Disabled;
  scroll.SetShown(!cards.empty());
  orders.Fill(cards);
  none.SetShown(cards.empty());
  none.Set("tea", text("UI_NO_ORDERS"));
  ingredients.Set("basket", text("UI_ORDERS_INGREDIENTS"));
  products.Set("dish_nigiri_sake", text("UI_ORDERS_PRODUCTS"));
  ingredients.state = products.state = cards.empty() ? State::Disabled : State::None;
}

// What it does

void OrdersMenuController::InitializeInternal() {
  // The main menu has to exist by now.
  _uiSystem->MainMenu()->SetOpener("orders", [this] { ShowMenu(); });
  _uiSystem->MainMenu()->SetBadge(
      "orders", [this] { return _orders->IsAnyCookWaiting() ? -1 : _orders->OrderCount(); });
}

Tween OrdersMenuController::ShowMenu() {
  // Cards left from the last opening go at once, and the new ones are in place before the menu
  // shows.
  _cards.clear();
  _leaving.clear();
  AddNewOrders();
  return AmbervineMenuController::ShowMenu();
}

void OrdersMenuController::SubscribeToEventsInternal() {
  Listen(menu->ingredients, [this] { _needs->ShowMenuIngredients(); });
  Listen(menu->products, [this] { _needs->ShowMenuProducts(); });
}

void OrdersMenuController::AddNewOrders() {
  auto orders = _orders->GetOrders();
  auto waiting = static_cast<int>(orders.size());
  for (WaitingOrderModel& order : orders) {
    // Orders are matched by guest, so a card that is already there keeps its place.
    bool isShown = std::any_of(_cards.begin(), _cards.end(), [&](const WaitingOrderModel& card) {
      return card.clientId == order.clientId;
    });
    if (!isShown) _cards.push_back(std::move(order));
  }
  menu->Fill(_cards, waiting);
}

void OrdersMenuController::Leave(int clientId) {
  _leaving.push_back({clientId, kSecondsToLeave});
}

/// An order that its waiter gave back waits again, which nobody tells.
void OrdersMenuController::TickInternal(float deltaTime) {
  for (Leaving& leaving : _leaving) {
    leaving.seconds -= deltaTime;
    if (leaving.seconds > 0) continue;
    // Only the cards change inside this loop; the entries that ran out are erased after it. With
    // ticks of 0.1 seconds, a card goes on the third.
    std::erase_if(_cards, [&](const auto& card) { return card.clientId == leaving.clientId; });
  }
  std::erase_if(_leaving, [](const Leaving& leaving) { return leaving.seconds <= 0; });
  for (WaitingOrderModel& card : _cards) card.patience = _orders->GetPatience(card.clientId);
  // Runs even when no order is new, because its Fill is what brings the changed patience and the
  // removed cards to the screen.
  AddNewOrders();
}

}  // namespace ambervine::ui
