/*
 * Lists the record fields of the chat and friend requests and builds the one parameter among them
 * that is a list.
 */
#include "generic/friends/friend_calls.h"

#include "engine/records/injected_fields.h"

namespace ambervine::generic {

DERIVED_RECORD_FIELDS(CallAddMessage, kernel::SessionCall)
DERIVED_RECORD_FIELDS(CallGetHistory, kernel::SessionCall, chat_history)

namespace friends {

DERIVED_RECORD_FIELDS(CallInvite, kernel::SessionCall)
DERIVED_RECORD_FIELDS(FriendsCall, kernel::SessionCall, player, dynamicData)
DERIVED_RECORD_FIELDS(CallAccept, FriendsCall)
DERIVED_RECORD_FIELDS(CallCancel, FriendsCall)
DERIVED_RECORD_FIELDS(CallRemove, FriendsCall)
DERIVED_RECORD_FIELDS(CallRefresh, FriendsCall)
DERIVED_RECORD_FIELDS(CallSendGift, FriendsCall)

void CallRemove::FriendsNicks(const std::vector<std::string>& nicks) {
  // The server expects lists among the parameters with the name of their type.
  Value list;
  // For the nicks "a" and "b" the parameter is an object with "string[]" under $type and both
  // nicks under $values. An empty vector still sends the parameter, with no values in it.
  list.Set("$type", "string[]");
  list.Set("$values", Value::List(nicks.begin(), nicks.end()));
  AddParameter("nicks", list);
}

}  // namespace friends

}  // namespace ambervine::generic
