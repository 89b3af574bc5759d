/*
 * Plays whole starts of a game on one data folder and checks which copy of the progress is loaded,
 * what is written or uploaded and what the listener is told. GameRun is one start: it builds an
 * engine with its services, and its Load and Save return what was heard. FakeRemote plays the
 * cloud and the server and counts the reads. The fixture owns the folder and the remote, so one
 * GameRun after another finds what the last one left, and the server's save time is handed to each
 * as a login would.
 */
#include "kernel/save/save_service.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/resource.h>

#include "engine/engine.h"
#include "engine/records/fields.h"
#include "kernel/bus/events.h"
#include "kernel/save/save_controller.h"
#include "kernel/save/save_encoders.h"
#include "kernel/save/save_remote_service.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"

namespace ambervine::kernel {

// The name tells a test which copy a document came from, and the money tells which save.
struct Restaurant : GamePersistentModelBase {
  std::string name;
  double money = 0;
};
RECORD(Restaurant);
DERIVED_RECORD_FIELDS(Restaurant, GamePersistentModelBase, name, money)

namespace {

/// The server's and the cloud's copies: a text, or an error when it begins with "!".
struct FakeRemote final : ISaveRemoteService {
  std::string server = "!down", cloud = "!down";
  std::vector<std::string> uploads;
  int time = 0;  // of the last upload, as the next login tells it
  // Counts both kinds of load, so 0 means that the service did without any remote copy.
  int reads = 0;
  bool isUploadFailing = false;

  // The cloud's copy comes first, then the server's. The count starts again, so it belongs to the
  // next load alone.
  void Offer(const std::string& newCloud, const std::string& newServer) {
    cloud = newCloud;
    server = newServer;
    reads = 0;
  }
  // Answers within the call. The mark is cut off, so "!down" fails with "down" and "!" with an
  // empty message.
  static void Answer(const std::string& text, const OnText& onSuccess, const OnError& onError) {
    text.starts_with("!") ? onError(text.substr(1)) : onSuccess(text);
  }
  void Save(const std::string&, const std::string& content, int sequence,
            std::function<void()> onSuccess, OnError onError) override {
    // A failed upload leaves no trace in the list or in the time.
    if (isUploadFailing) return onError("down");
    uploads.push_back(content);
    time = sequence;
    onSuccess();
  }
  void LoadServerCall(const std::string&, OnText onSuccess, OnError onError) override {
    ++reads;
    Answer(server, onSuccess, onError);
  }
  void LoadWebRequest(const std::string&, OnText onSuccess, OnError onError) override {
    ++reads;
    Answer(cloud, onSuccess, onError);
  }
};

struct Listener final : Referable, ISaveDataEventListener {
  std::string heard;
  void OnSaveDataLoadFinished(const SaveDocument& model) override {
    heard += "loaded " + std::dynamic_pointer_cast<Restaurant>(model)->name + " ";
  }
  void OnSaveDataLoadFailed() override { heard += "not loaded "; }
  // Comes once for the file and once for an upload: "saved saved " means both, and a single "saved
  // " means that nothing was uploaded.
  void OnSaveDataSaveFinished() override { heard += "saved "; }
  void OnSaveDataSaveFailed() override { heard += "not saved "; }
};

// The name is put in without escaping, so it must not contain quotes or backslashes.
std::string Document(const char* name, int timestamp) {
  return R"({"name": ")" + std::string(name) + R"(", "timestamp": )" + std::to_string(timestamp) +
         "}";
}

/// One start of the game on a device whose data folder lasts.
struct GameRun : IPersistentModelGeneratorService {
  // The default clock of 2000 lies after the times that most tests give their documents.
  GameRun(Path folder, FakeRemote& remote, int serverSaveTime, int now = 2000,
          eSaveEncodeType encodeType = eSaveEncodeType::AESEncryption)
      : engine({.dataFolder = folder}) {
    Container& services = engine.Services();
    services.Install<DIMessageBusInstaller>();
    services.Single<UserModel>();
    services.Single<ServerTimeController>();
    services.Instance<IPersistentModelGeneratorService>(*this);
    services.Keep(
        SaveSettings{.encodeType = encodeType, .encodeKey = "password", .encodeSalt = "salt"});
    services.Single<GameSaveSerializerService<Restaurant>, IGameSaveSerializerService>();
    services.Instance<ISaveRemoteService>(remote);
    services.Single<SaveService, ISaveService>();
    // Does what a login does: the time of the server's copy, where 0 stands for none, and the
    // server's clock are set before the service is initialized.
    services.Get<UserModel>().data_save_time = serverSaveTime;
    services.Get<ServerTimeController>().SetServerReferenceTime(now);
    save = &services.Get<ISaveService>();
    save->Initialize();
  }
  SaveDocument CreateNewPersistentModel() override {
    auto fresh = std::make_shared<Restaurant>();
    fresh->name = "fresh";
    return fresh;
  }
  // Stamps and returns the document that the service already holds, so its name still tells which
  // copy the game continues.
  SaveDocument GeneratePersistentModel() override {
    auto document = save->GetPersistentModel<Restaurant>();
    document->timestamp = engine.Services().Get<ServerTimeController>().GetServerTimestamp();
    document->money = money;
    return document;
  }
  std::string Load() {
    save->Load(&listener);
    // Waits for the first message and not for a fixed time, because a load may try again for a
    // while. If none comes in 30 seconds the result is empty.
    engine.RunUntil([&] { return !listener.heard.empty(); }, 30);
    return std::exchange(listener.heard, "");
  }
  std::string Save() {
    save->Save(&listener);
    // Lets frames pass so that the answers for the file and for the upload are both collected.
    engine.RunFor(0.1);
    return std::exchange(listener.heard, "");
  }
  std::string Current() { return save->GetPersistentModel<Restaurant>()->name; }

