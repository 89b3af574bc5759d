/*
 * Watches how an object moves and works out which picture of a person suits it. OnLateUpdate adds
 * up the way and keeps the facing; Look joins these with the animation into a moment and hashes
 * the names by which its picture can be told from others. OnEnable sets the place from which the
 * first way is measured.
 */
#include "engine/scenery/person_figure.h"

#include <cmath>
#include <functional>

#include "engine/animation/animator.h"
#include "engine/objects/scene_object.h"
#include "engine/scenery/model.h"

namespace ambervine {

namespace {

constexpr int kSteps = 8;
constexpr float kCycleWay = 0.85f;      // metres of eight steps
constexpr double kCycleSeconds = 1.25;  // on the spot
constexpr float kLongestStep = 1;       // metres in a frame; what is longer is no walk
constexpr int kFramesToStand = 4;       // a walk may rest for a frame
constexpr std::string_view kLayer = "Base Layer.";

std::uint64_t HashOf(std::string_view text) {
  return std::hash<std::string_view>()(text);
}

}  // namespace

void PersonFigure::OnEnable() {
  Drawable::OnEnable();
  _place = Object().Position();
  _framesStanding = kFramesToStand;
  _facing = FindFacing(Object().World().rotation);
  // Taken from the look, so that different people are mostly out of step while one person starts
  // alike each time.
  _firstStep =
      static_cast<int>((HashOf(look.body) ^ HashOf(look.skin) ^ HashOf(look.hair)) % kSteps);
}

Facing PersonFigure::FindFacing(const Quaternion& rotation) const {
  Vector3 ahead = rotation * Vector3(0, 0, 1);
  // Whoever walks aslant doesn't turn to and fro.
  bool wasAlongX = _facing == Facing::Left || _facing == Facing::AwayRight;
  // The other axis needs a lead of 1.3 to take over: coming from x, (0.6, 0.7) stays there, as
  // 0.78 > 0.7.
  bool isAlongX =
      std::abs(ahead.x) * (wasAlongX ? 1.3f : 1) > std::abs(ahead.z) * (wasAlongX ? 1 : 1.3f);
  if (isAlongX) return ahead.x < 0 ? Facing::Left : Facing::AwayRight;
  return ahead.z < 0 ? Facing::Right : Facing::AwayLeft;
}

void PersonFigure::OnLateUpdate() {
  const auto [place, rotation, scale] = Object().World();
  float way = std::hypot(place.x - _place.x, place.z - _place.z);
  // Kept up even while he rides, or the whole ride would count as one step afterwards.
  _place = place;
  _facing = FindFacing(rotation);
  if (isRiding || way < 1e-4f || way > kLongestStep) {
    ++_framesStanding;
  } else {
    _framesStanding = 0;
    _way += way;
  }
}

PersonFigure::Sight PersonFigure::Look(double time) const {
  std::string_view playing = animation;
  Animator::StateInfo state;
  if (animator) state = animator->Current();
  if (!state.name.empty()) playing = state.name;
  if (playing.starts_with(kLayer)) playing.remove_prefix(kLayer.size());
  const PersonAnimationRecord& poses = _artist->FindAnimation(playing);
  bool isMoving = _framesStanding < kFramesToStand;
  std::string_view pose = isMoving ? poses.moving : poses.pose;
  const PersonPoseRecord& record = _artist->FindPose(pose);

  // Walking goes by the way, not the time, so the feet keep pace with the ground: 0.34 metres are
  // 0.4 cycles, thus step 3 before _firstStep is added.
  double cycles = isMoving ? _way / kCycleWay : time / kCycleSeconds;
  int step = (static_cast<int>(std::floor(cycles * kSteps)) + _firstStep) % kSteps;
  const Facing facing = FindFacing(Object().World().rotation);
  // The moment only refers to this figure's look, icons and mood, so it is good while they stay
  // unchanged.
  Sight sight{{look, pose, facing, step, carried, mood}, 0, 0, record.seat, !record.legs.empty()};
  std::uint64_t name = HashOf(look.body);
  for (const std::string* part : {&look.skin, &look.hair}) name = Hashed(name, HashOf(*part));
  for (const auto& [category, part] : look.complements) {
    name = Hashed(Hashed(name, HashOf(category)), HashOf(part));
  }
  sight.person = name;
  name = Hashed(Hashed(name, HashOf(pose)), HashOf(mood));
  for (const std::string& icon : carried) name = Hashed(name, HashOf(icon));
  // Times kSteps, so that no two pairs share a number: facing 2 at step 3 gives 19.
  sight.name = Hashed(name, static_cast<std::uint64_t>(facing) * kSteps + step);
  return sight;
}

MadePicture PersonFigure::Draw(const PersonMoment& moment, const Projection& projection) const {
  return _artist->Draw(moment, projection);
}

MadePicture PersonFigure::DrawBubble(const Projection& projection) const {
  return _artist->DrawBubble(bubble, projection);
}

}  // namespace ambervine
