#pragma once

#include <string>

#include "core/support/support_settings.h"
#include "engine/base/observable.h"
#include "engine/container/container.h"
#include "engine/container/inject.h"

namespace ambervine {
class Preferences;
}
namespace ambervine::kernel {
class UserModel;
}

namespace ambervine::core {

class IPushMessaging;
class ISupportSdk;

/// Help for players.
class IHelpSystem {
 public:
  virtual ~IHelpSystem() = default;
  /// Whether there is any.
  virtual bool IsThere() const = 0;
  virtual void ShowConversation() = 0;
  virtual void ShowFAQS() = 0;
};

/// Lets the help centre know who asks, and passes its push messages on.
class CustomerSupportProvider final : public IHelpSystem, public Initializable {
 public:
  void Initialize() override;
  bool IsThere() const override;
  void ShowConversation() override;
  void ShowFAQS() override { ShowFAQS(""); }
  /// Without a section all of them.
  void ShowFAQS(const std::string& section);

 private:
  void ConfigureUser();
  void OnMessage(const Value& data);

  Inject<CustomerSupportSettings> _settings;
  Inject<ISupportSdk> _sdk;
  Inject<kernel::UserModel> _userModel;
  Inject<IPushMessaging> _push;
  Inject<Preferences> _preferences;
  Subscription _token, _message, _notification;
};

struct CustomerSupportCoreInstaller {
  CustomerSupportSettings settings;
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::core
