/*
 * Runs whole clients against a TestServer and checks logins, repeated requests, caches, refusals
 * and saves from both ends. A test sets a Fault for a route, lets a Client act, and then reads the
 * client's services, its analytics or the server's counts. The data folder stands for the device:
 * two clients with the same Device name are one device started twice. Calls are answered while the
 * client's engine runs, so sending is followed by RunFor or RunUntil.
 */
#include <atomic>

#include <gtest/gtest.h>

#include "core/log/debug.h"
#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "kernel/data/game_variable_image_helper.h"
#include "kernel/login/call_user_controller.h"
#include "kernel/save/save_remote_service.h"
#include "kernel/server/error_codes.h"
#include "kernel/server/server_call_debug.h"
#include "kernel/server/web_call_engine.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_calls.h"
#include "server/client.h"
#include "server/http_door.h"

namespace ambervine {
namespace {

using namespace kernel;
using server::Client;
using server::Fault;
using server::TestServer;

class ClientAndServer : public testing::Test {
 protected:
  TemporaryFolder folder;
  LogCapture log;
  TestServer server{{.signingKey = "key"}};
  Path Device(const std::string& name) { return folder.GetPath() / name; }
};

TEST_F(ClientAndServer, TheFirstStartRegistersAndTheNextOnesLogIn) {
  std::string id;
  {
    // The block ends this client before the next one opens the same folder, as a restart of the
    // game would.
    Client client(server, Device("a"));
    ASSERT_TRUE(client.LogIn());
    id = client.Get<UserModel>().id_user;
    EXPECT_TRUE(id.starts_with("index"));
    EXPECT_EQ(client.Get<UserController>().GetResourceAmount("gems"), 50);
    EXPECT_EQ(client.Get<GameStaticModel>().GetPremiumResourceId(), "gems");
    EXPECT_TRUE(client.analytics.Has("resource gems 50"));
    EXPECT_TRUE(client.analytics.Has("Sent={\"device\""));
    // The request's text is recorded, but the session must not appear in it.
    EXPECT_FALSE(client.analytics.Has(client.Get<CoreServerSettings>().session()));
    EXPECT_EQ(server.CountOf("bucket"), 1);
  }
  Client client(server, Device("a"));
  ASSERT_TRUE(client.LogIn());
  EXPECT_EQ(client.Get<UserModel>().id_user, id);
  EXPECT_EQ(server.CountOf("User/Register"), 1);
  EXPECT_EQ(server.CountOf("User/Login"), 1);
  EXPECT_EQ(server.CountOf("bucket"), 1) << "the bundle is taken from the cache";
}

TEST_F(ClientAndServer, ARegistrationWithoutAnAnswerMakesOnePlayer) {
  // Four lost replies are more than the three tries of one request: the first client fails, and
  // the second still loses its first reply before it gets an answer.
  server.SetFault("User/Register", Fault::LostReply, 4);
  EXPECT_FALSE(Client(server, Device("a")).LogIn());
  Client again(server, Device("a")), other(server, Device("b"));
  ASSERT_TRUE(again.LogIn());
  ASSERT_TRUE(other.LogIn());
  const std::string first = again.Get<UserModel>().id_user, second = other.Get<UserModel>().id_user;
  // An id is "index" and a number, so substr(5) leaves the number, as 100001 of index100001.
  // Neighbouring numbers show that the repeated registrations made no players in between.
  EXPECT_EQ(std::stoi(second.substr(5)), std::stoi(first.substr(5)) + 1) << first;
  EXPECT_EQ(again.Get<UserController>().GetResourceAmount("gems"), 50);
}

TEST_F(ClientAndServer, ALoginLeavesNothingOfTheLastOne) {
  Client client(server, Device("a"));
  ASSERT_TRUE(client.LogIn());
  auto& data = client.Get<GameDynamicModel>();
  // This building and the level exist only in the client, as traces that a successful login has to
  // wipe out.
  data.buildings.Put("another's", std::make_shared<BuildingDynamicModel>());
  data.GetMainCharacter()->level.Set(7);
  // The old data may go only once an answer is accepted, so a refused login has to leave them as
  // they are.
  server.SetFault("User/Login", Fault::Refusal, 1);
  EXPECT_FALSE(client.LogIn());
  EXPECT_TRUE(data.buildings.Get("another's")) << "he is still who he was";
  // LogIn would otherwise stop on the code of the refused login.
  client.loginError = -1;
  ASSERT_TRUE(client.LogIn());
  EXPECT_EQ(data.buildings.size(), 0u);
  ASSERT_TRUE(data.GetMainCharacter());
  EXPECT_EQ(data.GetMainCharacter()->level.Value(), 0);
}

TEST_F(ClientAndServer, TheBundleComesFromTheServerWhenTheBucketFails) {
  for (Fault fault : {Fault::ErrorStatus, Fault::DropConnection, Fault::Garbage}) {
    server.SetFault("bucket", fault);
    // Each fault gets a device of its own. With a shared one, a bundle cached in an earlier round
    // would be used and the bucket not asked.
    Client client(server, Device(std::to_string(static_cast<int>(fault)).c_str()));
    EXPECT_TRUE(client.LogIn()) << static_cast<int>(fault);
    EXPECT_TRUE(client.Get<GameStaticModel>().GetResource("gems"));
  }
  EXPECT_EQ(server.CountOf("GameData/Refresh"), 3);
  // The bucket still has the last fault of the loop, so now both sources of the bundle fail.
  server.SetFault("GameData/Refresh", Fault::Refusal);
  Client client(server, Device("last"));
  EXPECT_FALSE(client.LogIn());
  EXPECT_EQ(client.loginError, ErrorCodes::ErrorDownloadingGameData);
  EXPECT_TRUE(log.Has(LogLevel::Error, "FATAL ERROR: Unable to download gameData bundle"));
}

TEST_F(ClientAndServer, ABundleWithAWrongChecksumIsNotUsed) {
  server.SetFault("gameDataBundle", Fault::WrongChecksum);
  Client client(server, Device("a"));
  EXPECT_TRUE(client.LogIn());
  EXPECT_EQ(server.CountOf("GameData/Refresh"), 1);
  // The login succeeds with what GameData/Refresh brings, yet nothing may be stored under this
  // preference.
  EXPECT_EQ(client.engine.preferences.GetText("gdf"), "");
}

TEST_F(ClientAndServer, EveryWayToFailEndsTheLoginWithItsCode) {
  // A request is repeated only if no answer came at all, three tries altogether. Whatever does
  // arrive, even garbage, ends it after one.
  struct Case {
    Fault fault;
    int code, tries;
  } cases[] = {
      {Fault::DropConnection, ErrorCodes::ConnectionError, 3},
      {Fault::Silence, ErrorCodes::ConnectionError, 3},
      {Fault::Garbage, ErrorCodes::ConnectionError, 1},
      {Fault::HtmlPage, ErrorCodes::ProxyError, 1},
      {Fault::ErrorStatus, ErrorCodes::ConnectionError, 1},
      {Fault::Refusal, ErrorCodes::UnexpectedException, 1},
  };
  // The server counts on through all the rounds, so the expected tries are summed up: 3, 6, 7, 8,
  // 9, 10.
  int asked = 0;
  for (const Case& one : cases) {
    server.SetFault("User/Register", one.fault);
    // The device can stay the same because no registration succeeds, so each round registers anew.
    Client client(server, Device("a"));
    // Silence costs the full timeout for each try: three times 0.3 seconds here, and not three
    // times 10.
    if (one.fault == Fault::Silence) client.Get<CoreServerSettings>()._timeoutSeconds = 0.3f;
    EXPECT_FALSE(client.LogIn());
    EXPECT_EQ(client.loginError, one.code) << static_cast<int>(one.fault);
    asked += one.tries;
    EXPECT_EQ(server.CountOf("User/Register"), asked);
  }
}

TEST_F(ClientAndServer, ANetworkFailureIsTriedAgainAndGeoIpNeverMatters) {
  server.SetFault("geoip", Fault::Silence);
  // Two failures leave the third and last try to succeed, which makes the three started calls
  // counted below.
  server.SetFault("User/Register", Fault::DropConnection, 2);
  Client client(server, Device("a"));
  client.Get<CoreServerSettings>()._timeoutSeconds = 0.5f;
  EXPECT_TRUE(client.LogIn()) << "the country's service never answers";
  EXPECT_EQ(client.analytics.Count("design USER_REGISTER/Server/Calls/Started"), 3);
}

TEST_F(ClientAndServer, WhoseReplyWasLostPaysOnce) {
  Client client(server, Device("a"));
  ASSERT_TRUE(client.LogIn());
  auto& player = client.Get<UserModel>();
  // Spending 0 changes nothing but still brings the server's count of gems, so it serves to read
  // the balance.
  auto spend = [&](int amount) {
    auto call = client.Make<CallUsePremium>();
    call->amount(amount);
    call->Call(nullptr, nullptr);
    client.engine.RunUntil([&] { return call->HasEnded(); }, 10);
    return player.resources["gems"].Value();
  };
  int before = spend(0);
  // The server has carried out a request whose reply is lost. The repeated ones must be
  // recognised, or 3 gems would be taken three times.
  server.SetFault("User/UsePremium", Fault::LostReply, 2);
  EXPECT_EQ(spend(3), before - 3);
  // One call for the balance and three tries of the payment.
  EXPECT_EQ(server.CountOf("User/UsePremium"), 4);
  // Asks the server once more, so that the balance isn't just what the client believes.
  EXPECT_EQ(spend(0), before - 3);
}

TEST_F(ClientAndServer, TheCountryIsKnownFromAnEarlierStart) {
  // All starts share one device. With nullptr the cache stays as the start before left it; a text
  // replaces it before the login.
  auto countryAfter = [&](const char* cache) {
    Client client(server, Device("a"));
    if (cache) client.engine.preferences.SetText("geoip_data", cache);
    EXPECT_TRUE(client.LogIn());
    return std::string(client.analytics.Has(R"("country":"ES")")   ? "ES"
                       : client.analytics.Has(R"("country":"ND")") ? "unknown"
                                                                   : "none");
  };
  EXPECT_EQ(countryAfter(nullptr), "ES");
  server.SetFault("geoip", Fault::ErrorStatus);
  EXPECT_EQ(countryAfter(nullptr), "ES");
  // With the service failing and the cache unreadable no country is left, but the login must still
  // succeed.
  EXPECT_EQ(countryAfter("{damaged"), "unknown");
}

TEST_F(ClientAndServer, RequestsTakeTheirTurns) {
  Client client(server, Device("a"));
  std::string order;
  // Each reply adds its name to the order, so the text shows in which order the calls were
  // answered.
  auto send = [&](const char* name, CallBase::ePriority priority) {
    auto call = client.Make<CallEcho>();
    call->voice(name);
    call->priority = priority;
    call->Call([&](CallBase& reply) { order += static_cast<CallEcho&>(reply).message; }, nullptr);
  };
  using enum CallBase::ePriority;
  // All four are waiting before the engine runs. Priority decides first and the order of sending
  // second, so a stays before b.
  send("a", PRIORITY_NORMAL);
  send("b", PRIORITY_NORMAL);
  send("c", PRIORITY_URGENT);
  send("d", PRIORITY_NOW);
  client.engine.RunFor(0.5);
  // Empties the text as well, so that the second part starts afresh.
  EXPECT_EQ(std::exchange(order, ""), "dcab");

  // Only the first connection is dropped. That hits a, which then queues up again behind b.
  server.SetFault("echo", Fault::DropConnection, 1);
  send("a", PRIORITY_NORMAL);
  send("b", PRIORITY_NORMAL);
  client.engine.RunFor(0.5);
  EXPECT_EQ(order, "ba") << "one that is tried again goes behind the others";
}

TEST_F(ClientAndServer, PicturesOfVariablesAreDownloadedOnce) {
  std::atomic<int> asked = 0;
  // Counts what it is asked and has a picture only for a.gif; other paths get the start of a page.
  server::HttpDoor bucket(0, [&asked](const server::Request& request) {
    ++asked;
    return server::Response{.body = request.path == "sales/a.gif" ? "GIF89a" : "<html>"};
  });
  // Builds a new client on the same device each time, so a picture that comes without a request
  // must come from the device's folder. The clients don't log in, which keeps the count to
  // pictures.
  auto show = [&](const char* path) {
    Client client(server, Device("a"));
    client.Get<CoreServerSettings>()._S3BucketURL = bucket.Address();
    auto variable = std::make_shared<GameVariableModel>();
    variable->type = GameVariableType::TYPE_IMAGE;
    variable->value = path;
    auto& images = client.engine.scenes.Lasting().Create("images").Add<GameVariableImageHelper>();
    client.engine.routines.Start(images.Download(variable));
    client.engine.RunFor(0.2);
    auto picture = variable->GetAsSprite(nullptr);
    return picture ? picture->bytes : "nothing";
  };
  EXPECT_EQ(show("sales/a.gif"), "GIF89a");
  EXPECT_EQ(show("sales/a.gif"), "GIF89a");
  EXPECT_EQ(asked, 1);
  EXPECT_EQ(show("sales/b.gif"), "nothing") << "a page isn't a picture";
  EXPECT_EQ(show("sales/b.gif"), "nothing");
  // One request for a.gif and two for b.gif, since the page was thrown away both times.
  EXPECT_EQ(asked, 3) << "and isn't kept";
}

TEST_F(ClientAndServer, VariablesAndTheirPicturesComeWithTheLogin) {
  const Path content = Device("content");
  WriteFile(content / "game/resources.json", R"({"gems": {"id": "gems"}})");
  WriteFile(content / "server/images/sale.gif", "GIF89a");
  // This picture exists but lies outside the images folder. The variable "other" points to it
  // through "..", and must end up without a picture.
  WriteFile(content / "server/secret.gif", "GIF89a");
  auto setVariables = [&](const char* hours) {
    WriteFile(content / "server/gameVariables.json",
              R"({"hours": {"name": "hours", "type": "long", "value": ")" + std::string(hours) +
                  R"("}, "sale": {"type": "image", "value": "images/sale.gif"},
                   "other": {"type": "image", "value": "images/../secret.gif"}})");
  };
  setVariables("3");
  TestServer tuned({.contentFolder = content, .signingKey = "key"});
  Client client(tuned, Device("a"));
  // Nothing here starts a download by hand; the helper has to fetch the pictures by itself once
  // the login brings the variables.
  client.engine.scenes.Lasting().Create("images").Add<GameVariableImageHelper>();
  ASSERT_TRUE(client.LogIn());
  client.engine.RunFor(0.2);
  auto& data = client.Get<GameDynamicModel>();
  EXPECT_EQ(data.GetVariableLong("hours", 0), 3);
  EXPECT_TRUE(data.GetVariableSprite("sale", nullptr));
  EXPECT_FALSE(data.GetVariableSprite("other", nullptr));
  // The file changes while the server runs, and the next login has to bring the new value.
  setVariables("45");
  // LogIn judges by this flag, so it is cleared to make the result speak of the second login.
  client.login->IsCompleted = false;
  ASSERT_TRUE(client.LogIn());
  EXPECT_EQ(data.GetVariableLong("hours", 0), 45) << "old players hear of changes, too";
}

