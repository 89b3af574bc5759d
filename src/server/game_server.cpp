/*
 * Turns HTTP requests into the game's answers. The door's threads call Answer, which passes a POST
 * under index.php/ to AnswerCall and serves the bucket and the geoip text itself. AnswerCall
 * checks signature, JSON and version without a lock, then takes the one mutex that guards
 * database, tables, sessions and random numbers, so route handlers run one at a time. The routes
 * come from a shared list that AddRoutes fills and that State copies when it is built, so they
 * must be added before.
 */
#include "server/game_server.h"

#include <chrono>
#include <condition_variable>
#include <ctime>
#include <map>
#include <mutex>
#include <stop_token>
#include <thread>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/crypto/crypto.h"
#include "engine/records/json.h"
#include "server/answers.h"
#include "server/database.h"
#include "server/game_data.h"
#include "server/http_door.h"
#include "server/routes.h"
#include "server/sessions.h"

namespace ambervine::server {

namespace {

constexpr std::string_view kCalls = "index.php/", kBucket = "bucket/", kGeoIp = "geoip",
                           kImages = "images/";

std::uint64_t FreshSeed() {
  std::uint64_t seed = 0;
  for (char byte : crypto::RandomBytes(sizeof(seed))) {
    // Without the cast a negative char would be widened with ones and overwrite the bytes already
    // shifted in.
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
  // Built at the first call, so that AddRoutes objects can fill it before main, in whatever order
  // their source files are initialized.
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
      // The first route of a name stays; emplace leaves out a later one, which is only logged.
      if (routes.emplace(route.name, route).second) continue;
      Log::Error("#SERVER# Two routes have the name " + std::string(route.name));
    }
  }

  GameServerOptions options;
  std::map<std::string_view, Route> routes;

  std::mutex mutex;  // guards all below
  Database database;
  GameData gameData;
  Sessions sessions;
  Random random;

  // Declared after what its threads use, so it is destroyed, and its handlers have ended, before
  // the database and the mutex go.
  std::unique_ptr<HttpDoor> door;

  // What the disk has refused is written as soon as it can be, and what somebody has removed is
  // written again, also when nobody asks for anything.
  std::condition_variable_any ending;
  // The last data member: it starts when all that it uses exists, and is stopped and joined first
  // when State is destroyed.
  std::jthread keeper{[this](const std::stop_token& end) {
    constexpr std::chrono::seconds pause(5);
    std::unique_lock lock(mutex);
    while (!end.stop_requested()) {
      // The mutex is free during the pause, so requests go on. The predicate is never true, so
      // only the time or a stop ends the wait; after a stop LookAfterFile runs once more before
      // the loop ends.
      ending.wait_for(lock, end, pause, [] { return false; });
      Guarded("Looking after the server's records", [this] { database.LookAfterFile(); });
    }
  }};

  int Now() const { return options.now ? options.now() : static_cast<int>(std::time(nullptr)); }

