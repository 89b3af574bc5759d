/*
 * Checks that what a player has outlives restarts, spoilt database files and disks that are full
 * or read-only, and that idle or greedy connections do not keep others out. Tests of play start a
 * GameServer on the fixture's file, spend gems through Caller, end it and start another on the
 * same file; a player starts with 50 gems there, so the rest shows what was kept. Tests of the
 * file itself use Database directly: Keep stores a value, LookAfterFile has to make the file whole
 * again, and KeptIn looks for the value in a copy.
 */
#include <chrono>
#include <csignal>
#include <fstream>
#include <functional>
#include <optional>
#include <set>
#include <tuple>

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <poll.h>
#include <sqlite3.h>
#include <sys/resource.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/base/log.h"
#include "engine/records/json.h"
#include "engine/records/value.h"
#include "kernel/server/error_codes.h"
#include "server/caller.h"
#include "server/database.h"
#include "server/game_server.h"

namespace ambervine::server {
namespace {

using kernel::ErrorCodes;

class ServerRecords : public testing::Test {
 protected:
  GameServerOptions Options() { return {.database = file, .bringsPlayersBack = true}; }
  // Works on the file past the server, and creates it if there is none. ASSERT_EQ can only leave a
  // function that returns void.
  void Execute(const char* sql) {
    sqlite3* database = nullptr;
    sqlite3_open(file.c_str(), &database);
    ASSERT_EQ(sqlite3_exec(database, sql, nullptr, nullptr, nullptr), SQLITE_OK);
    sqlite3_close(database);
  }
  /// One start of the server, in which the player spends gems. Answers what he has left.
  std::int64_t Play(const std::string& id, int gems) {
    // Server and caller end with this function, so the next call finds only what has reached the
    // disk.
    GameServer server(Options());
    Caller caller(server);
    EXPECT_EQ(caller.LogIn(id)["id_user"].AsText(), id);
    return caller.Spend(gems);
  }
  TemporaryFolder folder;
  Path file = folder.GetPath() / "server.sqlite";
  LogCapture log;
};

TEST_F(ServerRecords, WhatAPlayerHasIsKept) {
  std::string id;
  {
    GameServer server(Options());
    Caller caller(server);
    Value player = caller.LogIn();
    id = player["id_user"].AsText();
    EXPECT_EQ(player["resources"]["gems"].AsInt(), 50);
    EXPECT_EQ(caller.Spend(20), 30);
    // An error comes back as its code with a minus. 31 is more than the 30 left, and taking off -5
    // would add gems. Neither changes anything, as the restart shows: 30 - 10 = 20.
    EXPECT_EQ(caller.Spend(31), -20000);
    EXPECT_EQ(caller.Spend(-5), -ErrorCodes::BadParameters);
  }
  EXPECT_EQ(Play(id, 10), 20);
}

TEST_F(ServerRecords, AnAnswerIsKeptAndTellsOfToday) {
  auto request = [](const char* name, const char* id) {
    return Value::Object{{name, id}, {"amount", 20}};
  };
  auto gems = [](const Value& reply) { return reply["player"]["resources"]["gems"].AsInt(); };
  std::string id;
  {
    GameServer server(Options());
    Caller caller(server);
    id = caller.LogIn()["id_user"].AsText();
    EXPECT_EQ(gems(caller.Ask("User/UsePremium", request("request_id", "A"))), 30);
  }
  GameServer server(Options());
  Caller caller(server), other(server);
  caller.LogIn(id);
  EXPECT_EQ(caller.Spend(5), 25);
  // Request A took its 20 gems before the restart. Sent again it takes nothing, and the answer
  // shows the 25 of now, neither the 30 of then nor the 5 that a second payment would leave.
  EXPECT_EQ(gems(caller.Ask("User/UsePremium", request("request_id", "A"))), 25);
  EXPECT_EQ(gems(caller.Ask("User/FindAnswer", request("asked", "A"))), 25);
  // What has never come is never done.
  EXPECT_EQ(caller.Ask("User/FindAnswer", request("asked", "B"))["result"].AsInt(), 2);
  // The client has been told that B was not done, so B is refused when it arrives late. Otherwise
  // he would pay for something the client has given up.
  EXPECT_EQ(caller.Ask("User/UsePremium", request("request_id", "B"))["result"].AsInt(), 2);
  EXPECT_EQ(caller.Spend(0), 25);
  other.LogIn();
  EXPECT_EQ(other.Ask("User/FindAnswer", request("asked", "A"))["result"].AsInt(), 2);
  std::set<std::string> sessions;
  // Here the same request_id must not bring the same answer, since a stored one would hand out the
  // session in it.
  for (int i = 0; i < 2; ++i) {
    sessions.insert(other.Ask("User/Register", request("request_id", "C"))["session"].AsText());
  }
  EXPECT_EQ(sessions.size(), 2u) << "nobody gets another player's session";
}

TEST_F(ServerRecords, AnAccountBelongsToOnePlayer) {
  GameServer server(Options());
  Caller first(server), second(server);
  std::string id = first.LogIn()["id_user"].AsText(), other = second.LogIn()["id_user"].AsText();
  // Folds the reply into one number: 0 when it is done, otherwise the error code.
  auto link = [](Caller& caller, const std::string& playerId) {
    Value data = Value::Object{{"id", "G7"}, {"idUser", playerId}, {"socialNetwork", "GooglePlay"}};
    Value reply = caller.Ask("User/UpdateLink", data);
    return reply["result"].AsInt() == 1 ? 0 : reply["errorCode"].AsInt();
  };
  auto owner = [&] {
    Value reply = second.Ask("User/CheckLink", Value::Object{{"id", "G7"}});
    return reply["result"].AsInt() == 1 ? reply["player"]["id_user"].AsText()
                                        : std::to_string(reply["errorCode"].AsInt());
  };
  EXPECT_EQ(owner(), std::to_string(ErrorCodes::SocialNetworkLinkDoesNotExist));
  EXPECT_EQ(link(first, other), ErrorCodes::BadParameters) << "only for himself";
  EXPECT_EQ(link(first, id), 0);
  EXPECT_EQ(link(second, other), ErrorCodes::SocialNetworkLinkAlreadyExists);
  EXPECT_EQ(owner(), id);
  EXPECT_EQ(first.LogIn(id)["social_network_data"]["GooglePlay"]["id"].AsText(), "G7");
}

TEST_F(ServerRecords, HowFarThePlayerHasComeIsKept) {
  GameServer server(Options());
  Caller caller(server);
  std::string id = caller.LogIn()["id_user"].AsText();
  auto set = [&](const char* chapter, const Value& level) {
    Value data;
    data.Set("chapter", chapter);
    data.Set("current_level", level);
    return caller.Ask("Progress/Set", data);
  };
  EXPECT_EQ(set("tutorial_A", 3)["dynamicData"]["progress"]["tutorial_A"]["currentLevel"], 3);
  // A level may come as text if it is a number, and the JSON below shows that it is kept as one.
  EXPECT_EQ(set("tutorial_A", "100000")["result"].AsInt(), 1);
  EXPECT_EQ(set("tutorial_B", 0)["result"].AsInt(), 1);
  EXPECT_EQ(set("tutorial_B", "far")["errorCode"].AsInt(), ErrorCodes::BadParameters);
  EXPECT_EQ(set("", 1)["errorCode"].AsInt(), ErrorCodes::BadParameters);
  // One more than a signed 32-bit number can hold.
  EXPECT_EQ(set("tutorial_B", 2147483648)["errorCode"].AsInt(), ErrorCodes::BadParameters);
  caller.LogIn(id);
  EXPECT_EQ(ToJson(caller.LastDynamicData()["progress"]),
            R"({"tutorial_A":{"id":"tutorial_A","currentLevel":100000},)"
            R"("tutorial_B":{"id":"tutorial_B","currentLevel":0}})");
}

/// Answers the gems and the resource that the player has then.
std::string Buy(Caller& caller, const std::string& resource, int amount) {
  Value data;
  data.Set("resource", resource);
  data.Set("amount", amount);
  Value reply = caller.Ask("User/ConvertResource", data);
  Value has = reply["player"]["resources"];
  return has.IsNone() ? "error " + ToJson(reply["errorCode"])
                      : ToJson(has["gems"]) + " " + ToJson(has[resource]);
}

TEST_F(ServerRecords, ResourcesAreBoughtAtThePricesOfTheGameData) {
  WriteFile(folder.GetPath() / "content/game/resources.json", R"({
    "gems": {"id": "gems", "initial": 50, "premium": true},
    "wood": {"id": "wood", "interpolate_conversion": true,
             "premium_conversion_range": [60, 3600, 86400],
             "premium_conversion_value": [1, 20, 200]},
    "stone": {"id": "stone", "premium_conversion_range": [60, 3600],
              "premium_conversion_value": [1, 20]},
    "fame": {"id": "fame"}})");
  auto options = Options();
  options.contentFolder = folder.GetPath() / "content";
  GameServer server(options);
  Caller caller(server);
  caller.LogIn();
  auto buy = [&](const char* resource, int amount) { return Buy(caller, resource, amount); };
  // Halfway from 60 to 3600 the price is halfway from 1 to 20, so 10.5, and 11 of the 50 gems are
  // taken.
  EXPECT_EQ(buy("wood", 1830), "39 1830");
  // The price is barely above 1 here and still costs 2, so fractions are rounded up, not to the
  // nearest.
  EXPECT_EQ(buy("wood", 61), "37 1891");
  // Stone is not interpolated: the price of the step at 60, which is 1, holds up to the next step
  // at 3600.
  EXPECT_EQ(buy("stone", 3599), "36 3599");
  // Halfway from 3600 to 86400 the price is (20 + 200) / 2 = 110 gems, and he has 36.
  EXPECT_EQ(buy("wood", 45000), "error 20000");
  EXPECT_EQ(buy("fame", 1), "error 902");
  EXPECT_EQ(buy("gold", 1), "error 902");
}

TEST_F(ServerRecords, OnlyWhatHasAPriceIsForSale) {
  {
    GameServer restaurant(Options());
    Caller caller(restaurant);
    caller.LogIn();
    for (const char* resource : {"money", "gems"}) {
      EXPECT_EQ(Buy(caller, resource, 100), "error 902") << resource;
    }
  }
  GameServer town({.contentFolder = "content/template"});
  Caller caller(town);
  caller.LogIn();
  // Both numbers rest on what content/template gives a new player and asks for wood, so they
  // change with it.
  EXPECT_EQ(Buy(caller, "wood", 100), "98 300");
}

TEST_F(ServerRecords, AreNobodysWhoWasNotToldTheAddress) {
  GameServer server(Options());
  struct {
    std::string Address() const { return address.substr(0, address.find('/', 7) + 1); }
    std::string address;
  } port{server.Address()};
  EXPECT_TRUE(Caller(port).LogIn("index100001").IsNone());
}

TEST_F(ServerRecords, OldTablesAreBroughtUpToDate) {
  // These tables lack player_data, and the save has a time of -3. Opening the file has to add what
  // is missing without losing Ana, and the negative time is not handed on.
  Execute(
      "CREATE TABLE players (number INTEGER PRIMARY KEY, id TEXT UNIQUE, nick TEXT, device TEXT, "
      "first_session INTEGER, last_session INTEGER);"
      "CREATE TABLE sessions (session TEXT PRIMARY KEY, player TEXT, is_replaced INTEGER);"
      "CREATE TABLE saves (player TEXT, name TEXT, body TEXT, time INTEGER, "
      "PRIMARY KEY (player, name));"
      "INSERT INTO players VALUES (7, 'index100007', 'Ana', '', 1, 1);"
      "INSERT INTO saves VALUES ('index100007', 'Save', 'text', -3)");
  GameServer server(Options());
  Value player = Caller(server).LogIn("index100007");
  EXPECT_EQ(player["nick"].AsText(), "Ana");
  EXPECT_EQ(player["data_save_time"].AsInt(), 1) << "there is a save";
}

TEST_F(ServerRecords, ThePlayerStaysWhoHeIsWhenTheyAreLost) {
  // A players table without an id is of no use, so the file is put aside and the records start
  // anew: 50 - 10 = 40.
  Execute("CREATE TABLE players (name TEXT)");
  EXPECT_EQ(Play("index100007", 10), 40);
  EXPECT_TRUE(std::filesystem::exists(file.string() + ".damaged"));
  // This is no database at all, yet the records of the last run come back: 40 - 10 = 30.
  WriteFile(file, std::string(5000, 'x'));
  EXPECT_EQ(Play("index100007", 10), 30) << "what he had at the end is kept";
  GameServer server(Options());
  EXPECT_EQ(Caller(server).LogIn()["id_user"].AsText(), "index100008") << "nobody gets his id";
}

TEST_F(ServerRecords, TellWhoPlaysWhenHisDeviceHasForgotten) {
  GameServer server(Options());
  Caller caller(server);
  const std::string id = caller.LogIn()["id_user"].AsText();
  Value save;
  save.Set("data_name", "Save");
  caller.Ask("Save/SaveData", save);
  EXPECT_EQ(caller.LogIn()["id_user"].AsText(), id);
}

TEST_F(ServerRecords, DamageInsideLocksNobodyOut) {
  ASSERT_EQ(Play("index100001", 10), 40);
  // Cuts the JSON off in the middle. The gems cannot be read and start again at 50, hence 40 once
  // more.
  Execute("UPDATE player_data SET value = '{\"gems'");
  EXPECT_EQ(Play("index100001", 10), 40);
  // He is no longer found by his id and has to be entered again. His gems are stored under the
  // right id, so the 40 are still there and 30 remain.
  Execute("UPDATE players SET id = 'indey100001'");
  EXPECT_EQ(Play("index100001", 10), 30);
}

/// As on a full disk, no file grows while it lives.
struct NoRoom {
  NoRoom() {
    getrlimit(RLIMIT_FSIZE, &usual);
    // Only the soft limit goes down. Without privileges a lowered hard limit could not be raised
    // again.
    rlimit none{0, usual.rlim_max};
    // Writing past the limit raises SIGXFSZ, which by default ends the program. When it is
    // ignored, the write fails with an error instead.
    std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &none);
  }
  ~NoRoom() { setrlimit(RLIMIT_FSIZE, &usual); }
  rlimit usual{};
};

