#pragma once

#include <memory>
#include <span>
#include <string>

#include "engine/scenery/made_picture.h"
#include "engine/scenery/people_record.h"
#include "engine/scenery/person_look.h"

namespace ambervine {

class Assets;
class ModelMaker;
struct Brush;
struct PersonColors;

/// The way somebody looks. His face is seen from the first two.
enum class Facing { Left, Right, AwayRight, AwayLeft };

/// One moment of a person.
struct PersonMoment {
  const PersonLook& look;
  std::string_view pose;
  Facing facing = Facing::Left;
  int step = 0;                          // of 8
  std::span<const std::string> carried;  // icons
  std::string_view mood;                 // that of a calm pose
};

/// Draws people from their parts. Names that the content lacks are logged once.
class PeopleArtist {
 public:
  PeopleArtist(Assets& assets, ModelMaker& models) : _assets(assets), _models(models) {}

  /// What they are made of.
  const PeopleRecord& Data();
  /// Those of an animation; standing and walking for an unknown one.
  const PersonAnimationRecord& FindAnimation(std::string_view name);
  const PersonPoseRecord& FindPose(std::string_view name);

  /// Around his feet.
  MadePicture Draw(const PersonMoment& moment, const Projection& projection);
  /// Somebody whom icons show, down to the shoulders, around the middle of his face.
  void DrawHead(const PersonHeadRecord& head, const Brush& brush);
  /// An icon in a bubble, whose tail ends over a head.
  MadePicture DrawBubble(const std::string& icon, const Projection& projection);
  /// That of whoever stands.
  static MadePicture DrawShadow(const Projection& projection);

 private:
  PersonColors ColorsOf(const PersonLook& look);

  Assets& _assets;
  ModelMaker& _models;
  std::unique_ptr<const PeopleRecord> _data;
};

/// What a twelfth of a person's height is, in pixels.
inline float PersonUnit(const Projection& projection) {
  return projection.Height(1.62f) / 12;
}

}  // namespace ambervine
