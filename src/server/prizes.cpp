/*
 * Draws prizes from lotteries and gives them to the player. DrawPrizes only picks and changes no
 * records; GivePrizes hands resources to GiveResource at once, but collects fragments in
 * `changes`, which the caller must store.
 */
#include "server/prizes.h"

#include <stdexcept>

#include "engine/records/json.h"
#include "rules/gacha/gacha_controller.h"
#include "server/dynamic_data.h"
#include "server/game_data.h"
#include "server/resources.h"
#include "server/routes.h"

namespace ambervine::server {

Value::List DrawPrizes(const Call& call, const std::string& gacha) {
  rules::GachaDefinition definition;
  FillFromValue(call.gameData.ServerTable("gachas"), definition);
  if (!definition.gachas.contains(gacha)) throw std::runtime_error("There is no lottery " + gacha);
  rules::GachaController lotteries(
      call.random);  // a new one each time, since it uses up its prizes
  lotteries.SetDefinition(definition);
  Value::List prizes;
  for (const rules::PrizeResult& prize : lotteries.Draw(gacha)) prizes.push_back(ToValue(prize));
  return prizes;
}

/// Another fragment of a person, who may be new to the player.
static void GiveFragments(Call& call, const std::string& id, std::int64_t count, Value& changes) {
  // Looks in `changes` first, as an earlier prize may have altered this person without being
  // stored yet. With 5 fragments stored, prizes of 3 and 2 give 8 and then 10; read from the
  // database, the second would give 7.
  Value person = changes["characters"][id];
  if (person.IsNone()) person = DynamicData(call)["characters"][id];
  if (person.IsNone()) {
    person.Set("id", id);
    person.Set("templateId", id);
  }
  person.Set("fragments", person["fragments"].AsInt() + count);
  SetRecord(changes, "characters", id, std::move(person));
}

void GivePrizes(Call& call, const Value::List& prizes, Value& changes) {
  for (const Value& prize : prizes) {
    // For both types "json" holds the id and "value" the amount.
    std::string type = prize["type"].AsText(), id = prize["json"].AsText();
    std::int64_t amount = prize["value"].AsInt();
    if (type == "RESOURCES" && !call.gameData.Table("resources")[id].IsNone()) {
      GiveResource(call, id, amount);
    } else if (type == "CHARACTERS" && !call.gameData.Table("characters")[id].IsNone()) {
      GiveFragments(call, id, amount, changes);
    } else {
      // Reached by unknown types and by ids that the game's tables don't have.
      throw std::runtime_error("Nobody can win " + type + " " + id);
    }
  }
}

}  // namespace ambervine::server
