/*
 * Draws the entries in one line on a dark panel, centred on where the object appears on the
 * screen. The widths are added up first, because the panel lies behind the entries and must be
 * painted before them.
 */
#include "zones/game/items_row.h"

#include "engine/objects/scene_object.h"
#include "engine/view/camera.h"
#include "engine/view/painter.h"

namespace ambervine::zones {

void ItemsRow::Draw(Painter& painter, const Camera& camera) const {
  if (entries.empty()) return;
  // With height 13 and one text 20 wide: 6.5 + 13 + 20 + 6.5 = 46.
  float gap = height / 2, width = gap;
  for (const Entry& entry : entries) {
    width += height + painter.TextWidth(entry.text, height) + gap;
  }
  Vector2 area(width, height * 1.6f);
  Vector2 place = camera.WorldToScreen(Object().Position());
  painter.FillRect({place - area / 2.0f, area}, {0.12f, 0.17f, 0.2f, 0.7f * color.a},
                   height * 0.6f);
  // From the centre to the first icon: for a width of 46 that is 23 - 6.5 = 16.5 to the left.
  place.x -= width / 2 - gap;
  for (const Entry& entry : entries) {
    painter.DrawIcon(entry.icon, place + Vector2(height / 2, 0), height, color.a);
    place.x += height;
    painter.DrawText(entry.text, place, height, color);
    place.x += painter.TextWidth(entry.text, height) + gap;
  }
}

}  // namespace ambervine::zones
