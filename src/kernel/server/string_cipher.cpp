/*
 * Turns a text into one Base64 string that carries all but the pass phrase, and back. Encrypt
 * draws a new salt and vector each time, so the same text gives a different result at every call.
 * Decrypt cuts the parts out by position, so both must agree on their order and lengths.
 */
#include "kernel/server/string_cipher.h"

#include <stdexcept>

#include "engine/crypto/crypto.h"

namespace ambervine::kernel {

namespace {
// 256 / 8 = 32 bytes, the length of the salt, the vector and the key alike.
constexpr int kBytes = StringCipher::keysize / 8;

std::string KeyOf(const std::string& passPhrase, const std::string& salt) {
  return crypto::DeriveKey(passPhrase, salt, StringCipher::derivationIterations, kBytes);
}
}  // namespace

std::string StringCipher::Generate256BitsOfRandomEntropy() {
  return crypto::RandomBytes(kBytes);
}

std::string StringCipher::Encrypt(const std::string& plainText, const std::string& passPhrase) {
  std::string salt = Generate256BitsOfRandomEntropy();
  std::string vector = Generate256BitsOfRandomEntropy();
  return crypto::ToBase64(salt + vector +
                          crypto::EncryptRijndael256(plainText, KeyOf(passPhrase, salt), vector));
}

std::string StringCipher::Decrypt(const std::string& cipherText, const std::string& passPhrase) {
  auto bytes = crypto::FromBase64(cipherText);
  // Salt and vector take 64 bytes, so a text of 64 or fewer holds nothing to decipher.
  if (bytes && bytes->size() > 2 * kBytes) {
    std::string salt = bytes->substr(0, kBytes), vector = bytes->substr(kBytes, kBytes);
    auto plain =
        crypto::DecryptRijndael256(bytes->substr(2 * kBytes), KeyOf(passPhrase, salt), vector);
    if (plain) return *plain;
  }
  throw std::runtime_error("The text can't be deciphered");
}

}  // namespace ambervine::kernel
