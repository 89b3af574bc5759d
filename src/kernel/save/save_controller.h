#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/storage/files.h"

namespace ambervine {
class FileWriter;
class Preferences;
}  // namespace ambervine

namespace ambervine::kernel {

class ISaveDataEncoder;
class ISaveRemoteService;

enum class eUpload { Never, WhenDue, Now };

/// The text of a document, and where it goes.
struct SaveOrder {
  const std::string& content;
  int sequence;  // of the document
  const Path& file;
  const std::string& dataName;  // of the server's copy
  eUpload upload = eUpload::WhenDue;
};

/// How one save went: the local file and, when it is due, the server's copy. An empty error is a
/// success. They are told when the disk and the server are done, and may outlive the sender.
struct SaveResults {
  std::function<void(const std::string& error)> onLocal;
  std::function<void(const std::string& error)> onRemote;
};

/// What reading the local file gave.
struct LocalText {
  std::optional<std::string> text;  // deciphered; one that was never enciphered comes as it is
  std::string error;
  bool isUnreadableForNow = false;  // a file is there, and may be whole
};

/// Writes the save document's text to the local file, and from time to time to the server.
class SaveController {
 public:
  static constexpr const char* kLastServerSaveTime = "LAST_SERVER_SAVE_TIME";

  SaveController(std::unique_ptr<ISaveDataEncoder> localSaveEncoder,
                 ISaveRemoteService& remoteSaveHandler, FileWriter& files, Preferences& preferences,
                 std::function<int()> readTime, int minServerDelay);
  ~SaveController();

  /// An upload is due when the last one is longer ago than the delay and none is on its way: an
  /// older copy that is sent again would arrive last.
  void Save(const SaveOrder& order, SaveResults results);
  /// What the disk has refused stands for the file, unless that itself is wanted.
  LocalText LoadLocal(const Path& file, bool isFileItself = false) const;
  /// One that is given up on the way, without a word, is over too.
  bool IsUploading() const;
  const ISaveDataEncoder& LocalSaveEncoder() const { return *_localSaveEncoder; }

 private:
  void SaveLocal(const SaveOrder& order, const SaveResults& results) const;
  bool IsUploadDue() const;

  std::shared_ptr<const ISaveDataEncoder> _localSaveEncoder;
  ISaveRemoteService& _remoteSaveHandler;
  FileWriter& _files;
  Preferences& _preferences;
  std::function<int()> _readTime;  // server seconds
  int _minServerDelay;             // seconds
  std::weak_ptr<bool> _upload;     // whether the last one is on its way; held by its call-backs
};

}  // namespace ambervine::kernel
