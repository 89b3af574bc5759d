/*
 * Raises a token entity by one level and answers with the changed record. Both routes run the same
 * steps and differ only in whether missing tokens may be paid for with the premium resource. Each
 * refusal comes before the new record is built.
 */
#include "server/dynamic_data.h"
#include "server/game_data.h"
#include "server/resources.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

constexpr int kUnknownEntity = 2401;
constexpr int kHighestLevel = 2403;
constexpr int kTooFewTokens = 2404;

Value LevelUp(Call& call, bool isBought) {
  std::string id = call.data["staticId"].AsText();
  const Value& definition = call.gameData.Table("tokenEntities")[id];
  if (definition.IsNone()) return Refuse(kUnknownEntity);
  Value entity = DynamicData(call)["tokenEntities"][id];
  std::int64_t level = entity["level"].AsInt(), tokens = entity["tokens"].AsInt();
  const Value::List& prices = definition["level_up_tokens"].Items();
  if (level < 0 || static_cast<std::size_t>(level) >= prices.size()) {
    return Refuse(kHighestLevel);
  }
  // With a price of 50 and 30 tokens, 20 are missing; at 2 gems each that costs 40 and leaves 0
  // tokens. With 65 tokens, missing is -15, so nothing is paid and 15 stay.
  std::int64_t missing = prices[static_cast<std::size_t>(level)].AsInt() - tokens;
  if (missing > 0) {
    std::int64_t gems = missing * definition["token_to_gems"].AsInt();
    if (!isBought || !SpendResource(call, PremiumResource(call), gems)) {
      return Refuse(kTooFewTokens);
    }
  }
  entity.Set("templateId", id);
  entity.Set("level", level + 1);
  entity.Set("tokens", std::max<std::int64_t>(-missing, 0));
  Value changes;
  SetRecord(changes, "tokenEntities", id, std::move(entity));
  return OkWithChanges(call, std::move(changes));
}

}  // namespace

const AddRoutes tokenEntityRoutes{
    {"TokenEntity/LevelUp", [](Call& call) { return LevelUp(call, false); }},
    {"TokenEntity/BuyLevelUp", [](Call& call) { return LevelUp(call, true); }}};

}  // namespace ambervine::server
