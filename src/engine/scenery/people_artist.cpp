/*
 * Draws people from the shapes in the content's records: ellipses, lines, limbs, boxes and convex
 * outlines. Figure turns a part's own coordinates, in twelfths of a person's height with y up,
 * into pixels, and mirrors them by the way he looks. Body works out what a pose shows at one step
 * and draws it back to front through a Figure, which needs a start from From before each group of
 * parts. PeopleArtist loads the records on first use, mixes the colours and passes its drawing
 * functions on to be made into pictures; only heads go straight onto the caller's brush.
 */
#include "engine/scenery/people_artist.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "engine/assets/content.h"
#include "engine/scenery/brush.h"
#include "engine/scenery/hues.h"
#include "engine/scenery/icons.h"
#include "engine/scenery/model_maker.h"

namespace ambervine {

// Has to stay outside the unnamed namespace below: the header declares it as the result of
// ColorsOf, and in there it would be another type.
struct PersonColors {
  Color skin, hair, clothes, trousers, accent, shoes;
};

namespace {

constexpr float kHatLine = 2.9f;                // hair that reaches above it is under the hat
constexpr float kBust[] = {2.55f, 1.5f, 2.9f};  // half its width, its middle, half its height
const std::vector<PersonPartRecord> kNoParts;

/// Where one of several things lies that somebody carries, those behind first. All is measured in
/// heights of a single thing, from its middle.
struct LoadSpot {
  Vector2 place;
  // A share of the load's height: with a load of 3 and 0.76 an icon gets a size of 2.28 units.
  float size;
};
// Row n - 1 holds the spots for n things. DrawLoad uses a spot's index for the thing too, so no
// row may have more spots than that.
const std::vector<LoadSpot> kLoadSpots[] = {
    {{{0, 0}, 1}},
    {{{-0.38f, -0.12f}, 0.76f}, {{0.38f, -0.12f}, 0.76f}},
    {{{0, 0.22f}, 0.7f}, {{-0.38f, -0.16f}, 0.7f}, {{0.38f, -0.16f}, 0.7f}},
    {{{-0.3f, 0.2f}, 0.66f},
     {{0.42f, 0.2f}, 0.66f},
     {{-0.42f, -0.18f}, 0.66f},
     {{0.3f, -0.18f}, 0.66f}}};

// Repeats a short list over the steps: of three entries step 7 gives number 7 % 3 = 1. The result
// may refer to none itself, which then has to live as long as it is used.
template <class T>
const T& At(const std::vector<T>& list, int step, const T& none) {
  return list.empty() ? none : list[static_cast<std::size_t>(step) % list.size()];
}

template <class V>
const V* FindIn(const Table<std::string, V>& table, std::string_view name) {
  return name.empty() ? nullptr : table.Find(name);
}

// An ellipse reaches its middle plus its upright radius: {0, 1, 2, 1.5} gives 2.5. A part with
// neither ellipse nor shape gives -100 and so counts as below the hat.
float HighestOf(const PersonPartRecord& part) {
  if (part.ellipse.size() >= 4) return part.ellipse[1] + part.ellipse[3];
  float highest = -100;
  for (const auto& corner : part.shape) highest = std::max(highest, corner.at(1));
  return highest;
}

/// Draws the parts of one person, from his feet on.
class Figure {
 public:
  // The facing answers two separate questions: AwayLeft, for example, gives -1 for _ahead and
  // false for _isFront. Canvas and palette are kept by reference and must outlive the figure.
  Figure(const Brush& brush, Facing facing, const PersonColors& colors, ModelMaker& palette)
      : _canvas(brush.canvas),
        _feet(brush.origin),
        _unit(PersonUnit(brush.projection)),
        _ahead(facing == Facing::Left || facing == Facing::AwayLeft ? -1.0f : 1.0f),
        _isFront(facing == Facing::Left || facing == Facing::Right),
        _palette(palette),
        _named{{{"skin", colors.skin},
                {"hair", colors.hair},
                {"clothes", colors.clothes},
                {"trousers", colors.trousers},
                {"accent", colors.accent}}} {}

  bool IsFront() const { return _isFront; }