TEST_F(ClientAndServer, DevelopersSeeWhatABrokenServerDoes) {
  if (!core::Debug::isDebugBuild()) GTEST_SKIP() << "players' builds heed no such settings";
  Client client(server, Device("a"));
  auto& practice = client.Get<WebCallJsonEngineSettings>();
  practice.ForceCallReply = true;
  practice.ForcedCallReplyContent = R"({"result": 2, "errorCode": 1103})";
  // Sending waits until 0.2 seconds and the reply is held for another 0.2. So the server has
  // nothing at 0.1, has the request at 0.3 while the call is still open, and the call has ended by
  // 0.5.
  practice.SendDelay = practice.ReceiveDelay = 0.2f;
  auto call = client.Make<CallEcho>();
  call->Call(nullptr, nullptr);
  client.engine.RunFor(0.1);
  EXPECT_EQ(server.CountOf("echo"), 0);
  client.engine.RunFor(0.2);
  EXPECT_EQ(server.CountOf("echo"), 1);
  EXPECT_FALSE(call->HasEnded());
  client.engine.RunFor(0.2);
  // The server did answer the echo, but the forced reply takes the place of its answer.
  EXPECT_EQ(call->errorCode, 1103);
  const ServerCallDebugEntry& record = *client.Get<ServerCallDebugModel>().calls.back();
  EXPECT_EQ(record.route, "echo");
  EXPECT_EQ(record.errorCode, 1103);
}

