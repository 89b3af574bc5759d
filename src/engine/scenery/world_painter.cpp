/*
 * Paints one frame of the world, from the ground up: floors with a material, things and whatever
 * moves among them, the light of the hour, then glows and bubbles over it. Draw first takes the
 * scale and origin from the camera, which the other methods rely on. Pictures come from the store
 * by name and are made within a time budget that Draw shares out; what isn't ready is stood in for
 * or left out. Nothing has a depth here, so what hides what depends on the order of painting
 * alone.
 */
#include "engine/scenery/world_painter.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <numbers>

#include <glm/common.hpp>

#include "engine/objects/scene_object.h"
#include "engine/scenery/brush.h"
#include "engine/scenery/order.h"
#include "engine/scenery/person_figure.h"
#include "engine/scenery/shadow.h"
#include "engine/scenery/thing.h"
#include "engine/view/camera.h"
#include "engine/view/material.h"
#include "engine/view/stage.h"

namespace ambervine {

namespace {

constexpr int kFramesToRest = 8;  // after a zoom, before pictures are made for it
// What may be made of each kind, by the time for all. At least one is, so nothing waits for ever.
constexpr double kGroundPart = 0.5, kLeastAhead = 0.1;
constexpr Vector3 kPersonSize{0.4f, 1.5f, 0.4f};

enum class Extra { PersonShadow, DrivingShadow, Puff, Glow, Bubble };

/// The name of a picture that is no model's.
std::uint64_t NameOf(Extra extra, std::uint64_t which = 0) {
  // The kind is hashed first, so that equal numbers of different kinds still give different names.
  return Hashed(Hashed(0x5ce9e5, static_cast<std::uint64_t>(extra)), which);
}
// The bits of the size are the name: sizes that differ at all get pictures of their own.
std::uint64_t NameOf(Extra extra, float size) {
  return NameOf(extra, std::uint64_t{std::bit_cast<std::uint32_t>(size)});
}

/// A disc that fades out over its rim; `reach` is how far that goes, by the radius.
MadePicture MakeSoftDisc(const Projection& seen, float radius, float reach, float blur,
                         Color color) {
  // The frame reaches beyond the disc to leave room for the blur: a radius of 10 with a reach of
  // 1.7 gives 17 to each side.
  return MakeSoftPicture(seen, Vector2(-reach * radius), Vector2(reach * radius), color, blur,
                         [&](const Brush& brush) {
                           brush.canvas.FillEllipse(brush.origin, Vector2(radius), {1, 1, 1, 1});
                         });
}

}  // namespace

// With endless patience there is no workshop, so pictures are made at once.
WorldPainter::WorldPainter(Easel& easel, float scale, double patience)
    : _patience(patience),
      _store(easel, patience < kEndless),
      _ground(easel, _store),
      _light(easel) {
  _projection.point = scale;
}

void WorldPainter::See(const Camera& camera) {
  float metre = camera.PixelsPerMetre() * _projection.point;
  bool isFirst = _screen.x == 0;
  // A changed scale starts the count anew; the first frame counts as rested, since there is no
  // zoom to wait for. This must come before _projection and _screen are set below, as it compares
  // with their old values.
  _framesAtRest = metre == _projection.metre ? _framesAtRest + 1 : isFirst ? kFramesToRest : 0;
  _projection.metre = metre;
  // A whole origin, together with the rounding in At, puts pictures on whole pixels and keeps
  // their distances from jittering as the camera moves.
  _origin = glm::round(camera.WorldToScreen({0, 0, 0}) * _projection.point);
  _screen = camera.screenSize * _projection.point;
}

// See must come first, because culling, names and places use its results. The light comes before
// glows and bubbles, so it isn't laid over them.
void WorldPainter::Draw(const Stage& stage, const Camera& camera, double part) {
  const double patience = part < 1 ? part * _patience : _patience;
  See(camera);
  _time = stage.Time();
  bool isZooming = _patience < kEndless && _framesAtRest < kFramesToRest;
  if (_arrangement.Update(stage)) _ground.SetScenery(_arrangement.Ground());
  _store.BeginFrame(_projection, isZooming);
  _store.GiveTime(kGroundPart * patience);
  _ground.Draw(_projection, _origin, _screen, isZooming);
  // Time the ground left over is passed on, but an overrun isn't charged. With a patience of 8 the
  // ground gets 4; if it uses 1, things get 4 + 3 = 7.
  _store.GiveTime((1 - kGroundPart) * patience + std::max(0.0, _store.TimeLeft()));
  DrawCoveredFloors();
  DrawThings();
  _light.Draw(_projection, _origin, _screen, stage.daylight, _arrangement.Lamps());
  DrawGlows(stage.daylight);
  DrawBubbles();
  if (_patience < kEndless) {
    // Preparing the ground around the screen gets a tenth of the patience even if nothing is left,
    // so that it always moves on.
    _store.GiveTime(std::max(kLeastAhead * patience, _store.TimeLeft()));
    _ground.PrepareAround(_projection, _origin, _screen);
  }
  _store.EndFrame();
}

Vector2 WorldPainter::At(const Vector3& place) const {
  return _origin + glm::round(_projection(place));
}

bool WorldPainter::IsSeen(const Bounds& box) const {
  float margin = 12 * _projection.point;
  // Height doesn't move a point sideways, so two opposite ground corners give the width; the far
  // upper and the near lower corner give the top and bottom.
  float left = _projection({box.min.x, 0, box.max.z}).x,
        right = _projection({box.max.x, 0, box.min.z}).x;
  float top = _projection(box.max).y, bottom = _projection(box.min).y;
  return _origin.x + right > -margin && _origin.x + left < _screen.x + margin &&
         _origin.y + bottom > -margin && _origin.y + top < _screen.y + margin;
}

void WorldPainter::Copy(const PictureStore::Entry* picture, const Vector3& place,
                        const Material* material) {
  // The store may have had nothing to give; then nothing is painted.
  if (!picture) return;
  if (!material) return _store.Copy(*picture, At(place));
  auto part = [&](float color) {
    // The alpha of the material's colour tells how strongly it tints: 0.4 at an alpha of 0.5 gives
    // 0.7, and an alpha of 0 leaves the picture as it is.
    return std::clamp(1 + (color - 1) * material->color.a, 0.0f, 1.0f);
  };
  Color color{part(material->color.r), part(material->color.g), part(material->color.b),
              material->opacity};
  _store.Copy(*picture, At(place), {color});
  // Light is a second, additive copy, weakened by the opacity so that a faded thing doesn't glow
  // at full strength.
  color.a *= material->light;
  if (color.a > 0) _store.Copy(*picture, At(place), {color, Mixing::Add});
}

void WorldPainter::DrawCoveredFloors() {
  // The ground has them too. Until all are made it is seen: one alone hides what lies on it.
  std::vector<std::pair<const PictureStore::Entry*, const Arrangement::Standing*>> floors;
  for (const Arrangement::Standing& floor : _arrangement.Floors()) {
    if (!floor.material || floor.model->shapes.empty() || !IsSeen(floor.GetBounds())) continue;
    // All floors are asked for before the check below, so one that is missing doesn't keep the
    // others from being made.
    floors.emplace_back(PictureOf(floor, PictureStore::WithoutTime::Nothing), &floor);
  }
  if (std::ranges::any_of(floors, [](const auto& floor) { return !floor.first; })) return;
  for (const auto& [picture, floor] : floors) {
    const Material& material = *floor->material;
    bool isOnlyLit = material.color.a == 0 && material.opacity == 1;
    if (isOnlyLit) {  // shadows and spots lie on it
      // Only the light is added: an opaque copy would cover the shadows that the ground already
      // shows there.
      _store.Copy(*picture, At(floor->place), {{1, 1, 1, material.light}, Mixing::Add});
    } else {
      Copy(picture, floor->place, floor->material);
    }
  }
}

// Things and people

std::vector<WorldPainter::Moving> WorldPainter::PlaceMoving() const {
  std::vector<Moving> moving;
  for (const PersonFigure* person : _arrangement.People()) {
    Vector3 place = person->Object().Position();
    place.y += person->Look(_time).seat;
    Vector3 half(kPersonSize.x / 2, 0, kPersonSize.z / 2), head(0, kPersonSize.y, 0);
    moving.push_back(
        {0, {place - half, place + half + head}, {place, place + head}, person, nullptr});
  }
  for (const Arrangement::Standing& car : _arrangement.Driving()) {
    moving.push_back({0, car.GetBounds(), car.GetBounds(), nullptr, &car});
  }
  std::erase_if(moving, [this](const Moving& one) { return !IsSeen(one.bounds); });
  std::vector<std::pair<std::size_t, Bounds>> things;  // that can be seen
  for (std::size_t i = 0; i < _arrangement.Things().size(); ++i) {
    Bounds bounds = _arrangement.Things()[i].GetBounds();
    if (IsSeen(bounds)) things.emplace_back(i, bounds);
  }
  // The first standing thing in painting order that lies in front and overlaps on the screen
  // decides the turn. Things out of sight were left out, as they can hide nothing.
  for (Moving& one : moving) {
    auto hiding = std::ranges::find_if(things, [&](const auto& thing) {
      return ComesBefore(one.foot, thing.second) && TouchOnScreen(one.bounds, thing.second);
    });
    one.turn = hiding == things.end() ? _arrangement.Things().size() : hiding->first;
  }
  // The smaller x + z is, the nearer it is to the viewer. What is behind its rider is measured at
  // its far corner, so within one turn it tends to be painted first.
  auto distance = [](const Moving& one) {
    const bool isBehind = one.driving && one.driving->thing->isBehindRider;
    const Vector3& corner = isBehind ? one.bounds.max : one.bounds.min;
    return corner.x + corner.z;
  };
  std::ranges::stable_sort(moving, std::less(), distance);
  // Going from near to far, each passes its turn on: if a near one has turn 5 and one behind it
  // has 9, the latter gets 5 too, and the last sort puts it first.
  for (auto near = moving.begin(); near != moving.end(); ++near) {
    // What is behind one that comes early must come even earlier.
    for (auto far = near + 1; far != moving.end(); ++far) {
      if (far->turn > near->turn && ComesBefore(far->bounds, near->bounds) &&
          TouchOnScreen(far->bounds, near->bounds)) {
        far->turn = near->turn;
      }
    }
  }
  std::ranges::stable_sort(moving, [&](const Moving& a, const Moving& b) {
    return a.turn != b.turn ? a.turn < b.turn : distance(a) > distance(b);
  });
  return moving;
}

void WorldPainter::DrawThings() {
  std::vector<Moving> moving = PlaceMoving();
  auto next = moving.begin();
  const auto& things = _arrangement.Things();
  // Merges two sorted lists. The one extra round, at i == things.size(), paints the moving ones
  // that nothing hides.
  for (std::size_t i = 0; i <= things.size(); ++i) {
    for (; next != moving.end() && next->turn == i; ++next) {
      if (next->person) {
        DrawPerson(*next->person);
        continue;
      }
      const Arrangement::Standing& car = *next->driving;
      if (!car.isCarried) {
        // The shadow is named by the model, so cars of the same model share one picture.
        std::uint64_t shadow = NameOf(Extra::DrivingShadow, car.model->hash);
        Copy(_store.Get({shadow, shadow},
                        [&](const Projection& seen) { return DrawShadow(*car.model, seen); }),
             car.place, car.material);
      }
      DrawThing(car);
    }
    if (i < things.size() && IsSeen(things[i].GetBounds())) DrawThing(things[i]);
  }
}

const PictureStore::Entry* WorldPainter::PictureOf(const Arrangement::Standing& thing,
                                                   PictureStore::WithoutTime without) {
  const Model& model = *thing.model;
  int sway = 0;
  if (model.sways) {
    // Rounds to a whole step from -2 to 2, so a model needs at most five pictures. The place
    // shifts the phase, which keeps neighbours from swaying in step.
    sway = static_cast<int>(
        std::lround(2 * std::sin(1.7 * _time + 0.8 * thing.place.x + 0.5 * thing.place.z)));
  }
  // All steps share the model as their subject, so one can stand in for another. Adding 2 makes
  // the step 0 to 4 before it loses its sign.
  PictureStore::Name name{model.hash, Hashed(model.hash, static_cast<std::uint64_t>(sway + 2))};
  // Holds the model itself rather than a reference, because the workshop may call this after the
  // frame.
  auto draw = [kept = thing.thing->model, sway](const Projection& seen) {
    return DrawPicture(*kept, seen, sway);
  };
  return _store.GetLarge(name, draw, without);
}

void WorldPainter::DrawThing(const Arrangement::Standing& thing) {
  const Model& model = *thing.model;
  if (!model.shapes.empty()) {
    Copy(PictureOf(thing, PictureStore::WithoutTime::Coarse), thing.place, thing.material);
  }
  if (!model.puffs.empty() && !thing.thing->isIdle) DrawPuffs(model, thing.place);
}

// Paints four puffs per source, a quarter of a cycle apart, each worked out from the time alone,
// so no state is kept between frames.
void WorldPainter::DrawPuffs(const Model& model, const Vector3& place) {
  float height = _projection.Height(1);
  for (const ambervine::Puff& puff : model.puffs) {
    Vector3 from = place + puff.place;
    for (int i = 0; i < 4; ++i) {
      double cycles = (puff.isSmoke ? 0.22 : 0.4) * _time + i / 4.0 + 0.37 * from.x;
      // The part of the cycle that has passed, from 0 to 1; floor keeps it so for negative places
      // too.
      auto life = static_cast<float>(cycles - std::floor(cycles));
      // Four sizes instead of a smooth growth, so few pictures are needed: a life of 0.6 gives
      // size 3, which is 0.24 metres for a puff of size 1.
      int size = 1 + std::min(3, static_cast<int>(life * 4));
      float metres = (0.09f + 0.05f * static_cast<float>(size)) * puff.size;
      std::uint64_t name = NameOf(Extra::Puff, metres);
      const PictureStore::Entry* picture = _store.Get({name, name}, [=](const Projection& seen) {
        return MakeSoftDisc(seen, seen.Height(metres), 1.7f, 0.3f * seen.Height(metres), {});
      });
      float rise = life * (puff.isSmoke ? 1.5f : 0.8f) * height * puff.size;
      float aside = 0.09f * height * std::sin(5 * life + 2 * static_cast<float>(i));
      if (puff.isSmoke) aside += 0.3f * height * life;
      // Zero at both ends of the life, so a puff doesn't pop when it starts over at the bottom.
      float opacity = (puff.isSmoke ? 0.5f : 0.62f) * std::sin(std::numbers::pi_v<float> * life);
      // Not rounded as in At, so that slow puffs glide instead of jumping from pixel to pixel.
      _store.Copy(*picture, _origin + _projection(from) + Vector2(aside, -rise),
                  {{1, 1, 1, opacity}});
    }
  }
}

void WorldPainter::DrawPerson(const PersonFigure& person) {
  PersonFigure::Sight sight = person.Look(_time);
  Vector3 place = person.Object().Position();
  // Somebody seated throws no shadow here; those who stand share a single picture of it.
  if (!sight.isSeated) {
    std::uint64_t shadow = NameOf(Extra::PersonShadow);
    Copy(_store.Get({shadow, shadow}, PeopleArtist::DrawShadow), place);
  }
  auto draw = [&](const Projection& seen) { return person.Draw(sight.moment, seen); };
  // The person is the subject and the pose the picture, so an earlier pose fills in when time is
  // short.
  Copy(_store.Get({sight.person, sight.name}, draw), place + Vector3(0, sight.seat, 0),
       person.material.get());
}

// Light

void WorldPainter::DrawGlows(Color hour) {
  float dark = DarknessOf(hour);
  if (dark <= 0.01f) return;
  std::uint64_t name = NameOf(Extra::Glow);
  const PictureStore::Entry* glow = _store.Get({name, name}, [](const Projection& seen) {
    return MakeSoftDisc(seen, seen.Height(0.34f), 1.9f, seen.Height(0.13f), {1, 0.78f, 0.42f, 1});
  });
  // One picture serves all lamps; the ink fades it with the hour: a darkness of 0.8 gives an
  // opacity of 0.6.
  Ink ink{{1, 1, 1, 0.75f * dark}, Mixing::Add};
  auto shine = [&](const Arrangement::Standing& thing) {
    for (const Lamp& lamp : thing.model->lamps) {
      Vector3 place = thing.place + lamp.place;
      // Lamps with little red in their colour get no glow, as the shared picture is a warm one.
      if (lamp.color.r >= 0.8f && IsSeen({place, place})) _store.Copy(*glow, At(place), ink);
    }
  };
  for (const Arrangement::Standing& thing : _arrangement.Things()) shine(thing);
  for (const Arrangement::Standing& thing : _arrangement.Driving()) shine(thing);
}

// Moods and wishes

void WorldPainter::DrawBubbles() {
  for (const PersonFigure* person : _arrangement.People()) {
    if (person->bubble.empty()) continue;
    // Named by what the bubble says, so people with the same one share a picture.
    std::uint64_t name = NameOf(Extra::Bubble, std::hash<std::string>()(person->bubble));
    const PictureStore::Entry* bubble =
        _store.Get({name, name}, [&](const Projection& seen) { return person->DrawBubble(seen); });
    float height = _projection.Height(1);
    // Lifts the bubble 1.95 metres above the feet or seat, and lets it bob by 1.2 points up and
    // down.
    Vector2 bob(0.25f * height, -1.95f * height + 1.2f * _projection.point *
                                                      std::sin(3 * static_cast<float>(_time)));
    Vector3 place = person->Object().Position() + Vector3(0, person->Look(_time).seat, 0);
    _store.Copy(*bubble, At(place) + bob, {{1, 1, 1, person->bubblePresence}});
  }
}

}  // namespace ambervine
