#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/storage/files.h"

namespace ambervine {

/// A text file of the content.
struct TextAsset {
  std::string path;
  std::string text;
};

/// An encoded picture; the view decodes and keeps it. One with an icon is drawn as that (`Icons`).
struct Picture {
  std::string path;
  std::string bytes;
  std::string icon;
};

/// A sound or a song; the audio player decodes it.
struct SoundClip {
  std::string path;
  std::string name;  // the path's last part
  std::string bytes;
};

/// The content's files by type and path. Paths stand below `content/` and leave out the file's
/// ending: "game/cities", "pictures/coin". What is absent reads as none.
class Assets {
 public:
  explicit Assets(Path folder);

  template <class T>
  std::shared_ptr<const T> Load(std::string_view path);

  /// The paths of what a folder holds directly, sorted, whatever its type.
  std::vector<std::string> List(std::string_view folder) const;
  const Path& Folder() const { return _folder; }

  /// Forgets what nobody holds any more.
  void ReleaseUnused();

 private:
  template <class T>
  using Cache = std::map<std::string, std::shared_ptr<const T>, std::less<>>;
  template <class T>
  Cache<T>& CacheOf();
  std::optional<std::string> Read(std::string_view path,
                                  std::initializer_list<const char*> endings);

  Path _folder;
  Cache<TextAsset> _texts;
  Cache<Picture> _pictures;
  Cache<SoundClip> _sounds;
};

/// The content folder: the one named by AMBERVINE_CONTENT, else that beside the program or above
/// it.
Path FindContentFolder();

}  // namespace ambervine
