#pragma once

#include <functional>
#include <string>
#include <vector>

#include "kernel/server/calls.h"

namespace ambervine {
class Container;
}

namespace ambervine::generic {

/// What the player does with his friends, whom he names by their nicks. The friends themselves are
/// `GameDynamicModel::friends`, and come with the replies.
class FriendsSystem {
 public:
  // One of the call-backs runs; either may be missing.
  using OnSuccess = std::function<void()>;
  using OnFail = std::function<void(int errorCode)>;

  /// Puts a request into the other player's inbox.
  void InviteFriend(const std::string& fullNick, OnSuccess onSuccess, OnFail onFail);
  // The message is the request.
  void AcceptFriend(const std::string& fullNick, const std::string& messageId, OnSuccess onSuccess,
                    OnFail onFail);
  void CancelFriend(const std::string& fullNick, const std::string& messageId, OnSuccess onSuccess,
                    OnFail onFail);
  void DeleteFriends(const std::vector<std::string>& friendsFullNicks, OnSuccess onSuccess,
                     OnFail onFail);
  void RefreshFriends(OnSuccess onSuccess, OnFail onFail);
  void SendGift(const std::string& fullNick, OnSuccess onSuccess, OnFail onFail);

 private:
  template <class T>
  void Ask(const std::function<void(T&)>& fill, OnSuccess onSuccess, OnFail onFail);

  kernel::Calls _calls;
};

struct DIFriendSystemInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::generic
