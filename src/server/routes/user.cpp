#include <algorithm>

#include "engine/texts/reading.h"
#include "rules/numbers.h"
#include "server/database.h"
#include "server/dynamic_data.h"
#include "server/friends.h"
#include "server/game_data.h"
#include "server/resources.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

// Of the routes that spend the premium resource.
constexpr int kNotEnoughResources = 20000;
constexpr int kNotAPremiumResource = 20001;

/// A number, also one that was sent as text. Negative when it is neither.
std::int64_t AmountOf(const Value& value) {
  if (!value.IsText()) return value.AsInt(-1);
  std::int64_t amount = -1;
  ReadNumber(value.AsText(), amount);
  return amount;
}

Value Echo(Call& call) {
  Value reply = Ok();
  reply.Set("message", call.data["voice"]);
  return reply;
}

Value UpdateNick(Call& call) {
  constexpr std::size_t longest = 100;  // bytes; everybody reads it in the rankings
  std::string nick = call.data["nick"].AsText();
  auto owner = call.database.FindPlayerByNick(nick);
  bool isUsed = owner && owner->id != call.playerId;
  if (nick.empty() || nick.size() > longest || isUsed) return Refuse(ErrorCodes::UsedOrInvalidNick);
  call.database.SetNick(call.playerId, nick);
  return OkWithPlayer(call);
}

Value Spend(Call& call, const std::string& resource) {
  std::int64_t amount = AmountOf(call.data["amount"]);
  if (amount < 0) return Refuse(ErrorCodes::BadParameters);
  if (!SpendResource(call, resource, amount)) return Refuse(kNotEnoughResources);
  return OkWithPlayer(call);
}

Value UsePremium(Call& call) {
  return Spend(call, PremiumResource(call));
}

Value UsePremiumName(Call& call) {
  std::string resource = call.data["currency"].AsText();
  bool isPremium = call.gameData.Table("resources")[resource]["premium"].AsBool();
  return isPremium ? Spend(call, resource) : Refuse(kNotAPremiumResource);
}

/// Buys another resource for the premium one, at the prices of the game data.
Value ConvertResource(Call& call) {
  std::string resource = call.data["resource"].AsText();
  std::int64_t amount = AmountOf(call.data["amount"]);
  rules::ResourcesWarehouse store = ResourcesForRules(call);
  const kernel::ResourceStaticModel* definition = store.GetDefinition(resource);
  if (amount < 0) return Refuse(ErrorCodes::BadParameters);
  if (!definition) return Refuse(ErrorCodes::UserUnknownResource);
  if (store.GetPremiumId().empty()) return Refuse(ErrorCodes::UserResourcePremiumNotFound);
  // By the rules, what has no prices is free. Here it isn't for sale.
  if (definition->premium_conversion_range.empty() ||
      definition->premium_conversion_value.empty()) {
    return Refuse(ErrorCodes::UserUnknownResource);
  }
  int cost = store.CalculateConversionToPremium(resource, rules::Limited(amount));
  if (!SpendResource(call, store.GetPremiumId(), cost)) return Refuse(kNotEnoughResources);
  AddResource(call, resource, amount);
  return OkWithPlayer(call);
}

/// Fills the player's stores with a resource, up to so many percent, for the premium one.
Value FillWarehouse(Call& call) {
  std::string resource = call.data["resource"].AsText();
  double percent = std::clamp(call.data["percentage"].AsDouble(100), 0.0, 100.0);
  rules::ResourcesWarehouse store = ResourcesForRules(call);
  const kernel::ResourceStaticModel* definition = store.GetDefinition(resource);
  if (!definition || definition->premium_conversion_range.empty() ||
      definition->premium_conversion_value.empty()) {
    return Refuse(ErrorCodes::UserUnknownResource);
  }
  auto full = static_cast<std::int64_t>(CapacityOf(call, resource) * percent / 100);
  std::int64_t missing = full - store.Get(resource);
  if (missing <= 0) return Refuse(ErrorCodes::UserFillAlreadyMax);
  int cost = store.CalculateConversionToPremium(resource, rules::Limited(missing));
  if (!SpendResource(call, store.GetPremiumId(), cost)) {
    return Refuse(ErrorCodes::UserFillWarehouseInsufficientPremium);
  }
  AddResource(call, resource, missing);
  return OkWithPlayer(call);
}

/// What others see of the player, and where messages reach his device.
Value Keep(Call& call, const char* name, std::initializer_list<const char*> parameters) {
  constexpr std::size_t longest = 1000;  // bytes
  Value kept;
  for (const char* parameter : parameters) {
    std::string text = call.data[parameter].AsText();
    if (text.size() > longest) return Refuse(ErrorCodes::BadParameters);
    kept.Set(parameter, std::move(text));
  }
  call.database.StoreData(call.playerId, name, kept);
  return OkWithPlayer(call);
}

Value ChangeAvatar(Call& call) {
  return Keep(call, kProfile, {"avatar"});
}

Value UpdateToken(Call& call) {
  return Keep(call, "device", {"platform", "token", "language"});
}

/// How far the player has come in something that the game names, such as a tutorial.
Value SetProgress(Call& call) {
  std::string id = call.data["chapter"].AsText();
  std::int64_t level = AmountOf(call.data["current_level"]);
  if (id.empty() || level < 0 || level != rules::Limited(level)) {
    return Refuse(ErrorCodes::BadParameters);
  }
  Value record, changes;
  record.Set("id", id);
  record.Set("currentLevel", level);
  SetRecord(changes, "progress", id, std::move(record));
  return OkWithChanges(call, std::move(changes));
}

}  // namespace

const AddRoutes userRoutes{{"echo", Echo, false},
                           {"User/UpdateNick", UpdateNick},
                           {"User/ChangeAvatar", ChangeAvatar},
                           {"User/UpdateToken", UpdateToken},
                           {"User/FillWarehouse", FillWarehouse},
                           {"Progress/Set", SetProgress},
                           {"User/UsePremium", UsePremium},
                           {"User/UsePremiumName", UsePremiumName},
                           {"User/ConvertResource", ConvertResource}};

}  // namespace ambervine::server
