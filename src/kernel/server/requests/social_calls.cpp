/*
 * Lists the record fields of the chat and friends requests and packs the nicks of CallRemove into
 * one parameter.
 */
#include "kernel/server/requests/social_calls.h"

#include "engine/records/injected_fields.h"

namespace ambervine::kernel {

DERIVED_RECORD_FIELDS(CallAddMessage, SessionCall)
DERIVED_RECORD_FIELDS(CallGetHistory, SessionCall, chat_history)

namespace friends {

DERIVED_RECORD_FIELDS(CallInvite, SessionCall)
DERIVED_RECORD_FIELDS(FriendsCall, SessionCall, player, dynamicData)
DERIVED_RECORD_FIELDS(CallAccept, FriendsCall)
DERIVED_RECORD_FIELDS(CallCancel, FriendsCall)
DERIVED_RECORD_FIELDS(CallRemove, FriendsCall)
DERIVED_RECORD_FIELDS(CallRefresh, FriendsCall)
DERIVED_RECORD_FIELDS(CallSendGift, FriendsCall)

void CallRemove::FriendsNicks(const std::vector<std::string>& nicks) {
  // The server expects lists among the parameters with the name of their type.
  Value list;
  // The nicks "a" and "b" give {"$type": "string[]", "$values": ["a", "b"]}; an empty vector still
  // sends both members, with no values in the list.
  list.Set("$type", "string[]");
  list.Set("$values", Value::List(nicks.begin(), nicks.end()));
  AddParameter("nicks", list);
}

}  // namespace friends

}  // namespace ambervine::kernel