TEST_F(ClientAndServer, TheServerRefusesWhatIsWrong) {
  // The keys differ and no version is required, so only the signature can be the reason for the
  // refusal.
  TestServer strict({.signingKey = "another key", .requiredVersion = 0});
  Client forger(strict, Device("forger"));
  EXPECT_FALSE(forger.LogIn());
  EXPECT_EQ(forger.loginError, ErrorCodes::BadSign);

  // Here the key is right and only the version is too low.
  TestServer modern({.signingKey = "key", .requiredVersion = 7});
  Client old(modern, Device("old"));
  EXPECT_FALSE(old.LogIn());
  EXPECT_EQ(old.loginError, ErrorCodes::ClientVersionRequireUpdate);
}

TEST_F(ClientAndServer, WhomTheServerDoesNotKnowIsANewPlayerOnlyIfHeWants) {
  // These go into the file as raw JSON: an id that the server doesn't know, a number and a list.
  // All three must end the same way.
  for (const char* broken : {R"("index999")", "999", "[1]"}) {
    SCOPED_TRACE(broken);
    Path device = Device(broken);
    WriteFile(device / "preferences.json", R"({"lpid": )" + std::string(broken) + "}");
    Client stranger(server, device);
    EXPECT_FALSE(stranger.LogIn());
    EXPECT_EQ(stranger.loginError, ErrorCodes::UnableToLoadUser);
    const std::string before = stranger.Get<GameStaticModel>().LocalUserId();
    // Even after the time for another try has passed, no new player may be made without being
    // asked for.
    stranger.engine.RunFor(TaskLoginOrRegister::kSecondsBetweenTries + 0.5);
    EXPECT_FALSE(stranger.login->IsCompleted);
    // With true the event allows a new player; without an argument, as used further below, it only
    // asks for another try.
    stranger.Get<IMessageBusGlobalSubscriber>().Notify(LoginRetryEvent(true));
    stranger.engine.RunFor(0.5);
    EXPECT_TRUE(stranger.login->IsCompleted);
    EXPECT_NE(stranger.Get<GameStaticModel>().LocalUserId(), before);
    EXPECT_EQ(stranger.engine.preferences.GetText("lpids"), before) << "his gems hang on it";
  }
}

