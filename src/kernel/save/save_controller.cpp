#include "kernel/save/save_controller.h"

#include <cerrno>
#include <cstring>
#include <stdexcept>

#include "engine/storage/preferences.h"
#include "kernel/save/save_encoders.h"
#include "kernel/save/save_remote_service.h"

namespace ambervine::kernel {

SaveController::SaveController(std::unique_ptr<ISaveDataEncoder> localSaveEncoder,
                               ISaveRemoteService& remoteSaveHandler, Preferences& preferences,
                               std::function<int()> readTime, int minServerDelay)
    : _localSaveEncoder(std::move(localSaveEncoder)),
      _remoteSaveHandler(remoteSaveHandler),
      _preferences(preferences),
      _readTime(std::move(readTime)),
      _minServerDelay(minServerDelay) {}

SaveController::~SaveController() = default;

void SaveController::Save(const std::string& content, const Path& file, const std::string& dataName,
                          bool isForced, SaveResults results) {
  SaveLocal(content, file, results);
  int sinceUpload = _readTime() - _preferences.GetInt(kLastServerSaveTime);
  bool isDue = sinceUpload > _minServerDelay && *_uploads == 0;
  if (!isDue && !isForced) return;
  ++*_uploads;
  _remoteSaveHandler.Save(
      dataName, content,
      [&preferences = _preferences, readTime = _readTime, uploads = _uploads,
       onRemote = results.onRemote] {
        --*uploads;
        preferences.SetInt(kLastServerSaveTime, readTime());
        onRemote("");
      },
      [uploads = _uploads, onRemote = results.onRemote](const std::string& error) {
        --*uploads;
        onRemote(error);
      });
}

void SaveController::SaveLocal(const std::string& content, const Path& file,
                               const SaveResults& results) {
  constexpr const char* failed =
      "#Save# Exception thrown while trying to save. Exception Message: ";
  std::string error;
  if (!WriteFile(file, _localSaveEncoder->EncodeData(content))) {
    error = failed + std::string(std::strerror(errno));
  }
  results.onLocal(error);
}

std::optional<std::string> SaveController::LoadLocal(const Path& file, std::string& error) const {
  auto bytes = ReadFile(file);
  if (!bytes) {
    std::error_code ignored;
    bool isThere = std::filesystem::exists(file, ignored);
    error = "#Save# Exception thrown while trying to load. Exception Message: " +
            std::string(isThere ? "Unable to read " : "No file ") + file.string();
    if (isThere) SetAside(file);  // the next save would replace it
    return std::nullopt;
  }
  try {
    return _localSaveEncoder->DecodeData(*bytes);
  } catch (const std::runtime_error&) {
    return bytes;
  }
}

}  // namespace ambervine::kernel
