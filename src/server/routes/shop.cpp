#include <string>
#include <vector>

#include "server/cards.h"
#include "server/database.h"
#include "server/dynamic_data.h"
#include "server/game_data.h"
#include "server/game_server.h"
#include "server/prizes.h"
#include "server/resources.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

// Of packs that are paid with a resource.
constexpr int kInGameNotFound = 2;
constexpr int kInGameInsufficientResources = 3;

/// Chests and packs write them alike, but for the guaranteed cards.
CardDraw DrawOf(const Value& row, const char* guaranteed) {
  CardDraw draw;
  draw.amount = row["cards_amount"].AsInt();
  for (const Value& amount : row[guaranteed].Items()) draw.guaranteed.push_back(amount.AsInt());
  for (const Value& chance : row["rarities_probability"].Items()) {
    draw.chances.push_back(chance.AsDouble());
  }
  for (const Value& type : row["token_type"].Items()) draw.types.push_back(type.AsText());
  return draw;
}

Value OkWithPrizes(Call& call, const std::vector<std::string>& tokens) {
  Value changes = Value::Object();
  Value prizes = GiveTokens(call, tokens, changes);
  Value reply = OkWithChanges(call, std::move(changes));
  reply.Set("prizes", std::move(prizes));
  return reply;
}

/// When a chest can be opened again that was opened at a time.
std::int64_t NextLaunch(const Value& spin, std::int64_t last) {
  constexpr std::int64_t day = 24 * 60 * 60;
  std::string type = spin["controller_type"].AsText();
  if (type == "daily") return (last / day + 1) * day;
  // The game counts the time in frames, which may add up to a little less.
  if (type == "periodic") return last + spin["free_every_minutes"].AsInt() * 57;
  return last;
}

/// Opens a chest.
Value LaunchSpin(Call& call) {
  constexpr const char* kLaunches = "spinLaunches";
  std::string id = call.data["spin"].AsText();
  const Value& spin = call.gameData.Table("spins")[id];
  if (spin.IsNone()) return Refuse(ErrorCodes::SpinNotFound);
  if (!spin["active"].AsBool()) return Refuse(ErrorCodes::SpinNotActive);
  if (call.now < spin["start_date"].AsInt() || call.now >= spin["end_date"].AsInt()) {
    return Refuse(ErrorCodes::SpinInvalidDate);
  }
  Value launches = call.database.FindData(call.playerId, kLaunches);
  // One in the future was opened by a clock that was ahead.
  const std::int64_t last = launches[id].AsInt();
  if (!launches[id].IsNone() && last <= call.now && call.now < NextLaunch(spin, last)) {
    return Refuse(ErrorCodes::SpinInvalidDate);
  }
  auto cards = DrawCards(call, DrawOf(spin, "guaranteed_amount_by_rarity"));
  if (cards.empty()) return Refuse(ErrorCodes::SpinsConfigurationNotFound);
  if (!SpendResource(call, spin["resource"].AsText(), spin["amount"].AsInt())) {
    return Refuse(ErrorCodes::SpinNotEnoughResources);
  }
  launches.Set(id, call.now);
  call.database.StoreData(call.playerId, kLaunches, launches);
  return OkWithPrizes(call, cards);
}

Value BuyInGame(Call& call) {
  const Value& pack = call.gameData.Table("inGames")[call.data["inGame"].AsText()];
  if (pack.IsNone()) return Refuse(kInGameNotFound);
  if (!SpendResource(call, pack["resource"].AsText(), pack["amount"].AsInt())) {
    return Refuse(kInGameInsufficientResources);
  }
  GiveResource(call, pack["result_resource"].AsText(), pack["amount_result"].AsInt());
  return OkWithPlayer(call);
}

/// What a pack for money brings.
Value GivePack(Call& call, const Value& pack) {
  for (const char* slot : {"1", "2", "3"}) {
    GiveResource(call, pack[std::string("resource") + slot].AsText(),
                 pack[std::string("amount") + slot].AsInt());
  }
  return OkWithPrizes(call, DrawCards(call, DrawOf(pack, "guaranteed_amount")));
}