/// A server that was too kind, or of another version.
TEST_F(ClientAndServer, OneWrongValueOfTheAnswerLocksNobodyOut) {
  WriteFile(Device("content") / "game/resources.json", R"({"gems": {"id": "gems"}})");
  // 2147483648 is one more than a 32-bit int can hold. Only that field falls back to 0; B beside
  // it keeps its 2, and the warning names the path of the bad value.
  WriteFile(Device("content") / "server/start.json",
            R"({"progress": {"A": {"id": "A", "currentLevel": 2147483648},
                             "B": {"id": "B", "currentLevel": 2}}})");
  TestServer kind({.contentFolder = Device("content"), .signingKey = "key"});
  Client client(kind, Device("a"));
  EXPECT_TRUE(client.LogIn());
  const auto& progress = client.Get<GameDynamicModel>().progress;
  EXPECT_EQ(progress.Get("A")->currentLevel, 0);
  EXPECT_EQ(progress.Get("B")->currentLevel, 2);
  EXPECT_TRUE(log.Has(LogLevel::Warning, "dynamicData.progress.A.currentLevel"));
}

TEST_F(ClientAndServer, ASessionOfAnotherDeviceEndsRequestsQuietly) {
  Client first(server, Device("a"));
  ASSERT_TRUE(first.LogIn());
  Client second(server, Device("b"));
  // Makes the second device log in as the first one's player, which ends the first one's session.
  second.Get<GameStaticModel>().SetLocalUserId(first.Get<UserModel>().id_user);
  ASSERT_TRUE(second.LogIn());

  int told = 0, failed = 0;
  auto subscription =
      first.Get<IMessageBus>().Subscribe<OnCallAnotherDeviceError>([&](const auto&) { ++told; });
  auto rename = [&] {
    auto call = first.Make<CallUpdateNick>();
    call->Nick("Ana");
    // The failure callback is the thing tested: while invalid sessions block calls, only the event
    // on the bus tells of them and this stays silent.
    call->Call(nullptr, [&](CallBase&) { ++failed; });
    first.engine.RunFor(0.2);
  };
  rename();
  EXPECT_EQ(told, 1);
  EXPECT_EQ(failed, 0);
  // Without the blocking the same refusal reaches the call's own failure callback.
  first.Get<KernelSettings>()._blockCallOnInvalidSession = false;
  rename();
  EXPECT_EQ(failed, 1);

  // The session of the later login must still work.
  auto call = second.Make<CallUpdateNick>();
  call->Nick("Eva");
  call->Call(nullptr, nullptr);
  second.engine.RunFor(0.2);
  EXPECT_EQ(second.Get<UserModel>().nick.Value(), "Eva");
}

