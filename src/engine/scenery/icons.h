#pragma once

#include <string>
#include <string_view>

#include "engine/base/math.h"
#include "engine/scenery/pixels.h"

namespace ambervine {

class ModelMaker;
class PeopleArtist;
struct Brush;
struct Model;

/// Draws icons. Their names are those of things in `content/props.json`, and of heads in
/// `content/people.json`, which both look as in the city; any other name is an emoji.
class Icons {
 public:
  Icons(ModelMaker& things, PeopleArtist& people) : _things(things), _people(people) {}

  /// Fits into so many pixels, but some are a bit wider. Takes up to a millisecond, so keep what it
  /// gives.
  Pixels Draw(std::string_view name, int height);

 private:
  ModelMaker& _things;
  PeopleArtist& _people;
};

// Within a picture.
void DrawThing(const Brush& brush, const Model& thing, const Vector2& middle, float height);
/// A thing or an emoji.
void DrawIcon(const Brush& brush, ModelMaker& things, const std::string& name,
              const Vector2& middle, float height);

}  // namespace ambervine
