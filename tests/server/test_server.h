#pragma once

#include <condition_variable>
#include <map>
#include <mutex>
#include <string>
#include <utility>
#include <vector>

#include "engine/net/http.h"
#include "engine/records/json.h"
#include "server/game_server.h"
#include "server/http_door.h"

namespace ambervine::server {

/// How requests fail when a test wants them to.
enum class Fault {
  None,
  DropConnection,
  LostReply,      // the server does what it was asked for, and the connection breaks
  Delay,          // the connection breaks, and the request arrives when the test calls `Deliver`
  Silence,        // answers only after the client has lost its patience
  Garbage,        // no JSON
  HtmlPage,       // as a proxy would send it
  ErrorStatus,    // 503, with a body
  WrongChecksum,  // names a bundle that has another checksum
  Refusal,        // result 2 with the code UnexpectedException
};

/// Stands in front of a server, and hands over what doesn't have to fail.
class FaultyDoor {
 public:
  explicit FaultyDoor(std::string serverAddress) : _server(std::move(serverAddress)) {}
  ~FaultyDoor() {
    std::lock_guard lock(_mutex);
    _isClosing = true;
    _changed.notify_all();
  }

  /// The address that client settings begin with.
  std::string Address() const { return _door.Address(); }
  std::string BucketAddress() const { return Address() + "bucket/"; }
  std::string GeoIpAddress() const { return Address() + "geoip"; }

  /// Makes a route ("User/Login", "bucket", "geoip") fail from now on, for so many requests
  /// (negative: all).
  void SetFault(const std::string& route, Fault fault, int requests = -1) {
    std::lock_guard lock(_mutex);
    _faults[route] = {fault, requests};
  }
  /// How often a route was asked, failures included.
  int CountOf(const std::string& route) const {
    std::lock_guard lock(_mutex);
    auto found = _counts.find(route);
    return found == _counts.end() ? 0 : found->second;
  }
  /// While it is on, nothing is answered. The client mustn't wait for replies then.
  void HoldAnswers(bool isOn) {
    std::lock_guard lock(_mutex);
    _isHolding = isOn;
    _changed.notify_all();
  }
  /// Lets the delayed requests arrive.
  void Deliver() {
    std::vector<Request> delayed;
    {
      std::lock_guard lock(_mutex);
      delayed.swap(_delayed);
    }
    for (const Request& request : delayed) HandOver(request);
  }

 private:
  static std::string RouteOf(const std::string& path) {
    if (path.starts_with("bucket/")) return "bucket";
    constexpr std::string_view calls = "index.php/";
    return path.starts_with(calls) ? path.substr(calls.size()) : path;
  }

  Fault NextFault(const std::string& route) {
    auto found = _faults.find(route);
    if (found == _faults.end() || found->second.second == 0) return Fault::None;
    if (found->second.second > 0) --found->second.second;
    return found->second.first;
  }

  Response Answer(const Request& request) {
    std::unique_lock lock(_mutex);
    _changed.wait(lock, [this] { return _isClosing || !_isHolding; });
    const std::string route = RouteOf(request.path);
    ++_counts[route];
    const Fault fault = NextFault(route);
    switch (fault) {
      case Fault::DropConnection:
        return {.isCutOff = true};
      case Fault::Delay:
        _delayed.push_back(request);
        return {.isCutOff = true};
      case Fault::Silence:
        _changed.wait_for(lock, std::chrono::seconds(60), [this] { return _isClosing; });
        return {};
      case Fault::Garbage:
        return {.type = "text/plain", .body = "~ nothing that makes sense ~"};
      case Fault::HtmlPage:
        return {.type = "text/html", .body = "<html><body>Pay for the network</body></html>"};
      case Fault::ErrorStatus:
        return {.status = 503, .type = "text/plain", .body = "The server is tired"};
      case Fault::Refusal:
        return {.body = R"({"result": 2, "errorCode": 3})"};
      default:
        break;
    }
    const bool isBundleWrong = NextFault("gameDataBundle") == Fault::WrongChecksum;
    lock.unlock();
    Response response = HandOver(request);
    response.isCutOff = fault == Fault::LostReply;
    if (isBundleWrong && response.body.find("gameDataBundle") != std::string::npos) {
      Value reply = FromJson<Value>(response.body), bundle = reply["gameDataBundle"];
      bundle.Set("crc", std::string(32, '0'));
      reply.Set("gameDataBundle", std::move(bundle));
      response.body = ToJson(reply);
    }
    return response;
  }

  Response HandOver(const Request& request) const {
    const std::string url = _server + request.path;
    Http http;
    http.SetWaitsForReplies(true);
    auto sent = http.Send(
        request.isPost ? HttpRequest::Form(url, {request.fields.begin(), request.fields.end()})
                       : HttpRequest::Get(url));
    while (!sent->IsDone()) http.Update();
    return {.status = sent->Reply().status, .body = sent->Reply().body};
  }

  std::string _server;
  mutable std::mutex _mutex;  // guards all below but the door
  std::condition_variable _changed;
  bool _isClosing = false, _isHolding = false;
  std::map<std::string, std::pair<Fault, int>> _faults;
  std::map<std::string, int> _counts;
  std::vector<Request> _delayed;
  HttpDoor _door{0, [this](const Request& request) { return Answer(request); }};
};

/// A game server behind such a door.
class TestServer : private GameServer, public FaultyDoor {
 public:
  explicit TestServer(GameServerOptions options)
      : GameServer(std::move(options)), FaultyDoor(GameServer::Address()) {}
  using FaultyDoor::Address;
  using FaultyDoor::BucketAddress;
  using FaultyDoor::GeoIpAddress;
};

}  // namespace ambervine::server
