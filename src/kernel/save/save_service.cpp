/*
 * Keeps the player's progress in step between the running game, the local file and the server's
 * copies. `Initialize` must come before `Load`, which picks the document with the highest
 * sequence; `Save` then numbers each new document above the one it continues. `_sequence` and
 * `_isNewGame` tell what the game continues. `_isFileUnread` and `_isCopyUnread` mark what could
 * not be read yet: they hold back writes that would replace it, while `LookAgain` tries to read
 * it. Documents that lose go to `ReplacedSaves`.
 */
#include "kernel/save/save_service.h"

#include <algorithm>
#include <functional>
#include <limits>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "kernel/bus/events.h"
#include "kernel/save/replaced_saves.h"
#include "kernel/save/save_controller.h"
#include "kernel/save/save_encoders.h"
#include "kernel/save/save_remote_service.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"

namespace ambervine::kernel {

namespace {

/// The server has a copy, and it is no save document.
constexpr const char* kDamagedCopy = "DESERIALIZATION_ERROR";

std::optional<std::filesystem::file_time_type> TimeOf(const Path& file) {
  std::error_code error;
  auto time = std::filesystem::last_write_time(file, error);
  return error ? std::nullopt : std::optional(time);
}

std::size_t HashOf(std::string_view text) {
  return std::hash<std::string_view>()(text);
}

}  // namespace

SaveService::SaveService() = default;
SaveService::~SaveService() = default;

void SaveService::Initialize() {
  _persistentModel = _generator->CreateNewPersistentModel();
  _sequence = 0;
  // Lets `KeepBest` take whatever document is found first, even one with the sequence 0.
  _isNewGame = true;
  OpenFile();
}

void SaveService::OpenFile() {
  std::unique_ptr<ISaveDataEncoder> encoder =
      std::make_unique<AESDataEncoder>(_settings->encodeKey, _settings->encodeSalt);
  if (_settings->encodeType != eSaveEncodeType::AESEncryption) {
    // New files are plain then, but the AES encoder goes along inside, so that files enciphered
    // earlier can still be read.
    encoder = std::make_unique<PlainDataEncoder>(std::move(encoder));
  }
  _saveController = std::make_unique<SaveController>(
      std::move(encoder), *_remote, _engine->files, _engine->preferences,
      [&serverTime = *_serverTime] { return serverTime.GetServerTimestamp(); },
      _settings->minSecondsBetweenRemoteSaves);
  _file = _engine->DataFolder();
  // `+=` adds no separator, so one must come from the folder or from the setting.
  _file += _settings->localSaveFilePath;
  _replaced = std::make_unique<ReplacedSaves>(_file, _saveController->LocalSaveEncoder());
}

void SaveService::Dispose() {
  // The routines use the controller, so they must stop before it goes.
  _loading.Stop();
  _lookingAgain.Stop();
  _saveController.reset();
}

std::optional<std::string> SaveService::FindPlayerId() {
  // The login asks for the id before a game may have been initialized, so the file is opened here
  // if need be.
  if (!_saveController) OpenFile();
  Stored local = ReadLocal();
  // Tells "can't be read for now" from "names nobody", which is the empty string. The login must
  // not register a new player in the first case.
  if (_isFileUnread) return std::nullopt;
  return local.document ? local.document->playerId.value_or("") : "";
}

bool SaveService::IsUploading() const {
  return _saveController && _saveController->IsUploading();
}

// Loading

void SaveService::KeepBest(const Stored& stored) {
  // With equal sequences the document that is already held stays.
  if (!_isNewGame && _sequence >= stored.document->Sequence()) return;
  _persistentModel = stored.document;
  _loadedText = stored.text;
  _sequence = stored.document->Sequence();
  _isNewGame = false;
}

SaveService::Stored SaveService::ReadLocal() {
  LocalText read = _saveController->LoadLocal(_file);
  _fileTime = TimeOf(_file);
  // Time and hash record what the file held when it was read. `KeepForeign` compares with them
  // before the file is overwritten.
  _fileText = HashOf(read.text.value_or(""));
  _isFileUnread = read.isUnreadableForNow;
  if (!read.text) {
    Log::Info(read.error);
    return _isFileUnread ? Stored() : ReadReplaced();
  }
  Stored local{_serializer->Deserialize(*read.text), *read.text};
  // One that was never enciphered may look as if it were.
  if (auto raw = local.document ? std::nullopt : ReadFile(_file)) {
    std::string text = PlainDataEncoder().DecodeData(*raw);
    // If plain decoding gives the same text, it has just failed to deserialize and isn't tried
    // again.
    if (text != local.text) local = {_serializer->Deserialize(text), text};
  }
  if (local.document) {
    // Without a readable time it still continues what was last sent from here.
    if (local.document->SavedAt() <= 0 && !local.document->sequence) {
      // The number of the last copy known here stands in for the missing time. With none, any copy
      // on the server would look newer, even the one sent from here.
      local.document->timestamp = _engine->preferences.GetInt(kKnownCopy);
    }
    return local;
  }
  // Neither reading gave a document. The file is moved away before a save can replace it, and the
  // kept documents are searched instead.
  SetAside(_file);
  return ReadReplaced();
}

/// The newest of them: better than nothing.
SaveService::Stored SaveService::ReadReplaced() const {
  Stored newest;
  for (std::string& text : _replaced->Read()) {
    SaveDocument document = _serializer->Deserialize(text);
    if (!document) continue;
    // `Read` begins with the one kept last, so that one wins among equal sequences.
    if (newest.document && newest.document->Sequence() >= document->Sequence()) continue;
    newest = {document, std::move(text)};
  }
  return newest;
}

void SaveService::Load(Listener listener) {
  // While this is set the public `Save` does nothing, so a listener that is told of the load can't
  // save in the middle of it. `End` clears it on each way out; a routine that goes on later isn't
  // covered.
  _isLoading = true;
  struct End {
    bool& isLoading;
    ~End() { isLoading = false; }
  } end{_isLoading};
  _lookingAgain.Stop();
  _isCopyUnread = false;
  // Noted before anything is read, so that `KeepUnfit` can see whether parts of this document were
  // left out.
  _unfitBefore = JsonReader::unfitParts;
  Stored local = ReadLocal();
  if (_isFileUnread) {
    _loading = _routines->Start(WaitForFile(std::move(listener)));
  } else {
    Choose(std::move(local), std::move(listener));
  }
}

Routine SaveService::WaitForFile(Listener listener) {
  Stored local;
  // `Load` has made the first try, so with a `kTries` of 3 the file is read twice more here. If it
  // still can't be read, the choice is made without it and saving stays blocked.
  for (int attempt = 1; _isFileUnread && attempt < kTries; ++attempt) {
    co_await RealSeconds(kSecondsBetweenTries);
    local = ReadLocal();
  }
  Choose(std::move(local), std::move(listener));
}

void SaveService::Choose(Stored local, Listener listener) {
  // The sequence of the server's copy as the login gave it; 0 or less means that there is none.
  int copy = _userModel->data_save_time;
  if (local.document) {
    KeepBest(local);
    Log::Info("#Save# Loaded save data from local file " + _file.string());
    if (copy <= 0 || _sequence >= copy) {
      // What another device has sent is kept before it is replaced.
      _isCopyUnread =
          copy > 0 && _sequence > copy && _engine->preferences.GetInt(kKnownCopy) != copy;
      if (_isCopyUnread) _lookingAgain = _routines->Start(LookAgain());
      if (listener) listener->OnSaveDataLoadFinished(local.document);
      return;
    }
  } else {
    Log::Warning("#Save# Local load failed. Trying to load from remote.");
  }
  // The copy is ahead, or there is no local document. Until it has been seen, no save is uploaded
  // over it.
  _isCopyUnread = copy > 0;
  _loading = _routines->Start(LoadCopies(std::move(listener), std::move(local)));
}

bool SaveService::IsRemoteBetter(const char* copy, const char* operation) const {
  std::int64_t difference = std::int64_t{_userModel->data_save_time} - _sequence;
  if (difference >= 0) {
    Log::Info("#Save# Remote save is newer than local save model by " + std::to_string(difference) +
              " seconds. Loading " + copy + " save.");
  } else {
    Log::Info("#Save# Remote save is older than local save by " + std::to_string(difference) +
              " seconds. Ignoring " + operation + " load operation.");
  }
  // Equal counts as better, so a copy with the same sequence is still fetched if it comes to that.
  return difference >= 0;
}

std::shared_ptr<SaveService::Copy> SaveService::Fetch(Source source) const {
  // Shared with the call-backs, so that they have somewhere to write even if the waiting routine
  // was stopped.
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

SaveService::Stored SaveService::Read(Copy& copy) const {
  if (!copy.text) return {};
  Stored read{_serializer->Deserialize(*copy.text), *copy.text};
  // Something came, but it is no document. This error is final, unlike one of the network.
  if (!read.document) copy.error = kDamagedCopy;
  return read;
}

void SaveService::OnCopySeen() {
  _isCopyUnread = false;
  // Remembered across starts, so that `Choose` doesn't take this copy for another device's.
  _engine->preferences.SetInt(kKnownCopy, _userModel->data_save_time);
}

// Tries the bucket, then the game server. With a local document one round must do, as the game can
// go on from that; without one the round is repeated up to `kTries` times. On the way
// `_isCopyUnread` stays set, so that a save in the meantime can't overtake the copy.
Routine SaveService::LoadCopies(Listener listener, Stored local) {
  struct {
    Source source;
    const char *name, *operation, *loaded;
  } sources[] = {
      {&ISaveRemoteService::LoadWebRequest, "S3", "S3", "#Save# Loaded save data from remote S3."},
      {&ISaveRemoteService::LoadServerCall, "remote", "remote",
       "#Save# Loaded save data from remote server."},
  };
  // Stands if the loop doesn't run at all, because the login named no copy.
  std::string error = ISaveRemoteService::kNoCopy;
  int tries = local.document ? 1 : kTries;
  for (int attempt = 0; attempt < tries && _userModel->data_save_time > 0; ++attempt) {
    if (attempt > 0) co_await RealSeconds(kSecondsBetweenTries);
    for (const auto& [source, name, operation, loaded] : sources) {
      // Asked before each source, as the sequence may have moved on during the waits.
      if (!IsRemoteBetter(name, operation)) {
        if (listener) listener->OnSaveDataLoadFailed();
        co_return;
      }
      auto copy = Fetch(source);
      while (!copy->isDone) co_await NextFrame();
      Stored remote = Read(*copy);
      error = copy->error;
      // The next source overwrites `error`, so after a full round it is the game server's answer
      // that counts.
      if (!remote.document) continue;
      OnCopySeen();
      if (local.document && !HasSameProgress(local, remote)) {
        // Keeps the side that `KeepBest` is about to drop: the local text if the copy has the
        // higher sequence, else the copy. It must come first, because `KeepBest` changes
        // `_sequence`.
        _replaced->Keep(remote.document->Sequence() > _sequence ? local.text : remote.text);
      }
      KeepBest(remote);
      Log::Info(loaded);
      if (listener) listener->OnSaveDataLoadFinished(remote.document);
      co_return;
    }
    // The server has no copy or a useless one, and asking again would not change that. Other
    // errors are worth another round.
    if (error == ISaveRemoteService::kNoCopy || error == kDamagedCopy) break;
  }
  // Nothing is left to protect, so uploads may go on. After any other error the copy stays unread,
  // and the next save starts `LookAgain`.
  if (error == ISaveRemoteService::kNoCopy || error == kDamagedCopy) OnCopySeen();
  Log::Warning("Remote load failed with error " + error);
  if (listener) listener->OnSaveDataLoadFailed();
}

bool SaveService::HasSameProgress(const Stored& a, const Stored& b) const {
  auto progressOf = [this](const Stored& stored) {
    // Parsed afresh, so that clearing the fields doesn't touch the caller's documents. Both texts
    // must deserialize. Serializing them again also evens out differences in layout.
    SaveDocument document = _serializer->Deserialize(stored.text);
    document->timestamp = 0;
    document->sequence.reset();
    document->playerId.reset();
    return _serializer->Serialize(*document);
  };
  return progressOf(a) == progressOf(b);
}

// Saving

void SaveService::Save(Listener listener) {
  if (!_isLoading) Save(std::move(listener), false);
}

/// What continues a document counts as newer than that. Only a copy that is still to be read isn't
/// overtaken.
void SaveService::PutInOrder(GamePersistentModelBase& document) {
  constexpr int most = std::numeric_limits<int>::max();
  document.sequence.reset();
  // The document's own time counts unless it is behind. After 1000, a document of 990 becomes 1001
  // and one of 1200 stays 1200. At the largest `int` the number stands still and doesn't overflow.
  int next = std::max({document.Sequence(), _sequence == most ? most : _sequence + 1, 1});
  int copy = _userModel->data_save_time;
  // With an unread copy 2000 and a sequence of 1500, the next one is at most 1999, so the copy
  // still wins when it is read.
  if (_isCopyUnread && _sequence < copy) next = std::min(next, copy - 1);
  // Written out only where it differs from the time, which otherwise serves as the sequence.
  if (next != document.SavedAt()) document.sequence = next;
  _sequence = next;
  _isNewGame = false;
}

/// The parts hand over what they were given before the first save: then it shows whether something
/// was left out, which that save would lose.
void SaveService::KeepUnfit() {
  if (!_loadedText.empty() && JsonReader::unfitParts != _unfitBefore) _replaced->Keep(_loadedText);
  // Makes this a check for the first save after a load; later ones find nothing to compare.
  _loadedText.clear();
}

void SaveService::KeepForeign() {
  const auto time = TimeOf(_file);
  // A write of our own that is under way changes the time too, so nothing can be concluded until
  // it is over. An unchanged time spares reading the file.
  if (_writing > 0 || !time || time == _fileTime) return;
  // Reads what is on the disk itself, not what the writer holds for it.
  const LocalText there = _saveController->LoadLocal(_file, true);
  if (!there.text || HashOf(*there.text) == _fileText) return;
  // Nonsense must not push out documents that were kept.
  _serializer->Deserialize(*there.text) ? _replaced->Keep(*there.text) : SetAside(_file);
}

void SaveService::OnSavedLocally(const Listener& listener, const std::string& error) {
  --_writing;
  // Otherwise our own write would look like a foreign one at the next save.
  _fileTime = TimeOf(_file);
  if (error.empty()) {
    Log::Info("#Save# Saved save data to local file " + _file.string());
    if (listener) listener->OnSaveDataSaveFinished();
  } else {
    Log::Error("Failed to save game to local file " + _file.string() + " with error " + error);
    if (listener) listener->OnSaveDataSaveFailed();
  }
  _messageBus->Notify(LocalSaveEvent(error));
}

void SaveService::Save(Listener listener, bool isForced) {
  bool isSomethingUnread = _isFileUnread || _isCopyUnread;
  // One search at a time is enough; a load that is still running reads the same things.
  if (isSomethingUnread && !_loading.IsRunning() && !_lookingAgain.IsRunning()) {
    _lookingAgain = _routines->Start(LookAgain());
  }
  // A new game has no progress worth more than a copy that nobody has read. A game that continues
  // a document is saved locally all the same, but not uploaded.
  if (_isFileUnread || (_isCopyUnread && _isNewGame)) {
    const char* what = _isFileUnread ? "the save file" : "the server's copy";
    Log::Warning("#Save# Nothing is saved until " + std::string(what) + " has been read.");
    if (listener) listener->OnSaveDataSaveFailed();
    _messageBus->Notify(LocalSaveEvent("Unable to read " + std::string(what)));
    return;
  }
  KeepUnfit();
  SaveDocument document = _generator->GeneratePersistentModel();
  // Must come before `Serialize`, since the number is part of the text.
  PutInOrder(*document);
  // This is what `FindPlayerId` finds when the preferences are lost.
  if (!_userModel->id_user.empty()) document->playerId = _userModel->id_user;
  auto text = _serializer->Serialize(*document);
  if (!text) {
    if (listener) listener->OnSaveDataSaveFailed();
    return;
  }
  SaveOrder order{*text, document->Sequence(), _file, _settings->remoteSaveFilePath};
  order.upload = _isCopyUnread ? eUpload::Never : isForced ? eUpload::Now : eUpload::WhenDue;
  SaveResults results;
  results.onLocal = [self = Ref(this), listener](const std::string& error) {
    // The disk may finish after the service is gone.
    if (self) self->OnSavedLocally(listener, error);
  };
  results.onRemote = [listener, sequence = order.sequence, &user = *_userModel,
                      &preferences = _engine->preferences,
                      &bus = *_messageBus](const std::string& error) {
    bool isRefused = error == ISaveRemoteService::kNothingKept;
    // The bus hears of a success and of a refusal; a passing error goes to the listener alone.
    if (error.empty() || isRefused) bus.Notify(RemoteSaveEvent(!isRefused));
    if (error.empty()) {
      Log::Info("#Save# Saved save data to remote server.");
      // Answers may come out of order: if the one for 1001 follows that for 1002, 1002 stays.
      user.data_save_time = std::max(user.data_save_time, sequence);
      preferences.SetInt(kKnownCopy, user.data_save_time);
      if (listener) listener->OnSaveDataSaveFinished();
    } else if (listener) {
      listener->OnSaveDataSaveFailed();
    }
  };
  // Comes before the two lines below, which make the file count as our own. The counter goes up
  // before the save, because the call-back counts it down.
  KeepForeign();
  _fileText = HashOf(*text);
  ++_writing;
  _saveController->Save(order, std::move(results));
  if (isForced) _engine->files.Finish();
  // No upload was ordered, so `onRemote` won't run, and the listener learns here that the server
  // has nothing.
  if (isForced && _isCopyUnread && listener) listener->OnSaveDataSaveFailed();
}

// What could not be read before

bool SaveService::IsBetter(const Stored& found) const {
  return found.document && (_isNewGame || found.document->Sequence() > _sequence);
}

/// When the player's progress turns up in what could not be read, everything starts over with it.
/// Until then nothing takes its place.
Routine SaveService::LookAgain() {
  if (_isFileUnread) {
    Stored local = ReadLocal();
    // The next save starts another search.
    if (_isFileUnread) co_return;
    if (IsBetter(local)) {
      // Set again to block `Save` until the restart has loaded this document; otherwise the
      // running game would overwrite it.
      _isFileUnread = true;
      auto running = _serializer->Serialize(*_generator->GeneratePersistentModel());
      // The progress made meanwhile loses against the file, so it is kept, unless it is just a new
      // game's.
      if (running && !_isNewGame) _replaced->Keep(*running);
      co_await NextFrame();  // the restart saves what is due, and must find this routine running
      _messageBus->Notify(SyncErrorEvent(0));
      co_return;
    }
    // The file has lost, and the next save will replace it.
    if (local.document && local.document->Sequence() != _sequence) _replaced->Keep(local.text);
  }
  if (!_isCopyUnread) co_return;
  auto copy = Fetch(&ISaveRemoteService::LoadServerCall);
  while (!copy->isDone) co_await NextFrame();
  Stored remote = Read(*copy);
  if (IsBetter(remote)) {
    // The copy stays marked as unread, so nothing is uploaded over it before the restart.
    _messageBus->Notify(SyncErrorEvent(0));
  } else if (remote.document) {
    _replaced->Keep(remote.text);
    OnCopySeen();
  } else if (copy->error == ISaveRemoteService::kNoCopy || copy->error == kDamagedCopy) {
    // There is nothing to wait for. After another error the mark stays, and a later save looks
    // again.
    OnCopySeen();
  }
}

void SaveCoreInstaller::InstallBindings(Container& container) const {
  container.Keep(settings);
  container.Single<SaveService, SaveService, ISaveService>();
  container.Single<SaveRemoteServiceCore, ISaveRemoteService>();
}

}  // namespace ambervine::kernel
