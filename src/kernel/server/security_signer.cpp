/*
 * Makes the MD5 digests that accompany texts; the signed one hashes the text with the server's
 * hash appended.
 */
#include "kernel/server/security_signer.h"

#include "engine/crypto/crypto.h"
#include "kernel/server/core_server_settings.h"

namespace ambervine::kernel {

std::string CallSecuritySigner::Sign(const std::string& text) {
  return crypto::Md5Hex(text + _serverSettings->serverHash());
}

std::string CallSecuritySigner::Md5(const std::string& text) {
  return crypto::Md5Hex(text);
}

}  // namespace ambervine::kernel
