#pragma once

#include <string>

#include "engine/base/observable.h"
#include "engine/records/value.h"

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

}  // namespace ambervine::core
