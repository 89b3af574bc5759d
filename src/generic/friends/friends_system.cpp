/*
 * Turns each action on friends into one request to the server. The public methods differ only in
 * the call type and its parameters; Ask sends them all and narrows the typed reply to a plain
 * success or an error code. No friend list is changed here, neither before sending nor on a reply.
 */
#include "generic/friends/friends_system.h"

#include "generic/friends/friend_calls.h"
#include "kernel/server/call_factory.h"

namespace ambervine::generic {

// T cannot be deduced from a lambda, so callers name it. The call-backs are moved into the
// wrappers, which own them until the reply comes.
template <class T>
void FriendsSystem::Ask(const std::function<void(T&)>& fill, OnSuccess onSuccess, OnFail onFail) {
  _calls.Send<T>(
      fill,
      [onSuccess = std::move(onSuccess)](T&) {
        if (onSuccess) onSuccess();
      },
      [onFail = std::move(onFail)](const kernel::CallBase& failed) {
        if (onFail) onFail(failed.errorCode);
      });
}

void FriendsSystem::InviteFriend(const std::string& fullNick, OnSuccess onSuccess, OnFail onFail) {
  // The nick is captured by reference, so the filler has to run before this method returns. The
  // same holds for the other requests with parameters.
  Ask<friends::CallInvite>([&](auto& call) { call.FullNick(fullNick); }, std::move(onSuccess),
                           std::move(onFail));
}

void FriendsSystem::AcceptFriend(const std::string& fullNick, const std::string& messageId,
                                 OnSuccess onSuccess, OnFail onFail) {
  Ask<friends::CallAccept>(
      [&](auto& call) {
        call.FullNick(fullNick);
        call.MessageId(messageId);
      },
      std::move(onSuccess), std::move(onFail));
}

void FriendsSystem::CancelFriend(const std::string& fullNick, const std::string& messageId,
                                 OnSuccess onSuccess, OnFail onFail) {
  Ask<friends::CallCancel>(
      [&](auto& call) {
        call.FullNick(fullNick);
        call.MessageId(messageId);
      },
      std::move(onSuccess), std::move(onFail));
}

void FriendsSystem::DeleteFriends(const std::vector<std::string>& friendsFullNicks,
                                  OnSuccess onSuccess, OnFail onFail) {
  Ask<friends::CallRemove>([&](auto& call) { call.FriendsNicks(friendsFullNicks); },
                           std::move(onSuccess), std::move(onFail));
}

void FriendsSystem::RefreshFriends(OnSuccess onSuccess, OnFail onFail) {
  // This request has no parameters to add, hence no filler.
  Ask<friends::CallRefresh>(nullptr, std::move(onSuccess), std::move(onFail));
}

void FriendsSystem::SendGift(const std::string& fullNick, OnSuccess onSuccess, OnFail onFail) {
  Ask<friends::CallSendGift>([&](auto& call) { call.FullNick(fullNick); }, std::move(onSuccess),
                             std::move(onFail));
}

void DIFriendSystemInstaller::InstallBindings(Container& container) const {
  // The chat calls are bound here too, although FriendsSystem sends none of them. FriendsCall is
  // left out because it serves only as a base.
  container.Single<FriendsSystem>();
  kernel::BindCalls<CallAddMessage, CallGetHistory, friends::CallInvite, friends::CallAccept,
                    friends::CallCancel, friends::CallRemove, friends::CallRefresh,
                    friends::CallSendGift>(container);
}

}  // namespace ambervine::generic
