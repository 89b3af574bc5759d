/*
 * Describes the chat and friend requests as types: the constructor sets the command, and the
 * methods add parameters under the names the server reads. FriendsSystem fills and sends the
 * friend requests. The commands and parameter names are agreed with the server, so they cannot be
 * changed on this side alone.
 */
#pragma once

#include <string>
#include <vector>

#include "kernel/data/game_dynamic_model.h"
#include "kernel/server/call_base.h"
#include "kernel/user/user_model.h"

namespace ambervine::generic {

// Chat

struct CallAddMessage : kernel::SessionCall {
  CallAddMessage() { command = "/ChatService/AddMessage"; }
  void channel(const std::string& name) { AddParameter("channel", name); }
  void message(const std::string& text) { AddParameter("message", text); }
};
RECORD(CallAddMessage);

struct CallGetHistory : kernel::SessionCall {
  CallGetHistory() { command = "/ChatService/GetHistory"; }
  // A record field, listed as such in the .cpp, and not a parameter of the request.
  std::vector<std::string> chat_history;
  void channel(const std::string& name) { AddParameter("channel", name); }
};
RECORD(CallGetHistory);

namespace friends {

struct CallInvite : kernel::SessionCall {
  CallInvite() { command = "Friends/Invite"; }
  void FullNick(const std::string& nick) { AddParameterOnce("nick", nick); }
};
RECORD(CallInvite);

// Shared base that gives the requests below the injected user and player records. CallInvite does
// without them and derives from SessionCall directly.
struct FriendsCall : kernel::SessionCall {
  Inject<kernel::UserModel> player;
  Inject<kernel::GameDynamicModel> dynamicData;
};
RECORD(FriendsCall);

struct CallAccept : FriendsCall {
  CallAccept() { command = "Friends/Accept"; }
  void MessageId(const std::string& id) { AddParameter("message_id", id); }
  void FullNick(const std::string& nick) { AddParameterOnce("nick", nick); }
};
RECORD(CallAccept);

struct CallCancel : FriendsCall {
  CallCancel() { command = "Friends/Cancel"; }
  void MessageId(const std::string& id) { AddParameter("message_id", id); }
  void FullNick(const std::string& nick) { AddParameterOnce("nick", nick); }
};
RECORD(CallCancel);

// The namespace friends keeps this type apart from the CallRemove for inventories, which lies
// directly in generic.
struct CallRemove : FriendsCall {
  CallRemove() { command = "Friends/Delete"; }
  void FriendsNicks(const std::vector<std::string>& nicks);
};
RECORD(CallRemove);

struct CallRefresh : FriendsCall {
  CallRefresh() { command = "Friends/Refresh"; }
};
RECORD(CallRefresh);

struct CallSendGift : FriendsCall {
  CallSendGift() { command = "Friends/SendGift"; }
  void FullNick(const std::string& nick) { AddParameterOnce("nick", nick); }
};
RECORD(CallSendGift);

}  // namespace friends

}  // namespace ambervine::generic
