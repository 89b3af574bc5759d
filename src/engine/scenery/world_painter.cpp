#include "engine/scenery/world_painter.h"

#include <algorithm>
#include <vector>

#include "engine/objects/scenes.h"
#include "engine/view/camera.h"
#include "engine/view/drawable.h"
#include "engine/view/material.h"
#include "engine/view/painter.h"

namespace ambervine {

void WorldPainter::Draw(const Scenes& scenes, const Camera& camera, Painter& painter, Color shade) {
  struct Seen {
    const Drawable* drawable;
    float depth;
  };
  std::vector<Seen> seen;
  for (const Ref<Drawable>& drawable : scenes.FindAll<Drawable>()) {
    if (!drawable->IsActiveAndEnabled()) continue;
    seen.push_back({drawable.Get(), camera.DepthOf(drawable->Object().Position())});
  }
  std::stable_sort(seen.begin(), seen.end(), [](const Seen& a, const Seen& b) {
    if (a.drawable->layer != b.drawable->layer) return a.drawable->layer < b.drawable->layer;
    return a.depth > b.depth;
  });
  Rect screen{{0, 0}, camera.screenSize};
  bool isShaded = shade.a == 0;
  for (const Seen& one : seen) {
    if (!isShaded && one.drawable->layer == Drawable::Layer::Signs) {
      painter.FillRect(screen, shade);
      isShaded = true;
    }
    const Material* material = one.drawable->material.get();
    painter.SetOpacity(material ? material->opacity : 1);
    painter.SetCover(material ? material->color : Color{0, 0, 0, 0});
    one.drawable->Draw(painter, camera);
    painter.SetOpacity(1);
    painter.SetCover({0, 0, 0, 0});
  }
  if (!isShaded) painter.FillRect(screen, shade);
}

}  // namespace ambervine
