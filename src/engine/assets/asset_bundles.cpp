/*
 * Turns bundle texts into typed assets, and gets those texts from the cache folder, a local file
 * or HTTP. Whatever the source, a text that is found goes through the same finish step in Fetch,
 * which checks it, reads it and fills the request that the caller holds. A bundle keeps the
 * decoded files, and assets are made from them anew on each Load, with the file's ending deciding
 * which type it can become.
 */
#include "engine/assets/asset_bundles.h"

#include <algorithm>

#include <zlib.h>

#include "engine/crypto/crypto.h"
#include "engine/net/http.h"
#include "engine/records/json.h"
#include "engine/records/value.h"

namespace ambervine {

namespace {

std::string LowerCase(std::string_view text) {
  std::string lower(text);
  std::transform(lower.begin(), lower.end(), lower.begin(),
                 [](unsigned char c) { return std::tolower(c); });
  return lower;
}

// Null when the ending doesn't fit the type, which is how Load and LoadAll pick out the files of
// one type.
template <class T>
std::shared_ptr<const T> Make(const std::string& path, const std::string& content) {
  // Without a dot, rfind gives npos; the min turns that into an empty ending, where substr would
  // throw.
  std::string ending = LowerCase(path.substr(std::min(path.rfind('.'), path.size())));
  if constexpr (std::is_same_v<T, Picture>) {
    if (ending == ".png") return std::make_shared<T>(T{path, content, {}});
  } else if constexpr (std::is_same_v<T, TextAsset>) {
    if (ending == ".json" || ending == ".txt") return std::make_shared<T>(T{path, content});
  } else if constexpr (std::is_same_v<T, TemplateAsset>) {
    if (ending == ".template") {
      // Drops line breaks and spaces at the end. If there is nothing else, npos + 1 wraps to 0 and
      // the path is empty.
      return std::make_shared<T>(T{content.substr(0, content.find_last_not_of("\r\n ") + 1)});
    }
  } else {
    if (ending == ".ogg" || ending == ".wav") {
      return std::make_shared<T>(T{path, AssetBundle::BareName(path), content});
    }
  }
  return nullptr;
}

/// A bundle may be large and the line slow.
constexpr double kDownloadSeconds = 600;

std::uint32_t ChecksumOf(const std::string& text) {
  return static_cast<std::uint32_t>(
      crc32(0, reinterpret_cast<const Bytef*>(text.data()), static_cast<uInt>(text.size())));
}

}  // namespace

std::string AssetBundle::BareName(std::string_view path) {
  // "People/Client.template" becomes "Client". Without a slash, npos + 1 is 0 and nothing is cut
  // off.
  path.remove_prefix(path.rfind('/') + 1);
  return std::string(path.substr(0, path.rfind('.')));
}

std::shared_ptr<const AssetBundle> AssetBundle::Read(std::string_view text,
                                                     const std::string& name) {
  auto bundle = std::make_shared<AssetBundle>();
  bundle->_name = name;
  try {
    for (const auto& [path, content] : FromJson<Table<std::string, std::string>>(text)) {
      auto bytes = crypto::FromBase64(content);
      // One file that can't be decoded makes the whole bundle invalid, so no partly filled one
      // gets out.
      if (!bytes) return nullptr;
      bundle->_files[path] = *std::move(bytes);
    }
  } catch (const JsonError&) {
    return nullptr;
  }
  return bundle;
}

template <class T>
std::shared_ptr<const T> AssetBundle::Load(std::string_view name) const {
  std::string wanted = LowerCase(name);
  for (const auto& [path, content] : _files) {
    if (LowerCase(BareName(path)) != wanted && LowerCase(path) != wanted) continue;
    // A file of another type may have the same bare name, so the search goes on: with Icon.json
    // and Icon.png, a Picture "icon" is the second.
    if (auto asset = Make<T>(_name + "/" + path, content)) return asset;
  }
  return nullptr;
}

template <class T>
std::vector<std::shared_ptr<const T>> AssetBundle::LoadAll() const {
  std::vector<std::shared_ptr<const T>> assets;
  for (const auto& [path, content] : _files) {
    if (auto asset = Make<T>(_name + "/" + path, content)) assets.push_back(std::move(asset));
  }
  return assets;
}

// The template bodies are only in this file, so a type must be listed here to be usable elsewhere.
// A new asset type also needs its branch in Make.
template std::shared_ptr<const Picture> AssetBundle::Load(std::string_view) const;
template std::shared_ptr<const TextAsset> AssetBundle::Load(std::string_view) const;
template std::shared_ptr<const SoundClip> AssetBundle::Load(std::string_view) const;
template std::shared_ptr<const TemplateAsset> AssetBundle::Load(std::string_view) const;
template std::vector<std::shared_ptr<const Picture>> AssetBundle::LoadAll() const;
template std::vector<std::shared_ptr<const TextAsset>> AssetBundle::LoadAll() const;
template std::vector<std::shared_ptr<const SoundClip>> AssetBundle::LoadAll() const;
template std::vector<std::shared_ptr<const TemplateAsset>> AssetBundle::LoadAll() const;

std::vector<std::string> AssetBundle::AssetNames() const {
  std::vector<std::string> names;
  for (const auto& [path, content] : _files) names.push_back(path);
  return names;
}

float BundleRequest::Progress() const {
  if (isDone) return 1;
  // The request doesn't own the download, so it may be gone or may never have existed.
  auto running = download.lock();
  return running ? running->Progress() : 0;
}

std::int64_t BundleRequest::Arrived() const {
  auto running = download.lock();
  return running ? running->Arrived() : size;
}

std::shared_ptr<const BundleRequest> AssetBundles::Fetch(const std::string& url,
                                                         const std::string& hash,
                                                         std::uint32_t crc) {
  return Fetch(_http, url, hash, crc, kDownloadSeconds);
}

std::shared_ptr<const BundleRequest> AssetBundles::Fetch(Http& http, const std::string& url,
                                                         const std::string& hash, std::uint32_t crc,
                                                         double seconds) {
  auto request = std::make_shared<BundleRequest>();
  // If there is no such path, the bundle is neither looked for in the cache nor stored there.
  auto cached = PathWithin(_cacheFolder, hash);
  auto finish = [request, hash, crc, cached](const std::string& text, bool isFresh) {
    request->isDone = true;
    request->size = std::ssize(text);
    // The checksum is that of the text as delivered, before the Base64 is decoded. Only a fresh
    // text that passes this and can be read is written to the cache.
    if (crc != 0 && ChecksumOf(text) != crc) {
      request->error = "wrong checksum";
    } else if (!(request->bundle = AssetBundle::Read(text, hash))) {
      request->error = "no bundle";
    } else if (isFresh && cached) {
      WriteFile(*cached, text);
    }
  };
  if (auto text = cached ? ReadFile(*cached) : std::nullopt) {
    // An unusable copy leaves an error in the request, so it is reset before the bundle is fetched
    // anew and its file overwritten.
    finish(*text, false);
    if (request->bundle) return request;
    *request = {};  // the copy is damaged
  }
  if (url.starts_with("file://")) {
    if (auto text = ReadFile(url.substr(7))) {
      finish(*text, true);
    } else {
      request->isDone = true;
      request->error = "no such file";
    }
    return request;
  }
  HttpRequest get = HttpRequest::Get(url);
  get.timeoutSeconds = seconds;
  // The call-back shares ownership of the request, so it can be filled in even if the caller has
  // let go of it. The request holds the download only weakly, so the two don't keep each other
  // alive.
  request->download = http.Send(std::move(get), [request, finish](const HttpReply& reply) {
    if (reply.IsSuccess()) return finish(reply.body, true);
    request->isDone = true;
    request->error =
        reply.HasArrived() ? "HTTP status " + std::to_string(reply.status) : reply.error;
  });
  return request;
}

std::shared_ptr<const AssetBundle> AssetBundles::FetchAtOnce(const std::string& url,
                                                             const std::string& hash,
                                                             std::uint32_t crc, int seconds) {
  Http http;  // so that nothing else arrives in the middle of the frame
  auto request = Fetch(http, url, hash, crc, seconds);
  // Nobody else drives this local Http, so the loop has to. It has no limit of its own and relies
  // on the request's timeout; a cached bundle skips it altogether.
  while (!request->isDone) {
    http.Wait(50);
    http.Update();
  }
  // Null after a failure; the reason stays in the request and is not passed on.
  return request->bundle;
}

}  // namespace ambervine
