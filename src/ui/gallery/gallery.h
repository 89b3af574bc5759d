#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/objects/scene.h"
#include "engine/storage/files.h"
#include "ui/menus/screen.h"

namespace ambervine {
class Engine;
class Input;
}  // namespace ambervine

namespace ambervine::ui {

/// Every screen of the game with sample data, for developers and for the tests. The space bar goes
/// to the next one.
class Gallery final : public Component {
 public:
  /// Sample numbers are then as long as numbers get; see `Amount`.
  static inline bool hasHugeNumbers = false;
  /// Whether a reward follows a film, until another screen is shown. Without, it is a gift.
  static inline bool hasFilms = false;
  static std::string Amount(const char* usual) { return hasHugeNumbers ? "888.88Sx" : usual; }

  /// The scene "Gallery".
  static void Build(Scene& scene);

  /// Adds a screen, or a state of one. The action fills it with sample data.
  template <class T>
  void Add(std::string name, std::function<void(T&)> fill = {}) {
    _entries.push_back({std::move(name), [fill = std::move(fill)](Scene& scene) -> Canvas& {
                          T& shown = AddScreen<T>(scene, "Shown");
                          shown.Object().SetActive(true);
                          if (fill) fill(shown);
                          return shown;
                        }});
  }

  int Count() const { return static_cast<int>(_entries.size()); }
  const std::string& NameOf(int index) const {
    return _entries.at(static_cast<std::size_t>(index)).name;
  }
  /// Takes the place of the one that was shown before.
  Canvas& Show(int index);
  /// Writes a picture of each into the folder.
  static void SavePictures(Engine& engine, const Path& folder, float scale = 1.5f);

  void OnStart() override;
  void OnUpdate() override;

 private:
  struct Entry {
    std::string name;
    std::function<Canvas&(Scene&)> show;
  };
  std::vector<Entry> _entries;
  Ref<SceneObject> _shown;
  int _index = 0;
  Inject<Input> _input;
};

}  // namespace ambervine::ui
