#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "ui/kit/widget.h"

namespace ambervine {
class Assets;
}

namespace ambervine::ui {

class DrawingFile;
class Drawings;

/// A thing that is put together from round shapes, as a file of `content/style/drawings/` says:
/// "nigiri", "bundle" or "hand". It stands at the middle of the widget's lower edge.
class Drawing : public Widget {
 public:
  /// The file, and what the player sees of the thing: its face "smile", say, or whether it has a
  /// beard ("true"). The file may have a colour for a trait, such as the cloth "epic".
  std::string name;
  std::map<std::string, std::string, std::less<>> traits;
  std::map<std::string, Color, std::less<>> colors;
  bool isMirrored = false;
  float breadth = 1;  // of how it looks from the front: less while it turns round
  bool isUpsideDown = false;
  Color dim{0, 0, 0, 0};  // its opacity is how much it covers
  /// A point of the file, such as the hand's "tip", from 0 to 1 in the widget.
  Vector2 Point(std::string_view point) const;

 protected:
  void DrawContent(Painter& painter, const Rect& rect) const override;

 private:
  Inject<Drawings> _drawings;
};

/// A person's looks, by the words of the drawing "person".
struct PortraitLook {
  std::string hair = "short", hat = "none", face = "smile";
  bool hasBeard = false, hasGlasses = false;
  Color skin{0.95f, 0.77f, 0.6f, 1}, hairColor{0.3f, 0.18f, 0.1f, 1},
      clothes{0.86f, 0.29f, 0.21f, 1}, accent{1, 1, 1, 1};
  std::vector<std::string> wears;  // "apron", "moustache"
};

class Portrait final : public Drawing {
 public:
  Portrait() { Set({}); }
  void Set(const PortraitLook& look);
  void Fill(const PortraitLook& look) { Set(look); }
  void SetFace(std::string face) { traits["face"] = std::move(face); }
};

/// The files of all drawings.
class Drawings {
 public:
  Drawings();
  ~Drawings();
  const DrawingFile& Get(const std::string& name);

 private:
  Inject<Assets> _assets;
  Inject<Style> _style;
  std::map<std::string, std::unique_ptr<DrawingFile>, std::less<>> _files;
};

}  // namespace ambervine::ui
