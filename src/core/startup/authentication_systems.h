/*
 * Decides who counts as signed in, for phones and for the editor. The phone classes share one
 * injected account record: signing in checks that it holds a user id, and every later question is
 * answered from its state. The editor keeps a state of its own behind a switch. Successful
 * attempts leave a flag in the preferences that outlives the session.
 */
#pragma once

#include <string>

#include "core/startup/authentication_system.h"
#include "engine/container/container.h"
#include "engine/container/inject.h"

namespace ambervine {
class Preferences;
}

namespace ambervine::core {

class IAnalyticsProvider;

/// Stands in for the game services of the player's phone. A desktop has none; they are there once a
/// developer or a test sets a `userId`.
class PlatformAccount {
 public:
  std::string userId;
  bool isSignedIn = false;
  // Stores the outcome as well as returning it, so an attempt with an empty userId also ends an
  // earlier sign-in.
  bool SignIn() { return isSignedIn = !userId.empty(); }
};

// TaskAuthenticate reads this at start-up: while it is 1 and nobody is signed in, it tries again.
inline constexpr const char* kHasBeenAuthenticated = "HasBeenAuthenticated";

/// Signs in at the platform's game services and remembers the outcome.
class PlatformAuthenticationSystem : public IAuthenticationSystem {
 public:
  bool IsThere() const override { return !_account->userId.empty(); }
  void Authenticate(Callback onSuccess, Callback onError) override;
  bool IsAuthenticated() const override { return _account->isSignedIn; }
  // Signing off on Android leaves userId in the account, so the id is given out only while
  // isSignedIn holds.
  std::string GetUserId() const override { return IsAuthenticated() ? _account->userId : ""; }

 protected:
  virtual const char* ServiceName() const = 0;
  virtual void OnFailure() {}

  Inject<Preferences> _preferences;
  Inject<PlatformAccount> _account;

 private:
  Inject<IAnalyticsProvider> _analyticsProvider;
};

class AndroidAuthenticationSystem final : public PlatformAuthenticationSystem {
 public:
  std::string SocialNetworkName() const override { return "GooglePlay"; }
  void SignOff() override;

 protected:
  const char* ServiceName() const override { return "Google Play Game Services"; }
  /// The next start doesn't try again.
  void OnFailure() override;
};

class IOsAuthenticationSystem final : public PlatformAuthenticationSystem {
 public:
  std::string SocialNetworkName() const override { return "GameCenter"; }
  // Changes neither the account nor the stored flag, so IsAuthenticated answers as before.
  void SignOff() override {}

 protected:
  const char* ServiceName() const override { return "Game Center"; }
};

/// Pretends, for developers.
class EditorAuthenticationSystem final : public IAuthenticationSystem {
 public:
  std::string forcedEditorSocialUserId = "forcedSocialUserId000001";
  bool forceEditorSocial = false;

  bool IsThere() const override { return forceEditorSocial; }
  std::string SocialNetworkName() const override { return "Editor"; }
  void Authenticate(Callback onSuccess, Callback onError) override;
  // Both must hold: switching forceEditorSocial off ends the sign-in at once, without a call to
  // SignOff.
  bool IsAuthenticated() const override { return forceEditorSocial && _authenticated; }
  std::string GetUserId() const override {
    return IsAuthenticated() ? forcedEditorSocialUserId : "";
  }
  void SignOff() override { _authenticated = false; }

 private:
  Inject<Preferences> _preferences;
  bool _authenticated = false;
};

struct DIAuthenticationSystemInstaller {
  void InstallBindings(Container& container) const {
    container.Single<PlatformAccount>();
    container.Single<AndroidAuthenticationSystem, IAuthenticationSystem>();
  }
};

}  // namespace ambervine::core
