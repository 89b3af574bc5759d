#include "kernel/save/save_service.h"

#include "engine/base/log.h"
#include "engine/engine.h"
#include "kernel/bus/events.h"
#include "kernel/save/save_controller.h"
#include "kernel/save/save_encoders.h"
#include "kernel/save/save_remote_service.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"

namespace ambervine::kernel {

SaveService::SaveService() = default;
SaveService::~SaveService() = default;

void SaveService::Initialize() {
  _persistentModel = _generator->CreateNewPersistentModel();
  _saveController = std::make_unique<SaveController>(
      std::make_unique<AESDataEncoder>(_settings->encodeKey, _settings->encodeSalt), *_remote,
      _engine->preferences,
      [&serverTime = *_serverTime] { return serverTime.GetServerTimestamp(); },
      _settings->minSecondsBetweenRemoteSaves);
  _file = _engine->DataFolder();
  _file += _settings->localSaveFilePath;
}

void SaveService::Dispose() {
  _loading.Stop();
  _recovery.Stop();
  _saveController.reset();
}

void SaveService::KeepBest(const SaveDocument& document) {
  if (!_persistentModel || _persistentModel->SavedAt() < document->SavedAt()) {
    _persistentModel = document;
  }
}

SaveDocument SaveService::ReadLocal() {
  std::string error;
  auto text = _saveController->LoadLocal(_file, error);
  if (!text) {
    Log::Info(error);
    return nullptr;
  }
  SaveDocument document = _serializer->Deserialize(*text);
  // One that was never enciphered may look as if it were.
  if (auto raw = document ? std::nullopt : ReadFile(_file); raw && *raw != *text) {
    document = _serializer->Deserialize(*raw);
  }
  if (!document) SetAside(_file);
  return document;
}

void SaveService::Load(Listener listener) {
  _isLoading = true;
  struct End {
    bool& isLoading;
    ~End() { isLoading = false; }
  } end{_isLoading};

  SaveDocument local = ReadLocal();
  if (local) {
    KeepBest(local);
    Log::Info("#Save# Loaded save data from local file " + _file.string());
    if (_persistentModel->SavedAt() >= _userModel->data_save_time) {
      if (listener) listener->OnSaveDataLoadFinished(local);
      return;
    }
  } else {
    Log::Warning("#Save# Local load failed. Trying to load from remote.");
  }
  _isCopyUnread = !local && _userModel->data_save_time > 0;
  _loading = _routines->Start(LoadCopies(std::move(listener), local != nullptr));
}

bool SaveService::IsRemoteBetter(const char* copy, const char* operation) const {
  int difference = _userModel->data_save_time - _persistentModel->SavedAt();
  if (difference >= 0) {
    Log::Info("#Save# Remote save is newer than local save model by " + std::to_string(difference) +
              " seconds. Loading " + copy + " save.");
  } else {
    Log::Info("#Save# Remote save is older than local save by " + std::to_string(difference) +
              " seconds. Ignoring " + operation + " load operation.");
  }
  return difference >= 0;
}

std::shared_ptr<SaveService::Copy> SaveService::Fetch(Source source) const {
  auto copy = std::make_shared<Copy>();
  (_remote.Get()->*source)(
      _settings->remoteSaveFilePath,
      [copy](const std::string& text) {
        copy->text = text;
        copy->isDone = true;
      },
      [copy](const std::string& error) {
        copy->error = error;
        copy->isDone = true;
      });
  return copy;
}

SaveDocument SaveService::Read(Copy& copy) const {
  SaveDocument document = copy.text ? _serializer->Deserialize(*copy.text) : nullptr;
  if (copy.text && !document) copy.error = "DESERIALIZATION_ERROR";
  return document;
}

Routine SaveService::LoadCopies(Listener listener, bool hasLocal) {
  struct {
    Source source;
    const char *name, *operation, *loaded;
  } sources[] = {
      {&ISaveRemoteService::LoadWebRequest, "S3", "S3", "#Save# Loaded save data from remote S3."},
      {&ISaveRemoteService::LoadServerCall, "remote", "remote",
       "#Save# Loaded save data from remote server."},
  };
  std::string error = ISaveRemoteService::kNoCopy;
  int tries = hasLocal ? 1 : kTries;
  for (int attempt = 0; attempt < tries && _userModel->data_save_time > 0; ++attempt) {
    if (attempt > 0) co_await RealSeconds(kSecondsBetweenTries);
    for (const auto& [source, name, operation, loaded] : sources) {
      if (!IsRemoteBetter(name, operation)) {
        if (listener) listener->OnSaveDataLoadFailed();
        co_return;
      }
      auto copy = Fetch(source);
      while (!copy->isDone) co_await NextFrame();
      SaveDocument document = Read(*copy);
      error = copy->error;
      if (!document) continue;
      KeepBest(document);
      _isCopyUnread = false;
      Log::Info(loaded);
      if (listener) listener->OnSaveDataLoadFinished(document);
      co_return;
    }
    if (error == ISaveRemoteService::kNoCopy) break;
  }
  if (error == ISaveRemoteService::kNoCopy) _isCopyUnread = false;
  Log::Warning("Remote load failed with error " + error);
  if (listener) listener->OnSaveDataLoadFailed();
}

void SaveService::Save(Listener listener) {
  if (!_isLoading) Save(std::move(listener), false);
}

void SaveService::Save(Listener listener, bool isForced) {
  if (_isCopyUnread) {
    Log::Warning("#Save# Nothing is saved until the server's copy has been read.");
    if (!_loading.IsRunning() && !_recovery.IsRunning()) {
      _recovery = _routines->Start(RecoverCopy());
    }
    if (listener) listener->OnSaveDataSaveFailed();
    return;
  }
  auto text = _serializer->Serialize(*_generator->GeneratePersistentModel());
  if (!text) {
    if (listener) listener->OnSaveDataSaveFailed();
    return;
  }
  _saveController->Save(
      *text, _file, _settings->remoteSaveFilePath, isForced,
      {.onLocal =
           [listener, file = _file.string()](const std::string& error) {
             if (error.empty()) {
               Log::Info("#Save# Saved save data to local file " + file);
               if (listener) listener->OnSaveDataSaveFinished();
             } else {
               Log::Error("Failed to save game to local file " + file + " with error " + error);
               if (listener) listener->OnSaveDataSaveFailed();
             }
           },
       .onRemote =
           [listener](const std::string& error) {
             if (error.empty()) {
               Log::Info("#Save# Saved save data to remote server.");
               if (listener) listener->OnSaveDataSaveFinished();
             } else if (listener) {
               listener->OnSaveDataSaveFailed();
             }
           }});
}

/// The game that runs is not the player's: once his can be read, everything starts over with it.
Routine SaveService::RecoverCopy() {
  auto copy = Fetch(&ISaveRemoteService::LoadServerCall);
  while (!copy->isDone) co_await NextFrame();
  if (Read(*copy)) {
    _messageBus->Notify(SyncErrorEvent(0));
  } else if (copy->error == ISaveRemoteService::kNoCopy) {
    _isCopyUnread = false;
  }
}

void SaveCoreInstaller::InstallBindings(Container& container) const {
  container.Keep(settings);
  container.Single<SaveService, SaveService, ISaveService>();
  container.Single<SaveRemoteServiceCore, ISaveRemoteService>();
}

}  // namespace ambervine::kernel
