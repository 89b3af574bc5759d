#include "server/game_server.h"

#include <chrono>
#include <condition_variable>
#include <map>
#include <mutex>
#include <thread>

#include <httplib.h>

#include "engine/base/log.h"
#include "engine/crypto/crypto.h"
#include "engine/records/json.h"
#include "engine/records/value.h"
#include "kernel/server/error_codes.h"
#include "server/database.h"

namespace ambervine::server {

using kernel::ErrorCodes;

namespace {

constexpr std::size_t kLargestRequest = 16 << 20;  // bytes
constexpr const char* kBundleName = "gamedata.json";
constexpr const char* kEntryPoint = "index";

Value Reply(int result, int errorCode) {
  Value reply;
  reply.Set("result", result);
  reply.Set("errorCode", errorCode);
  return reply;
}
Value Ok() {
  return Reply(1, ErrorCodes::ResultOK);
}
Value Refuse(int errorCode) {
  return Reply(2, errorCode);
}

/// All tables of content/game/ as one text: {"gameData": {"zones": {...}, ...}}.
std::string MakeBundle(const Path& contentFolder) {
  std::error_code error;
  std::map<std::string, Value> tables;
  for (const auto& file : std::filesystem::directory_iterator(contentFolder / "game", error)) {
    if (file.path().extension() != ".json") continue;
    try {
      tables[file.path().stem().string()] = FromJson<Value>(ReadFile(file.path()).value_or(""));
    } catch (const JsonError& wrong) {
      Log::Error("The game data " + file.path().string() + ": " + wrong.what());
    }
  }
  Value data = Value::Object(), bundle;
  for (auto& [name, table] : tables) data.Set(name, std::move(table));
  bundle.Set("gameData", std::move(data));
  return ToJson(bundle);
}

}  // namespace

struct GameServer::State {
  explicit State(GameServerOptions given)
      : options(std::move(given)),
        database(options.database),
        bundle(MakeBundle(options.contentFolder)) {}

  GameServerOptions options;
  httplib::Server http;
  std::thread thread;
  int port = 0;

  std::mutex mutex;  // guards all below
  std::condition_variable closing;
  bool isClosing = false;
  Database database;
  std::string bundle;
  std::map<std::string, std::pair<Fault, int>> faults;
  std::map<std::string, int> counts;

  int Now() const { return options.now ? options.now() : static_cast<int>(std::time(nullptr)); }

