/*
 * Chooses the server environment by the kind of build and forms the address for requests from it.
 * Deciphers the signing key at first use and keeps it until ClearDecryptedData makes the next call
 * decipher again. MaskSession stands apart and works on bare text.
 */
#include "kernel/server/core_server_settings.h"

#include <stdexcept>

#include "core/log/debug.h"
#include "engine/records/fields.h"
#include "kernel/server/string_cipher.h"

namespace ambervine::kernel {

RECORD_FIELDS(CoreServerSettings, serverList, _selectedServer, _productionServer, _S3BucketURL,
              _entryPoint, _serverHash, _signingPassPhrase, _geoIpURL, _timeoutSeconds,
              _isCoreDebug, _avoidSocialLinking, _userId)

CoreServerSettings::eSelectedServer CoreServerSettings::CurrentServer() const {
  return core::Debug::isDebugBuild() ? _selectedServer : _productionServer;
}

std::string CoreServerSettings::serverURL() const {
  const std::string* base = serverList.Find(CurrentServer());
  if (!base || base->empty()) throw std::runtime_error("The game server has no address");
  return *base + _entryPoint + ".php/";
}

bool CoreServerSettings::AvoidSocialLinking() const {
  return core::Debug::isDebugBuild() && _avoidSocialLinking;
}

const std::string& CoreServerSettings::serverHash() {
  // While no key is set the flag stays down, so one set later is still deciphered.
  if (!hashAlreadyDecrypted && !_serverHash.empty()) {
    _decryptedServerHash = StringCipher::Decrypt(_serverHash, _signingPassPhrase);
    hashAlreadyDecrypted = true;
  }
  return _decryptedServerHash;
}

std::string MaskSession(const std::string& text) {
  constexpr std::string_view name = "\"session\"";
  std::string masked = text;
  for (auto at = masked.find(name); at != std::string::npos; at = masked.find(name, at)) {
    at = masked.find_first_not_of(" \t\r\n:", at + name.size());
    if (at == std::string::npos) break;
    // Up to the end of the value: the closing quote, or, without one, what can't be a part of it.
    bool isText = masked[at] == '"';
    std::size_t end = isText ? at + 1 : at;
    while (end < masked.size() &&
           (isText ? masked[end] != '"'
                   : std::string_view(",}] \t\r\n").find(masked[end]) == std::string_view::npos)) {
      // A backslash takes the next character along, so an escaped quote doesn't end the value.
      end += masked[end] == '\\' ? 2 : 1;
    }
    // A text that breaks off after a backslash has pushed end one past its size.
    end = std::min(end, masked.size());
    // The closing quote stays: "session":"abc" becomes "session":"***", and "session":12} becomes
    // "session":***}.
    masked.replace(at, end - at, isText ? "\"***" : "***");
  }
  return masked;
}

}  // namespace ambervine::kernel
