/*
 * Keeps a player's messages in his table "inbox", where all of them together are the one record
 * "messages". A change therefore reads those still valid, edits the set and writes it whole.
 * SetMessages and RemoveMessage only fill `changes`, which the caller must store, as SendMessage
 * does. Since merging replaces a record whole, a message left out of the set is gone.
 */
#include "server/inbox.h"

#include <algorithm>

#include "server/database.h"
#include "server/dynamic_data.h"
#include "server/routes.h"

namespace ambervine::server {

Value::Object Messages(Call& call) {
  Value::Object messages = DynamicData(call)["inbox"]["messages"].Members();
  std::erase_if(messages, [&](const Value::Member& message) {
    // Leaves out expired ones from this copy only; they leave the database when the set is next
    // stored.
    return message.value["expiration"].AsInt() <= call.now;
  });
  return messages;
}

Value FindMessage(Call& call, const std::string& id) {
  return Value(Messages(call))[id];
}

void SetMessages(Call& call, Value::Object messages, Value& changes) {
  Value inbox;
  inbox.Set("last_refresh", call.now);
  // Must be counted before the next line moves the messages away.
  inbox.Set("message_count", messages.size());
  inbox.Set("messages", std::move(messages));
  changes.Set("inbox", std::move(inbox));
}

void RemoveMessage(Call& call, const std::string& id, Value& changes) {
  Value::Object messages = Messages(call);
  std::erase_if(messages, [&](const Value::Member& message) { return message.name == id; });
  SetMessages(call, std::move(messages), changes);
}

Value NewMessage(Call& call, const std::string& id, const std::string& type,
                 const std::string& text) {
  constexpr int kMonth = 30 * 86400;
  auto translated = [](const std::string& key) {
    Value title;
    title.Set("translate", true);
    title.Set("key", key);
    return title;
  };
  auto sender = call.database.FindPlayer(call.playerId);
  Value body, message;
  body.Set("text", translated(text + "_BODY"));
  message.Set("id", id);
  message.Set("from", sender ? sender->nick : "");
  message.Set("type", type);
  message.Set("title", translated(text));
  message.Set("expiration", call.now + kMonth);
  message.Set("body", std::move(body));
  return message;
}

void SendMessage(Call& call, const std::string& playerId, Value message) {
  // With the receiver's id in the Call, the same helpers read and store his records instead of the
  // sender's.
  Call his = call;
  his.playerId = playerId;
  Value messages = Messages(his), changes;
  // A message with an id that he already has replaces the old one.
  messages.Set(message["id"].AsText(), message);
  SetMessages(his, messages.Members(), changes);
  ChangeDynamicData(his, changes);
}

}  // namespace ambervine::server