  /// What follows counts from here, and what is higher leans ahead.
  void From(const Vector2& start, float lean = 0) {
    // Both stay in force until the next call, so a group that leaves out the lean also ends that
    // of the group before.
    _start = start;
    _lean = lean;
  }
  // The lean grows with height, from nothing at y = 0 to all of it from y = 3 on. With _ahead -1,
  // a start of (0, 3), a lean of 0.6 and the place (1, 1.5), x is -1 - 0.3 = -1.3 and y is -1.5 -
  // 3 = -4.5 units from the feet, which is upwards because pixels count down.
  Vector2 Place(Vector2 place, bool isFixed = false) const {
    // Only the part's own x escapes the mirroring; start and lean still go the way he looks.
    float ahead = isFixed ? 1 : _ahead;
    float leaning = _lean * std::clamp(place.y / 3, 0.0f, 1.0f);
    return _feet +
           _unit * Vector2(ahead * place.x + _ahead * (_start.x + leaning), -place.y - _start.y);
  }
  float Size(float units) const { return _unit * units; }

  void Limb(const Vector2& from, const Vector2& to, float width, Color color) const {
    _canvas.DrawLimb(Place(from), Place(to), Size(width), color);
  }
  void Ellipse(const Vector2& middle, const Vector2& radius, Color color) const {
    _canvas.FillEllipse(Place(middle), radius * _unit, color);
  }

  void Draw(const PersonPartRecord& part, bool hasClosedEyes = false) const {
    // An empty view is seen from both sides. Any word other than "front" counts as the back.
    if (!part.view.empty() && (part.view == "front") != _isFront) return;
    Color color = Lit(FindColor(part.color), part.light);
    // Replaces whatever alpha the colour brought along, so it comes after Lit.
    color.a = part.opacity;
    Vector2 shift(0, 0);
    if (part.shift.size() >= 2) shift = Vector2(part.shift[0], -part.shift[1]) * _unit;
    auto at = [&](float x, float y) { return Place({x, y}, part.fixed) + shift; };
    if (part.ellipse.size() >= 4) {
      const auto& e = part.ellipse;
      // Flattens only the fully opaque ellipses of an eye; translucent ones keep their height.
      bool isClosed = hasClosedEyes && part.opacity == 1;
      _canvas.FillEllipse(at(e[0], e[1]), Vector2(e[2], isClosed ? 0.12f : e[3]) * _unit, color);
    }
    if (part.line.size() >= 5) {
      const auto& l = part.line;
      _canvas.DrawLine(at(l[0], l[1]), at(l[2], l[3]), Size(l[4]), color);
    }
    if (part.limb.size() >= 5) {
      const auto& l = part.limb;
      _canvas.DrawLimb(at(l[0], l[1]), at(l[2], l[3]), Size(l[4]), color);
    }
    if (part.box.size() >= 5) DrawBox(part.box, at, color);
    if (part.shape.size() >= 3) {
      std::vector<Vector2> corners;
      // A corner with fewer than two numbers makes at() throw instead of being read past its end.
      for (const auto& corner : part.shape) corners.push_back(at(corner.at(0), corner.at(1)));
      _canvas.FillShape(corners, color);
    }
  }
  void Draw(const std::vector<PersonPartRecord>& parts, bool hasClosedEyes = false) const {
    for (const PersonPartRecord& part : parts) Draw(part, hasClosedEyes);
  }

 private:
  // Walks round the outline in 20 points, five for each rounded corner, from the upper right by
  // the upper left and lower left to the lower right. The straight sides come about where the last
  // point of one corner joins the first of the next.
  template <class Locate>
  void DrawBox(const std::vector<float>& box, Locate at, Color color) const {
    constexpr int kSteps = 5;
    std::array<Vector2, 4 * kSteps> corners;
    float radius = box[4], quarter = std::numbers::pi_v<float> / 2;
    for (int i = 0; i < 4 * kSteps; ++i) {
      int corner = i / kSteps;
      // Divided by kSteps - 1 so that a corner includes both ends of its quarter: i = 7 is corner
      // 1 at 2 / 4, which makes 1.5 quarters or 135 degrees.
      float angle = quarter * (static_cast<float>(corner) +
                               static_cast<float>(i % kSteps) / static_cast<float>(kSteps - 1));
      float x = corner == 0 || corner == 3 ? box[0] + box[2] - radius : box[0] + radius;
      float y = corner < 2 ? box[1] + box[3] - radius : box[1] + radius;
      corners[i] = at(x + radius * std::cos(angle), y + radius * std::sin(angle));
    }
    _canvas.FillShape(corners, color);
  }
  // The person's own five names come first and hide colours of the same name in the palette.
  Color FindColor(const std::string& name) const {
    for (const auto& [known, color] : _named) {
      if (known == name) return color;
    }
    return _palette.FindColor(name);
  }

