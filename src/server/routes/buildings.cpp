/*
 * Answers what players do to their buildings. Each route picks an operation of the rules and hands
 * it to Operate, which builds the town from the stored records, runs the operation on it and looks
 * at the outcome that the town has noted. Only a success is stored: resources, the time of the
 * change, the building and the experience. The town itself lives no longer than the request.
 */
#include <functional>

#include "kernel/data/record_table_fields.h"
#include "rules/buildings/buildings_controller.h"
#include "rules/numbers.h"
#include "server/client_time.h"
#include "server/database.h"
#include "server/dynamic_data.h"
#include "server/game_data.h"
#include "server/resources.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

using Town = rules::BuildingsController;

// Names both the table of templates in the game data and the player's own records.
constexpr const char* kBuildings = "buildings";
constexpr const char* kChangeTimes = "changeTimes";

/// When the player last did something to each building.
Value ChangeTimes(Call& call) {
  return call.database.FindData(call.playerId, kChangeTimes);
}

/// The player's town when he did what he asks for to a building.
Town TownOf(Call& call, const std::string& id) {
  kernel::RecordTable<kernel::BuildingStaticModel> templates;
  FillFromValue(call.gameData.Table(kBuildings), templates);
  kernel::RecordTable<kernel::BuildingDynamicModel> buildings;
  FillFromValue(DynamicData(call)[kBuildings], buildings);
  Town town;
  town.SetTemplates(templates);
  town.SetData(buildings);
  town.resources = ResourcesForRules(call);
  // Each building has its own last change, so what was done to one doesn't move the time of
  // another.
  town.UpdateTime(ClientTime(call, "Time", ChangeTimes(call)[id].AsInt()));
  return town;
}

// Puts the character's whole record, with the new xp, among the changes; the caller must pass
// these on to OkWithChanges. Only xp changes here, not the level. Without points or without a main
// character, nothing is added.
void AddExperience(Call& call, int points, Value& changes) {
  constexpr const char* mainCharacter = "MAIN_PLAYER";
  Value character = DynamicData(call)["characters"][mainCharacter];
  if (points == 0 || character.IsNone()) return;
  character.Set("xp", rules::Limited(character["xp"].AsInt() + points));
  SetRecord(changes, "characters", mainCharacter, std::move(character));
}

/// Lets the rules do something to a building, and keeps what has come of it.
Value Operate(Call& call, const std::string& id, const std::function<void(Town&)>& operation) {
  Town town = TownOf(call, id);
  operation(town);
  // Every operation must leave its outcome in the town, as it is read here without a check. After
  // several steps, the outcome noted last decides.
  const rules::BuildingOperationRecord& done = *town.lastOperation;
  // Must come before anything is stored. The town is a copy, so a refused operation leaves no
  // trace even if it has changed some of it.
  if (!done.success) return Refuse(done.errorCode);
  StoreResources(call, town.resources);
  Value times = ChangeTimes(call);
  // TownOf hands this time to ClientTime at the next operation on the same building.
  times.Set(id, town.time);
  call.database.StoreData(call.playerId, kChangeTimes, times);
  Value changes = Value::Object();
  // Null when the operation has left no building with this id; then its stored record has to go as
  // well.
  if (const kernel::BuildingDynamicModel* building = town.GetData(id)) {
    SetRecord(changes, kBuildings, id, ToValue(*building));
  } else {
    RemoveRecord(call, kBuildings, id);
  }
  AddExperience(call, done.xp, changes);
  Value reply = OkWithChanges(call, std::move(changes));
  reply.Set("buildingId", id);
  return reply;
}

std::string IdOf(const Call& call) {
  return call.data["Id"].AsText();
}

/// Buildings only rise by one level.
int NextLevel(const Town& town, const std::string& id) {
  // A building of level 3 gives 4. An unknown id gives 0, and the rules are still asked, so that
  // there is an outcome to answer with.
  const kernel::BuildingDynamicModel* building = town.GetData(id);
  return building ? building->level + 1 : 0;
}

// Constructions

using Creation = bool (Town::*)(const std::string&, const std::string&, bool);

// Shared by the slow and the instant way, which differ only in the method of the town that is
// passed in.
Value Create(Call& call, const std::string& id, const std::string& templateId, Creation create) {
  // For the rules, anything may stand where the main building does.
  if (id == Town().main_building_id && templateId != id) return Refuse(ErrorCodes::BadParameters);
  return Operate(call, id, [&](Town& town) { (town.*create)(id, templateId, true); });
}