TEST_F(ServerRecords, AFullDiskLocksNobodyOutAndCostsNothingOnceItHasRoom) {
  ASSERT_EQ(Play("index100001", 10), 40);
  Value save;
  save.Set("data_name", "Save");
  for (bool isThereAtTheStart : {true, false}) {
    SCOPED_TRACE(isThereAtTheStart);
    std::optional<NoRoom> refusal;
    if (isThereAtTheStart) refusal.emplace();
    GameServer server(Options());
    Caller caller(server);
    const std::int64_t gems = caller.LogIn("index100001")["resources"]["gems"].AsInt();
    if (!isThereAtTheStart) refusal.emplace();
    EXPECT_EQ(caller.Spend(10), gems - 10);
    // The failure is reported so that the client does not take its save for stored. Once there is
    // room, the gems spent meanwhile have to reach the disk as well.
    EXPECT_EQ(caller.Ask("Save/SaveData", save)["result"].AsInt(), 2) << "it may be lost";
    refusal.reset();
    EXPECT_EQ(caller.Ask("Save/SaveData", save)["result"].AsInt(), 1);
  }
  // 40 less 10 in each of the two rounds is 20, and spending 0 just reads it.
  EXPECT_EQ(Play("index100001", 0), 20);
  EXPECT_TRUE(log.Has(LogLevel::Error, "kept in memory only"));
}