  Canvas& _canvas;
  Vector2 _feet;
  float _unit;
  float _ahead;  // to the right, or to the left
  bool _isFront;
  ModelMaker& _palette;
  // The names are views of literals, so they outlive the figure. Shoes aren't among them: DrawLegs
  // takes their colour directly.
  std::array<std::pair<std::string_view, Color>, 5> _named;
  Vector2 _start{0, 0};
  float _lean = 0;
};

// Borrows from the look and from the records; both must stay unchanged while the list is in use.
struct Worn {
  int layer;
  std::string_view category;
  const PersonComplementRecord* parts;
};

/// Somebody's complements, the lowest layer first.
std::vector<Worn> FindWorn(const PeopleRecord& data, const PersonLook& look) {
  std::vector<Worn> worn;
  for (const auto& [category, name] : look.complements) {
    const auto* known = data.complements.Find(category);
    const auto* parts = known ? FindIn(*known, name) : nullptr;
    const int* layer = data.layers.Find(category);
    // A category without a layer gets -1 and so goes below those that start at 0. Complements that
    // the records don't know are left out.
    if (parts) worn.push_back({layer ? *layer : -1, category, parts});
  }
  // Stable, so that categories of the same layer keep the order of the look's map and overlap the
  // same way each time.
  std::stable_sort(worn.begin(), worn.end(),
                   [](const Worn& a, const Worn& b) { return a.layer < b.layer; });
  return worn;
}

// Goes through the complements twice, so that what one has behind the head can't cover the face of
// another that has a lower layer. The hat comes last, over all of them.
void DrawFace(const Figure& figure, const PeopleRecord& data, const std::vector<Worn>& worn,
              const std::vector<PersonPartRecord>* hat, std::string_view mood) {
  for (const Worn& one : worn) {
    for (const PersonPartRecord& part : one.parts->behind) {
      // Under a hat, a part that reaches too high is left out whole; nothing is cut off at the
      // line.
      if (!hat || HighestOf(part) <= kHatLine) figure.Draw(part);
    }
  }
  for (const Worn& one : worn) {
    // Things on the back are left to Body::DrawBack, which places them by the torso. Any mood but
    // calm drops the usual mouth, and a sad or angry one the eyebrows too.
    bool isHidden = one.category == "back" || (one.category == "mouth" && mood != "calm") ||
                    (one.category == "eyebrows" && (mood == "sad" || mood == "angry"));
    if (!isHidden) figure.Draw(one.parts->parts, one.category == "eye" && mood == "chews");
    // The mood's own parts come right after the eyes, so higher layers still go over them. Without
    // an eye complement there is no expression.
    const auto* expression = one.category == "eye" ? FindIn(data.moods, mood) : nullptr;
    if (expression) figure.Draw(*expression);
  }
  if (hat) figure.Draw(*hat);
}

// Everybody gets the plain torso first; the clothes' parts cover it in the order in which the body
// lists them.
void DrawTorso(const Figure& figure, const PeopleRecord& data, const PersonBodyRecord* body) {
  figure.Draw(data.torso);
  if (!body) return;
  for (const std::string& name : body->parts) {
    if (const auto* parts = FindIn(data.clothes, name)) figure.Draw(*parts);
  }
}

/// Somebody's parts in a pose, which are drawn one behind the other.
class Body {
 public:
  // Settles once what the step decides. The records, pose, colours, look and carried names are
  // only borrowed and must outlive the body. The order of the fields matters, because they are
  // initialised as declared: _hat needs _clothes, and the hands need _pose and _step.
  Body(const PeopleRecord& data, const PersonPoseRecord& pose, const PersonColors& colors,
       const PersonMoment& moment)
      : _data(data),
        _pose(pose),
        _colors(colors),
        _clothes(FindIn(data.bodies, moment.look.body)),
        _hat(_clothes ? FindIn(data.hats, _clothes->hat) : nullptr),
        _worn(FindWorn(data, moment.look)),
        _carried(moment.carried),
        _step(moment.step),
        _mood(At(pose.mood, moment.step, std::string("calm"))),
        _torso(0, pose.hip + At(pose.rise, moment.step, 0.0f)),
        _handAhead(PointOf(pose.hands.ahead)),
        _handBehind(PointOf(pose.hands.behind)) {
    // The moment's mood only replaces a calm one: a pose that chews goes on chewing even when he
    // is sad.
    if (_mood == "calm" && !moment.mood.empty()) _mood = moment.mood;
  }

