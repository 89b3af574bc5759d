/*
 * Breaks a text with marks into lines that fit a width. Marked first separates the plain text from
 * its spans of colour, size and weight; from then on, places are byte offsets into the plain text.
 * End tries longer and longer pieces by letting LineOf build and measure them, and LineOf also
 * makes the lines that are kept. Fit repeats this line by line, while Whole makes a single line
 * without a limit.
 */
#include "ui/kit/text_lines.h"

#include <algorithm>
#include <charconv>

#include "engine/view/fonts.h"

namespace ambervine::ui {

namespace {
constexpr float kSmallest = 0.72f;       // of its height; a line that is still too long is cut
constexpr float kSmallestNumber = 0.3f;  // one that is cut would read as another
constexpr float kLeastLetters = 12;      // points, of what is smaller than the rest
constexpr float kTolerance = 0.1f;       // points; it was measured with this very width
constexpr const char* kEllipsis = "…";

// "1,250/3,000" is one and "12h" is not. The bit 0x20 folds capitals into small letters; only a to
// z count.
bool IsNumber(const std::string& text) {
  auto isLetter = [](char sign) { return (sign | 0x20) >= 'a' && (sign | 0x20) <= 'z'; };
  auto isDigit = [](char sign) { return '0' <= sign && sign <= '9'; };
  return std::ranges::any_of(text, isDigit) && std::ranges::none_of(text, isLetter);
}

}  // namespace

struct TextLines::Marked {
  struct Span {  // from here on, to the next one
    std::size_t from;
    std::string color;
    float scale;
    bool isStrong;
  };
  std::string plain;
  std::vector<Span> spans;

