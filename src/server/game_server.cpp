#include "server/game_server.h"

#include <chrono>
#include <condition_variable>
#include <map>
#include <mutex>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/crypto/crypto.h"
#include "engine/records/json.h"
#include "server/answered_requests.h"
#include "server/database.h"
#include "server/game_data.h"
#include "server/http_door.h"
#include "server/routes.h"
#include "server/sessions.h"

namespace ambervine::server {

namespace {

constexpr std::string_view kCalls = "index.php/", kBucket = "bucket/", kGeoIp = "geoip";

std::uint64_t FreshSeed() {
  std::uint64_t seed = 0;
  for (char byte : crypto::RandomBytes(sizeof(seed))) {
    seed = seed << 8 | static_cast<unsigned char>(byte);
  }
  return seed;
}

Value Reply(int result, int errorCode) {
  Value reply;
  reply.Set("result", result);
  reply.Set("errorCode", errorCode);
  return reply;
}

}  // namespace

std::vector<Route>& AllRoutes() {
  static std::vector<Route> routes;
  return routes;
}
AddRoutes::AddRoutes(std::initializer_list<Route> routes) {
  AllRoutes().insert(AllRoutes().end(), routes);
}

Value Ok() {
  return Reply(1, ErrorCodes::ResultOK);
}
Value Refuse(int errorCode) {
  return Reply(2, errorCode);
}
Value OkWithPlayer(Call& call) {
  Value reply = Ok();
  reply.Set("player", PlayerRecord(call));
  return reply;
}

struct GameServer::State {
  explicit State(GameServerOptions given)
      : options(std::move(given)), database(options.database), gameData(options.contentFolder) {
    random.Seed(options.seed.value_or(FreshSeed()));
    for (const Route& route : AllRoutes()) {
      if (routes.emplace(route.name, route).second) continue;
      Log::Error("#SERVER# Two routes have the name " + std::string(route.name));
    }
  }

  GameServerOptions options;
  std::map<std::string_view, Route> routes;

  std::mutex mutex;  // guards all below
  std::condition_variable closing;
  bool isClosing = false;
  Database database;
  GameData gameData;
  Sessions sessions;
  AnsweredRequests answered;
  Random random;
  std::map<std::string, std::pair<Fault, int>> faults;
  std::map<std::string, int> counts;

  std::unique_ptr<HttpDoor> door;  // the last to come and the first to go

  int Now() const { return options.now ? options.now() : static_cast<int>(std::time(nullptr)); }

  Response Answer(const Request& request);
  /// Counts the request and makes it fail if a test wants that. Answers whether it did.
  bool Fail(const std::string& route, Response& response);
  Value AnswerCall(const std::string& route, const std::string& text, const std::string& signature);
  Response ServeBucket(const std::string& path);
};

Response GameServer::State::Answer(const Request& request) {
  const std::string& path = request.path;
  Response response;
  if (request.isPost && path.starts_with(kCalls)) {
    std::string route =
        path.substr(std::min(path.find_first_not_of('/', kCalls.size()), path.size()));
    if (Fail(route, response)) return response;
    auto valueOf = [&](const char* name) {
      auto found = request.fields.find(name);
      return found == request.fields.end() ? std::string() : found->second;
    };
    try {
      response.body = ToJson(AnswerCall(route, valueOf("data"), valueOf("data2")));
    } catch (const std::exception& error) {
      Log::Error("#SERVER# " + route + ": " + error.what());
      response.body = ToJson(Refuse(ErrorCodes::UnexpectedException));
    }
    return response;
  }
  if (path.starts_with(kBucket)) {
    return Fail("bucket", response) ? response : ServeBucket(path.substr(kBucket.size()));
  }
  if (path == kGeoIp) {
    if (Fail("geoip", response)) return response;
    response.body =
        R"({"geoplugin_countryCode":"ES","geoplugin_countryName":"Spain","geoplugin_continentCode":"EU"})";
    return response;
  }
  return {.status = 404};
}

bool GameServer::State::Fail(const std::string& route, Response& response) {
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
      response.isCutOff = true;
      return true;
    case Fault::LostReply:
      response.isCutOff = true;
      return false;
    case Fault::Silence:
      closing.wait_for(lock, std::chrono::seconds(60), [this] { return isClosing; });
      return true;
    case Fault::Garbage:
      response = {.type = "text/plain", .body = "~ nothing that makes sense ~"};
      return true;
    case Fault::HtmlPage:
      response = {.type = "text/html", .body = "<html><body>Pay for the network</body></html>"};
      return true;
    case Fault::ErrorStatus:
      response = {.status = 503, .type = "text/plain", .body = "The server is tired"};
      return true;
    case Fault::Refusal:
      response.body = ToJson(Refuse(ErrorCodes::UnexpectedException));
      return true;
  }
  return false;
}

Value GameServer::State::AnswerCall(const std::string& name, const std::string& text,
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
  auto route = routes.find(name);
  std::string playerId, requestId = data["request_id"].AsText();
  if (route == routes.end() || route->second.needsSession) {
    SessionState session = sessions.Find(data["session"].AsText(), playerId);
    if (session == SessionState::Unknown) return Refuse(ErrorCodes::ResultSessionNotFound);
    if (session == SessionState::Replaced) return Refuse(ErrorCodes::ResultSessionAnotherDevice);
  }
  if (route == routes.end()) return Refuse(ErrorCodes::NotImplemented);
  if (const Value* given = answered.Find(playerId, requestId)) return *given;
  Value reply;
  database.Run([&] {
    Call call{data, playerId, Now(), database, gameData, sessions, options, random};
    reply = route->second.answer(call);
  });
  answered.Keep(playerId, requestId, reply);
  auto fault = faults.find("gameDataBundle");
  if (fault != faults.end() && fault->second.first == Fault::WrongChecksum) {
    Value bundle = reply["gameDataBundle"];
    bundle.Set("crc", std::string(32, '0'));
    reply.Set("gameDataBundle", std::move(bundle));
  }
  return reply;
}

/// The public bucket: the data bundle, and the players' saves by a path made of their ids.
Response GameServer::State::ServeBucket(const std::string& path) {
  std::lock_guard lock(mutex);
  if (path == GameData::kBundleName) return {.body = gameData.Bundle()};
  auto nameAt = path.rfind('/');
  auto playerAt = nameAt == std::string::npos ? nameAt : path.rfind('/', nameAt - 1);
  if (path.find("user_data/") != std::string::npos && playerAt != std::string::npos) {
    std::optional<std::string> body;
    database.Run([&] {
      body = database.FindSave(path.substr(playerAt + 1, nameAt - playerAt - 1),
                               path.substr(nameAt + 1));
    });
    if (body) return {.type = "text/plain", .body = *body};
  }
  return {.status = 404};
}

GameServer::GameServer(GameServerOptions options)
    : _state(std::make_unique<State>(std::move(options))) {
  State& state = *_state;
  state.door = std::make_unique<HttpDoor>(
      state.options.port, [&state](const Request& request) { return state.Answer(request); });
}

GameServer::~GameServer() {
  {
    std::lock_guard lock(_state->mutex);
    _state->isClosing = true;
  }
  _state->closing.notify_all();
  _state->door.reset();
}

std::string GameServer::Address() const {
  return "http://127.0.0.1:" + std::to_string(_state->door->Port()) + "/";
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
