/*
 * Sends the inbox requests and reads the player's current messages. The requests change nothing
 * locally: a claimed or deleted message can still be read until the inbox itself is replaced. The
 * queries allow for a missing inbox and then give an empty list, zero or null.
 */
#include "generic/inbox/core_inbox_system.h"

#include <algorithm>

#include "engine/base/log.h"
#include "generic/model/model.h"
#include "kernel/server/call_factory.h"

namespace ambervine::generic {

void CoreInBoxSystem::Refresh(OnReply<CallInBoxRefresh> onSuccess, OnFail onFail) {
  _calls.Send<CallInBoxRefresh>(nullptr, std::move(onSuccess), std::move(onFail));
}

void CoreInBoxSystem::Delete(const std::string& messageId, OnReply<CallInBoxDelete> onSuccess,
                             OnFail onFail) {
  _calls.Send<CallInBoxDelete>([&](auto& call) { call.MessageId(messageId); }, std::move(onSuccess),
                               std::move(onFail));
}

void CoreInBoxSystem::Claim(const std::string& messageId, OnReply<CallInBoxClaim> onSuccess,
                            OnFail onFail) {
  _calls.Send<CallInBoxClaim>([&](auto& call) { call.MessageId(messageId); }, std::move(onSuccess),
                              std::move(onFail));
}

std::vector<std::string> CoreInBoxSystem::GetMessagesIds() const {
  return _playerData->inbox ? KeysOf(_playerData->inbox->messages) : std::vector<std::string>();
}

std::vector<std::string> CoreInBoxSystem::GetSortedMessagesIds() const {
  std::vector<std::string> ids = GetMessagesIds();
  // With no inbox the list is empty and this does not run; otherwise the ids come from these same
  // messages, so Find has a record for each. Expirations of 30, 10 and 20 give the second, third
  // and first id, and equal ones keep their order.
  std::ranges::stable_sort(ids, {}, [this](const std::string& id) {
    return _playerData->inbox->messages.Find(id)->expiration;
  });
  return ids;
}

int CoreInBoxSystem::GetMessageCount() const {
  // Takes the inbox's own message_count, not the size of messages.
  return _playerData->inbox ? _playerData->inbox->message_count.Value() : 0;
}

const kernel::Message* CoreInBoxSystem::GetMessage(const std::string& id) const {
  // A missing inbox gives null quietly; only an unknown id is logged.
  if (!_playerData->inbox) return nullptr;
  const kernel::Message* message = _playerData->inbox->messages.Find(id);
  if (!message) {
    Log::Error("#InBox# The InBoxModel does not contains a message with key: " + id);
  }
  return message;
}

void DIInboxSystemInstaller::InstallBindings(Container& container) const {
  container.Single<CoreInBoxSystem>();
  kernel::BindCalls<CallInBoxRefresh, CallInBoxDelete, CallInBoxClaim>(container);
}

}  // namespace ambervine::generic
