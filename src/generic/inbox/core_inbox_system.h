#pragma once

#include <functional>
#include <string>
#include <vector>

#include "generic/inbox/inbox_calls.h"
#include "kernel/server/calls.h"

namespace ambervine::generic {

/// The player's messages from the server. It alone changes them: a reply brings a new inbox, so
/// nobody keeps messages or listens to their number beyond it.
class CoreInBoxSystem {
 public:
  template <class T>
  using OnReply = std::function<void(T&)>;
  using OnFail = kernel::Calls::OnFail;

  // One of the call-backs runs; either may be missing.
  void Refresh(OnReply<CallInBoxRefresh> onSuccess, OnFail onFail);
  void Delete(const std::string& messageId, OnReply<CallInBoxDelete> onSuccess, OnFail onFail);
  /// The reply tells the prizes.
  void Claim(const std::string& messageId, OnReply<CallInBoxClaim> onSuccess, OnFail onFail);

  std::vector<std::string> GetMessagesIds() const;
  /// The first ones to expire come first.
  std::vector<std::string> GetSortedMessagesIds() const;
  int GetMessageCount() const;
  /// Null when there is none.
  const kernel::Message* GetMessage(const std::string& id) const;

 private:
  Inject<kernel::GameDynamicModel> _playerData;
  kernel::Calls _calls;
};

struct DIInboxSystemInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::generic
