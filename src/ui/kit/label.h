#pragma once

#include "engine/container/inject.h"
#include "ui/kit/text_lines.h"
#include "ui/kit/widget.h"

namespace ambervine {
class Assets;
class Clock;
}  // namespace ambervine

namespace ambervine::ui {

/// A text, in as many lines as its style allows.
class Label : public Widget {
 public:
  std::string text;
  /// Only so many of its letters are seen; negative: all. The others keep their room.
  int visibleLetters = -1;

  /// As it is drawn, which may be shortened.
  const TextLines& LinesFor(float width) const;

 protected:
  Vector2 MeasureContent(float width) const override;
  void DrawContent(Painter& painter, const Rect& rect) const override;

 private:
  /// A part of the line, from its left end. The place is where its alignment holds it.
  void DrawLine(Painter& painter, const TextLines::Line& line, Vector2 place, float height,
                float visible) const;
  /// The lines for the last widths that were asked for.
  struct Fitted {
    std::string text;
    const Look* look = nullptr;
    float width = -1;
    TextLines lines;
  };
  mutable Fitted _fitted[2];
  mutable int _oldest = 0;
};

/// A thing of the city, such as "dish_nigiri_sake", or an emoji: see `Icons`. Without one, that of
/// its style.
class Icon final : public Widget {
 public:
  std::string picture;
  float width = 0;  // of its room; 0: that of the picture

 protected:
  Vector2 MeasureContent(float width) const override;
  void DrawContent(Painter& painter, const Rect& rect) const override;
};

/// How far something has come. A light runs along it while it goes on.
class Bar final : public Widget {
 public:
  float value = 0;  // from 0 to 1
  int parts = 1;    // with marks between them
  Label& caption = Add<Label>("caption");
  /// Also says it; from 0 to 1.
  void SetPercentage(float part);

 protected:
  void DrawContent(Painter& painter, const Rect& rect) const override;
  void OnPlaced() override;

 private:
  void DrawLight(Painter& painter, const Rect& filled) const;

  Inject<Clock> _clock;
  float _lastValue = -1;
  double _changedAt = -1;  // real time
};

}  // namespace ambervine::ui
