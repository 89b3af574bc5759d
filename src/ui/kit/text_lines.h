#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace ambervine::ui {

/// Whether a byte goes on with the letter before it.
inline bool IsWithinLetter(char byte) {
  return (static_cast<unsigned char>(byte) & 0xC0) == 0x80;
}

/// A text broken into lines. Some of it may have a colour, a size or a weight of its own:
/// "for <color=honeyDeep>12 gems</color>", "2<size=75%>h</size>", "<b>12%</b><i> faster</i>". The
/// font has no italics: they are only lighter. Other marks stay text.
class TextLines {
 public:
  struct Run {
    std::string text;
    std::string color;  // empty: that of the whole text
    float scale = 1;
    bool isStrong = false;
    float width = 0;
  };
  struct Line {
    std::vector<Run> runs;
    float width = 0;
    std::string Text() const;
  };

  /// Fits a text into lines of this width. A single line may shrink before it is cut.
  static TextLines Fit(std::string_view text, float height, bool isStrong, int maxLines,
                       float width);
  /// The same with nothing cut and nothing shrunk, as wide as it needs.
  static TextLines Whole(std::string_view text, float height, bool isStrong);

  const std::vector<Line>& Lines() const { return _lines; }
  float TextHeight() const { return _height; }  // of an em
  float Width() const;                          // of the widest line
  float Height() const;
  /// Whether words had to go.
  bool IsCut() const { return _isCut; }

 private:
  struct Marked;  // a text without its marks, and what they say
  Line LineOf(const Marked& text, std::size_t from, std::size_t to, bool endsEarly) const;
  /// The last place up to which a line is no wider than this; after a word, where that goes.
  std::size_t End(const Marked& text, std::size_t from, float width, bool endsEarly) const;

  std::vector<Line> _lines;
  float _height = 0;
  bool _isStrong = false;
  bool _isCut = false;
};

/// For a label, behind a number: what there is in all, in a colour of its own.
inline std::string OfWhole(const std::string& color, const std::string& whole) {
  return "<color=" + color + ">/" + whole + "</color>";
}

}  // namespace ambervine::ui
