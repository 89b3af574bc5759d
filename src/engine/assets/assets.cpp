/*
 * Finds content files below one folder and keeps each loaded one in a map for its type, so a
 * second request for the same path shares the first object. Load picks the map through CacheOf,
 * reads through Read on a miss and stores what it found. ReleaseUnused later drops the entries
 * that the map alone still holds.
 */
#include "engine/assets/assets.h"

#include <cstdlib>
#include <set>

namespace ambervine {

Assets::Assets(Path folder) : _folder(std::move(folder)) {}

template <>
Assets::Cache<TextAsset>& Assets::CacheOf() {
  return _texts;
}
template <>
Assets::Cache<Picture>& Assets::CacheOf() {
  return _pictures;
}
template <>
Assets::Cache<SoundClip>& Assets::CacheOf() {
  return _sounds;
}

std::optional<std::string> Assets::Read(std::string_view path,
                                        std::initializer_list<const char*> endings) {
  for (const char* ending : endings) {
    auto file = PathWithin(_folder, std::string(path) + ending);
    if (!file) return std::nullopt;
    if (auto content = ReadFile(*file)) return content;
  }
  return std::nullopt;
}

template <class T>
std::shared_ptr<const T> Assets::Load(std::string_view path) {
  Cache<T>& cache = CacheOf<T>();
  if (auto found = cache.find(path); found != cache.end()) return found->second;
  std::string name(path);
  std::shared_ptr<const T> loaded;
  if constexpr (std::is_same_v<T, TextAsset>) {
    if (auto text = Read(path, {".json", ".txt"})) {
      loaded = std::make_shared<T>(T{name, std::move(*text)});
    }
  } else if constexpr (std::is_same_v<T, Picture>) {
    if (auto bytes = Read(path, {".png"})) {
      loaded = std::make_shared<T>(T{name, std::move(*bytes), {}});
    }
  } else {
    if (auto bytes = Read(path, {".ogg", ".wav"})) {
      // Without a slash, rfind gives npos and npos + 1 wraps to 0, so the whole path is the name;
      // "sounds/bell" gives "bell".
      loaded = std::make_shared<T>(T{name, name.substr(name.rfind('/') + 1), std::move(*bytes)});
    }
  }
  // A miss isn't stored, so the next Load of that path looks on the disk again.
  if (loaded) cache.emplace(std::move(name), loaded);
  return loaded;
}

template std::shared_ptr<const TextAsset> Assets::Load(std::string_view);
template std::shared_ptr<const Picture> Assets::Load(std::string_view);
template std::shared_ptr<const SoundClip> Assets::Load(std::string_view);

std::vector<std::string> Assets::List(std::string_view folder) const {
  // The set sorts, and merges files that differ only in their ending: "coin.png" and "coin.txt"
  // give one name.
  std::set<std::string> names;
  auto path = PathWithin(_folder, folder);
  std::error_code error;
  if (path) {
    for (const auto& file : std::filesystem::directory_iterator(*path, error)) {
      if (file.is_regular_file()) {
        names.insert(std::string(folder) + "/" + file.path().stem().string());
      }
    }
  }
  return {names.begin(), names.end()};
}

void Assets::ReleaseUnused() {
  auto release = [](auto& cache) {
    // A count of 1 is the map's own pointer; weak pointers elsewhere don't count.
    std::erase_if(cache, [](const auto& entry) { return entry.second.use_count() == 1; });
  };
  release(_texts);
  release(_pictures);
  release(_sounds);
}

Path FindContentFolder() {
  if (const char* named = std::getenv("AMBERVINE_CONTENT"); named && *named) return named;
  std::error_code error;
  Path program = std::filesystem::read_symlink("/proc/self/exe", error);
  // Climbs from the program's folder and stops before the root: /opt/game/bin, /opt/game, /opt. If
  // the link can't be read, the path is empty and the loop doesn't run.
  for (Path folder = program.parent_path(); folder.has_relative_path();
       folder = folder.parent_path()) {
    if (std::filesystem::is_directory(folder / "content/texts", error)) return folder / "content";
  }
  return "content";
}

}  // namespace ambervine
