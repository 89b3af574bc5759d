/*
 * Checks how texts are signed, how sessions are masked and how the server address is put together.
 * The signer takes its key from the settings, deciphers it when first needed and keeps it until
 * the decrypted data is cleared, so the steps of the first test depend on their order.
 */
#include <gtest/gtest.h>

#include "engine/container/container.h"
#include "engine/crypto/crypto.h"
#include "kernel/server/core_server_settings.h"
#include "kernel/server/security_signer.h"
#include "kernel/server/string_cipher.h"

namespace ambervine::kernel {
namespace {

TEST(Signing, UsesTheKeyThatTheSettingsHoldEnciphered) {
  CoreServerSettings settings;
  Container container;
  // The signer sees this very object, so the changes made to the settings further down reach it.
  container.Instance(settings);
  container.Single<CallSecuritySigner, ISecuritySigner>();
  auto& signer = container.Get<ISecuritySigner>();
  EXPECT_EQ(signer.Sign("{}"), signer.Md5("{}"));

  // The signature made before the key was there must not stick: the key set now is still picked
  // up.
  settings._signingPassPhrase = "20lettersanddigits12";
  settings._serverHash = StringCipher::Encrypt("the key", settings._signingPassPhrase);
  EXPECT_EQ(signer.Sign("{}"), crypto::Md5Hex("{}the key"));
  EXPECT_TRUE(signer.Check("{}", signer.Sign("{}")));
  EXPECT_FALSE(signer.Check("{} ", signer.Sign("{}")));

  settings._serverHash = "garbage";
  EXPECT_EQ(signer.Sign("{}"), crypto::Md5Hex("{}the key")) << "it is deciphered once";
  // With the kept key gone, the next signature has to decipher "garbage" and throws.
  settings.ClearDecryptedData();
  EXPECT_THROW(signer.Sign("{}"), std::runtime_error);
}

TEST(Signing, SessionsAreMaskedInEveryText) {
  // An escaped quote does not end the value, a bare number is masked up to the comma, and a value
  // cut off midway is masked to the end of the text, even after a lone backslash.
  struct Case {
    const char* text;
    const char* masked;
  } cases[] = {
      {R"({"session":"secret","x":1})", R"({"session":"***","x":1})"},
      {R"({"a":{"session" : "se\"cret"}})", R"({"a":{"session" : "***"}})"},
      {R"({"session":123,"x":1})", R"({"session":***,"x":1})"},
      {R"({"session":"secr)", R"({"session":"***)"},
      {R"({"session":"a\)", R"({"session":"***)"},
      {R"({"session":)", R"({"session":)"},
      {"nothing", "nothing"},
  };
  for (const Case& one : cases) EXPECT_EQ(MaskSession(one.text), one.masked);
}

TEST(Signing, AnEnvironmentWithoutAddressIsAnError) {
  CoreServerSettings settings;
  EXPECT_THROW(settings.serverURL(), std::runtime_error);
  settings.serverList[CoreServerSettings::eSelectedServer::localhost] = "http://127.0.0.1/game/";
  EXPECT_EQ(settings.serverURL(), "http://127.0.0.1/game/index.php/");
}

}  // namespace
}  // namespace ambervine::kernel
