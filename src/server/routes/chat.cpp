/*
 * Keeps the latest messages of each chat channel and hands them out, oldest first. The channel's
 * name stands where other data has the player's id, so all players who name a channel share its
 * list.
 */
#include <algorithm>

#include "server/database.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

constexpr const char* kChat = "chat";  // by channel
constexpr std::size_t kMostMessages = 50;
constexpr std::size_t kLongestText = 1000;  // bytes

Value AddMessage(Call& call) {
  std::string channel = call.data["channel"].AsText(), message = call.data["message"].AsText();
  // The longer of the two decides, so channel and message each have the full limit.
  if (channel.empty() || message.empty() ||
      std::max(channel.size(), message.size()) > kLongestText) {
    return Refuse(ErrorCodes::BadParameters);
  }
  Value::List messages = call.database.FindData(channel, kChat).Items();
  messages.push_back(std::move(message));
  // Each call adds one message, so dropping one is enough: the 51st pushes out the first.
  if (messages.size() > kMostMessages) messages.erase(messages.begin());
  call.database.StoreData(channel, kChat, messages);
  return Ok();
}

Value GetHistory(Call& call) {
  Value reply = Ok();
  reply.Set("chat_history", call.database.FindData(call.data["channel"].AsText(), kChat).Items());
  return reply;
}

}  // namespace

const AddRoutes chatRoutes{{"ChatService/AddMessage", AddMessage},
                           {"ChatService/GetHistory", GetHistory}};

}  // namespace ambervine::server