/// What is in the file, however the program ends: a copy has it, too.
Value KeptIn(const Path& file, const char* name) {
  TemporaryFolder folder;
  // Only the file itself is copied, with no log or .kept beside it, so nothing else can supply the
  // value. A missing file becomes an empty one.
  WriteFile(folder.GetPath() / "copy", ReadFile(file).value_or(""));
  return Database(folder.GetPath() / "copy").FindData("player", name);
}

void Keep(Database& database, const char* name) {
  database.Run([&] { database.StoreData("player", name, 1); });
}

TEST_F(ServerRecords, AreWrittenAnewWhenSomebodySpoilsTheirFile) {
  const struct {
    const char* what;
    std::function<void(const Path&)> spoil;
  } cases[] = {
      {"removed", [](const Path& at) { std::filesystem::remove(at); }},
      {"all removed", [](const Path& at) { std::filesystem::remove_all(at.parent_path()); }},
      {"emptied", [](const Path& at) { std::filesystem::resize_file(at, 0); }},
      {"cut", [](const Path& at) { std::filesystem::resize_file(at, 5000); }},
      {"overwritten", [](const Path& at) { std::ofstream(at) << std::string(9000, 'x'); }},
      {"replaced", [](const Path& at) { WriteFile(at, "nonsense"); }},
      {"an older one", [](const Path& at) {
         // This is a valid database that merely lacks the records, so its format does not give it
         // away. It is closed before it is read, so that the file is complete.
         Path other = at.string() + ".other";
         { Database older(other); }
         std::ofstream(at) << *ReadFile(other);
       }}};
  for (const auto& [what, spoil] : cases) {
    // Early damage is followed by another write. Late damage is not, so LookAfterFile has to
    // notice it.
    for (bool isEarly : {true, false}) {
      SCOPED_TRACE(what);
      // Each case gets its own folder, because one of them removes the whole folder.
      file = folder.GetPath() / what / std::to_string(isEarly) / "server.sqlite";
      {
        Database database(file);
        Keep(database, "gems");
      }
      Database database(file);
      if (!isEarly) Keep(database, "cards");
      spoil(file);
      if (isEarly) Keep(database, "cards");
      database.LookAfterFile();
      EXPECT_TRUE(database.IsLasting());
      Keep(database, "claims");
      // The database is still open, so the values have to be in the file without waiting for its
      // end.
      for (const char* name : {"gems", "cards", "claims"}) EXPECT_EQ(KeptIn(file, name), 1) << name;
    }
  }
}

