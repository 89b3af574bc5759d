/*
 * Works out the numbers behind a client's visit and tells other systems what happens in it.
 * Bonuses from the table, the room, the converters and the attending employees are added up as
 * fractions and become the multipliers for payments and tips. The order service fixes prices when
 * an order is created and later uses them to pay, refund and tip. The emitter passes the client's
 * events on to quests, screens, sounds and waiters, and decides whether he tips. The patience
 * service looks up the parameters of the current city.
 */
#include "people/clients/clients_services.h"

#include <algorithm>
#include <limits>
#include <numeric>

#include "core/audio/sound_service.h"
#include "economy/currencies/currency_service.h"
#include "economy/economy_ports.h"
#include "economy/tips/tip_jar_effects.h"
#include "economy/tips/tip_jar_system.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/objects/scenes.h"
#include "liveops/events/rotating_events_use_cases.h"
#include "people/clients/client_controller.h"
#include "people/data/people_records.h"
#include "people/employees/employees_system.h"
#include "people/game/ambervine_people_view.h"
#include "people/orders/orders_system.h"
#include "people/waiters/waiter_controller.h"
#include "people/waiters/waiter_system.h"
#include "production/converters/converter_zone_controller.h"
#include "production/converters/converters_service.h"
#include "production/products/products_service.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/globals/globals_system.h"
#include "shell/screens/ui_ports.h"
#include "world/city/city_system.h"
#include "zones/game/zone_attributes.h"
#include "zones/room/hall.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::people {

// How fast they come and go

Vector3 ClientsDataProvider::SpawnPoint() const {
  // Searched once and then remembered. If the point is missing, the zero position is remembered as
  // well, so the error is logged once and later calls don't search again.
  if (!_spawnPoint) {
    Ref<SceneObject> point = _scenes->FindByName(SPAWN_POINT_NAME);
    if (!point) Log::Error("No client spawn point was found");
    _spawnPoint = point ? point->Position() : Vector3(0);
  }
  return *_spawnPoint;
}

float ClientsDataProvider::GetClientsMovementSpeed() const {
  // The bonus is a fraction: a speed of 2 with a bonus of 0.25 gives 2.5.
  return _globals->GetFloat("CLIENT_MOVEMENT_SPEED") *
         (1 + _bonuses->GetGlobalBonus("CLIENTS_SPEED"));
}

float ClientsDataProvider::ClientsPerMinute() const {
  constexpr const char* kKey = "CLIENT_PER_MINUTE";
  if (_globals->HasKey(kKey)) return _globals->GetFloat(kKey);
  Log::Error("#VEHICLES# could not get ClientsPerMinute, using fallback value = 10");
  return 10;
}

float ClientsDataProvider::GetConsumeOrderBaseTime() const {
  return _globals->GetFloat("CONSUME_PRODUCTS_TIME");
}

// Bonuses

float ClientsBonusesService::SumTraits(const ClientController& client, const char* effectId,
                                       const char* employeeType) const {
  float sum = 0;
  for (const AttendingEmployee& attending : client.Order->AttendingEmployees()) {
    // A null type counts every attending employee; otherwise only those of that type add their
    // trait.
    if (employeeType && attending.employeeType != employeeType) continue;
    const EmployeeController* employee = _employees->Find(attending.employeeId);
    // An employee who can't be found any more adds nothing.
    if (employee) sum += employee->EmployeeModel().GetTraitValue(effectId);
  }
  return sum;
}

// Counts each line of the order once, whatever its amount: five pieces of one product add their
// converter's attribute a single time. Two products from the same converter add it twice. Without
// an order the sum is 0.
float ClientsBonusesService::SumConverterAttributes(const ClientController& client,
                                                    const char* attributeId) const {
  const ClientOrder* order = client.Order->ClientOrder();
  if (!order) return 0;
  float sum = 0;
  for (const ClientOrderProduct& product : order->Products()) {
    const auto* converter = _converters->GetConverterForItemId(product.id);
    if (converter) sum += converter->Attributes->GetAttributePlusBonus(attributeId);
  }
  return sum;
}

