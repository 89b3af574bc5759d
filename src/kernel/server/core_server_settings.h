#pragma once

#include <string>

#include "engine/base/table.h"
#include "engine/records/record.h"

namespace ambervine::kernel {

/// Where the game server is, how requests are signed, and the session of the last login. Authored
/// in `content/settings/server.json`.
class CoreServerSettings {
 public:
  enum class eSelectedServer {
    local = 0,
    development = 1,
    production = 2,
    velmor_production = 3,
    localhost = 4
  };

  /// The address of each environment, with scheme and path, ending in "/".
  Table<eSelectedServer, std::string> serverList;
  eSelectedServer _selectedServer = eSelectedServer::localhost;    // in builds for developers
  eSelectedServer _productionServer = eSelectedServer::localhost;  // in players' builds
  std::string _S3BucketURL;  // the public cloud bucket of bundles and save copies
  std::string _entryPoint = "index";
  /// The key that signs requests, enciphered under the pass phrase; see StringCipher.
  std::string _serverHash;
  std::string _signingPassPhrase;
  std::string _geoIpURL;       // a public service that tells the country of the caller
  float _timeoutSeconds = 30;  // until a silent server counts as none
  bool _isCoreDebug = false;
  bool _avoidSocialLinking = false;  // in builds for developers only
  std::string _userId = "FAKE-ID";

  /// The one that this build talks to.
  eSelectedServer CurrentServer() const;
  /// The address that routes are appended to. Throws when the environment has none.
  std::string serverURL() const;
  const std::string& EntryPoint() const { return _entryPoint; }
  const std::string& S3URL() const { return _S3BucketURL; }
  eSelectedServer SelectedServer() const { return _selectedServer; }
  const std::string& UserId() const { return _userId; }
  bool isCoreDebug() const { return _isCoreDebug; }
  bool AvoidSocialLinking() const;

  const std::string& session() const { return _session; }
  void SetSession(std::string session) { _session = std::move(session); }

  /// The signing key in the clear; empty when none is set. Deciphered once.
  const std::string& serverHash();
  void ClearDecryptedData() { hashAlreadyDecrypted = false; }

  // Switches of old test builds. They are never honoured.
  bool ForceUserId() const { return false; }
  bool ForceRegister() const { return false; }
  bool forceLoadFromLogin() const { return false; }
  bool ABTest_Participate_Test_Phase() const { return false; }
  std::string ABTest_ForceTestName() const { return {}; }

 private:
  std::string _session;
  std::string _decryptedServerHash;
  bool hashAlreadyDecrypted = false;
};
RECORD(CoreServerSettings);

/// A copy of a text in which the value of every "session" member is masked, for logs and reports.
/// Works on any text, also on one that is no valid JSON.
std::string MaskSession(const std::string& text);

}  // namespace ambervine::kernel