/// Root may do everything, and whoever else runs the tests is he himself.
struct NoRoot {
  // Permissions do not bind root, so a read-only folder would not stop him. Only the effective
  // user changes; the real one stays, which allows the way back.
  NoRoot() { std::ignore = seteuid(getuid() == 0 ? 65534 : getuid()); }
  ~NoRoot() { std::ignore = seteuid(getuid()); }
};

/// As the program left its records when it still worked in the file itself, and was killed.
void LeaveWithLog(const Path& folder, const char* journal) {
  TemporaryFolder before;
  const Path file = before.GetPath() / "server.sqlite";
  { Database database(file); }
  sqlite3* database = nullptr;
  sqlite3_open(file.c_str(), &database);
  auto execute = [&](const std::string& sql) {
    EXPECT_EQ(sqlite3_exec(database, sql.c_str(), nullptr, nullptr, nullptr), SQLITE_OK) << sql;
  };
  execute("PRAGMA journal_mode = " + std::string(journal));
  execute("INSERT INTO player_data VALUES ('player', 'gems', '1')");
  if (std::string_view(journal) == "DELETE") {  // in the middle of a change that is then undone
    // With so small a cache SQLite has to write changed pages to the file before any commit. The
    // file then holds unfinished changes, and the reader must use the journal to get from 2 back
    // to 1.
    execute("PRAGMA cache_size = 1; BEGIN; UPDATE player_data SET value = '2'");
    for (int i = 0; i < 100; ++i) {
      execute("INSERT INTO saves VALUES ('" + std::to_string(i) + "', 'S', randomblob(4000), 1)");
    }
  }
  // Copied while the connection is open, since closing it would settle the log and delete it. The
  // copy is what a killed program leaves behind.
  std::filesystem::copy(before.GetPath(), folder);
  sqlite3_close(database);
  // Without this copy the value can come only from the file and its log.
  std::filesystem::remove(folder / "server.sqlite.kept");
}

