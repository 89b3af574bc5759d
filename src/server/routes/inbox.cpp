/*
 * Lets the player refresh, delete and claim the messages of his inbox. Delete and Claim look the
 * message up by its id first and refuse when there is none. The handlers gather what changes in
 * one Value, which goes into the reply through OkWithChanges. A claim also removes the message, so
 * a second claim no longer finds it.
 */
#include "server/inbox.h"

#include "server/dynamic_data.h"
#include "server/prizes.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

Value RefreshInbox(Call& call) {
  Value changes;
  SetMessages(call, Messages(call), changes);
  return OkWithChanges(call, std::move(changes));
}

Value DeleteMessage(Call& call) {
  std::string id = call.data["message_id"].AsText();
  if (FindMessage(call, id).IsNone()) return Refuse(ErrorCodes::InBoxMessageNotFound);
  Value changes;
  RemoveMessage(call, id, changes);
  return OkWithChanges(call, std::move(changes));
}

Value ClaimMessage(Call& call) {
  std::string id = call.data["message_id"].AsText();
  Value message = FindMessage(call, id);
  if (message.IsNone()) return Refuse(ErrorCodes::InBoxMessageNotFound);
  Value::List prizes = message["body"]["loot"].Items();
  if (std::string gacha = message["gacha"].AsText(); !gacha.empty()) {
    for (Value& prize : DrawPrizes(call, gacha)) prizes.push_back(std::move(prize));
  }
  // Looked at only after the draw, since a message may have no loot but a gacha. A message refused
  // here stays in the inbox.
  if (prizes.empty()) return Refuse(ErrorCodes::InBoxMessageHasNoRewards);
  Value changes;
  GivePrizes(call, prizes, changes);
  RemoveMessage(call, id, changes);
  Value reply = OkWithChanges(call, std::move(changes));
  reply.Set("prizes", std::move(prizes));
  return reply;
}

}  // namespace

const AddRoutes inboxRoutes{{"InBox/Refresh", RefreshInbox},
                            {"InBox/Delete", DeleteMessage},
                            {"InBox/Claim", ClaimMessage}};

}  // namespace ambervine::server
