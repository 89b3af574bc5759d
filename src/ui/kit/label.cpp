/*
 * Measures and draws texts, icons and progress bars. A label fits its text to a width in LinesFor,
 * which remembers two results, and DrawContent walks through those lines and hands them to
 * DrawLine, run by run. A bar notes in OnPlaced when its value last changed, and DrawLight reads
 * that time to decide whether a light still runs along the filled part.
 */
#include "ui/kit/label.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/texts/culture.h"
#include "engine/view/fonts.h"
#include "ui/kit/style.h"

namespace ambervine::ui {

namespace {
constexpr float kAscent = 0.35f;       // of an em, from the middle of a line to its letters' feet
constexpr float kBetweenRuns = 0.06f;  // ems, since a text ends where its ink does

}  // namespace

// The result refers into _fitted, so a later call with another text, look or width may overwrite
// it. Looks are compared by address, not by content.
const TextLines& Label::LinesFor(float width) const {
  const Look& look = GetLook();
  for (const Fitted& fitted : _fitted) {
    if (fitted.look == &look && fitted.width == width && fitted.text == text) return fitted.lines;
  }
  // The two places are filled in turn, 0, 1, 0 and so on, since measuring and drawing may ask for
  // different widths.
  Fitted& fitted = _fitted[std::exchange(_oldest, 1 - _oldest)];
  fitted = {text, &look, width, TextLines::Fit(text, look.text, look.strong, look.lines, width)};
  return fitted.lines;
}

Vector2 Label::MeasureContent(float width) const {
  const Look& look = GetLook();
  if (look.lines > 1) {
    const TextLines& lines = LinesFor(width);
    return {lines.Width(), lines.Height()};
  }
  // Without a '<' there can be no marks, so the plain width of the font is enough. A single line
  // tells its full width here, whatever room is offered; it is fitted when it is drawn.
  bool isMarked = text.find('<') != std::string::npos;
  float natural = isMarked ? TextLines::Whole(text, look.text, look.strong).Width()
                           : Fonts::Width(text, look.text, look.strong);
  return {natural, look.text * Fonts::kLineHeight};
}

void Label::DrawContent(Painter& painter, const Rect& rect) const {
  const Look& look = GetLook();
  Vector2 corner = rect.position + Vector2(look.pad[0], look.pad[1]);
  Vector2 room = rect.size - look.Pads();
  if (text.empty() || room.x <= 0) return;
  const TextLines& lines = LinesFor(room.x);
  float height = lines.TextHeight() * Fonts::kLineHeight;
  float part = look.textAlign == Align::Left ? 0 : look.textAlign == Align::Center ? 0.5f : 1;
  // The height is that of the first line's middle: in a room of 60, two lines of 20 take 40, and
  // (60 - 40 + 20) / 2 = 20 is the middle of a line from 10 to 30.
  Vector2 place = corner + Vector2(room.x * part, (room.y - lines.Height() + height) / 2);
  // Counts down across the lines: of 8 letters, a first line with 5 leaves 3 for the next.
  int letters = visibleLetters;
  for (const TextLines::Line& line : lines.Lines()) {
    float visible = 1;
    if (visibleLetters >= 0) {
      std::string whole = line.Text();
      std::size_t end = 0;
      // Bytes inside a letter cost nothing and follow the letter's first byte, so no letter is cut
      // in two.
      for (; end < whole.size() && (letters > 0 || IsWithinLetter(whole[end])); ++end) {
        letters -= !IsWithinLetter(whole[end]);
      }
      if (end == 0) return;
      // The painter takes a share of the width, not of the letters. The size of 1 cancels out in
      // the division.
      visible = Fonts::Width(std::string_view(whole).substr(0, end), 1) / Fonts::Width(whole, 1);
    }
    DrawLine(painter, line, place, lines.TextHeight(), visible);
    place.y += height;
  }
}

void Label::DrawLine(Painter& painter, const TextLines::Line& line, Vector2 place, float height,
                     float visible) const {
  const Look& look = GetLook();
  auto draw = [&](const TextLines::Run& run, Vector2 at, Align align, float part) {
    float em = height * run.scale;
    // With a height of 20 the feet are 7 below the middle. A run of half the size has them at 3.5,
    // so it goes down by the other 3.5.
    at.y += (height - em) * kAscent;  // on the same base line
    Color color = run.color.empty() ? look.color : GetStyle().ColorOf(run.color);
    if (look.shade.a > 0) {
      painter.DrawText(run.text, at + Vector2(0, 1.5f), em, look.shade, align, run.isStrong, part);
    }
    return painter.DrawText(run.text, at, em, color, align, run.isStrong, part);
  };
  if (line.runs.size() == 1) {
    draw(line.runs[0], place, look.textAlign, visible);
    return;
  }
  // Several runs are drawn from the left one after another, so the place moves from the
  // alignment's point to the line's left end.
  place.x -= look.textAlign == Align::Left     ? 0
             : look.textAlign == Align::Center ? line.width / 2
                                               : line.width;
  float left = line.width * visible;  // of what is still to be seen
  for (const TextLines::Run& run : line.runs) {
    if (left <= 0 || run.width <= 0) break;
    // With 60 still to be seen and two runs of 40, the first is drawn whole and the second to 20 /
    // 40, its half.
    float drawn = draw(run, place, Align::Left, std::min(1.0f, left / run.width));
    // Strong letters reach into the next run.
    place.x += run.isStrong ? run.width : drawn + kBetweenRuns * height;
    left -= run.width;
  }
}

Vector2 Icon::MeasureContent(float) const {
  float height = GetLook().text;
  return {width > 0 ? width : height, height};
}

void Icon::DrawContent(Painter& painter, const Rect& rect) const {
  const Look& look = GetLook();
  const std::string& shown = picture.empty() ? look.icon : picture;
  Rect room{rect.position + Vector2(look.pad[0], look.pad[1]), rect.size - look.Pads()};
  painter.DrawIcon(shown, room.Center(), look.text, look.opacity, look.grey);
}

void Bar::SetPercentage(float part) {
  value = part;
  caption.text = Culture::Current().Format(part * 100, "N0") + "%";
}

void Bar::OnPlaced() {
  // The first placing only stores the value, as _lastValue is still negative; otherwise a new bar
  // would light up at once.
  if (_lastValue >= 0 && value != _lastValue) _changedAt = _clock->UnscaledTime();
  _lastValue = value;
}

void Bar::DrawLight(Painter& painter, const Rect& filled) const {
  constexpr double kGoesOn = 0.3, kRound = 1.6;  // seconds
  constexpr float kLight = 34;
  double now = _clock->UnscaledTime();
  if (_changedAt < 0 || now > _changedAt + kGoesOn) return;
  // The way follows the clock and not the time of the change, so a value that changes again and
  // again doesn't throw the light back to the start.
  auto way = static_cast<float>(std::fmod(now, kRound) / kRound);
  // It begins wholly to the left of the filled part and ends wholly to the right of it.
  Rect light{filled.position + Vector2(way * (filled.size.x + kLight) - kLight, 0),
             {kLight, filled.size.y}};
  // The light has square corners, so it stays half a height away from both ends.
  Rect room{filled.position + Vector2(filled.size.y / 2, 0),
            filled.size - Vector2(filled.size.y, 0)};
  light = light.Overlap(room);
  if (light.size.x > 0) painter.FillRect(light, {1, 1, 1, 0.22f});
}

void Bar::DrawContent(Painter& painter, const Rect& rect) const {
  float radius = 0, part = std::clamp(value, 0.0f, 1.0f);
  Rect well = Face(rect, &radius);
  float height = well.size.y;
  if (part > 0) {
    // Never narrower than high, so that the ends stay round: in a well of 200 by 20, a value of
    // 0.02 would be 4 wide and is drawn 20 wide.
    Rect filled{well.position, {std::max(height, well.size.x * part), height}};
    painter.FillRect(filled, GetLook().color, radius);
    Rect shine{filled.position + Vector2(height / 3, 0.1f * height),
               {filled.size.x - height * 2 / 3, 0.16f * height}};  // above a caption
    painter.FillRect(shine, {1, 1, 1, 0.35f}, shine.size.y / 2);
    DrawLight(painter, filled);
  }
  for (int i = 1; i < parts; ++i) {
    float x = well.size.x * static_cast<float>(i) / static_cast<float>(parts);
    painter.FillRect({well.position + Vector2(x - 1, 0), {2, height}}, {1, 1, 1, 0.8f});
  }
}

}  // namespace ambervine::ui
