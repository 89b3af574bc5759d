/*
 * Carries the document's text to the local file and the server, and reads the local file back.
 * `Save` hands the text to the file writer, then decides from the order and the time of the last
 * upload whether the remote service gets it too. Both report through call-backs that don't need
 * this object any more. `LoadLocal` tells a file that can't be read for now from one that is lost.
 */
#include "kernel/save/save_controller.h"

#include <cerrno>
#include <cstring>
#include <stdexcept>

#include "engine/storage/file_writer.h"
#include "engine/storage/preferences.h"
#include "kernel/save/save_encoders.h"
#include "kernel/save/save_remote_service.h"

namespace ambervine::kernel {

SaveController::SaveController(std::unique_ptr<ISaveDataEncoder> localSaveEncoder,
                               ISaveRemoteService& remoteSaveHandler, FileWriter& files,
                               Preferences& preferences, std::function<int()> readTime,
                               int minServerDelay)
    : _localSaveEncoder(std::move(localSaveEncoder)),
      _remoteSaveHandler(remoteSaveHandler),
      _files(files),
      _preferences(preferences),
      _readTime(std::move(readTime)),
      _minServerDelay(minServerDelay) {}

SaveController::~SaveController() = default;

bool SaveController::IsUploading() const {
  auto upload = _upload.lock();
  // The flag turns false once a call-back has run. If both are destroyed without running, the weak
  // pointer is empty.
  return upload && *upload;
}

bool SaveController::IsUploadDue() const {
  std::int64_t now = _readTime(), last = _preferences.GetInt(kLastServerSaveTime);
  // With a delay of 600 and a last upload at 1000, 1600 is still too early and 1601 is due. A last
  // time in the future would otherwise block uploads until the clock has caught up.
  return !IsUploading() && (last < now - _minServerDelay || last > now);  // the clock was set back
}

void SaveController::Save(const SaveOrder& order, SaveResults results) {
  SaveLocal(order, results);
  if (order.upload == eUpload::Never) return;
  if (order.upload == eUpload::WhenDue && !IsUploadDue()) return;
  // Each upload has its own flag, so the late answer to an earlier one can't end a forced one that
  // came after it.
  auto upload = std::make_shared<bool>(true);
  _upload = upload;
  _remoteSaveHandler.Save(
      order.dataName, order.content, order.sequence,
      [upload, &preferences = _preferences, readTime = _readTime, onRemote = results.onRemote] {
        *upload = false;
        // Noted on success alone: after an error the next save is due again.
        preferences.SetInt(kLastServerSaveTime, readTime());
        onRemote("");
      },
      [upload, onRemote = results.onRemote](const std::string& error) {
        *upload = false;
        onRemote(error);
      });
}

void SaveController::SaveLocal(const SaveOrder& order, const SaveResults& results) const {
  constexpr const char* failed =
      "#Save# Exception thrown while trying to save. Exception Message: ";
  // The order holds references that end with the caller, so the content is copied. The encoder is
  // shared, because the writer may ask for the bytes after this object is gone.
  _files.Write(
      order.file,
      [encoder = _localSaveEncoder, content = order.content] {
        return encoder->EncodeData(content);
      },
      [onLocal = results.onLocal](int reason) {
        onLocal(reason == 0 ? "" : failed + std::string(std::strerror(reason)));
      });
}

LocalText SaveController::LoadLocal(const Path& file, bool isFileItself) const {
  auto bytes = isFileItself ? ReadFile(file) : _files.Read(file);
  if (!bytes) {
    // Taken at once, since the calls below may change `errno`.
    int reason = errno;
    LocalText read;
    read.error =
        "#Save# Exception thrown while trying to load. Exception Message: " + file.string() + ": " +
        std::strerror(reason);
    read.isUnreadableForNow = IsUnreadableForNow(reason);
    std::error_code ignored;
    bool isThere = std::filesystem::exists(file, ignored);
    // A missing file needs no such step, and one that is unreadable for now stays where it is to
    // be tried again.
    if (isThere && !read.isUnreadableForNow) SetAside(file);  // the next save would replace it
    return read;
  }
  try {
    return {.text = _localSaveEncoder->DecodeData(*bytes)};
  } catch (const std::runtime_error&) {
    // Plain decoding refuses nothing, so damaged cipher text comes back as text, and it shows only
    // when the caller deserializes it.
    return {.text = PlainDataEncoder().DecodeData(*bytes)};
  }
}

}  // namespace ambervine::kernel
