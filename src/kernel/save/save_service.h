#pragma once

#include <filesystem>
#include <memory>
#include <optional>
#include <string>

#include "engine/base/log.h"
#include "engine/base/ref.h"
#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "engine/records/json.h"
#include "engine/routines/routine.h"
#include "engine/storage/files.h"
#include "kernel/bus/message_bus.h"
#include "kernel/save/save_settings.h"

namespace ambervine {
class Engine;
class Routines;
}  // namespace ambervine

namespace ambervine::kernel {

class ISaveRemoteService;
class ReplacedSaves;
class SaveController;
class ServerTimeController;
class UserModel;

using SaveDocument = std::shared_ptr<GamePersistentModelBase>;

/// Learns how a load or a save went. A save that also goes to the server reports twice.
class ISaveDataEventListener {
 public:
  virtual ~ISaveDataEventListener() = default;
  virtual void OnSaveDataLoadFinished(const SaveDocument& saveModel) = 0;
  virtual void OnSaveDataLoadFailed() = 0;
  virtual void OnSaveDataSaveFinished() = 0;
  virtual void OnSaveDataSaveFailed() = 0;
};

/// Knows what the game's save document is made of.
class IPersistentModelGeneratorService {
 public:
  virtual ~IPersistentModelGeneratorService() = default;
  /// The document to save, filled from the running game and stamped with the server's time.
  virtual SaveDocument GeneratePersistentModel() = 0;
  /// That of a new game.
  virtual SaveDocument CreateNewPersistentModel() = 0;
};

class IGameSaveSerializerService {
 public:
  virtual ~IGameSaveSerializerService() = default;
  /// None, with an error in the log, when the document can't be written.
  virtual std::optional<std::string> Serialize(const GamePersistentModelBase& document) const = 0;
  /// Null, with a warning in the log, when the text isn't a whole document.
  virtual SaveDocument Deserialize(const std::string& text) const = 0;
};

/// Keeps the game's save document: the local file, the server's copy and the one in the cloud
/// bucket. Loading takes the local file unless the server's copy is newer, or the file can't be
/// read; then the cloud's, then the server's. What loses against another copy is kept beside the
/// file, and is loaded when nothing else is left. So is one with parts that didn't fit and were
/// left out.
///
/// A copy that may hold more than the game that runs, but can't be read for now, is never replaced.
/// Each save tries to read it again; when it is newer, the application restarts with it.
class ISaveService {
 public:
  using Listener = Ref<ISaveDataEventListener>;

  virtual ~ISaveService() = default;
  virtual void Initialize() = 0;
  virtual void Dispose() = 0;
  /// Whose game the local file holds, also before `Initialize`. Empty when it doesn't say, and none
  /// while the file is there, but can't be read.
  virtual std::optional<std::string> FindPlayerId() { return ""; }
  virtual void Load(Listener listener) = 0;
  /// Does nothing, and reports nothing, while a document is being loaded.
  virtual void Save(Listener listener) = 0;
  /// Saves, also while loading, and uploads whenever the last upload was.
  virtual void ForceSaveInRemote(Listener listener) = 0;
  /// The newest document that was loaded, or that of a new game.
  virtual SaveDocument GetPersistentModel() const = 0;
  virtual bool IsLoading() const = 0;
  virtual void SetIsLoading(bool isLoading) = 0;
  virtual bool IsUploading() const { return false; }

  /// The same as T, or null when it is none.
  template <class T>
  std::shared_ptr<T> GetPersistentModel() const {
    return std::dynamic_pointer_cast<T>(GetPersistentModel());
  }
};

class SaveService final : public Referable, public ISaveService, public Disposable {
 public:
  static constexpr int kTries = 3;                // to read a copy, when there is nothing else
  static constexpr int kSecondsBetweenTries = 2;  // real ones
  /// The server's copy that was last sent or read from here.
  static constexpr const char* kKnownCopy = "LAST_SERVER_SAVE_SEQUENCE";

  SaveService();
  ~SaveService() override;

