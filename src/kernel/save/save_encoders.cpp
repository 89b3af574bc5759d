/*
 * Turns the document's text into file bytes or into a form fit for sending, and back. The AES
 * decoder throws for what it can't decipher, and callers rely on that to try plain text next.
 * Plain decoding and `ZipWrapper` hand back what they don't recognize.
 */
#include "kernel/save/save_encoders.h"

#include <cstdint>
#include <stdexcept>

#include <unicode/ucnv.h>
#include <unicode/unistr.h>

#include "engine/crypto/crypto.h"

namespace ambervine::kernel {

std::string PlainDataEncoder::DecodeData(const std::string& bytes) const {
  try {
    // The former encoder goes first; its exception means that the bytes are not its own, and they
    // are read as plain text.
    if (_before) return _before->DecodeData(bytes);
  } catch (const std::runtime_error&) {
  }
  auto size = static_cast<std::int32_t>(bytes.size());
  UErrorCode error = U_ZERO_ERROR;
  std::int32_t mark = 0;
  // Also sets `mark` to the length of the byte-order mark: EF BB BF gives UTF-8 and 3, and these
  // three bytes are skipped.
  const char* encoding = ucnv_detectUnicodeSignature(bytes.data(), size, &mark, &error);
  std::string text;
  if (!encoding) return bytes;
  return icu::UnicodeString(bytes.data() + mark, size - mark, encoding).toUTF8String(text);
}

AESDataEncoder::AESDataEncoder(const std::string& password, const std::string& salt) {
  constexpr int keyBytes = 32, vectorBytes = 16, rounds = 1000;
  std::string derived =
      crypto::DeriveKey(crypto::Sha256(password), salt, rounds, keyBytes + vectorBytes);
  // One derivation gives 48 bytes, 32 for the key and 16 for the vector. Another split or number
  // of rounds would make existing files unreadable.
  _key = derived.substr(0, keyBytes);
  _vector = derived.substr(keyBytes);
}

std::string AESDataEncoder::EncodeData(const std::string& text) const {
  return crypto::EncryptAes(text, _key, _vector);
}

std::string AESDataEncoder::DecodeData(const std::string& bytes) const {
  auto text = crypto::DecryptAes(bytes, _key, _vector);
  if (!text) throw std::runtime_error("The file was not enciphered with the game's key");
  return *std::move(text);
}

std::string ZipWrapper::CompressString(const std::string& text) {
  return crypto::ToBase64(crypto::Deflate(text));
}

std::string ZipWrapper::DecompressToString(const std::string& text) {
  auto bytes = crypto::FromBase64(text);
  // Both steps must succeed, or the text is returned unchanged.
  auto inflated = bytes ? crypto::Inflate(*bytes) : std::nullopt;
  return inflated ? *std::move(inflated) : text;
}

}  // namespace ambervine::kernel
