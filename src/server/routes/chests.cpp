/*
 * Opens the chests that a player holds, either after waiting or at once for premium currency. Each
 * route loads the named chest, checks its state with WrongWith and then its time, and only then
 * changes anything. StartOpen writes the two times that the finishing routes later compare with
 * the client's time; the other ways end in Open, which replaces the chest with its prizes.
 */
#include <string>

#include "rules/numbers.h"
#include "server/client_time.h"
#include "server/dynamic_data.h"
#include "server/game_data.h"
#include "server/prizes.h"
#include "server/resources.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

constexpr const char* kPlayerChests = "playerChests";
constexpr const char* kFreeChests = "freeChests";

/// The chest that the client names, as it is when the player acts.
struct ChestOfCall {
  // The members are initialized in the order of their declaration, and each builds on earlier
  // ones: the type needs the record, the time needs the start, and the finish needs both type and
  // time. Keep that order when adding or moving members.
  ChestOfCall(Call& call, const char* kind)
      : table(kind),
        record(DynamicData(call)[kind][call.data["id"].AsText()]),
        type(call.gameData.Table("chests")[record["templateId"].AsText()]),
        isOpening(record["isOpening"].AsBool()),
        start(record["startOpenTime"].AsInt()),
        now(ClientTime(call, "time", start)),
        finish(isOpening ? record["finishOpenTime"].AsInt() : now + type["time_to_open"].AsInt()) {}

  const char* table;
  Value record;
  // Refers into the game data and isn't a copy, unlike the record.
  const Value& type;
  bool isOpening;
  // For a chest that isn't opening, the finish is when it would be done if begun now: at 1000 with
  // a time_to_open of 3600, it is 4600.
  std::int64_t start, now, finish;  // Unix seconds
};

/// Why a chest can't be used that should be opening, or not; 0 when it can.
int WrongWith(const ChestOfCall& chest, bool shouldBeOpening) {
  // Comes first, because a missing record has no template either and would be reported as the
  // wrong fault.
  if (chest.record.IsNone()) return ErrorCodes::ChestsInvalidInstanceId;
  if (chest.type.IsNone()) return ErrorCodes::ChestsInvalidTemplateId;
  return chest.isOpening == shouldBeOpening ? 0 : ErrorCodes::ChestsInvalidState;
}

/// The chest goes, and the player has what was in it.
Value Open(Call& call, const ChestOfCall& chest) {
  Value::List prizes = DrawPrizes(call, chest.type["gacha"].AsText());
  // The record goes at once, while what the prizes change is gathered and passed to OkWithChanges.
  RemoveRecord(call, chest.table, call.data["id"].AsText());
  Value changes = Value::Object();
  GivePrizes(call, prizes, changes);
  Value reply = OkWithChanges(call, std::move(changes));
  // Moved only here, as GivePrizes still reads the list above.
  reply.Set("prizes", std::move(prizes));
  return reply;
}

Value OpenForGems(Call& call, const ChestOfCall& chest) {
  // The price is for the time that is left. A chest that would finish at 4600 costs 3600 seconds
  // when opened at 1000, but only 600 when its opening is cut short at 4000.
  int price = ResourcesForRules(call).CalculateConversionToPremium(
      "time", rules::Limited(chest.finish - chest.now));
  // Pays before the prizes are drawn, so that a player who can't pay leaves the chest as it was.
  if (!SpendResource(call, PremiumResource(call), price)) {
    return Refuse(ErrorCodes::ChestsNotEnoughResources);
  }
  return Open(call, chest);
}

Value StartOpen(Call& call) {
  ChestOfCall chest(call, kPlayerChests);
  if (int fault = WrongWith(chest, false)) return Refuse(fault);
  Value record = chest.record, changes;
  record.Set("isOpening", true);
  record.Set("startOpenTime", chest.now);
  record.Set("finishOpenTime", chest.finish);
  SetRecord(changes, chest.table, call.data["id"].AsText(), std::move(record));
  return OkWithChanges(call, std::move(changes));
}

Value OpenInstantly(Call& call) {
  ChestOfCall chest(call, kPlayerChests);
  if (int fault = WrongWith(chest, false)) return Refuse(fault);
  return OpenForGems(call, chest);
}

Value FinishOpenInstantly(Call& call) {
  ChestOfCall chest(call, kPlayerChests);
  if (int fault = WrongWith(chest, true)) return Refuse(fault);
  // Once the time is up, the chest opens for nothing by Finish, so payment is refused from then
  // on. With a finish of 4600, 4599 still costs and 4600 is free.
  bool isUnderWay = chest.start <= chest.now && chest.now < chest.finish;
  return isUnderWay ? OpenForGems(call, chest) : Refuse(ErrorCodes::ChestsInvalidTime);
}

Value Finish(Call& call, const char* kind) {
  ChestOfCall chest(call, kind);
  if (int fault = WrongWith(chest, true)) return Refuse(fault);
  return chest.now >= chest.finish ? Open(call, chest) : Refuse(ErrorCodes::ChestsInvalidTime);
}

Value FinishOpen(Call& call) {
  return Finish(call, kPlayerChests);
}

Value FinishOpenFree(Call& call) {
  // Free chests differ only in their table; they too must already be opening.
  return Finish(call, kFreeChests);
}

}  // namespace

const AddRoutes chestRoutes{{"ChestsService/StartOpen", StartOpen},
                            {"ChestsService/OpenInstantly", OpenInstantly},
                            {"ChestsService/FinishOpen", FinishOpen},
                            {"ChestsService/FinishOpenInstantly", FinishOpenInstantly},
                            {"FreeChestsService/FinishOpen", FinishOpenFree}};

}  // namespace ambervine::server