TEST_F(ClientAndServer, WhatThePlayerChangesOfHisRecordEndsWithACode) {
  Client client(server, Device("a"));
  ASSERT_TRUE(client.LogIn());
  auto& user = client.Get<CallUserController>();
  std::string heard;
  auto succeed = [&] { heard += "done "; };
  auto fail = [&](int code) { heard += std::to_string(code) + " "; };
  user.ChangeNick("Ana", succeed, fail);
  user.ChangeNick("", succeed, fail);
  user.ConvertResource("unknown", 5, succeed, fail);
  // Both callbacks may be null. The nick at the end shows that the change was made all the same.
  user.ChangeNick("Eva", nullptr, nullptr);
  client.engine.RunFor(0.5);
  // One answer for each of the first three requests, in the order in which they were made.
  EXPECT_EQ(heard, "done 900 902 ");
  EXPECT_EQ(client.Get<UserModel>().nick.Value(), "Eva");
}

TEST_F(ClientAndServer, ACallBackThatFailsDoesNotEndTheRequestTwice) {
  Client client(server, Device("a"));
  auto call = client.Make<CallEcho>();
  call->voice("hello");
  // A parameter can be set once only; the second try throws and the first value is what gets sent.
  EXPECT_THROW(call->voice("again"), std::invalid_argument);
  int failed = 0;
  // The request has succeeded by the time this throws, so the failure callback must not follow.
  // The exception shows up in the analytics.
  call->Call([](CallBase&) { throw std::runtime_error("oops"); }, [&](CallBase&) { ++failed; });
  client.engine.RunFor(0.2);
  EXPECT_EQ(failed, 0);
  EXPECT_EQ(call->message, "hello");
  EXPECT_EQ(client.analytics.Count("CLIENT_ERROR_echo"), 1);
}