  using ISaveService::GetPersistentModel;
  void Initialize() override;
  void Dispose() override;
  std::optional<std::string> FindPlayerId() override;
  void Load(Listener listener) override;
  void Save(Listener listener) override;
  void ForceSaveInRemote(Listener listener) override { Save(std::move(listener), true); }
  SaveDocument GetPersistentModel() const override { return _persistentModel; }
  bool IsLoading() const override { return _isLoading; }
  void SetIsLoading(bool isLoading) override { _isLoading = isLoading; }
  bool IsUploading() const override;

 private:
  struct Stored {
    SaveDocument document;  // null when there is none
    std::string text;
  };
  /// What a request for a copy has brought. The request may outlive this service.
  struct Copy {
    std::optional<std::string> text;
    std::string error;
    bool isDone = false;
  };
  using Source = void (ISaveRemoteService::*)(const std::string&,
                                              std::function<void(const std::string&)>,
                                              std::function<void(const std::string&)>);

  void OpenFile();
  void Save(Listener listener, bool isForced);
  void PutInOrder(GamePersistentModelBase& document);
  void OnSavedLocally(const Listener& listener, const std::string& error);
  /// Somebody may have put another save in its place meanwhile, such as a backup.
  void KeepForeign();
  void KeepUnfit();

  Stored ReadLocal();
  Stored ReadReplaced() const;
  Routine WaitForFile(Listener listener);
  /// Takes the local document, or goes for the other copies.
  void Choose(Stored local, Listener listener);
  Routine LoadCopies(Listener listener, Stored local);
  std::shared_ptr<Copy> Fetch(Source source) const;
  Stored Read(Copy& copy) const;
  /// Whether the server's copy is worth fetching; says so in the log.
  bool IsRemoteBetter(const char* copy, const char* operation) const;
  void KeepBest(const Stored& stored);
  /// The server's copy was read, or there is none that can be.
  void OnCopySeen();

  Routine LookAgain();
  /// Than the game that runs.
  bool IsBetter(const Stored& found) const;
  bool HasSameProgress(const Stored& a, const Stored& b) const;

  Inject<SaveSettings> _settings;
  Inject<IPersistentModelGeneratorService> _generator;
  Inject<IGameSaveSerializerService> _serializer;
  Inject<ISaveRemoteService> _remote;
  Inject<UserModel> _userModel;
  Inject<ServerTimeController> _serverTime;
  Inject<IMessageBusGlobalSubscriber> _messageBus;
  Inject<Engine> _engine;
  Inject<Routines> _routines;

  std::unique_ptr<SaveController> _saveController;
  std::unique_ptr<ReplacedSaves> _replaced;
  SaveDocument _persistentModel;
  int _sequence = 0;        // of the document as it was last read or written
  bool _isNewGame = true;   // nothing was read or written yet
  std::string _loadedText;  // of the document, until the first save
  int _unfitBefore = 0;     // it was read
  Path _file;
  // As it was last read or written here.
  std::optional<std::filesystem::file_time_type> _fileTime;
  std::size_t _fileText = 0;
  int _writing = 0;  // saves on their way to it
  bool _isLoading = false;
  // What is there and was not read yet.
  bool _isFileUnread = false;
  bool _isCopyUnread = false;
  RoutineHandle _loading, _lookingAgain;
};

template <class T>
class GameSaveSerializerService final : public IGameSaveSerializerService {
 public:
  std::optional<std::string> Serialize(const GamePersistentModelBase& document) const override {
    try {
      return ToJson(dynamic_cast<const T&>(document));
    } catch (const std::exception&) {
      Log::Error("Failed to serialize save model.");
      return std::nullopt;
    }
  }
  SaveDocument Deserialize(const std::string& text) const override {
    try {
      auto document = std::make_shared<T>();
      FillFromJson(text, *document, {.leavesOutUnfit = true});
      return document;
    } catch (const std::exception& error) {
      Log::Warning("Failed to deserialize save model.\n" + std::string(error.what()));
      return nullptr;
    }
  }
};

/// Binds everything that saves documents of type T need but their generator.
struct SaveCoreInstaller {
  SaveSettings settings;

  template <class T>
  void InstallFor(Container& container) const {
    container.Single<GameSaveSerializerService<T>, IGameSaveSerializerService>();
    InstallBindings(container);
  }

 private:
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::kernel