// The parts are added, not multiplied with each other: 0.25 from the table and 0.5 from traits
// give 1.75. A client without a table still gets the traits.
float ClientsBonusesService::GetPayMultiplier(const ClientController& client) const {
  const auto& table = client.Blackboard.Table;
  return 1 + (table ? table->Attributes->GetAttributePlusBonus("PRODUCE_MONEY") : 0) +
         SumTraits(client, "MODIFY_PRODUCE_MONEY");
}

// The average over the built tables, with no regard to employees: tables with 0.1 and 0.3 give
// 1.2. The early return for no tables also avoids a division by zero.
float ClientsBonusesService::GetUsualPayMultiplier() const {
  const auto tables = _zones->FindBuiltZones<zones::TableZoneController>();
  if (tables.empty()) return 1;
  float sum = 0;
  for (const auto* table : tables) sum += table->Attributes->GetAttributePlusBonus("PRODUCE_MONEY");
  return 1 + sum / static_cast<float>(tables.size());
}

// Takes the attribute from the zone that contains his table, as a base value without bonuses. It
// is 0 if he has no table or if the parent is of another type.
float ClientsBonusesService::GetRoomBonus(const ClientController& client, const char* attributeId) {
  const auto& table = client.Blackboard.Table;
  const auto* room =
      table ? dynamic_cast<const zones::AmbervineZoneController*>(table->Hierarchy->ParentZone())
            : nullptr;
  return room ? static_cast<float>(room->Attributes->GetBaseAttributeValue(attributeId)) : 0;
}

float ClientsBonusesService::GetTipAmountMultiplier(const ClientController& client) const {
  const auto& table = client.Blackboard.Table;
  return 1 + (table ? table->GetTipBonus() : 0) + SumTraits(client, "MODIFY_TIPS") +
         SumConverterAttributes(client, "TIPS_PRICE") + GetRoomBonus(client, "TIPS_PRICE");
}

// Unlike the multipliers above, this has no 1 in it: without any bonus it is 0.
float ClientsBonusesService::GetPatienceBonus(const ClientController& client) const {
  const auto& table = client.Blackboard.Table;
  return SumConverterAttributes(client, "PATIENCE_AMOUNT") +
         (table ? table->Attributes->GetAttributePlusBonus("PATIENCE_AMOUNT") : 0) +
         GetRoomBonus(client, "PATIENCE_AMOUNT");
}

float ClientsBonusesService::GetAttendingEmployeesPatienceBonus(
    const ClientController& client) const {
  // Baristas are left out, although their traits count for payments and tips.
  return SumTraits(client, "MODIFY_PATIENCE", "WAITER");
}

// Orders and money

std::optional<ClientOrder> ClientsOrderService::CreateOrder(ClientController& client) {
  // Turns the stored order into one that carries all that is needed later. Unknown items and
  // amounts below 1 are dropped, so the result can be an order without products; nullopt means
  // that no order was made at all.
  const OrderModel* order = _orders->CreateNewOrder(client.Id());
  if (!order) return std::nullopt;
  std::vector<ClientOrderProduct> products;
  for (const OrderItemModel& line : order->Items) {
    const auto* item = _products->GetItem(line.Id);
    if (!item || line.Amount < 1) continue;
    const auto* recipe = _products->GetAvailableRecipeForItem(line.Id);
    products.push_back({.id = item->Id,
                        .amount = line.Amount,
                        .costPerItem = _products->GetItemPrice(item->Id),
                        .eventPoints = recipe ? recipe->EventPoints : 0,
                        .patienceBaseTime = item->PatienceBaseTime,
                        .consumeBaseTime = item->ConsumeBaseTime});
  }
  return ClientOrder(products);
}

