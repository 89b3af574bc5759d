#pragma once

#include <string>

#include "engine/scenery/person_look.h"
#include "engine/view/drawable.h"

namespace ambervine {

class Animator;

/// A person in the world. It faces where its object faces, and walks whenever that moves on.
class PersonFigure final : public Drawable {
 public:
  PersonLook look;
  /// What it does while it stands still: a name of `animations` in `content/people.json`, such as
  /// "Idle" or "anim_sit_eat".
  std::string animation = "Idle";
  /// Its present state counts instead of `animation`, once there is one.
  Ref<Animator> animator;
  std::string carried;  // an emoji, on the tray or in the hands
  std::string bubble;   // an emoji over the head: a mood, a wish

  void Draw(Painter& painter, const Camera& camera) const override;
};

}  // namespace ambervine
