#pragma once

#include <string>

#include "engine/base/observable.h"
#include "engine/container/inject.h"
#include "engine/records/value.h"

namespace ambervine {
class View;
}

namespace ambervine::core {

/// The help centre and its conversations, as a device's library offers them.
class ISupportSdk {
 public:
  struct User {
    std::string identifier, name;
  };

  virtual ~ISupportSdk() = default;
  virtual void Install(const std::string& apiKey, const std::string& domainName,
                       const std::string& appId, const Value& config) = 0;
  virtual void Login(const User& user) = 0;
  virtual void RegisterPushToken(const std::string& token) = 0;
  virtual void HandlePush(const Value& data) = 0;
  virtual void ShowConversation(const Value& config) = 0;
  virtual void ShowFAQs(const Value& config) = 0;
  virtual void ShowFAQSection(const std::string& section, const Value& config) = 0;
  /// What its own push messages have as their "origin".
  virtual std::string PushOrigin() const = 0;

  /// Tells of visits, conversations and unread messages: the name of what happened, and its value.
  Signal<const std::string&, const std::string&> onNotification;
};

/// A desktop has no such library: the player's browser opens the page of the domain.
class SupportPage final : public ISupportSdk {
 public:
  void Install(const std::string&, const std::string& domainName, const std::string&,
               const Value&) override {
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
  void Open();
  Inject<ambervine::View> _view;
  std::string _domainName;
};

}  // namespace ambervine::core
