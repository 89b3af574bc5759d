#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine::kernel {

class CoreServerSettings;

/// Signs what is sent to the server with the key that both know.
class ISecuritySigner {
 public:
  virtual ~ISecuritySigner() = default;
  /// 32 lower-case hexadecimal digits. Throws when the key can't be deciphered.
  virtual std::string Sign(const std::string& text) = 0;
  virtual bool Check(const std::string& text, const std::string& signature) = 0;
  /// The digest without the key.
  virtual std::string Md5(const std::string& text) = 0;
};

class CallSecuritySigner final : public ISecuritySigner {
 public:
  std::string Sign(const std::string& text) override;
  bool Check(const std::string& text, const std::string& signature) override {
    return Sign(text) == signature;
  }
  std::string Md5(const std::string& text) override;

 private:
  Inject<CoreServerSettings> _serverSettings;
};

}  // namespace ambervine::kernel
