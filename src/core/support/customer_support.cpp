#include "core/support/customer_support.h"

#include "core/startup/push_messaging_controller.h"
#include "core/support/support_sdk.h"
#include "engine/base/log.h"
#include "engine/storage/preferences.h"
#include "engine/view/view.h"
#include "kernel/user/user_model.h"

namespace ambervine::core {

namespace {

/// A desktop has no such library: the player's browser opens the page of the domain.
class SupportPage final : public ISupportSdk {
 public:
  void Install(const std::string&, const std::string& domainName, const std::string&,
               const Value&) override {
    // The one thing kept from the installation. Open needs it, so Install must have run before a
    // page is shown.
    _domainName = domainName;
  }
  void Login(const User&) override {}
  void RegisterPushToken(const std::string&) override {}
  void HandlePush(const Value&) override {}
  void ShowConversation(const Value&) override { Open(); }
  void ShowFAQs(const Value&) override { Open(); }
  void ShowFAQSection(const std::string&, const Value&) override { Open(); }
  std::string PushOrigin() const override { return "support"; }

 private:
  void Open() {
    // An empty domain opens nothing, in line with IsThere, which is false then.
    if (!_domainName.empty()) _view->OpenPage("https://" + _domainName);
  }

  Inject<ambervine::View> _view;
  std::string _domainName;
};

}  // namespace

void CustomerSupportProvider::Initialize() {
  // Comes before the token subscription, so the library is installed by the time a new token is
  // registered.
  ConfigureUser();
  _token = _push->onToken.Subscribe(
      [this](const std::string& token) { _sdk->RegisterPushToken(token); });
  _message = _push->onMessage.Subscribe([this](const Value& data) { OnMessage(data); });
  _notification =
      _sdk->onNotification.Subscribe([](const std::string& name, const std::string& value) {
        Log::Info("#SUPPORT# " + name + ": " + value);
      });
}

bool CustomerSupportProvider::IsThere() const {
  return !_settings->_domainName.empty();
}

void CustomerSupportProvider::ConfigureUser() {
  _sdk->Install(_settings->_apiKey, _settings->_domainName, _settings->_appIdAndroid,
                _settings->MapInstallConfig());
  _sdk->Login({.identifier = _userModel->id_user, .name = _userModel->id_user});
  // A token may have come before anyone subscribed here. This is the one the game server last
  // accepted, and it is empty after a failed report.
  std::string token = _preferences->GetText(PushMessagingController::kLastToken);
  if (!token.empty()) _sdk->RegisterPushToken(token);
}

void CustomerSupportProvider::ShowConversation() {
  // Repeated on purpose at each opening: id_user and the stored token may differ from those at
  // initialization.
  ConfigureUser();
  _sdk->ShowConversation(_settings->MapApiConfig());
}

void CustomerSupportProvider::ShowFAQS(const std::string& section) {
  ConfigureUser();
  // The overload without a parameter arrives here with an empty section and gets the whole list.
  if (section.empty()) {
    _sdk->ShowFAQs(_settings->MapApiConfig());
  } else {
    _sdk->ShowFAQSection(section, _settings->MapApiConfig());
  }
}

void CustomerSupportProvider::OnMessage(const Value& data) {
  const Value& origin = data["origin"];
  // The type is checked before the text is read, so a message with no origin, or with one that is
  // no text, is passed over.
  if (origin.IsText() && origin.AsText() == _sdk->PushOrigin()) _sdk->HandlePush(data);
}

void CustomerSupportCoreInstaller::InstallBindings(Container& container) const {
  container.Keep(settings);
  container.Single<SupportPage, ISupportSdk>().AsDefault();
  container.Single<CustomerSupportProvider, IHelpSystem>();
}

}  // namespace ambervine::core