TEST_F(ClientAndServer, StoppingTheEngineDropsRequestsWithoutAWord) {
  Client client(server, Device("a"));
  int answered = 0;
  auto send = [&] {
    auto call = client.Make<CallEcho>();
    call->voice("x");
    // Both callbacks count, so 0 means that the call ended without telling anyone.
    call->Call([&](CallBase&) { ++answered; }, [&](CallBase&) { ++answered; });
  };
  send();
  client.Get<IWebCallEngine>().Stop();
  client.engine.RunFor(0.2);
  EXPECT_EQ(answered, 0);
  // Stopping drops only what was waiting; a later request goes through as usual.
  send();
  client.engine.RunFor(0.2);
  EXPECT_EQ(answered, 1);
}

TEST_F(ClientAndServer, ASigningFailureEndsOneRequestOnly) {
  Client client(server, Device("a"));
  auto& settings = client.Get<CoreServerSettings>();
  // A hash that can't be decrypted makes signing fail. It is put back below without a new client,
  // so the setting has to be read anew for later requests.
  std::string good = std::exchange(settings._serverHash, "broken");
  int failed = 0, succeeded = 0;
  auto send = [&] {
    auto call = client.Make<CallEcho>();
    call->Call([&](CallBase&) { ++succeeded; }, [&](CallBase&) { ++failed; });
    client.engine.RunFor(0.2);
  };
  send();
  EXPECT_EQ(failed, 1);
  settings._serverHash = good;
  send();
  EXPECT_EQ(succeeded, 1);
}

