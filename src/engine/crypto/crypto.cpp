/*
 * Hashes, encrypts, encodes and compresses bytes held in strings, with OpenSSL and zlib doing the
 * work. No state outlives a call. An output string is usually sized up front for the worst case,
 * filled by the library and then cut to the real length. A key or vector of the wrong size throws,
 * while input that can't be decrypted, decoded or unpacked gives an empty optional.
 */
#include "engine/crypto/crypto.h"

#include <memory>
#include <stdexcept>

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <zlib.h>

namespace ambervine::crypto {

namespace {

unsigned char* Bytes(std::string& text) {
  return reinterpret_cast<unsigned char*>(text.data());
}
const unsigned char* Bytes(std::string_view text) {
  return reinterpret_cast<const unsigned char*>(text.data());
}

std::string Digest(std::string_view bytes, const EVP_MD* kind) {
  std::string digest(static_cast<std::size_t>(EVP_MD_size(kind)), '\0');
  if (!EVP_Digest(bytes.data(), bytes.size(), Bytes(digest), nullptr, kind, nullptr)) {
    throw std::runtime_error("The digest is not available");
  }
  return digest;
}

using CipherContext = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

// OpenSSL gets the key and the vector as bare pointers and reads as many bytes as the cipher
// wants, so a shorter string would be read past its end.
void CheckSizes(std::string_view key, std::string_view vector, std::size_t block) {
  if (key.size() != 32 || vector.size() != block) {
    throw std::invalid_argument("The key or the vector has a wrong length");
  }
}

}  // namespace

std::string Md5(std::string_view bytes) {
  return Digest(bytes, EVP_md5());
}
std::string Sha256(std::string_view bytes) {
  return Digest(bytes, EVP_sha256());
}
std::string Md5Hex(std::string_view bytes) {
  return ToHex(Md5(bytes));
}

std::string ToHex(std::string_view bytes) {
  static constexpr char digits[] = "0123456789abcdef";
  std::string text;
  text.reserve(bytes.size() * 2);
  for (char c : bytes) {
    auto byte = static_cast<unsigned char>(c);
    text += {digits[byte >> 4], digits[byte & 15]};
  }
  return text;
}

std::string DeriveKey(std::string_view password, std::string_view salt, int iterations,
                      int length) {
  std::string key(static_cast<std::size_t>(length), '\0');
  if (!PKCS5_PBKDF2_HMAC_SHA1(password.data(), static_cast<int>(password.size()), Bytes(salt),
                              static_cast<int>(salt.size()), iterations, length, Bytes(key))) {
    throw std::runtime_error("The key can't be derived");
  }
  return key;
}

std::string RandomBytes(int length) {
  std::string bytes(static_cast<std::size_t>(length), '\0');
  if (RAND_bytes(Bytes(bytes), length) != 1) throw std::runtime_error("No random bytes");
  return bytes;
}

std::string EncryptAes(std::string_view plain, std::string_view key, std::string_view vector) {
  CheckSizes(key, vector, 16);
  CipherContext context(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
  // Padding adds 1 to 16 bytes, a whole block when the text already fills its blocks: 16 bytes
  // become 32, and so do 20. For 20, Update writes 16 and Final the other 16 behind them.
  std::string cipher(plain.size() + 16, '\0');
  int written = 0, last = 0;
  if (!EVP_EncryptInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, Bytes(key), Bytes(vector)) ||
      !EVP_EncryptUpdate(context.get(), Bytes(cipher), &written, Bytes(plain),
                         static_cast<int>(plain.size())) ||
      !EVP_EncryptFinal_ex(context.get(), Bytes(cipher) + written, &last)) {
    throw std::runtime_error("The cipher is not available");
  }
  cipher.resize(static_cast<std::size_t>(written + last));
  return cipher;
}

std::optional<std::string> DecryptAes(std::string_view cipher, std::string_view key,
                                      std::string_view vector) {
  CheckSizes(key, vector, 16);
  CipherContext context(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
  std::string plain(cipher.size() + 16, '\0');
  int written = 0, last = 0;
  // Final checks the padding, so input that is empty, isn't made of whole blocks or ends in wrong
  // padding gives no result instead of an exception.
  if (!EVP_DecryptInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, Bytes(key), Bytes(vector)) ||
      !EVP_DecryptUpdate(context.get(), Bytes(plain), &written, Bytes(cipher),
                         static_cast<int>(cipher.size())) ||
      !EVP_DecryptFinal_ex(context.get(), Bytes(plain) + written, &last)) {
    return std::nullopt;
  }
  plain.resize(static_cast<std::size_t>(written + last));
  return plain;
}

std::string ToBase64(std::string_view bytes) {
  // Each started group of three bytes takes four characters, and one more byte holds the zero that
  // EVP_EncodeBlock writes at the end: 4 bytes need 8 + 1, and the resize drops the zero.
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
  int length = EVP_EncodeBlock(Bytes(text), Bytes(bytes), static_cast<int>(bytes.size()));
  text.resize(static_cast<std::size_t>(length));
  return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
  // Counts from the first '=' to the end, so one in the middle is refused below: "Q=QQ" gives 3,
  // and "QQ=Q" gives 2 but doesn't end with "==".
  std::size_t padding = text.size() - text.substr(0, text.find('=')).size();
  if (text.size() % 4 != 0 || padding > 2 || !text.ends_with(std::string(padding, '='))) {
    return std::nullopt;
  }
  std::string bytes(text.size() / 4 * 3, '\0');
  // EVP_DecodeBlock counts padding as zero bytes: "QQ==" gives 3, and cutting 2 leaves the one
  // real byte. Characters outside the alphabet give -1, which fails the comparison.
  int length = EVP_DecodeBlock(Bytes(bytes), Bytes(text), static_cast<int>(text.size()));
  if (length != static_cast<int>(bytes.size())) return std::nullopt;
  bytes.resize(bytes.size() - padding);
  return bytes;
}

std::string Deflate(std::string_view bytes) {
  z_stream stream{};
  // The negative window size asks for bare deflate data, without header or checksum; Inflate must
  // pass the same sign to read it.
  if (deflateInit2(&stream, Z_BEST_COMPRESSION, Z_DEFLATED, -MAX_WBITS, 8, Z_DEFAULT_STRATEGY) !=
      Z_OK) {
    throw std::bad_alloc();
  }
  // The bound is the most that this input can need, so one call with Z_FINISH completes the
  // stream.
  std::string result(deflateBound(&stream, bytes.size()), '\0');
  stream.next_in = const_cast<unsigned char*>(Bytes(bytes));
  stream.avail_in = static_cast<unsigned>(bytes.size());
  stream.next_out = Bytes(result);
  stream.avail_out = static_cast<unsigned>(result.size());
  deflate(&stream, Z_FINISH);
  result.resize(stream.total_out);
  deflateEnd(&stream);
  return result;
}

std::optional<std::string> Inflate(std::string_view bytes, std::size_t limit) {
  z_stream stream{};
  if (inflateInit2(&stream, -MAX_WBITS) != Z_OK) throw std::bad_alloc();
  stream.next_in = const_cast<unsigned char*>(Bytes(bytes));
  stream.avail_in = static_cast<unsigned>(bytes.size());
  std::string result, part(64 << 10, '\0');
  int state = Z_OK;
  // Unpacks 64 KB at a time, so the result passes the limit by one part at most before the loop
  // stops. Input that is cut short ends it too, because inflate then returns Z_BUF_ERROR.
  while (state == Z_OK && result.size() <= limit) {
    stream.next_out = Bytes(part);
    stream.avail_out = static_cast<unsigned>(part.size());
    state = inflate(&stream, Z_NO_FLUSH);
    result.append(part, 0, part.size() - stream.avail_out);
  }
  inflateEnd(&stream);
  if (state != Z_STREAM_END || result.size() > limit) return std::nullopt;
  return result;
}

}  // namespace ambervine::crypto