  /// Counts the request and makes it fail if a test wants that. Answers whether it did.
  bool Fail(const std::string& route, httplib::Response& response);
  Value Answer(const std::string& route, const std::string& data, const std::string& signature);
  Value Register(const Value& data);
  Value Login(const Value& data);
  Value Welcome(const PlayerRow& player, bool isFirstOfDay);
  Value AnswerSession(const std::string& route, const Value& data, const std::string& playerId);
  void ServeBucket(const std::string& path, httplib::Response& response);
};

bool GameServer::State::Fail(const std::string& route, httplib::Response& response) {
  std::unique_lock lock(mutex);
  ++counts[route];
  auto found = faults.find(route);
  if (found == faults.end() || found->second.second == 0) return false;
  if (found->second.second > 0) --found->second.second;
  switch (found->second.first) {
    case Fault::None:
    case Fault::WrongChecksum:
      return false;
    case Fault::DropConnection:
      response.set_content_provider(1000, "text/plain", [](auto, auto, auto&) { return false; });
      return true;
    case Fault::Silence:
      closing.wait_for(lock, std::chrono::seconds(60), [this] { return isClosing; });
      return true;
    case Fault::Garbage:
      response.set_content("~ nothing that makes sense ~", "text/plain");
      return true;
    case Fault::HtmlPage:
      response.set_content("<html><body>Pay for the network</body></html>", "text/html");
      return true;
    case Fault::ErrorStatus:
      response.status = 503;
      response.set_content("The server is tired", "text/plain");
      return true;
    case Fault::Refusal:
      response.set_content(ToJson(Refuse(ErrorCodes::UnexpectedException)), "application/json");
      return true;
  }
  return false;
}

Value GameServer::State::Answer(const std::string& route, const std::string& text,
                                const std::string& signature) {
  if (crypto::Md5Hex(text + options.signingKey) != signature) return Refuse(ErrorCodes::BadSign);
  Value data;
  try {
    data = FromJson<Value>(text);
  } catch (const JsonError&) {
    return Refuse(ErrorCodes::BadParameters);
  }
  if (data["version"].AsDouble() < static_cast<double>(options.requiredVersion) - 1e-6) {
    return Refuse(ErrorCodes::ClientVersionRequireUpdate);
  }
  std::lock_guard lock(mutex);
  if (route == "User/Register") return Register(data);
  if (route == "User/Login") return Login(data);
  if (route == "echo") {
    Value reply = Ok();
    reply.Set("message", data["voice"]);
    return reply;
  }
  std::string playerId;
  switch (database.FindSession(data["session"].AsText(), playerId)) {
    case SessionState::Unknown:
      return Refuse(ErrorCodes::ResultSessionNotFound);
    case SessionState::Replaced:
      return Refuse(ErrorCodes::ResultSessionAnotherDevice);
    case SessionState::Valid:
      return AnswerSession(route, data, playerId);
  }
  return Refuse(ErrorCodes::NotImplemented);
}

Value GameServer::State::Register(const Value& data) {
  return Welcome(database.AddPlayer(kEntryPoint, data["device"].AsText(), Now()), true);
}

Value GameServer::State::Login(const Value& data) {
  auto player = database.FindPlayer(data["id_user"].AsText());
  if (!player) return Refuse(ErrorCodes::UnableToLoadUser);
  bool isFirstOfDay = player->lastSession / 86400 != Now() / 86400;
  database.SetLastSession(player->id, Now());
  return Welcome(*player, isFirstOfDay);
}

/// What login and registration answer: a new session and everything that the game starts with.
Value GameServer::State::Welcome(const PlayerRow& player, bool isFirstOfDay) {
  std::string session = crypto::ToHex(crypto::RandomBytes(16));
  database.AddSession(session, player.id);

  Value resources = Value::Object();
  Value game = FromJson<Value>(bundle);
  for (const Value::Member& resource : game["gameData"]["resources"].Members()) {
    resources.Set(resource.name, resource.value["initial"].AsInt());
  }
  Value user;
  user.Set("id_user", player.id);
  user.Set("nick", player.nick);
  user.Set("device", player.device);
  user.Set("resources", std::move(resources));
  user.Set("first_session", player.firstSession);
  user.Set("data_save_time", player.saveTime);

  auto fault = faults.find("gameDataBundle");
  bool isWrong = fault != faults.end() && fault->second.first == Fault::WrongChecksum;
  Value data;
  data.Set("bundleName", kBundleName);
  data.Set("crc", isWrong ? std::string(32, '0') : crypto::Md5Hex(bundle));

  Value reply = Ok();
  reply.Set("session", session);
  reply.Set("time_reference", Now());
  reply.Set("gameDataBundle", std::move(data));
  reply.Set("player", std::move(user));
  reply.Set("dynamicData", Value::Object());
  reply.Set("first_session_of_day", isFirstOfDay);
  return reply;
}

Value GameServer::State::AnswerSession(const std::string& route, const Value& data,
                                       const std::string& playerId) {
  Value reply = Ok();
  if (route == "GameData/Refresh") {
    reply.Set("gameData", FromJson<Value>(bundle)["gameData"]);
  } else if (route == "Save/SaveData") {
    database.StoreSave(playerId, data["data_name"].AsText(), data["body"].AsText(),
                       std::atoi(data["data_time"].AsText("0").c_str()));
  } else if (route == "Save/LoadData") {
    reply.Set("body", database.FindSave(playerId, data["data_name"].AsText()).value_or(""));
  } else if (route == "User/UpdateNick") {
    database.SetNick(playerId, data["nick"].AsText());
    Value user;
    user.Set("nick", data["nick"]);
    reply.Set("player", std::move(user));
  } else {
    return Refuse(ErrorCodes::NotImplemented);
  }
  return reply;
}

/// The public bucket: the data bundle, and the players' saves by a path made of their ids.
void GameServer::State::ServeBucket(const std::string& path, httplib::Response& response) {
  std::lock_guard lock(mutex);
  if (path == kBundleName) return response.set_content(bundle, "application/json");
  auto nameAt = path.rfind('/');
  auto playerAt = nameAt == std::string::npos ? nameAt : path.rfind('/', nameAt - 1);
  if (path.find("user_data/") != std::string::npos && playerAt != std::string::npos) {
    auto body = database.FindSave(path.substr(playerAt + 1, nameAt - playerAt - 1),
                                  path.substr(nameAt + 1));
    if (body) return response.set_content(*body, "text/plain");
  }
  response.status = 404;
}

GameServer::GameServer(GameServerOptions options)
    : _state(std::make_unique<State>(std::move(options))) {
  State& state = *_state;
  // The library itself reads forms of 8 KB only, and a save is larger.
  state.http.Post("/index.php/+(.*)",
                  [&state](const httplib::Request& request, httplib::Response& response,
                           const httplib::ContentReader& read) {
                    std::string route = request.matches[1], body;
                    read([&body](const char* data, std::size_t length) {
                      body.append(data, length);
                      return body.size() <= kLargestRequest;
                    });
                    if (state.Fail(route, response)) return;
                    Value reply;
                    try {
                      httplib::Params fields;
                      httplib::detail::parse_query_text(body, fields);
                      auto valueOf = [&](const char* name) {
                        auto found = fields.find(name);
                        return found == fields.end() ? std::string() : found->second;
                      };
                      reply = state.Answer(route, valueOf("data"), valueOf("data2"));
                    } catch (const std::exception& error) {
                      Log::Error("#SERVER# " + route + ": " + error.what());
                      reply = Refuse(ErrorCodes::UnexpectedException);
                    }
                    response.set_content(ToJson(reply), "application/json");
                  });
  state.http.Get("/bucket/(.*)", [&state](const auto& request, auto& response) {
    if (!state.Fail("bucket", response)) state.ServeBucket(request.matches[1], response);
  });
  state.http.Get("/geoip", [&state](const auto&, auto& response) {
    if (state.Fail("geoip", response)) return;
    response.set_content(
        R"({"geoplugin_countryCode":"ES","geoplugin_countryName":"Spain","geoplugin_continentCode":"EU"})",
        "application/json");
  });
  state.http.set_keep_alive_timeout(1);
  state.port = state.options.port;
  if (state.port == 0) {
    state.port = state.http.bind_to_any_port("127.0.0.1");
  } else if (!state.http.bind_to_port("127.0.0.1", state.port)) {
    throw std::runtime_error("The port " + std::to_string(state.port) + " is taken");
  }
  state.thread = std::thread([&state] { state.http.listen_after_bind(); });
  while (!state.http.is_running()) std::this_thread::yield();
}

GameServer::~GameServer() {
  {
    std::lock_guard lock(_state->mutex);
    _state->isClosing = true;
  }
  _state->closing.notify_all();
  _state->http.stop();
  _state->thread.join();
}

std::string GameServer::Address() const {
  return "http://127.0.0.1:" + std::to_string(_state->port) + "/";
}

bool GameServer::Knows(const std::string& playerId) const {
  std::lock_guard lock(_state->mutex);
  return _state->database.FindPlayer(playerId).has_value();
}

void GameServer::SetFault(const std::string& route, Fault fault, int requests) {
  std::lock_guard lock(_state->mutex);
  _state->faults[route] = {fault, requests};
}

int GameServer::CountOf(const std::string& route) const {
  std::lock_guard lock(_state->mutex);
  auto found = _state->counts.find(route);
  return found == _state->counts.end() ? 0 : found->second;
}

}  // namespace ambervine::server
