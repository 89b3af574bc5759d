#include "engine/scenery/person_figure.h"

#include "engine/animation/animator.h"
#include "engine/objects/scene_object.h"
#include "engine/view/camera.h"
#include "engine/view/painter.h"

namespace ambervine {

void PersonFigure::Draw(Painter& painter, const Camera& camera) const {
  Vector2 feet = camera.WorldToScreen(Object().Position());
  float unit = 0.15f * camera.PixelsPerMetre();
  painter.FillEllipse(feet, {2.1f * unit, unit}, {0.1f, 0.05f, 0.1f, 0.22f});
  painter.FillRect({feet - Vector2(1.9f, 6.2f) * unit, Vector2(3.8f, 6.2f) * unit},
                   {0.85f, 0.4f, 0.3f, 1}, 1.8f * unit);
  Vector2 head = feet - Vector2(0, 7.6f * unit);
  painter.FillEllipse(head, Vector2(1.9f * unit), {0.3f, 0.2f, 0.15f, 1});
  painter.FillEllipse(head + Vector2(0, 0.5f * unit), Vector2(1.6f, 1.4f) * unit,
                      {0.95f, 0.78f, 0.64f, 1});
  if (!carried.empty()) painter.DrawIcon(carried, head - Vector2(0, 4 * unit), 4 * unit);
}

}  // namespace ambervine