  // What is nearer depends on the side. From the front, the load and the arm ahead go over the
  // chest; from behind, load, held things and tool come first and the body covers them. Each step
  // sets its own start, so none relies on the one before.
  void Draw(const Brush& brush, Figure& figure, ModelMaker& palette) const {
    if (figure.IsFront()) {
      DrawBack(figure);
      DrawLegs(figure);
      DrawArm(figure, false);
      DrawChest(figure);
      DrawHead(figure);
      DrawHeld(figure);
      DrawLoad(brush, figure, palette);
      DrawArm(figure, true);
      DrawTool(figure);
    } else {
      DrawLoad(brush, figure, palette);
      DrawHeld(figure);
      DrawTool(figure);
      DrawLegs(figure);
      DrawArm(figure, true);
      DrawChest(figure);
      DrawBack(figure);
      DrawHead(figure);
      DrawArm(figure, false);
    }
  }

 private:
  // A pose without places gives the origin. That list is static because At returns a reference to
  // it.
  Vector2 PointOf(const std::vector<std::vector<float>>& places) const {
    static const std::vector<float> nowhere{0, 0};
    const std::vector<float>& place = At(places, _step, nowhere);
    return {place.at(0), place.at(1)};
  }
  void DrawLegs(Figure& figure) const {
    // Counts from the ground, so the feet stay where the pose puts them while the upper ends of
    // the legs rise and sink with the hip.
    figure.From({0, 0});
    if (!_pose.legs.empty()) return figure.Draw(_pose.legs);
    // The leg behind comes first and darker, so the other one covers it and both can be told
    // apart.
    for (bool isAhead : {false, true}) {
      Vector2 foot = PointOf(isAhead ? _pose.feet.ahead : _pose.feet.behind);
      figure.Limb({isAhead ? 0.8f : -0.8f, _torso.y + 0.3f}, foot, 1.45f,
                  Lit(_colors.trousers, isAhead ? 0.95f : 0.78f));
      figure.Ellipse(foot + Vector2(0.3f, -0.35f), {1, 0.62f},
                     Lit(_colors.shoes, isAhead ? 1 : 0.8f));
    }
  }
  void DrawArm(Figure& figure, bool isAhead) const {
    figure.From(_torso);
    Vector2 hand = isAhead ? _handAhead : _handBehind;
    // Only the shoulder gets the lean. Given to From, it would move the hand as well, whose place
    // the pose already fixes.
    figure.Limb({(isAhead ? 1.66f : -1.66f) + _pose.lean, 2.9f}, hand, 1.2f,
                Lit(_colors.clothes, isAhead ? 0.92f : 0.74f));
    figure.Ellipse(hand, Vector2(0.66f), Lit(_colors.skin, isAhead ? 1 : 0.85f));
  }
  void DrawChest(Figure& figure) const {
    figure.From(_torso, _pose.lean);
    DrawTorso(figure, _data, _clothes);
  }
  void DrawBack(Figure& figure) const {
    figure.From(_torso, _pose.lean);
    for (const Worn& one : _worn) {
      if (one.category == "back") figure.Draw(one.parts->parts);
    }
  }
  void DrawHead(Figure& figure) const {
    // Leans by moving the whole head, which keeps the face from being slanted: a lean of 1 moves
    // it 0.15 + 1.7 = 1.85 units ahead.
    figure.From(_torso + Vector2(0.15f + 1.7f * _pose.lean, 6.6f));
    DrawFace(figure, _data, _worn, _hat, _mood);
  }
  void DrawHeld(Figure& figure) const {
    figure.From(_torso);
    figure.Draw(_pose.held);
  }
  void DrawLoad(const Brush& brush, Figure& figure, ModelMaker& palette) const {
    figure.From(_torso);
    // Has to come before the row is chosen: with nothing carried, size - 1 would wrap round to a
    // huge index.
    if (_carried.empty() || _pose.load.size() < 3) return;
    const Vector2 middle(_pose.load[0], _pose.load[1]);
    // Of more than four things the first four are shown: six give min(6, 4) - 1 = 3, the last row.
    const auto& spots = kLoadSpots[std::min(_carried.size(), std::size(kLoadSpots)) - 1];
    for (std::size_t i = 0; i < spots.size(); ++i) {
      DrawIcon(brush, palette, _carried[i], figure.Place(middle + _pose.load[2] * spots[i].place),
               figure.Size(_pose.load[2] * spots[i].size));
    }
  }
  void DrawTool(Figure& figure) const {
    for (const PersonPartRecord& part : _pose.tool) {
      // Decided for each part, so one tool can reach from hand to hand. A part that follows
      // neither counts from the torso.
      Vector2 hand = part.follows == "ahead"    ? _handAhead
                     : part.follows == "behind" ? _handBehind
                                                : Vector2(0, 0);
      figure.From(_torso + hand);
      figure.Draw(part);
    }
  }