TEST_F(ClientAndServer, ItGoesOnByItselfWhenTheServerIsBack) {
  server.SetFault("User/Register", Fault::ErrorStatus, 1);
  Client client(server, Device("a"));
  EXPECT_FALSE(client.LogIn());
  EXPECT_EQ(std::exchange(client.loginError, -1), ErrorCodes::ConnectionError);
  // Nobody asks for this try; the login task repeats itself after its pause.
  client.engine.RunFor(TaskLoginOrRegister::kSecondsBetweenTries + 0.5);
  EXPECT_TRUE(client.login->IsCompleted);

  server.SetFault("User/Login", Fault::ErrorStatus, 1);
  // The result isn't checked because this login is meant to fail. What counts is that the event
  // below starts the next try without the pause.
  client.LogIn();
  client.Get<IMessageBusGlobalSubscriber>().Notify(LoginRetryEvent());  // the player is impatient
  client.engine.RunFor(0.5);
  EXPECT_TRUE(client.login->IsCompleted);
}

TEST_F(ClientAndServer, ThePlayerReadsThatTheGameDataAreIncomplete) {
  // There is a table, but none with resources, and without those the bundle counts as unusable.
  WriteFile(Device("content") / "game/zones.json", "{}");
  TestServer empty({.contentFolder = Device("content"), .signingKey = "key"});
  Client client(empty, Device("a"));
  EXPECT_FALSE(client.LogIn());
  EXPECT_EQ(client.loginError, ErrorCodes::ErrorDownloadingGameData);
  WriteFile(Device("content") / "game/resources.json", R"({"gems": {"id": "gems"}})");
  client.engine.RunFor(TaskLoginOrRegister::kSecondsBetweenTries + 0.5);
  EXPECT_TRUE(client.login->IsCompleted) << "they were mended meanwhile";

  // One table that can't be read is as if all were missing, and leaves those that were read before.
  WriteFile(Device("content") / "game/quests.json", R"({"A": {"id": "A"} "B": {}})");
  // This server starts with the damaged table, where a comma is missing, and has no earlier tables
  // to fall back on. The one called empty has, and still lets a player in below.
  TestServer broken({.contentFolder = Device("content"), .signingKey = "key"});
  Client next(broken, Device("b"));
  EXPECT_FALSE(next.LogIn());
  EXPECT_EQ(next.loginError, ErrorCodes::ErrorDownloadingGameData);
  EXPECT_TRUE(Client(empty, Device("a")).LogIn());
}