/// Nothing here proves that somebody has paid.
Value BuyInApp(Call& call) {
  if (!call.options.sellsWithoutProof) return Refuse(ErrorCodes::NotImplemented);
  const Value& pack = call.gameData.Table("inApps")[call.data["inApp"].AsText()];
  return pack.IsNone() ? Refuse(ErrorCodes::InAppNotFound) : GivePack(call, pack);
}

// Sales: packs for money that the player is offered for a while, each once

/// Adds to a reply the sales of a table that are left. Without any the client has to be told so, by
/// a member of its own.
Value WithSales(Call& call, const char* table, const char* none, Value reply) {
  Value data = DynamicData(call);
  Value::Object sales = data[table].Members();
  std::erase_if(
      sales, [&](const Value::Member& sale) { return sale.value["end_time"].AsInt() <= call.now; });
  data.Set(table, sales);
  StoreDynamicData(call, data);
  reply.Set(none, sales.empty());
  Value told = reply["dynamicData"];
  told.Set(table, std::move(sales));
  reply.Set("dynamicData", std::move(told));
  return reply;
}

Value RefreshSales(Call& call) {
  return WithSales(call, "sales", "noSales", OkWithPlayer(call));
}

Value BuySale(Call& call) {
  if (!call.options.sellsWithoutProof) return Refuse(ErrorCodes::NotImplemented);
  std::string id = call.data["saleId"].AsText();
  Value sale = DynamicData(call)["sales"][id];
  if (sale.IsNone()) return Refuse(ErrorCodes::SaleNotFound);
  const Value& pack = call.gameData.Table("inApps")[sale["in_app"].AsText()];
  if (pack.IsNone()) return Refuse(ErrorCodes::InAppNotFound);
  RemoveRecord(call, "sales", id);
  return WithSales(call, "sales", "noSales", GivePack(call, pack));
}

// Incremental sales: each purchase of the same prize costs more

Value RefreshIncrementalSales(Call& call) {
  return WithSales(call, "incrementalSales", "noIncrementalSales", OkWithPlayer(call));
}

Value BuyIncrementalSale(Call& call) {
  std::string id = call.data["incrementalSaleId"].AsText();
  Value sale = DynamicData(call)["incrementalSales"][id], changes = Value::Object();
  std::int64_t bought = sale["times_purchased"].AsInt(), limit = sale["limit"].AsInt();
  if (sale.IsNone() || sale["end_time"].AsInt() <= call.now || (limit > 0 && bought >= limit)) {
    return Refuse(ErrorCodes::SaleNotFound);
  }
  std::int64_t price = sale["base_price"].AsInt() + bought * sale["by_purchase_multiplier"].AsInt();
  if (!SpendResource(call, sale["resource"].AsText(), price)) {
    return Refuse(kInGameInsufficientResources);
  }
  Value prize;
  prize.Set("type", sale["type"]);
  prize.Set("json", sale["prize"]);
  prize.Set("value", sale["amount"]);
  GivePrizes(call, {prize}, changes);
  sale.Set("times_purchased", bought + 1);
  SetRecord(changes, "incrementalSales", id, std::move(sale));
  return WithSales(call, "incrementalSales", "noIncrementalSales",
                   OkWithChanges(call, std::move(changes)));
}

}  // namespace

const AddRoutes shopRoutes{{"Spin/Launch", LaunchSpin},
                           {"Buy/InGame", BuyInGame},
                           {"Buy/InApp", BuyInApp},
                           {"IncrementalSales/Refresh", RefreshIncrementalSales},
                           {"IncrementalSales/Purchase", BuyIncrementalSale},
                           {"Sales/Refresh", RefreshSales},
                           {"Sales/Purchase", BuySale}};

}  // namespace ambervine::server
