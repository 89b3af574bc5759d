#pragma once

#include <functional>
#include <string>

namespace ambervine::core {

/// Signs the player in to the platform's game services.
class IAuthenticationSystem {
 public:
  using Callback = std::function<void(const std::string&)>;

  virtual ~IAuthenticationSystem() = default;
  /// Whether the device has such services.
  virtual bool IsThere() const = 0;
  virtual std::string SocialNetworkName() const = 0;
  /// Calls back with the player's id, or with what went wrong.
  virtual void Authenticate(Callback onSuccess, Callback onError) = 0;
  virtual bool IsAuthenticated() const = 0;
  /// Empty when nobody is signed in.
  virtual std::string GetUserId() const = 0;
  virtual void SignOff() = 0;
};

}  // namespace ambervine::core