  Response Answer(const Request& request);
  Value AnswerCall(const std::string& route, const std::string& text, const std::string& signature);
  Response ServeBucket(const std::string& path);
};

Response GameServer::State::Answer(const Request& request) {
  const std::string& path = request.path;
  Response response;
  if (request.isPost && path.starts_with(kCalls)) {
    std::string route =
        path.substr(std::min(path.find_first_not_of('/', kCalls.size()), path.size()));
    auto valueOf = [&](const char* name) {
      auto found = request.fields.find(name);
      return found == request.fields.end() ? std::string() : found->second;
    };
    try {
      response.body = ToJson(AnswerCall(route, valueOf("data"), valueOf("data2")));
    } catch (const std::exception& error) {
      Log::Error("#SERVER# " + route + ": " + error.what());
      // Refusals, too, go out with the HTTP status 200; the client learns of them from errorCode
      // in the body.
      response.body = ToJson(Refuse(ErrorCodes::UnexpectedException));
    }
    return response;
  }
  if (path.starts_with(kBucket)) return ServeBucket(path.substr(kBucket.size()));
  if (path == kGeoIp) {
    response.body =
        R"({"geoplugin_countryCode":"ES","geoplugin_countryName":"Spain","geoplugin_continentCode":"EU"})";
    return response;
  }
  return {.status = 404};
}

Value GameServer::State::AnswerCall(const std::string& name, const std::string& text,
                                    const std::string& signature) {
  // The signature covers the text exactly as it came, so it is compared before anything is parsed.
  if (crypto::Md5Hex(text + options.signingKey) != signature) return Refuse(ErrorCodes::BadSign);
  Value data;
  try {
    data = FromJson<Value>(text);
  } catch (const JsonError&) {
    return Refuse(ErrorCodes::BadParameters);
  }
  // A float such as 1.1 becomes 1.1000000238 as a double, which is more than the 1.1 read from
  // JSON. Without the tolerance a client of just the required version would be refused.
  if (data["version"].AsDouble() < static_cast<double>(options.requiredVersion) - 1e-6) {
    return Refuse(ErrorCodes::ClientVersionRequireUpdate);
  }
  std::lock_guard lock(mutex);
  auto route = routes.find(name);
  std::string playerId;
  // An unknown route also needs a session here, so a client whose session is over hears of that
  // rather than of NotImplemented. The order of the conditions keeps end() from being
  // dereferenced.
  if (route == routes.end() || route->second.needsSession) {
    SessionState session = sessions.Find(data["session"].AsText(), playerId);
    if (session == SessionState::Unknown) return Refuse(ErrorCodes::ResultSessionNotFound);
    if (session == SessionState::Replaced) return Refuse(ErrorCodes::ResultSessionAnotherDevice);
  }
  if (route == routes.end()) return Refuse(ErrorCodes::NotImplemented);
  // Without a session anybody may name any id.
  std::string requestId = playerId.empty() ? "" : data["request_id"].AsText();
  Value reply;
  database.Run([&] {
    Call call{data, playerId, Now(), database, gameData, sessions, options, random};
    // When there is an answer for this request id already, the handler isn't called, so a request
    // sent twice doesn't change the records twice.
    auto given = requestId.empty() ? std::nullopt : AnswerGiven(call, requestId);
    int changes = database.Changes();
    reply = given ? *given : route->second.answer(call);
    // A call that has changed nothing can simply run again, so its answer isn't kept.
    if (requestId.empty() || database.Changes() == changes) return;
    database.KeepAnswer(playerId, requestId, reply);
  });
  return reply;
}

/// The public bucket: the pictures of game variables, the data bundle, and the players' saves by a
/// path made of their ids.
Response GameServer::State::ServeBucket(const std::string& path) {
  if (path.starts_with(kImages)) {
    // Needs no lock, since it uses only the options and the disk. A path that PathWithin rejects
    // and a file that can't be read both give 404.
    auto file = PathWithin(options.contentFolder / "server/images", path.substr(kImages.size()));
    auto image = file ? ReadFile(*file) : std::nullopt;
    return image ? Response{.type = "application/octet-stream", .body = *image}
                 : Response{.status = 404};
  }
  std::lock_guard lock(mutex);
  if (path == GameData::kBundleName) return {.body = gameData.Bundle()};
  // The last two parts of the path are the player and the save: "user_data/7/slot" gives "7" and
  // "slot". With "user_data/slot" there is no second slash, and the answer is 404.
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
  // Made last, because requests may arrive before its constructor returns. The reference stays
  // valid, as State lives on the heap until the server ends.
  state.door = std::make_unique<HttpDoor>(
      state.options.port, [&state](const Request& request) { return state.Answer(request); });
}

GameServer::~GameServer() = default;

std::string GameServer::Address() const {
  return _state->door->Address();
}

}  // namespace ambervine::server
