/*
 * Repeats the answer kept for an earlier request, but with the player's record and the dynamic
 * records as they are now. The kept answer only decides which of them are told.
 */
#include "server/answers.h"

#include "kernel/user/user_calls.h"
#include "server/database.h"
#include "server/dynamic_data.h"
#include "server/routes.h"

namespace ambervine::server {

std::optional<Value> AnswerGiven(Call& call, const std::string& requestId) {
  auto answer = call.database.FindAnswer(call.playerId, requestId);
  if (!answer) return std::nullopt;
  if (!(*answer)["player"].IsNone()) answer->Set("player", PlayerRecord(call));
  const Value told = (*answer)["dynamicData"], data = DynamicData(call);
  // A copy of all that was told, so that tables skipped below go out unchanged.
  Value current = told;
  for (const auto& [table, records] : told.Members()) {
    if (data[table].IsNone()) continue;  // isn't kept there
    Value now = Value::Object();
    for (const auto& [id, record] : records.Members()) {
      // If buildings a and b were told and b is gone by now, only a is told. Records that are new
      // since then aren't added.
      if (!data[table][id].IsNone()) now.Set(id, data[table][id]);
    }
    current.Set(table, std::move(now));
  }
  if (!told.IsNone()) answer->Set("dynamicData", std::move(current));
  return answer;
}

namespace {

/// Buys nothing anew. What hasn't come by now is refused when it does.
Value FindAnswer(Call& call) {
  std::string asked = call.data["asked"].AsText();
  if (asked.empty()) return Refuse(ErrorCodes::BadParameters);
  if (auto given = AnswerGiven(call, asked)) return *given;
  Value refusal = Refuse(kernel::CallFindAnswer::NEVER_CAME);
  call.database.KeepAnswer(call.playerId, asked, refusal);
  return refusal;
}

}  // namespace

const AddRoutes answerRoutes{{"User/FindAnswer", FindAnswer}};

}  // namespace ambervine::server
