#include "kernel/server/requests/token_entity_calls.h"
#include "server/dynamic_data.h"
#include "server/game_data.h"
#include "server/resources.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

using kernel::CallLevelUpTokenEntity;

Value LevelUp(Call& call, bool isBought) {
  std::string id = call.data["staticId"].AsText();
  const Value& definition = call.gameData.Table("tokenEntities")[id];
  if (definition.IsNone()) return Refuse(CallLevelUpTokenEntity::ERROR_INVALID_STATIC_ID);
  Value entity = DynamicData(call)["tokenEntities"][id];
  std::int64_t level = entity["level"].AsInt(), tokens = entity["tokens"].AsInt();
  const Value::List& prices = definition["level_up_tokens"].Items();
  if (level < 0 || static_cast<std::size_t>(level) >= prices.size()) {
    return Refuse(CallLevelUpTokenEntity::ERROR_MAX_LEVEL);
  }
  std::int64_t missing = prices[static_cast<std::size_t>(level)].AsInt() - tokens;
  if (missing > 0) {
    std::int64_t gems = missing * definition["token_to_gems"].AsInt();
    if (!isBought || !SpendResource(call, PremiumResource(call), gems)) {
      return Refuse(CallLevelUpTokenEntity::ERROR_NOT_ENOUGH_RESOURCES);
    }
  }
  entity.Set("templateId", id);
  entity.Set("level", level + 1);
  entity.Set("tokens", std::max<std::int64_t>(-missing, 0));
  Value changes;
  SetRecord(changes, "tokenEntities", id, std::move(entity));
  ChangeDynamicData(call, changes);
  Value reply = OkWithPlayer(call);
  reply.Set("dynamicData", std::move(changes));
  return reply;
}

}  // namespace

void AddTokenEntityRoutes(Routes& routes) {
  routes["TokenEntity/LevelUp"] = {[](Call& call) { return LevelUp(call, false); }};
  routes["TokenEntity/BuyLevelUp"] = {[](Call& call) { return LevelUp(call, true); }};
}

}  // namespace ambervine::server