namespace {

double PriceOf(const ClientOrder& order) {
  const auto& products = order.Products();
  // The 0.0 makes the sum a double; a plain 0 would cut the fraction after every product.
  return std::accumulate(products.begin(), products.end(), 0.0, [](double sum, const auto& each) {
    return sum + each.costPerItem * each.amount;
  });
}

// The amount is clamped before the cast, because converting a double that doesn't fit into an int
// is undefined. The fraction is cut off: 12.9 gives 12, and a negative amount gives 0.
int ToWholeNumber(double amount) {
  return static_cast<int>(
      std::clamp<double>(amount, 0, static_cast<double>(std::numeric_limits<int>::max())));
}

}  // namespace

// The exact amount is credited, while the effect and the quests get whole numbers. Two pieces at
// 10.5 with a multiplier of 1.25 add 26.25 to the money and show 26.
void ClientsOrderService::Pay(ClientController& client, const ClientOrder& order) {
  for (const ClientOrderProduct& product : order.Products()) {
    _quests->AddQuestStatisticValue("SALES_ANY", product.amount);
    _quests->AddQuestStatisticValue("SALES_" + product.id, product.amount);
  }
  const double amount = PriceOf(order) * static_cast<double>(_bonuses->GetPayMultiplier(client));
  const int shown = ToWholeNumber(amount);
  _currencies->MoneyController().AddAmount(amount);
  client.PlayMoneyFx(shown);
  _quests->AddQuestStatisticValue("MONEY_ROOM", shown);
  _quests->AddQuestStatisticValue("MONEY_ANY", shown);
}

// The multiplier is worked out anew, so it matches the payment only while his table and attending
// employees are the same. It has to run before the clean-up takes his table away.
void ClientsOrderService::Refund(ClientController& client, const ClientOrder& products) {
  _currencies->MoneyController().SpendAmount(
      PriceOf(products) * static_cast<double>(_bonuses->GetPayMultiplier(client)));
}

// The tip grows with the pay multiplier, too. A price of 20 with multipliers of 1.5 and 1.5 and a
// TIP_PERCENTAGE of 0.1 gives 4.5: the global is used as a fraction, not divided by 100.
double ClientsOrderService::CalculateTip(const ClientController& client,
                                         const ClientOrder& order) const {
  return PriceOf(order) *
         static_cast<double>(_bonuses->GetPayMultiplier(client) *
                             _bonuses->GetTipAmountMultiplier(client)) *
         static_cast<double>(_globals->GetFloat("TIP_PERCENTAGE"));
}

// First half of a tip: the jar is told what to expect, and LeaveTip lands the same amount later.
// Without a jar both do nothing.
void ClientsOrderService::PromiseTip(double amount) {
  if (economy::ITipJarController* jar = _tipJars->GetTipJar(ROOM_TIP_JAR_ID)) jar->Expect(amount);
}

void ClientsOrderService::LeaveTip(double amount) {
  if (economy::ITipJarController* jar = _tipJars->GetTipJar(ROOM_TIP_JAR_ID)) jar->Land(amount);
}

void ClientsOrderService::CompleteOrder(const ClientController& client) {
  // One product that wasn't served is enough to cancel the whole order instead of completing it.
  if (client.Order->HasPendingProducts()) {
    _orders->CancelClientOrder(client.Id());
  } else {
    _orders->CompleteClientOrder(client.Id());
  }
}

// What others hear

void ClientsEventsEmitter::PlaySound(const char* clipName) {
  if (_sounds) _sounds->PlaySound(clipName);
}

void ClientsEventsEmitter::OnClientHasMadeOrder(ClientController& client) {
  const ClientOrder* order = client.Order->ClientOrder();
  if (!order) {
    return Log::Error("client with id = " + std::to_string(client.Id()) + " has no order!");
  }
  _screens->OnOrderCreated(client.Id());
  PlaySound("order_placed");
  // Comes after the screen and the sound, so outside an event city only the event points are left
  // out.
  if (!_rotatingEvents->IsValidEventCity()) return;
  const auto& products = order->Products();
  _rotatingEvents->AddBaseEventPoints(
      std::accumulate(products.begin(), products.end(), 0,
                      [](int sum, const auto& product) { return sum + product.eventPoints; }));
}