TEST_F(ServerRecords, OthersThatArePutInTheirPlaceDuringPlayAreKept) {
  const Path others = folder.GetPath() / "others.sqlite";
  std::string id;
  {
    GameServer server({.database = others});
    Caller caller(server);
    id = caller.LogIn()["id_user"].AsText();
    EXPECT_EQ(caller.Spend(20), 30);
  }
  {
    GameServer server(Options());
    // Another file takes the name of the one in use. It has to be put aside, not overwritten: it
    // holds 30 gems, and 25 are left after spending 5.
    std::filesystem::rename(others, file);
    Caller(server).LogIn();
  }
  file += ".replaced";
  EXPECT_EQ(Play(id, 5), 25);
}

TEST_F(ServerRecords, TheirCopyFollowsDuringPlay) {
  Database database(file);
  Keep(database, "gems");
  database.LookAfterFile();
  EXPECT_EQ(KeptIn(file.string() + ".kept", "gems"), 1);
}

TEST(OldServerRecords, AreReadWithTheLogOfAProgramThatWasKilled) {
  for (const char* journal : {"WAL", "DELETE"}) {
    SCOPED_TRACE(journal);
    TemporaryFolder folder;
    const Path file = folder.GetPath() / "server.sqlite";
    LeaveWithLog(folder.GetPath(), journal);
    EXPECT_EQ(Database(file).FindData("player", "gems"), 1);
    // KeptIn takes the file alone, so opening it above must have carried the log into it.
    EXPECT_EQ(KeptIn(file, "gems"), 1);
    for (const char* log : {"-wal", "-journal"}) {
      EXPECT_FALSE(std::filesystem::exists(file.string() + log)) << log;
    }
  }
}

