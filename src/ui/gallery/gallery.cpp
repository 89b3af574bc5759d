#include "ui/gallery/gallery.h"

#include "engine/engine.h"

namespace ambervine::ui {

void Gallery::Build(Scene& scene) {
  auto& gallery = scene.Create("Gallery").Add<Gallery>();
  AddScreens(gallery);
  AddZoneScreens(gallery);
}

Canvas& Gallery::Show(int index) {
  if (_shown) {
    _shown->SetActive(false);
    _shown->Destroy();
  }
  _index = index;
  Canvas& canvas = _entries.at(static_cast<std::size_t>(index)).show(Object().GetScene());
  _shown = canvas.Object();
  canvas.Arrange();
  return canvas;
}

void Gallery::OnStart() {
  if (!_shown && !_entries.empty()) Show(0);
}

void Gallery::OnUpdate() {
  if (_input->WasKeyPressed(' ')) Show((_index + 1) % Count());
}

void Gallery::SavePictures(Engine& engine, const Path& folder, float scale) {
  auto galleries = engine.scenes.FindAll<Gallery>();
  if (galleries.empty()) return;
  for (int i = 0; i < galleries[0]->Count(); ++i) {
    galleries[0]->Show(i);
    engine.Frame();
    engine.view.SavePicture(folder / (galleries[0]->NameOf(i) + ".png"), scale);
  }
}

}  // namespace ambervine::ui