  Marked(std::string_view text, bool isStrong, float height) : spans{{0, "", 1, isStrong}} {
    // At a height of 20 a mark can't scale below 0.6, which is 12 points. A text of 12 points or
    // less gets 1 here, so marks can't shrink it at all.
    const float leastScale = std::min(1.0f, kLeastLetters / height);
    std::vector<Span> outer;
    while (!text.empty()) {
      std::size_t mark = text.find('<');
      plain += text.substr(0, mark);
      if (mark == std::string_view::npos) break;
      text.remove_prefix(mark);
      std::size_t end = text.find('>');
      std::string_view name = text.substr(0, end == std::string_view::npos ? 1 : end + 1);
      Span span = spans.back();
      span.from = plain.size();
      if (name.starts_with("<color=")) {
        outer.push_back(spans.back());
        span.color = name.substr(7, name.size() - 8);
        spans.push_back(span);
      } else if (name.starts_with("<size=") && name.ends_with("%>")) {
        outer.push_back(spans.back());
        int percent = 100;
        std::from_chars(name.data() + 6, name.data() + name.size(), percent);
        span.scale = std::max(span.scale * static_cast<float>(percent) / 100, leastScale);
        spans.push_back(span);
      } else if (name == "<b>" || name == "<i>") {
        outer.push_back(spans.back());
        span.isStrong = name == "<b>";
        spans.push_back(span);
      } else if (IsEnd(name) && !outer.empty()) {
        // An end mark closes the innermost open one, whatever its kind, and what held before goes
        // on from here. "2<size=75%>h</size>" becomes "2h" with spans from 0, 1 and 2.
        spans.push_back(outer.back());
        spans.back().from = plain.size();
        outer.pop_back();
      } else {
        // Only the bracket becomes text and reading goes on right behind it, so a bracket that
        // stands alone doesn't swallow a real mark further on.
        name = text.substr(0, 1);
        plain += name;
      }
      text.remove_prefix(name.size());
    }
  }
  static bool IsEnd(std::string_view mark) {
    return mark == "</color>" || mark == "</size>" || mark == "</b>" || mark == "</i>";
  }
};

std::string TextLines::Line::Text() const {
  std::string text;
  for (const Run& run : runs) text += run.text;
  return text;
}

float TextLines::Width() const {
  float width = 0;
  for (const Line& line : _lines) width = std::max(width, line.width);
  return width;
}

float TextLines::Height() const {
  return _height * Fonts::kLineHeight * static_cast<float>(_lines.size());
}

TextLines::Line TextLines::LineOf(const Marked& text, std::size_t from, std::size_t to,
                                  bool endsEarly) const {
  Line line;
  for (std::size_t i = 0; i < text.spans.size(); ++i) {
    const Marked::Span& span = text.spans[i];
    std::size_t next = i + 1 < text.spans.size() ? text.spans[i + 1].from : text.plain.size();
    // The piece of the span that lies within the line. For a span outside it, begin is not before
    // end and no run is made.
    std::size_t begin = std::max(from, span.from), end = std::min(to, next);
    if (begin < end) {
      line.runs.push_back(
          {text.plain.substr(begin, end - begin), span.color, span.scale, span.isStrong});
    }
  }
  if (endsEarly) {
    if (line.runs.empty()) line.runs.push_back({.isStrong = _isStrong});
    line.runs.back().text += kEllipsis;
  }
  for (Run& run : line.runs) {
    run.width = Fonts::Width(run.text, _height * run.scale, run.isStrong && line.width == 0);
    line.width += run.width;
  }
  return line;
}

// Whole words are tried first, and single letters only if not even one word fits. The result
// leaves out the space at the break, and is `from` itself if nothing fits.
std::size_t TextLines::End(const Marked& text, std::size_t from, float width,
                           bool endsEarly) const {
  std::size_t lineEnd = std::min(text.plain.find('\n', from), text.plain.size());
  auto fits = [&](std::size_t to) {
    return LineOf(text, from, to, endsEarly).width <= width + kTolerance;
  };
  if (!endsEarly && fits(lineEnd)) return lineEnd;
  std::size_t end = from;
  for (std::size_t space = from; space < lineEnd;) {
    space = std::min(text.plain.find(' ', space + 1), lineEnd);
    if (!fits(space)) break;
    end = space;
  }
  if (end > from) return end;
  for (std::size_t next = from + 1; next <= lineEnd; ++next) {  // a word too long for a line
    // A letter of several bytes in UTF-8 must not be split.
    if (next < lineEnd && IsWithinLetter(text.plain[next])) continue;
    if (!fits(next)) break;
    end = next;
  }
  return end;
}

TextLines TextLines::Whole(std::string_view text, float height, bool isStrong) {
  TextLines lines;
  lines._height = height;
  lines._isStrong = isStrong;
  Marked marked(text, isStrong, height);
  lines._lines.push_back(lines.LineOf(marked, 0, marked.plain.size(), false));
  return lines;
}

TextLines TextLines::Fit(std::string_view text, float height, bool isStrong, int maxLines,
                         float width) {
  TextLines lines;
  lines._height = height;
  lines._isStrong = isStrong;
  Marked marked(text, isStrong, height);
  if (maxLines == 1) {
    // One line has no place for a break; without this, End would stop at the newline and the words
    // behind it would be lost.
    std::ranges::replace(marked.plain, '\n', ' ');
    float natural = lines.LineOf(marked, 0, marked.plain.size(), false).width;
    if (natural > width + kTolerance) {
      float least = IsNumber(marked.plain) ? kSmallestNumber : kSmallest;
      // The height shrinks for all runs alike. A text of 200 in a width of 180 gets the factor
      // 0.9; in a width of 100 a number gets 0.5, but words stop at 0.72 and are then cut.
      lines._height *= std::max(least, width / natural);
    }
  }
  std::size_t from = 0;
  // Runs at least once, so an empty text still has one line and its height.
  do {
    bool isLast = static_cast<int>(lines._lines.size()) + 1 == maxLines;
    std::size_t to = lines.End(marked, from, width, false);
    // Spaces and newlines left over don't make a text cut. A break inside a word does, even with
    // lines to spare.
    bool endsEarly =
        to < marked.plain.size() &&
        marked.plain.find_first_not_of(" \n", to) != std::string::npos &&
        (isLast || to == from || (marked.plain[to] != ' ' && marked.plain[to] != '\n'));
    // Searched for again, because the ellipsis needs room too.
    if (endsEarly) to = lines.End(marked, from, width, true);
    lines._lines.push_back(lines.LineOf(marked, from, to, endsEarly));
    lines._isCut |= endsEarly;
    if (endsEarly) break;
    from = marked.plain.find_first_not_of(' ', to);
    if (from < marked.plain.size() && marked.plain[from] == '\n') ++from;
  } while (from < marked.plain.size());
  return lines;
}

}  // namespace ambervine::ui
