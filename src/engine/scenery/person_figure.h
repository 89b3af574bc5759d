#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/scenery/people_artist.h"
#include "engine/scenery/person_look.h"
#include "engine/view/drawable.h"

namespace ambervine {

class Animator;

/// A person in the world. It faces where its object faces, and walks whenever that moves on.
class PersonFigure final : public Drawable {
 public:
  PersonLook look;
  /// What it does: a name of `animations` in `content/people.json`, such as "Idle" or
  /// "anim_sit_eat".
  std::string animation = "Idle";
  /// Its present state counts instead of `animation`, once there is one.
  Ref<Animator> animator;
  bool isRiding = false;             // something takes him along: he doesn't walk
  std::vector<std::string> carried;  // icons, on the tray or in the hands
  std::string bubble;                // an icon over the head: a mood, a wish
  float bubblePresence = 1;          // less while it comes and goes
  std::string mood;                  // of the face, while what it does leaves that calm: "sad"

  /// What is to be seen of it now.
  struct Sight {
    PersonMoment moment;
    std::uint64_t person = 0;  // equal for whoever looks the same
    std::uint64_t name = 0;    // of its picture
    float seat = 0;            // metres by which that lifts it
    bool isSeated = false;
  };
  Sight Look(double time) const;
  MadePicture Draw(const PersonMoment& moment, const Projection& projection) const;
  MadePicture DrawBubble(const Projection& projection) const;

  void OnEnable() override;
  void OnLateUpdate() override;

 private:
  Facing FindFacing(const Quaternion& rotation) const;

  Inject<PeopleArtist> _artist;
  Vector3 _place{0, 0, 0};  // at the last update
  float _way = 0;           // metres so far
  int _framesStanding = 100;
  int _firstStep = 0;
  Facing _facing = Facing::Left;
};

}  // namespace ambervine
