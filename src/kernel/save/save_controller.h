#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/storage/files.h"

namespace ambervine {
class Preferences;
}

namespace ambervine::kernel {

class ISaveDataEncoder;
class ISaveRemoteService;

/// How one save went: first the local file, then, when it is due, the server's copy. An empty error
/// is a success.
struct SaveResults {
  std::function<void(const std::string& error)> onLocal;
  std::function<void(const std::string& error)> onRemote;
};

/// Writes the save document's text to the local file, and from time to time to the server.
class SaveController {
 public:
  static constexpr const char* kLastServerSaveTime = "LAST_SERVER_SAVE_TIME";

  SaveController(std::unique_ptr<ISaveDataEncoder> localSaveEncoder,
                 ISaveRemoteService& remoteSaveHandler, Preferences& preferences,
                 std::function<int()> readTime, int minServerDelay);
  ~SaveController();

  /// Uploads too when it is forced, or when the last upload is longer ago than the delay and none
  /// is on its way: an older copy that is sent again would arrive last.
  void Save(const std::string& content, const Path& file, const std::string& dataName,
            bool isForced, SaveResults results);

  /// The text of the local file, deciphered; one that was never enciphered comes as it is. None,
  /// with the reason in `error`, when there is no file.
  std::optional<std::string> LoadLocal(const Path& file, std::string& error) const;

 private:
  void SaveLocal(const std::string& content, const Path& file, const SaveResults& results);

  std::unique_ptr<ISaveDataEncoder> _localSaveEncoder;
  ISaveRemoteService& _remoteSaveHandler;
  Preferences& _preferences;
  std::function<int()> _readTime;                            // server seconds
  int _minServerDelay;                                       // seconds
  std::shared_ptr<int> _uploads = std::make_shared<int>(0);  // on their way
};

}  // namespace ambervine::kernel
