/*
 * Moves a lorry along the way that the suppliers' zone gives, into the yard or out of it. Drive
 * looks the way up afresh and lets a tween run a distance from one end to the other; ShowAt turns
 * each distance into a position and a model for the heading. Without a built zone or a way of two
 * points nothing moves.
 */
#include "zones/suppliers/lorry_view.h"

#include <algorithm>

#include <glm/geometric.hpp>

#include "engine/base/log.h"
#include "engine/scenery/model_maker.h"
#include "engine/scenery/thing.h"
#include "engine/tweens/tweens.h"
#include "zones/suppliers/suppliers_zone.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

namespace {

struct Spot {
  Vector3 place{0, 0, 0};
  Vector3 direction{0, 0, 0};  // of the way there
  bool isLastPiece = false;
};

/// A spot of a way; beyond its ends it goes straight on.
Spot SpotAt(const std::vector<Vector3>& way, float distance) {
  // Takes off whole pieces until the rest fits. With pieces of 10 and 5, a distance of 12 ends 2
  // along the second; 16 ends 6 along it, 1 past the end. A negative distance lies before the
  // start.
  std::size_t piece = 1;
  float length = glm::distance(way[0], way[1]);
  while (distance > length && piece + 1 < way.size()) {
    distance -= length;
    ++piece;
    length = glm::distance(way[piece - 1], way[piece]);
  }
  // The lower limit avoids a division by zero where two points coincide.
  const Vector3 direction = (way[piece] - way[piece - 1]) / std::max(length, 0.01f);
  return {way[piece - 1] + direction * distance, direction, piece + 1 == way.size()};
}

float LengthOf(const std::vector<Vector3>& way) {
  float length = 0;
  for (std::size_t i = 1; i < way.size(); ++i) length += glm::distance(way[i - 1], way[i]);
  return length;
}

}  // namespace

void LorryView::Build(SceneObject& root) {
  Thing& lorry = root.Add<Thing>();
  lorry.isDriving = true;
  root.Add<LorryView>()._lorry = lorry;
}

bool LorryView::FindWay() {
  auto* zone =
      _zones->FindFirst<SuppliersZoneController>([](const auto& yard) { return yard.IsBuilt(); });
  if (!zone) Log::Error("#DELIVERY# could not find suppliers zone");
  auto* view = zone ? dynamic_cast<SuppliersZoneView*>(zone->AmbervineView()) : nullptr;
  _way = view ? view->LorryWay() : std::vector<Vector3>();
  // SpotAt reads the first two points without checking, so a shorter way is refused here.
  return _way.size() > 1;
}

void LorryView::Drive(float seconds, bool isComing) {
  if (!FindWay()) return;
  const float length = LengthOf(_way);
  const float from = isComing ? 0 : length, to = isComing ? length : 0;
  // An earlier drive that is still running would otherwise go on calling ShowAt against the new
  // one.
  _tweens->KillAllOf(this);
  // Placed at its start before it becomes active, so it doesn't appear where the last drive left
  // it.
  ShowAt(from, isComing);
  Object().SetActive(true);
  _tweens
      ->Change<float>(from, to, seconds,
                      [this, isComing](float distance) { ShowAt(distance, isComing); })
      .SetEase(isComing ? Ease::OutSine : Ease::InSine)
      .SetTarget(this);
}

void LorryView::ShowAt(float distance, bool isComing) {
  constexpr float kHalfAxle = 0.7f;  // metres; between its axles it cuts corners
  // Either axle may lie beyond an end of the way: at distance 0 the back one is at -0.7, which
  // SpotAt allows.
  const Spot back = SpotAt(_way, distance - kHalfAxle), front = SpotAt(_way, distance + kHalfAxle);
  // It backs out of the yard as far as the first corner.
  auto headingAt = [&](const Spot& spot) {
    // Leaving runs against the way, so the heading is reversed, except on the last piece, where it
    // keeps facing inwards. A way of two points has no corner to back to, so there it drives out
    // forwards.
    const bool isBacking = spot.isLastPiece && _way.size() > 2;
    return isComing || isBacking ? spot.direction : -spot.direction;
  };
  Object().SetPosition((back.place + front.place) / 2.0f);
  // The sum of both headings gives a slanting one while the axles are on different sides of a
  // corner.
  const int side = ModelMaker::SideTowards(headingAt(back) + headingAt(front));
  std::shared_ptr<const Model>& model = _models[static_cast<std::size_t>(side)];
  // Each side's model is made when first needed and then reused.
  if (!model) {
    ThingRecord truck;
    truck.prop = "truck";
    model = _maker->MakeVehicle(truck, side);
  }
  _lorry->model = model;
}

}  // namespace ambervine::zones