  Engine engine;
  Listener listener;
  ISaveService* save;
  double money = 0;
};

/// No file can be opened while it lives.
struct NoMoreFiles {
  NoMoreFiles() {
    getrlimit(RLIMIT_NOFILE, &usual);
    // Only the soft limit drops to 0, which stops new files from being opened. The hard limit
    // stays, so the destructor can raise the soft one again.
    rlimit none{0, usual.rlim_max};
    setrlimit(RLIMIT_NOFILE, &none);
  }
  ~NoMoreFiles() { setrlimit(RLIMIT_NOFILE, &usual); }
  rlimit usual{};
};

class Saves : public testing::Test {
 protected:
  Path File() { return folder.GetPath() / "Save/LocalSave.json"; }
  // Writes behind the service's back, with the key and salt that GameRun's settings use.
  void Write(const std::string& text) {
    WriteFile(File(), AESDataEncoder("password", "salt").EncodeData(text));
  }
  LogCapture log;
  TemporaryFolder folder;
  FakeRemote remote;
};

TEST_F(Saves, TheNewestCopyThatCanBeReadIsLoaded) {
  std::string local = Document("local", 900), cloud = Document("cloud", 1000);
  struct Case {
    const char* what;
    std::string file;  // as text; empty: no file
    int serverTime;
    std::string cloud, server;
    const char *heard, *current;
    // None when the file has exactly the time that the server names or the server names none.
    // Otherwise the cloud is asked first, and the server only when the cloud's copy can't be had
    // or read.
    int reads;
  } cases[] = {
      {"a first start", "", 0, "!", "!", "not loaded ", "fresh", 0},
      {"local newer", Document("local", 1100), 1000, cloud, "!", "loaded local ", "local", 1},
      {"a tie", Document("local", 1000), 1000, cloud, "!", "loaded local ", "local", 0},
      {"server newer", local, 1000, cloud, "!", "loaded cloud ", "cloud", 1},
      {"no cloud", local, 1000, "!", Document("server", 950), "loaded server ", "server", 2},
      {"no network", local, 1000, "!", "!", "not loaded ", "local", 2},
      {"damaged local", "{\"name\": \"half", 1000, cloud, "!", "loaded cloud ", "cloud", 1},
      {"damaged cloud", "", 1000, "{\"na", Document("server", 1000), "loaded server ", "server", 2},
      {"damaged local, none else", "{\"name\"", 0, "!", "!", "not loaded ", "fresh", 0},
      {"all damaged", "nonsense", 1000, "{", "[]", "not loaded ", "fresh", 2},
      {"no time at all", Document("local", 0), 0, "!", "!", "loaded local ", "local", 0},
      {"a server without a clock", Document("local", -9), 0, "!", "!", "loaded local ", "local", 0},
  };
  for (const Case& one : cases) {
    // Removes the copies set aside next to the file as well, since one of them would be loaded
    // when nothing else is left.
    std::filesystem::remove_all(File().parent_path());
    if (!one.file.empty()) Write(one.file);
    remote.Offer(one.cloud, one.server);
    GameRun run(folder.GetPath(), remote, one.serverTime);
    EXPECT_EQ(run.Load(), one.heard) << one.what;
    // There is a document to play with even after "not loaded": the local one if it could be read,
    // otherwise a fresh one.
    EXPECT_EQ(run.Current(), one.current) << one.what;
    EXPECT_EQ(remote.reads, one.reads) << one.what;
  }
}

TEST_F(Saves, WhatWasSavedIsLoadedAndUploadedNowAndThen) {
  {
    GameRun run(folder.GetPath(), remote, 0);
    run.Load();
    run.money = 4.5;
    EXPECT_EQ(run.Save(), "saved saved ");
    // Uploads keep a distance in time: 100 seconds after the last one only the file is written,
    // and after 121 an upload is due again.
    run.engine.wallClock.Shift(std::chrono::seconds(100));
    EXPECT_EQ(run.Save(), "saved ");
    run.engine.wallClock.Shift(std::chrono::seconds(21));
    remote.isUploadFailing = true;
    EXPECT_EQ(run.Save(), "saved not saved ");
    remote.isUploadFailing = false;
    EXPECT_EQ(run.Save(), "saved saved ") << "a failed upload is tried again";
    // A forced upload doesn't wait for the interval, and it needs no listener.
    run.save->ForceSaveInRemote(nullptr);
    // The first one, the repeated one and the forced one; the failed one isn't in the list.
    EXPECT_EQ(remote.uploads.size(), 3u);
  }
  GameRun run(folder.GetPath(), remote, 0);
  EXPECT_EQ(run.Load(), "loaded fresh ");
  EXPECT_EQ(run.save->GetPersistentModel<Restaurant>()->money, 4.5);
}

TEST_F(Saves, AnUnreadableFileIsKept) {
  Write("nonsense");
  GameRun run(folder.GetPath(), remote, 0);
  run.Load();
  EXPECT_EQ(run.Save(), "saved saved ");
  // The file that couldn't be read was moved aside before the new one took its place.
  EXPECT_TRUE(std::filesystem::exists(File().string() + ".damaged"));
}

// The server names a save from time 1000, but neither copy can be fetched and there is no local
// file. A fresh game written now could later win over the player's real progress, so saving is
// refused.
TEST_F(Saves, NothingIsWrittenWhileTheServersCopyMayBeAllThatIsLeft) {
  GameRun run(folder.GetPath(), remote, 1000);
  int restarts = 0;
  auto restart = run.engine.Services().Get<IMessageBusGlobalSubscriber>().Subscribe<SyncErrorEvent>(
      [&](const SyncErrorEvent&) { ++restarts; });
  EXPECT_EQ(run.Load(), "not loaded ");
  EXPECT_EQ(run.Save(), "not saved ");
  EXPECT_FALSE(std::filesystem::exists(File()));
  EXPECT_TRUE(remote.uploads.empty());

  // The next save asks again and finds the older progress. It still writes nothing, and sends
  // SyncErrorEvent instead.
  remote.server = Document("server", 1000);
  EXPECT_EQ(run.Save(), "not saved ");
  EXPECT_EQ(restarts, 1) << "the game starts over with the player's own progress";

  GameRun next(folder.GetPath(), remote, 1000);
  EXPECT_EQ(next.Load(), "loaded server ");
  EXPECT_EQ(next.Save(), "saved saved ");

  std::filesystem::remove_all(File().parent_path());
  // This error says that no copy exists, unlike "down", which leaves it open. So the save goes
  // ahead.
  remote.Offer("!", "!NO_REMOTE_SAVE");
  GameRun last(folder.GetPath(), remote, 1000);
  EXPECT_EQ(last.Load(), "not loaded ");
  EXPECT_EQ(last.Save(), "saved ") << "there is no copy to lose";
}

// Documents are ordered by Sequence, which grows from save to save, and not by the timestamp,
// which follows the clock even when that jumps back.
TEST_F(Saves, ADocumentThatContinuesAnotherIsNewerWhateverTheClocksSay) {
  constexpr int year = 365 * 86400;
  double money = 0;
  // Ahead, right, before all time, and at its end.
  for (int now : {5 * year, 2000, -7, std::numeric_limits<int>::max() - 20, 3000, 3000}) {
    remote.Offer("!down", "!down");
    // The server's time is the sequence of the last upload, which the local file matches, so no
    // remote copy has to be read.
    GameRun run(folder.GetPath(), remote, remote.time, now);
    run.Load();
    EXPECT_EQ(run.save->GetPersistentModel<Restaurant>()->money, money) << now;
    run.money = ++money;
    // Has to be read before Save, which changes this same document.
    const int before = run.save->GetPersistentModel()->Sequence();
    EXPECT_THAT(run.Save(), testing::StartsWith("saved "));
    EXPECT_GT(run.save->GetPersistentModel()->Sequence(), before) << now;
    EXPECT_NEAR(run.save->GetPersistentModel()->timestamp, std::max(now, 0), 5)
        << "the time away is measured";
    run.money = ++money;
    // Whether an upload follows depends on the interval, so only the answer for the file is
    // checked.
    EXPECT_THAT(run.Save(), testing::StartsWith("saved "));
    EXPECT_EQ(remote.reads, 0);
  }
}

TEST_F(Saves, TheCopyThatLosesIsKeptAndComesBackWhenNothingElseIsLeft) {
  Write(Document("local", 900));
  remote.Offer(Document("cloud", 1000), "!");
  // This run lives only for the one statement, so it is gone before the folder is touched again.
  EXPECT_EQ(GameRun(folder.GetPath(), remote, 1000).Load(), "loaded cloud ");
  std::filesystem::remove(File());
  // The local document of 900 lost to the cloud's of 1000 but was set aside. With the file removed
  // and no remote save named, it is all that is left.
  EXPECT_EQ(GameRun(folder.GetPath(), remote, 0).Load(), "loaded local ");

  Write(Document("local again", 1500));  // and another device has sent its own meanwhile
  // Now the remote copy is the loser, 1200 against 1500, and it is kept in the same way.
  remote.Offer("!", Document("tablet", 1200));
  {
    GameRun run(folder.GetPath(), remote, 1200);
    EXPECT_EQ(run.Load(), "loaded local again ");
    EXPECT_EQ(run.Save(), "saved saved ");
  }
  // The file is unreadable and the server names no save, so the copy from the other device comes
  // back.
  WriteFile(File(), "nonsense");
  EXPECT_EQ(GameRun(folder.GetPath(), remote, 0).Load(), "loaded tablet ");
}

TEST_F(Saves, OneWrongValueCostsNothingElse) {
  {
    GameRun run(folder.GetPath(), remote, 0);
    run.Load();
    run.Save();  // the server's copy comes from here
  }
  // The time is beyond the range of an int and the money is a list. Both fall away, and the name
  // can still be read.
  const std::string damaged = R"({"name": "local", "timestamp": 99999999999, "money": [1]})";
  Write(damaged);
  // The server offers a copy with exactly the time it names, so the damaged file has a real rival.
  remote.Offer("!", Document("server", remote.time));
  GameRun run(folder.GetPath(), remote, remote.time);
  EXPECT_EQ(run.Load(), "loaded local ") << "it continues the copy, whatever its time was";
  EXPECT_GT(run.save->GetPersistentModel()->timestamp, 0) << "and the time away is measured";
  run.Save();
  // The text as it was, wrong values included, is set aside before the repaired document replaces
  // it.
  EXPECT_EQ(AESDataEncoder("password", "salt")
                .DecodeData(ReadFile(File().string() + ".replaced1").value_or("")),
            damaged);
  // By now the file is the service's own work, so a second save sets nothing aside.
  run.Save();
  EXPECT_FALSE(std::filesystem::exists(File().string() + ".replaced2"));
}

TEST_F(Saves, AreReadInEitherFormWhicheverTheyAreWrittenIn) {
  using enum eSaveEncodeType;
  Write(Document("Café", 900));
  // The rounds read encrypted and write plain, read plain and write plain, and read plain and
  // write encrypted.
  for (auto type : {PLAIN, PLAIN, AESEncryption}) {
    GameRun run(folder.GetPath(), remote, 0, 2000, type);
    EXPECT_EQ(run.Load(), "loaded Café ");
    run.Save();
    EXPECT_EQ(ReadFile(File())->starts_with("{"), type == PLAIN);
  }
  std::string wide = "\xff\xfe";  // as a text editor may write it
  // Makes UTF-16 with its byte order mark by adding a zero byte to each letter. That is right for
  // ASCII only, hence the name without an accent.
  for (char letter : Document("Cafe", 900)) wide += {letter, '\0'};
  WriteFile(File(), wide);
  GameRun run(folder.GetPath(), remote, 0);
  EXPECT_EQ(run.Load(), "loaded Cafe ");
}

TEST_F(Saves, ABackupThatIsPutInPlaceMeanwhileIsKept) {
  GameRun run(folder.GetPath(), remote, 0);
  run.Load();
  run.Save();
  // Gives the file another time than the one it was written at, so that it looks as if somebody
  // had changed it.
  auto touch = [&] {
    std::filesystem::last_write_time(
        File(), std::filesystem::file_time_type::clock::now() - std::chrono::hours(1));
  };
  touch();
  run.Save();
  // A changed time alone isn't enough: the content is still what the service wrote.
  EXPECT_FALSE(std::filesystem::exists(File().string() + ".replaced1")) << "it is his own";
  // A file below this path makes ".new" a folder, so the service can't create its temporary file
  // there and the save fails.
  const Path inTheWay = File().string() + ".new/anything";
  WriteFile(inTheWay, "");
  EXPECT_EQ(run.Save(), "not saved ");
  std::filesystem::remove_all(inTheWay.parent_path());
  Write(Document("backup", 900));
  touch();
  run.Save();
  // Neither the failed save nor the file's old date hides that this document came from elsewhere,
  // so it is kept.
  EXPECT_EQ(AESDataEncoder("password", "salt")
                .DecodeData(ReadFile(File().string() + ".replaced1").value_or("")),
            Document("backup", 900));
  WriteFile(File(), "nonsense");
  touch();
  run.Save();
  // A file that can't be read goes to ".damaged" and takes no number among the replaced ones.
  EXPECT_TRUE(std::filesystem::exists(File().string() + ".damaged"));
  EXPECT_FALSE(std::filesystem::exists(File().string() + ".replaced2"));
}

// The server names a save from 1000, only the local one from 900 can be read, and the game goes on
// with that.
TEST_F(Saves, OldProgressNeverReplacesANewerCopyThatCouldNotBeRead) {
  Write(Document("local", 900));
  int restarts = 0;
  {
    GameRun run(folder.GetPath(), remote, 1000);
    auto restart =
        run.engine.Services().Get<IMessageBusGlobalSubscriber>().Subscribe<SyncErrorEvent>(
            [&](const SyncErrorEvent&) { ++restarts; });
    EXPECT_EQ(run.Load(), "not loaded ");
    EXPECT_EQ(run.Current(), "local");
    // The file is written, as the player has progress of his own here, but nothing is uploaded
    // over the copy that couldn't be read.
    EXPECT_EQ(run.Save(), "saved ");
    EXPECT_TRUE(remote.uploads.empty());
    remote.server = Document("server", 1000);
    run.Save();
    EXPECT_EQ(restarts, 1);
  }
  // The local file was stamped with the clock's 2000 by then, and the server's copy of 1000 still
  // wins. Time played on old progress doesn't make it newer.
  EXPECT_EQ(GameRun(folder.GetPath(), remote, 1000).Load(), "loaded server ");
}

TEST_F(Saves, AFileThatCannotBeReadForAMomentIsNoDamagedOne) {
  Write(Document("local", 900));
  GameRun run(folder.GetPath(), remote, 0);
  int restarts = 0;
  auto restart = run.engine.Services().Get<IMessageBusGlobalSubscriber>().Subscribe<SyncErrorEvent>(
      [&](const SyncErrorEvent&) { ++restarts; });
  {
    // Covers only the call itself, so the first attempt fails and a later one, within the 3
    // seconds below, can read the file.
    NoMoreFiles nothingOpens;
    run.save->Load(&run.listener);
  }
  run.engine.RunFor(3);
  EXPECT_EQ(std::exchange(run.listener.heard, ""), "loaded local ");
  {
    // Now the files stay closed during the whole load. The file exists but its content is unknown,
    // so the save is refused too.
    NoMoreFiles nothingOpens;
    EXPECT_EQ(run.Load(), "not loaded ");
    EXPECT_EQ(run.Save(), "not saved ");
  }
  EXPECT_EQ(run.Save(), "saved saved ");
  // The file that can be read again is the one this game had loaded before, so there is no reason
  // to start over.
  EXPECT_EQ(restarts, 0) << "nothing is newer than the game that runs";
}

// Here the game never saw the local file and runs with a fresh document. When the file becomes
// readable, it is spared and the game is told to restart.
TEST_F(Saves, AFileThatTurnsUpAgainRestartsTheGameOnce) {
  Write(Document("local", 900));
  GameRun run(folder.GetPath(), remote, 0);
  int restarts = 0;
  auto restart = run.engine.Services().Get<IMessageBusGlobalSubscriber>().Subscribe<SyncErrorEvent>(
      [&](const SyncErrorEvent&) {
        // The bound only keeps the test from running without end should a save within the handler
        // cause another restart.
        if (++restarts < 9) run.save->Save(nullptr);  // as each restart does
      });
  {
    NoMoreFiles nothingOpens;
    EXPECT_EQ(run.Load(), "not loaded ");
  }
  EXPECT_EQ(run.Save(), "not saved ");
  EXPECT_EQ(restarts, 1);
}

TEST_F(Saves, WhatTheDiskRefusesIsStillThereForARestart) {
  GameRun run(folder.GetPath(), remote, 0);
  run.Load();
  EXPECT_EQ(run.Save(), "saved saved ");
  // Turns the path of the temporary file into a folder, so that writing fails.
  const Path inTheWay = File().string() + ".new/anything";
  WriteFile(inTheWay, "");
  run.money = 7;
  EXPECT_EQ(run.Save(), "not saved ");
  // Initializing the same service again plays a restart within the running program: the memory
  // stays, the file doesn't have the last money.
  run.save->Initialize();
  EXPECT_EQ(run.Load(), "loaded fresh ");
  EXPECT_EQ(run.save->GetPersistentModel<Restaurant>()->money, 7);
  std::filesystem::remove_all(inTheWay.parent_path());
  // This save succeeds, and with it the document held in memory for the failed one is dropped.
  run.Save();
  std::filesystem::remove(File());
  run.save->Initialize();
  EXPECT_EQ(run.Load(), "not loaded ") << "what has been written since isn't kept twice";
}

TEST_F(Saves, AnUploadThatEndsWithoutAWordBlocksNoOther) {
  // Keeps the callback and never calls it or the one for errors, like a request that is lost.
  struct ForgetfulRemote final : ISaveRemoteService {
    void Save(const std::string&, const std::string&, int, std::function<void()> onSuccess,
              OnError) override {
      ++uploads;
      waiting = std::move(onSuccess);
    }
    void LoadServerCall(const std::string&, OnText, OnError) override {}
    void LoadWebRequest(const std::string&, OnText, OnError) override {}
    int uploads = 0;
    std::function<void()> waiting;
  } forgetful;
  Engine engine;
  SaveController controller(
      std::make_unique<PlainDataEncoder>(), forgetful, engine.files, engine.preferences,
      [] { return 1000; }, 120);
  Path file = File();
  auto save = [&] {
    controller.Save({"text", 1, file, "Save"}, {.onLocal = [](auto&) {}, .onRemote = [](auto&) {}});
  };
  save();
  save();
  EXPECT_EQ(forgetful.uploads, 1) << "the first is on its way";
  // Destroys the callback without a call. The controller learns from that alone that the upload is
  // over, and since it didn't succeed the next save sends again.
  forgetful.waiting = nullptr;
  EXPECT_FALSE(controller.IsUploading());
  save();
  EXPECT_EQ(forgetful.uploads, 2);
}

// A remote that holds back its answer lets the service be destroyed while a load is waiting for
// it.
TEST_F(Saves, ARestartInTheMiddleOfALoadLeavesNobodyBehind) {
  struct SlowRemote final : ISaveRemoteService {
    void Save(const std::string&, const std::string&, int, std::function<void()>,
              OnError) override {}
    void LoadServerCall(const std::string&, OnText onSuccess, OnError) override {
      answer = std::move(onSuccess);
    }
    void LoadWebRequest(const std::string&, OnText onSuccess, OnError) override {
      answer = std::move(onSuccess);
    }
    OnText answer;
  } remote;
  Engine engine;
  Container& services = engine.Services();
  services.Install<DIMessageBusInstaller>();
  services.Single<UserModel>();
  services.Single<ServerTimeController>();
  // A time must be named here, or the load would not ask the remote at all.
  services.Get<UserModel>().data_save_time = 1000;
  Listener listener;
  {
    // Declared before the container that refers to it, and so destroyed after it.
    struct Fresh final : IPersistentModelGeneratorService {
      SaveDocument CreateNewPersistentModel() override { return std::make_shared<Restaurant>(); }
      SaveDocument GeneratePersistentModel() override { return CreateNewPersistentModel(); }
    } fresh;
    // The save services live in a child container, which ends with this block, while the engine
    // and its own services go on.
    Container scene(&services);
    scene.Instance<IPersistentModelGeneratorService>(fresh);
    scene.Keep(SaveSettings{.encodeKey = "password", .encodeSalt = "salt"});
    scene.Single<GameSaveSerializerService<Restaurant>, IGameSaveSerializerService>();
    scene.Instance<ISaveRemoteService>(remote);
    scene.Single<SaveService, ISaveService>();
    scene.Get<ISaveService>().Initialize();
    scene.Get<ISaveService>().Load(&listener);
    engine.RunFor(0.1);
  }
  // Proves that the load was really waiting; otherwise the silence below would mean nothing.
  ASSERT_TRUE(remote.answer);
  remote.answer(Document("late", 1000));
  engine.RunFor(0.1);
  EXPECT_EQ(listener.heard, "");
}

TEST_F(Saves, ADocumentThatCannotBeWrittenIsNeitherStoredNorSent) {
  GameRun run(folder.GetPath(), remote, 0);
  run.Load();
  // JSON has no form for this value, so the document fails before the file or the remote is
  // touched.
  run.money = std::numeric_limits<double>::quiet_NaN();
  EXPECT_EQ(run.Save(), "not saved ");
  EXPECT_FALSE(std::filesystem::exists(File()));
  EXPECT_TRUE(remote.uploads.empty());
}

// Both operations are begun without a frame between them, and neither listener hears of the
// other's.
TEST_F(Saves, EachOperationHasItsOwnListener) {
  Write(Document("local", 900));
  remote.cloud = Document("cloud", 1000);
  GameRun run(folder.GetPath(), remote, 1000);
  Listener saving;
  run.save->Load(&run.listener);
  run.save->ForceSaveInRemote(&saving);
  run.engine.RunFor(0.1);
  EXPECT_EQ(run.listener.heard, "loaded cloud ");
  EXPECT_EQ(saving.heard, "saved saved ");
}

// Whatever bytes the file holds, a load must end in one of its messages, and the game must then be
// able to save.
TEST_F(Saves, RandomFilesEndInAMessageAndAWorkingStart) {
  std::string whole = AESDataEncoder("password", "salt").EncodeData(Document("local", 900));
  // The fixed seed repeats the same files, so a failing round can be found again by its number.
  Random random(7);
  for (int i = 0; i < 300; ++i) {
    std::string bytes = whole;
    // By turns the file is cut short, has one byte changed or is random throughout.
    if (i % 3 == 0) bytes.resize(random.Range(0, static_cast<int>(bytes.size())));
    // The mask runs from 1 to 255 and is never 0, so the byte really changes.
    if (i % 3 == 1) bytes[random.Range(0, static_cast<int>(bytes.size()))] ^= 1 + i % 255;
    if (i % 3 == 2) {
      bytes.resize(random.Range(0, 200));
      for (char& byte : bytes) byte = static_cast<char>(random.Range(0, 256));
    }
    WriteFile(File(), bytes);
    GameRun run(folder.GetPath(), remote, 0);
    std::string heard = run.Load();
    EXPECT_TRUE(heard == "not loaded " || heard.starts_with("loaded ")) << i;
    EXPECT_EQ(run.Save(), "saved saved " + std::string()) << i;
    // Clears what this start left in the preferences, so that it has no bearing on the next round.
    run.engine.preferences.DeleteAll();
  }
}

}  // namespace
}  // namespace ambervine::kernel
