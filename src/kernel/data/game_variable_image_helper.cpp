/*
 * Gives each image variable its picture once a user has been loaded. DownloadAll starts one
 * routine for each such variable; it takes the bytes from the image folder or, when no file can be
 * read there, over HTTP, and then writes them to that folder. Both ways end in SetFinalImage, and
 * GetAsSprite answers with the caller's default until that has happened.
 */
#include "kernel/data/game_variable_image_helper.h"

#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "kernel/bus/events.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_variable_model.h"
#include "kernel/server/core_server_settings.h"

namespace ambervine::kernel {

namespace {

// Judges by the first bytes, so that an error page sent with a success status is neither shown nor
// kept. In WebP the bytes 4 to 7 hold a length that varies, so they are passed over.
bool IsPicture(std::string_view bytes) {
  return bytes.starts_with("\x89PNG") || bytes.starts_with("\xff\xd8\xff") ||
         bytes.starts_with("GIF8") ||
         (bytes.size() >= 12 && bytes.starts_with("RIFF") && bytes.substr(8, 4) == "WEBP");
}

}  // namespace

void GameVariableImageHelper::OnInject() {
  _subscription = _messageBus->SubscribeToGlobalBus<EventUserLoaded>(
      [this](const EventUserLoaded&) { DownloadAll(); });
}

void GameVariableImageHelper::DownloadAll() {
  for (const auto& [name, variable] : _data->gameVariables) {
    if (variable->type == GameVariableType::TYPE_IMAGE) StartRoutine(Download(variable));
  }
}

std::optional<Path> GameVariableImageHelper::CachePath(const GameVariableModel& variable) const {
  // Without a slash find_last_of gives npos, and adding 1 wraps it to 0, so the whole value
  // becomes the name.
  std::string name = variable.value.substr(variable.value.find_last_of("/\\") + 1);
  return PathWithin(_engine->DataFolder() / "images", name);
}

Routine GameVariableImageHelper::Download(std::shared_ptr<GameVariableModel> variable) {
  auto path = CachePath(*variable);
  auto bytes = path ? ReadFile(*path) : std::nullopt;
  if (bytes) {
    variable->SetFinalImage(std::make_shared<Picture>(Picture{path->string(), *bytes, {}}));
  } else {
    co_await DownloadImage(variable);
  }
}

Routine GameVariableImageHelper::DownloadImage(std::shared_ptr<GameVariableModel> variable) {
  auto exchange = _http->Send(HttpRequest::Get(_serverSettings->S3URL() + variable->value));
  // The local exchange lives as long as this routine waits, which keeps the raw pointer in the
  // condition valid.
  co_await Until([sent = exchange.get()] { return sent->IsDone(); });
  const HttpReply& reply = exchange->Reply();
  if (!reply.IsSuccess() || !IsPicture(reply.body)) {
    Log::Error("Unable to download image " +
               (reply.HasArrived() ? "status " + std::to_string(reply.status) : reply.error));
    co_return;
  }
  auto path = CachePath(*variable);
  // Without a path the picture is still set, only not kept, and the value then stands in for its
  // path.
  if (path) WriteFile(*path, reply.body);
  variable->SetFinalImage(
      std::make_shared<Picture>(Picture{path ? path->string() : variable->value, reply.body, {}}));
}

}  // namespace ambervine::kernel