  const PeopleRecord& _data;
  const PersonPoseRecord& _pose;
  const PersonColors& _colors;
  const PersonBodyRecord* _clothes;           // null: nothing special
  const std::vector<PersonPartRecord>* _hat;  // null: none
  const std::vector<Worn> _worn;
  const std::span<const std::string> _carried;
  const int _step;
  std::string _mood;
  const Vector2 _torso, _handAhead, _handBehind;
};

}  // namespace

// Loads once and keeps the records as long as the artist lives, so references into them stay good
// between calls.
const PeopleRecord& PeopleArtist::Data() {
  if (!_data)
    _data = std::make_unique<const PeopleRecord>(LoadContent<PeopleRecord>(_assets, "people"));
  return *_data;
}

const PersonAnimationRecord& PeopleArtist::FindAnimation(std::string_view name) {
  static const PersonAnimationRecord standing;
  const auto* found = FindIn(Data().animations, name);
  return found ? *found : standing;
}

// Falls back on "stand", and if the records lack that too, on an empty pose, whose hip of 3 still
// holds the torso up.
const PersonPoseRecord& PeopleArtist::FindPose(std::string_view name) {
  static const PersonPoseRecord none;
  const auto* found = FindIn(Data().poses, name);
  if (!found) found = Data().poses.Find("stand");
  return found ? *found : none;
}

PersonColors PeopleArtist::ColorsOf(const PersonLook& look) {
  const PeopleRecord& data = Data();
  // An unknown name takes the first colour of its table; only an empty table leaves the default
  // one.
  auto named = [&](const Table<std::string, std::string>& colors, const std::string& name) {
    const std::string* color = FindIn(colors, name);
    if (color) return ParseColor(*color);
    return colors.empty() ? Color() : ParseColor(colors.begin()->second);
  };
  PersonColors colors{named(data.skins, look.skin), named(data.hairColors, look.hair)};
  if (const PersonBodyRecord* body = FindIn(data.bodies, look.body)) {
    // A body names colours of the palette, whereas skins, hair and shoes are written out as
    // colours.
    colors.clothes = _models.FindColor(body->clothes);
    colors.trousers = _models.FindColor(body->trousers);
    colors.accent = _models.FindColor(body->accent);
  }
  colors.shoes = ParseColor(data.shoes);
  return colors;
}

MadePicture PeopleArtist::Draw(const PersonMoment& moment, const Projection& projection) {
  const PersonColors colors = ColorsOf(moment.look);
  const Body body(Data(), FindPose(moment.pose), colors, moment);
  auto draw = [&](const Brush& brush) {
    // Made anew for each brush, because canvas, origin and unit come from there.
    Figure figure(brush, moment.facing, colors, _models);
    body.Draw(brush, figure, _models);
  };
  float unit = PersonUnit(projection);
  return MakePicture(projection, Vector2(-8, -16) * unit, Vector2(8, 2) * unit, draw);
}

void PeopleArtist::DrawHead(const PersonHeadRecord& head, const Brush& brush) {
  const PeopleRecord& data = Data();
  const PersonLook look{head.body, head.skin, head.hair, {head.face.begin(), head.face.end()}};
  const PersonBodyRecord* body = FindIn(data.bodies, look.body);
  Figure figure(brush, Facing::Right, ColorsOf(look), _models);
  const float unit = PersonUnit(brush.projection);
  // Down to the shoulders, which end in a curve.
  Vector2 corners[32];
  // An ellipse in steps of 11.25 degrees. Its middle lies 1.5 units below the face's, so the bust
  // ends 1.5 + 2.9 = 4.4 units below it.
  for (int i = 0; i < 32; ++i) {
    float angle = std::numbers::pi_v<float> * static_cast<float>(i) / 16;
    corners[i] = brush.origin +
                 unit * Vector2(kBust[0] * std::cos(angle), kBust[1] + kBust[2] * std::sin(angle));
  }
  brush.canvas.ClipTo(corners);
  // The same 6.6 units as between torso and head in Body::DrawHead, here counted down from the
  // face. The clip must end before the face is drawn, or it would cut hair and hat.
  figure.From({0, -6.6f});
  DrawTorso(figure, data, body);
  brush.canvas.Unclip();
  figure.From({0.15f, 0});
  DrawFace(figure, data, FindWorn(data, look), body ? FindIn(data.hats, body->hat) : nullptr,
           "calm");
}

MadePicture PeopleArtist::DrawBubble(const std::string& icon, const Projection& projection) {
  constexpr float kLeastRadius = 10;  // points
  const float radius = std::max(0.36f * projection.Height(1), kLeastRadius * projection.point);
  auto draw = [&](const Brush& brush) {
    // The radius was worked out for the projection asked for, but the brush may have another
    // scale: with twice the pixels to a point, r is twice the radius.
    float r = radius * brush.projection.point / projection.point;
    constexpr Color kPaper{1, 0.99f, 0.95f, 1};
    brush.canvas.FillEllipse(brush.origin + Vector2(0, 0.1f * r), Vector2(1.12f * r),
                             {0.25f, 0.13f, 0.35f, 0.22f});
    // Its upper two corners lie within the paper circle, which is filled afterwards in the same
    // colour and hides the joint.
    Vector2 tail[] = {brush.origin + Vector2(-0.6f, 0.6f) * r,
                      brush.origin + Vector2(0.1f, 0.8f) * r,
                      brush.origin + Vector2(-0.75f, 1.45f) * r};
    brush.canvas.FillShape(tail, kPaper);
    brush.canvas.FillEllipse(brush.origin, Vector2(1.05f * r), kPaper);
    DrawIcon(brush, _models, icon, brush.origin, 1.45f * r);
  };
  // More room to the lower right than to the upper left, since the tail reaches down to 1.45
  // radii.
  return MakePicture(projection, Vector2(-1.3f * radius), Vector2(1.6f * radius), draw);
}

MadePicture PeopleArtist::DrawShadow(const Projection& projection) {
  float unit = PersonUnit(projection);
  // The ellipse spans 0.9 - 2.9 = -2 to 3.8 units across, which leaves at least 2 on either side
  // for the soft edge.
  return MakeSoftPicture(projection, Vector2(-4, -3.5f) * unit, Vector2(6, 3.5f) * unit,
                         {0.25f, 0.13f, 0.35f, 0.42f}, 0.35f * unit, [&](const Brush& brush) {
                           brush.canvas.FillEllipse(brush.origin + Vector2(0.9f * unit, 0),
                                                    Vector2(2.9f, 1.35f) * unit, {0, 0, 0, 1});
                         });
}

}  // namespace ambervine