void ClientsEventsEmitter::OnClientSitDown(ClientController&) {
  // All hired waiters are woken, not just one; which of them comes isn't decided here.
  for (WaiterController* waiter : _waiters->HiredWaiters()) waiter->SendEvent("EXIT_IDLE");
}

void ClientsEventsEmitter::OnClientServedOnTable(ClientController& client) {
  _quests->AddQuestStatisticValue("CLIENTS_SERVED_ON_TABLE", 1);
  _screens->OnOrderServed(client.Id());
  PlaySound("order_served");
}

void ClientsEventsEmitter::OnClientOrderCanceled(ClientController& client) {
  _screens->OnOrderCanceled(client.Id());
  PlaySound("customer_angry");
}

void ClientsEventsEmitter::OnClientAttendedInHall(ClientController&) {
  _quests->AddQuestStatisticValue("CLIENTS_SERVED_ON_COUNTER", 1);
}

// His remaining patience is the base of the chance, and each product adds its own bonus: 0.5 with
// bonuses of 0.2 and 0.1 gives 0.8. The order is used untested, so the caller must have checked
// it.
bool ClientsEventsEmitter::WantsToTip(const ClientController& client) const {
  float chance = client.Patience->GetCurrentPatiencePercentage();
  for (const ClientOrderProduct& product : client.Order->ClientOrder()->Products()) {
    chance += _products->GetItemTipBonus(product.id);
  }
  return _random->Value() <= chance;
}

// Must be called while he still has his order, since the tip is worked out from it. Only happy
// clients count here at all.
void ClientsEventsEmitter::OnClientConsumedProducts(ClientController& client) {
  const ClientOrder* order = client.Order->ClientOrder();
  if (!order || !client.Patience->IsHappy()) return;
  _quests->AddQuestStatisticValue("CLIENTS_SATISFACTION_HAPPY", 1);
  PlaySound("customer_happy");
  const AmbervinePeopleView* view = client.AmbervineView();
  // The tip effect needs a place to start from, so without a view there is no tip, though the
  // happy client has been counted by then.
  if (!view || !WantsToTip(client)) return;
  const double tip = _orderService->CalculateTip(client, *order);
  _quests->AddQuestStatisticValue("TIPS", static_cast<float>(tip));
  // Promised before the effect starts, so that the jar knows of the amount before it can land.
  _orderService->PromiseTip(tip);
  client.PlayTipFx(ToWholeNumber(tip));
  _tipEffects->ShowTipEffect(view->AlertsPivot()->Position(),
                             [this, tip] { _orderService->LeaveTip(tip); });
}

// Patience

const PatienceParametersGameStaticModel* PatienceService::GetParametersForCurrentCity() const {
  const world::City* city = _cities->CurrentLoadedCity();
  const std::string cityId = city ? city->staticModel.id : "";
  const auto& all = *_parameters;
  for (const auto& [id, parameters] : all) {
    // The entries are searched by their city id, not by their key in the table.
    if (parameters->cityId == cityId) return parameters.get();
  }
  Log::Error("could not find parameters for city with id = " + cityId + ", returning first entry");
  // Null only if there are no parameters at all; otherwise an unknown city gets those of the first
  // entry.
  return all.begin() == all.end() ? nullptr : all.begin()->second.get();
}

// An unknown id is logged and gives null, which the caller has to expect.
const SatisfactionEventGameStaticModel* PatienceService::GetEvent(const std::string& id) const {
  const SatisfactionEventGameStaticModel* event = _events->Get(id);
  if (!event) Log::Error("could not find event with id = " + id);
  return event;
}

}  // namespace ambervine::people
