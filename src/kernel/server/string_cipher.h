#pragma once

#include <string>

namespace ambervine::kernel {

/// Enciphers a text under a pass phrase, for settings that must not stand in the clear. The result
/// is the Base64 text of a salt, a vector and the cipher text.
struct StringCipher {
  static constexpr int keysize = 256;  // bits
  static constexpr int derivationIterations = 1000;

  static std::string Encrypt(const std::string& plainText, const std::string& passPhrase);
  /// Throws `std::runtime_error` for what was not enciphered under the pass phrase.
  static std::string Decrypt(const std::string& cipherText, const std::string& passPhrase);
  static std::string Generate256BitsOfRandomEntropy();
};

}  // namespace ambervine::kernel