TEST(ServerRecordsOfAReadOnlyDisk, ComeBackToItOnceItAccepts) {
  using std::filesystem::perms;
  LogCapture log;
  // Comes before the folder, so that the folder belongs to the user who changes its permissions
  // and is removed while he is still in effect.
  NoRoot user;
  for (bool hasLog : {false, true}) {
    SCOPED_TRACE(hasLog);
    TemporaryFolder folder;
    const Path file = folder.GetPath() / "server.sqlite";
    if (hasLog) {
      LeaveWithLog(folder.GetPath(), "WAL");
    } else {
      Database database(file);
      Keep(database, "gems");
    }
    auto allow = [&](bool isAllowed) {
      for (const auto& entry : std::filesystem::directory_iterator(folder.GetPath())) {
        permissions(entry.path(), isAllowed ? perms(0600) : perms(0400));
      }
      permissions(folder.GetPath(), isAllowed ? perms(0700) : perms(0500));
    };
    allow(false);
    {
      Database database(file);
      Keep(database, "cards");
      EXPECT_FALSE(database.IsLasting());
      allow(true);
      database.LookAfterFile();
      EXPECT_TRUE(database.IsLasting());
      allow(false);
      Keep(database, "claims");
      // No LookAfterFile follows, so "claims" has to be in the file by the time the database ends.
      // The permissions come back just before that.
      allow(true);
    }
    for (const char* name : {"gems", "cards", "claims"}) EXPECT_EQ(KeptIn(file, name), 1) << name;
  }
}

/// Connects to the server's port, and says no more than this.
int ConnectTo(const GameServer& server, const std::string& said) {
  // Whoever calls this has to close the socket.
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  // The path still follows the port here, but stoi stops at its slash.
  std::string port = server.Address().substr(server.Address().rfind(':') + 1);
  address.sin_port = htons(static_cast<std::uint16_t>(std::stoi(port)));
  int socket = ::socket(AF_INET, SOCK_STREAM, 0);
  EXPECT_EQ(::connect(socket, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
  ::send(socket, said.data(), said.size(), MSG_NOSIGNAL);
  return socket;
}

TEST_F(ServerRecords, SlowConnectionsHoldUpNobody) {
  auto start = std::chrono::steady_clock::now();
  std::vector<int> sockets;
  {
    GameServer server({.signingKey = ""});
    std::string path = server.Address().substr(server.Address().find('/', 7));
    std::string half = "POST " + path + "index.php/User/Login HTTP/1.1\r\nContent-Le";
    // Half of these stop inside a header and the rest say nothing. They stay open until the server
    // is gone, so neither the login nor the server's end may wait for them.
    for (int i = 0; i < 40; ++i) sockets.push_back(ConnectTo(server, i % 2 ? half : ""));
    EXPECT_NE(Caller(server).LogIn()["id_user"].AsText(), "");
  }
  EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(9));
  for (int socket : sockets) ::close(socket);
}

TEST_F(ServerRecords, WhoWasNotToldTheAddressCanNeitherFillTheMemoryNorUseUpTheFiles) {
  GameServer server(Options());
  auto isSentAway = [](int socket) {
    // A closed connection counts as readable, and recv then gives 0, or -1 after a reset. An
    // answered byte or 3 seconds of silence mean that it was not sent away.
    pollfd watched{socket, POLLIN, 0};
    char byte = 0;
    return ::poll(&watched, 1, 3000) > 0 && ::recv(socket, &byte, 1, 0) <= 0;
  };
  // Announces almost 10 GB and sends none of it, so the server has to hang up on the announcement
  // alone.
  int talker = ConnectTo(server, "PUT / HTTP/1.1\r\nContent-Length: 9999999999\r\n\r\n");
  EXPECT_TRUE(isSentAway(talker));
  std::vector<int> silent;
  for (int i = 0; i < 100; ++i) silent.push_back(ConnectTo(server, ""));
  // The oldest silent connection has to make way, and the login after it still finds a place.
  EXPECT_TRUE(isSentAway(silent.front()));
  EXPECT_NE(Caller(server).LogIn()["id_user"].AsText(), "");
  for (int socket : silent) ::close(socket);
  ::close(talker);
}

}  // namespace
}  // namespace ambervine::server
