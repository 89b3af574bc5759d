#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/view/drawable.h"
#include "engine/view/rect.h"

namespace ambervine {

class Camera;
class Painter;
struct Picture;

/// How the camera sees the place of a mark.
struct MarkSight {
  const Camera* camera;
  Vector2 place;  // on the screen
  float metre;    // points
  float unit;     // points that one of a mark's points takes: near ones are larger
};

/// Something that lies over the world, whatever stands before it. Where two would cover each other,
/// the one of the lower rank gives way (see `MarkBoard`).
class Mark : public Drawable {
 public:
  static constexpr int kAlwaysStays = 5;
  int rank = 0;  // 0: like a part of the world. It neither gives way nor covers others
  float opacity = 1;
  bool isSmall = false;       // can't be read from afar, so it isn't there then
  bool staysInMenus = false;  // the finger needs it there, or it is part of the moment
  bool isLeaving = false;     // it fades, gives its room away and can't be touched
  /// Whatever a touch opens belongs to this object; without one, to the mark's own.
  Ref<SceneObject> owner;

  void OnEnable() override;
  void OnDisable() override;

  /// What it covers on the screen; empty while there is nothing to be seen.
  virtual Rect FindArea(const MarkSight& sight) const = 0;
  /// The part of the area where its text stands, if it has any. Nobody reads half a number.
  virtual Rect FindText(const Rect& /*area*/, const MarkSight& /*sight*/) const { return {}; }
  virtual void Draw(Painter& painter, const Rect& area, const MarkSight& sight) const = 0;

 private:
  friend class MarkBoard;
  bool _isCrowdedOut = false;
  float _visibility = 0;
};

/// The colours of the marks over the city, and what each is for.
namespace marks {
constexpr Color Of(int rgb, float opacity = 1) {
  return {static_cast<float>(rgb >> 16 & 255) / 255, static_cast<float>(rgb >> 8 & 255) / 255,
          static_cast<float>(rgb & 255) / 255, opacity};
}
inline constexpr Color kWhite{1, 1, 1, 1};
inline constexpr Color kInk = Of(0x2B1C36, 0.86f);    // counts
inline constexpr Color kSteel = Of(0x335480, 0.86f);  // the house's own stock
inline constexpr Color kPaper = Of(0xFFFAED);         // speaks
inline constexpr Color kPaperText = Of(0x40214D);
inline constexpr Color kLeaf = Of(0x409430);  // invites
inline constexpr Color kGreen = Of(0x8CD46B);
inline constexpr Color kHoney = Of(0xFFC24A);  // work and reward
inline constexpr Color kHoneyText = Of(0x4A2B19);
inline constexpr Color kCoral = Of(0xE64D38);  // warns
inline constexpr const char* kCoin = "coin";   // before all money
}  // namespace marks

/// A plain block that may also be turned and scaled, for trying things out.
class Box final : public Mark {
 public:
  Vector3 size{1, 1, 1};
  Color color;
  Rect FindArea(const MarkSight& sight) const override;
  void Draw(Painter& painter, const Rect& area, const MarkSight& sight) const override;
};

/// An icon that faces the player and stands on its place.
class Icon final : public Mark {
 public:
  std::string picture;
  float height = 1;  // metres, with the object's scale
  bool isGrey = false;
  Rect FindArea(const MarkSight& sight) const override;
  void Draw(Painter& painter, const Rect& area, const MarkSight& sight) const override;
};

/// A text on a pill, with something before it. A symbol alone stands on a disc.
class Sign final : public Mark {
 public:
  enum class Symbol { None, Arrow, Star };
  Symbol symbol = Symbol::None;
  std::string icon;  // before the text, such as a coin
  std::string text;
  std::string crest;  // an icon over the pill
  bool isCrestGrey = false;
  float height = 12;  // points, of the text or the disc
  float lift = 0;     // points by which it is higher than its place
  Color color = marks::kWhite;
  Color plate = marks::kInk;

  /// As an amount that rises from its place, and fades in the end. The part is from 0 to 1.
  void RiseTo(float part);
  static constexpr double kSecondsToRise = 1.6;

  Rect FindArea(const MarkSight& sight) const override;
  Rect FindText(const Rect& area, const MarkSight& sight) const override;
  void Draw(Painter& painter, const Rect& area, const MarkSight& sight) const override;
};

/// Icons with amounts in rows. As a speech bubble it stands on its place.
class Amounts final : public Mark {
 public:
  struct Entry {
    std::string icon, text;
    std::optional<Color> color;  // of the text, instead of the usual one
    bool isGrey = false;
    float size = 1;     // of the icon
    float warning = 0;  // size of an exclamation mark at the icon
  };
  std::vector<Entry> entries;
  std::size_t columns = 3;
  bool isSpeech = false;
  float Height() const;  // points, of all rows
  Rect FindArea(const MarkSight& sight) const override;
  Rect FindText(const Rect& area, const MarkSight& sight) const override;
  void Draw(Painter& painter, const Rect& area, const MarkSight& sight) const override;

 private:
  std::vector<float> RowWidths(float unit) const;
};

/// A bar that fills from left to right, over a text such as "3<size=75%>m</size>" on a pill.
class Gauge final : public Mark {
 public:
  float value = 0;      // from 0 to 1
  Vector2 size{36, 5};  // points
  Color color = marks::kHoney;
  std::string caption;
  std::shared_ptr<const Picture> icon;  // before it
  Rect FindArea(const MarkSight& sight) const override;
  Rect FindText(const Rect& area, const MarkSight& sight) const override;
  void Draw(Painter& painter, const Rect& area, const MarkSight& sight) const override;

 private:
  Rect FindPill(const Rect& area, const MarkSight& sight) const;
};

/// A disc that fills clockwise, and stands on its place.
class Dial final : public Mark {
 public:
  float value = 0;  // from 0 to 1
  Rect FindArea(const MarkSight& sight) const override;
  void Draw(Painter& painter, const Rect& area, const MarkSight& sight) const override;
};

}  // namespace ambervine
