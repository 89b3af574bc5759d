#pragma once

#include <memory>
#include <string>
#include <utility>

namespace ambervine::kernel {

/// Turns the document's text into the bytes of the local file, and back.
class ISaveDataEncoder {
 public:
  virtual ~ISaveDataEncoder() = default;
  virtual std::string EncodeData(const std::string& text) const = 0;
  /// Throws `std::runtime_error` for bytes that it did not make.
  virtual std::string DecodeData(const std::string& bytes) const = 0;
};

/// UTF-8; what it reads may have another encoding that its byte-order mark names.
class PlainDataEncoder final : public ISaveDataEncoder {
 public:
  /// Files that were made by another encoder before are read, too.
  explicit PlainDataEncoder(std::unique_ptr<ISaveDataEncoder> before = nullptr)
      : _before(std::move(before)) {}
  std::string EncodeData(const std::string& text) const override { return text; }
  std::string DecodeData(const std::string& bytes) const override;

 private:
  std::unique_ptr<ISaveDataEncoder> _before;
};

/// AES-256 in CBC mode, with one key and vector for all files: PBKDF2 of the password's SHA-256
/// digest and the salt, 1000 rounds. The file holds the cipher text and nothing else.
class AESDataEncoder final : public ISaveDataEncoder {
 public:
  AESDataEncoder(const std::string& password, const std::string& salt);
  std::string EncodeData(const std::string& text) const override;
  std::string DecodeData(const std::string& bytes) const override;

 private:
  std::string _key, _vector;
};

/// How the document travels: raw deflate, then Base64.
struct ZipWrapper {
  static std::string CompressString(const std::string& text);
  /// What was not compressed so comes back as it is.
  static std::string DecompressToString(const std::string& text);
};

}  // namespace ambervine::kernel
