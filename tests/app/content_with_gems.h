/*
 * Lays out a temporary folder of symbolic links to the real content, in which game/resources.json
 * is a file of its own with another starting amount of gems. The reference from GetPath is good
 * only while the object lives.
 */
#pragma once

#include <filesystem>
#include <utility>

#include "engine/assets/assets.h"
#include "engine/records/json.h"
#include "engine/storage/files.h"

namespace ambervine::app {

/// The game's content, but new players have so many gems.
class ContentWithGems {
 public:
  explicit ContentWithGems(int gems) {
    namespace fs = std::filesystem;
    fs::path game = _folder.GetPath() / "game";
    fs::create_directory(game);
    for (const auto& [from, to] : {std::pair{FindContentFolder(), _folder.GetPath()},
                                   {FindContentFolder() / "game", game}}) {
      for (const auto& entry : fs::directory_iterator(from)) {
        fs::path place = to / entry.path().filename();
        // The game folder exists by now, so it is not linked as a whole and the second pass fills
        // it.
        if (!fs::exists(place)) fs::create_symlink(fs::absolute(entry.path()), place);
      }
    }
    auto resources = FromJson<Value>(*ReadFile(game / "resources.json"));
    Value row = resources["gems"];
    row.Set("initial", gems);
    resources.Set("gems", row);
    // The link has to go first: writing through it would change the real content.
    fs::remove(game / "resources.json");
    WriteFile(game / "resources.json", ToJson(resources));
  }
  const Path& GetPath() const { return _folder.GetPath(); }

 private:
  TemporaryFolder _folder;
};

}  // namespace ambervine::app
