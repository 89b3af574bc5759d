#pragma once

#include <optional>
#include <string>
#include <string_view>

/// Cryptography and compression. Bytes travel in strings; what can't be undone gives none.
namespace ambervine::crypto {

std::string Md5(std::string_view bytes);     // 16 bytes
std::string Sha256(std::string_view bytes);  // 32 bytes
/// Two lower-case digits a byte.
std::string ToHex(std::string_view bytes);
std::string Md5Hex(std::string_view bytes);

/// PBKDF2 over HMAC-SHA1.
std::string DeriveKey(std::string_view password, std::string_view salt, int iterations, int length);
/// From the system's cryptographic source.
std::string RandomBytes(int length);

// Ciphers in CBC mode with PKCS#7 padding and a 32-byte key.
/// AES, with blocks and a vector of 16 bytes.
std::string EncryptAes(std::string_view plain, std::string_view key, std::string_view vector);
std::optional<std::string> DecryptAes(std::string_view cipher, std::string_view key,
                                      std::string_view vector);
/// Rijndael with blocks and a vector of 32 bytes, which is not AES.
std::string EncryptRijndael256(std::string_view plain, std::string_view key,
                               std::string_view vector);
std::optional<std::string> DecryptRijndael256(std::string_view cipher, std::string_view key,
                                              std::string_view vector);

std::string ToBase64(std::string_view bytes);
std::optional<std::string> FromBase64(std::string_view text);

/// Deflate without a header.
std::string Deflate(std::string_view bytes);
/// None also when the result would be larger than the limit.
std::optional<std::string> Inflate(std::string_view bytes, std::size_t limit = 256 << 20);

}  // namespace ambervine::crypto