TEST_F(ClientAndServer, ASaveThatIsSentAgainReplacesNoNewerOne) {
  Client client(server, Device("a"));
  ASSERT_TRUE(client.LogIn());
  auto remote = client.engine.Services().Make<SaveRemoteServiceCore>();
  // The drop hits the older save, which is then sent again after the newer one. Both report
  // success, but the times 1000 and 1001 decide which copy stays.
  server.SetFault("Save/SaveData", Fault::DropConnection, 1);
  int saved = 0;
  std::string copy;
  auto fail = [](const std::string& error) { ADD_FAILURE() << error; };
  remote->Save(
      "Save", "older", 1000, [&] { ++saved; }, fail);
  remote->Save(
      "Save", "newer", 1001, [&] { ++saved; }, fail);
  ASSERT_TRUE(client.engine.RunUntil([&] { return saved == 2; }));
  remote->LoadServerCall(
      "Save", [&](const std::string& text) { copy = text; }, fail);
  ASSERT_TRUE(client.engine.RunUntil([&] { return !copy.empty(); }));
  EXPECT_EQ(copy, "newer");
  Client later(server, Device("a"));
  ASSERT_TRUE(later.LogIn());
  EXPECT_EQ(later.Get<UserModel>().data_save_time, 1001);
}

TEST_F(ClientAndServer, KeepsASaveAndGivesItBackInBothWays) {
  Client client(server, Device("a"));
  ASSERT_TRUE(client.LogIn());
  auto remote = client.engine.Services().Make<SaveRemoteServiceCore>();
  std::string url = remote->GetLoadUrl("Save");
  EXPECT_TRUE(url.starts_with(server.BucketAddress() + "index/")) << url;
  // The folders are the first one, two, three and four digits of the player's number: 100001 gives
  // 1, 10, 100 and 1000.
  EXPECT_TRUE(url.ends_with("user_data/1/10/100/1000/index100001/Save")) << url;
  std::vector<std::string> heard;
  // Serves for success and failure alike, so an unexpected error would show up in the list
  // compared at the end.
  auto tell = [&](const std::string& text) { heard.push_back(text); };
  // Each step waits for its answer before the next one starts, which keeps the list in a fixed
  // order.
  auto wait = [&](std::size_t count) {
    return client.engine.RunUntil([&] { return heard.size() == count; });
  };
  remote->LoadServerCall("Save", tell, tell);
  ASSERT_TRUE(wait(1));
  Random random;
  std::string large = "{\"name\":\"Café ";
  for (int i = 0; i < 50'000; ++i) large += static_cast<char>(random.Range('0', 'z'));
  // The range from '0' to 'z' includes the backslash, which would begin an escape and could spoil
  // the JSON. The quote lies outside the range.
  std::erase(large, '\\');
  large += "\"}";
  remote->Save(
      "Save", large, 1234, [&] { tell("saved"); }, tell);
  ASSERT_TRUE(wait(2));
  remote->LoadServerCall("Save", tell, tell);
  ASSERT_TRUE(wait(3));
  // Reads the copy from its address and not through a server call; both ways must give the same
  // text.
  remote->LoadWebRequest("Save", tell, tell);
  ASSERT_TRUE(wait(4));
  EXPECT_EQ(heard, (std::vector<std::string>{ISaveRemoteService::kNoCopy, "saved", large, large}));
  Client later(server, Device("a"));
  ASSERT_TRUE(later.LogIn());
  EXPECT_EQ(later.Get<UserModel>().data_save_time, 1234);
}

}  // namespace
}  // namespace ambervine