Value CreateMainBuilding(Call& call) {
  // The id also serves as the template, which is the one pairing that Create lets through for the
  // main building.
  std::string id = Town().main_building_id;
  return Create(call, id, id, &Town::Create);
}

Value CreateBuilding(Call& call) {
  return Create(call, IdOf(call), call.data["templateId"].AsText(), &Town::Create);
}

Value CreateInstantly(Call& call) {
  return Create(call, IdOf(call), call.data["templateId"].AsText(), &Town::CreateInstantly);
}

Value LevelUp(Call& call) {
  std::string id = IdOf(call);
  // The level is read from the town inside the operation, not taken from the client.
  return Operate(call, id, [&](Town& town) { town.Build(id, NextLevel(town, id)); });
}

Value LevelUpInstantly(Call& call) {
  std::string id = IdOf(call);
  return Operate(call, id, [&](Town& town) { town.BuildInstantly(id, NextLevel(town, id)); });
}

Value CancelLevelUp(Call& call) {
  std::string id = IdOf(call);
  return Operate(call, id, [&](Town& town) {
    // The failure is already noted in the town, and Operate refuses with it.
    if (!town.CancelBuild(id)) return;
    const rules::BuildingOperationRecord& refund = *town.lastOperation;
    for (std::size_t i = 0; i < refund.resources.size(); ++i) {
      // A resource that got nothing back isn't cut, even when the player holds more than the
      // limit.
      if (refund.amounts[i] == 0) continue;
      const std::string& resource = refund.resources[i];
      int held = town.resources.Get(resource);
      // CancelBuild has already paid the refund into the town, so the limit is applied afterwards:
      // with room for 1000 and 1200 held after the refund, 1000 stay. Operate stores the resources
      // only after this.
      town.resources.Set(resource, std::min(held, town.CalculateRefundLimit(resource)));
    }
  });
}

Value FinishLevelUp(Call& call) {
  std::string id = IdOf(call);
  return Operate(call, id, [&](Town& town) { town.FinishBuild(id); });
}

Value FinishLevelUpInstantly(Call& call) {
  std::string id = IdOf(call);
  return Operate(call, id, [&](Town& town) { town.FinishBuildInstantly(id); });
}

// Production

Value Produce(Call& call) {
  std::string id = IdOf(call);
  return Operate(call, id, [&](Town& town) { town.ProduceByKind(id); });
}

Value Collect(Call& call) {
  std::string id = IdOf(call);
  int amount = 0;
  Value reply = Operate(call, id, [&](Town& town) {
    // Brings production up to the present time first, so that what has grown since the last
    // operation is collected too.
    town.ProduceByKind(id);
    amount = town.CollectResources(id);
  });
  // Operate returns only the reply, so the amount comes out through the captured variable. The
  // field is set on a refusal as well.
  reply.Set("productionValue", amount);
  return reply;
}

Value Boost(Call& call) {
  std::string id = IdOf(call);
  return Operate(call, id, [&](Town& town) {
    town.UpdateBoostState(id);  // nobody tells the server when the last one is over
    town.BoostProduction(id);
  });
}

}  // namespace

// Loads the whole town for one number, so ask once and keep the result where several are needed.
// It is the same limit that cuts the refund in CancelLevelUp.
int CapacityOf(Call& call, const std::string& id) {
  return TownOf(call, "").CalculateRefundLimit(id);
}

const AddRoutes buildingRoutes{{"BuildingService/CreateMainBuilding", CreateMainBuilding},
                               {"BuildingService/Create", CreateBuilding},
                               {"BuildingService/CreateInstantly", CreateInstantly},
                               {"BuildingService/LevelUp", LevelUp},
                               {"BuildingService/LevelUpInstantly", LevelUpInstantly},
                               {"BuildingService/CancelLevelUp", CancelLevelUp},
                               {"BuildingService/FinishLevelUp", FinishLevelUp},
                               {"BuildingService/FinishLevelUpInstantly", FinishLevelUpInstantly},
                               {"BuildingService/Produce", Produce},
                               {"BuildingService/Collect", Collect},
                               {"BuildingService/Boost", Boost}};

}  // namespace ambervine::server
