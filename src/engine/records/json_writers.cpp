/*
 * Two writers take the same sequence of calls: one appends compact JSON to a string, the other
 * builds a tree of Values. The text writer places its commas with a single flag, while the value
 * writer keeps a stack of unfinished lists and objects and hands each closed one to the whole
 * around it, or to the result. Begin and end calls must pair up, and inside an object each value
 * must follow its Key; neither writer checks this.
 */
#include "engine/records/json_writers.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>
#include <utility>

namespace ambervine {

namespace {

/// The shortest text that reads back as the same value; answers its end. 40 characters are enough.
template <class T>
char* WriteDigits(char* digits, T value) {
  const T size = std::abs(value);
  // Within these bounds a double takes at most 24 characters: sign, "0.", four zeros and 17
  // digits. Outside them to_chars picks the shorter notation, so 1e15 becomes "1e+15".
  bool isReadable = size == 0 || (size >= T(1e-5) && size < T(1e15));  // else with an exponent
  return isReadable ? std::to_chars(digits, digits + 32, value, std::chars_format::fixed).ptr
                    : std::to_chars(digits, digits + 32, value).ptr;
}

}  // namespace

// JsonTextWriter

void JsonTextWriter::Separate() {
  // In [1,2] the bracket clears the flag, 1 goes in without a comma and sets it, and 2 then gets
  // one. Key clears it again, as the value after a colon takes none.
  if (_needsComma) _text += ',';
  _needsComma = true;
}

void JsonTextWriter::Raw(std::string_view value) {
  Separate();
  _text += value;
}

void JsonTextWriter::Open(char bracket) {
  Separate();
  _text += bracket;
  _needsComma = false;
}

void JsonTextWriter::Close(char bracket) {
  _text += bracket;
  // The closed whole is itself an element or a member's value, so whatever follows it needs a
  // comma.
  _needsComma = true;
}

void JsonTextWriter::Int(std::int64_t value) {
  char digits[24];
  Raw({digits, static_cast<std::size_t>(std::to_chars(digits, digits + 24, value).ptr - digits)});
}

void JsonTextWriter::Uint(std::uint64_t value) {
  char digits[24];
  Raw({digits, static_cast<std::size_t>(std::to_chars(digits, digits + 24, value).ptr - digits)});
}

template <class T>
void JsonTextWriter::Number(T value) {
  if (!std::isfinite(value)) {
    // The writer keeps no path, so the last 60 bytes of the text, or fewer if it is shorter, show
    // where the number would have gone.
    std::size_t start = _text.size() - std::min<std::size_t>(_text.size(), 60);
    throw JsonError("What should follow ..." + _text.substr(start) + " is no number");
  }
  char digits[40];
  char* end = WriteDigits(digits, value);
  // Keeps a whole number recognizable as floating point: 3 becomes "3.0". An exponent already does
  // that, so "1e+20" stays. The buffer has room for both characters, since WriteDigits uses at
  // most 32.
  if (std::none_of(digits, end, [](char c) { return c == '.' || c == 'e'; })) {
    *end++ = '.';
    *end++ = '0';
  }
  Raw({digits, static_cast<std::size_t>(end - digits)});
}

void JsonTextWriter::Float(float value) {
  Number(value);
}
void JsonTextWriter::Double(double value) {
  Number(value);
}

void JsonTextWriter::Text(std::string_view value) {
  Separate();
  Quote(value);
}

void JsonTextWriter::Key(std::string_view name) {
  Separate();
  Quote(name);
  _text += ':';
  _needsComma = false;
}

namespace {

/// How many bytes the UTF-8 character at the start of the text has; 0 when it is damaged.
std::size_t CharacterSize(std::string_view text) {
  auto byte = [&](std::size_t i) {
    // Past the end this gives 0, which is no continuation byte, so a character that is cut off
    // counts as damaged.
    return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u;
  };
  unsigned first = byte(0);
  // 0x80 to 0xBF only continue a character, and 0xC0 and 0xC1 could only begin an overlong one, so
  // none of them may come first.
  std::size_t size = first < 0x80 ? 1 : first < 0xC2 ? 0 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4;
  for (std::size_t i = 1; i < size; ++i) {
    if ((byte(i) & 0xC0) != 0x80) return 0;
  }
  bool isOverlong = (first == 0xE0 && byte(1) < 0xA0) || (first == 0xF0 && byte(1) < 0x90);
  bool isSurrogate = first == 0xED && byte(1) >= 0xA0;
  bool isTooLarge = first > 0xF4 || (first == 0xF4 && byte(1) >= 0x90);
  return isOverlong || isSurrogate || isTooLarge ? 0 : size;
}

}  // namespace

/// Damaged characters are replaced, since a text with them could not be read back.
void JsonTextWriter::Quote(std::string_view value) {
  _text += '"';
  // Start of the run that isn't copied yet. Characters that need no escape only lengthen the run,
  // which is appended in one go before the next escape and at the end.
  std::size_t start = 0;
  for (std::size_t i = 0; i < value.size(); ++i) {
    auto c = static_cast<unsigned char>(value[i]);
    std::size_t size = c < 0x80 ? 1 : CharacterSize(value.substr(i));
    if (size > 0 && c >= 0x20 && c != '"' && c != '\\') {
      i += size - 1;
      continue;
    }
    _text.append(value, start, i - start);
    start = i + 1;
    // Only one byte is skipped, so E2 82 without its third byte becomes two replacement
    // characters.
    if (size == 0) {
      _text += "\uFFFD";
      continue;
    }
    switch (c) {
      case '"':
        _text += "\\\"";
        break;
      case '\\':
        _text += "\\\\";
        break;
      case '\n':
        _text += "\\n";
        break;
      case '\r':
        _text += "\\r";
        break;
      case '\t':
        _text += "\\t";
        break;
      default: {
        static constexpr char hex[] = "0123456789abcdef";
        _text += {'\\', 'u', '0', '0', hex[c >> 4], hex[c & 15]};
      }
    }
  }
  _text.append(value, start);
  _text += '"';
}

// ValueWriter

void ValueWriter::Add(Value value) {
  if (_open.empty()) {
    _value = std::move(value);
  } else if (Open& whole = _open.back(); whole.isList) {
    whole.items.push_back(std::move(value));
  } else {
    whole.members.back().value = std::move(value);
  }
}

template <class Parts>
void ValueWriter::Close(Parts Open::*parts) {
  // Moved out before the pop destroys it. After the pop, Add finds the enclosing whole on top, or
  // an empty stack for the outermost one.
  Value whole = std::move(_open.back().*parts);
  _open.pop_back();
  Add(std::move(whole));
}

void ValueWriter::Key(std::string_view name) {
  _open.back().members.push_back({std::string(name), {}});
}

void ValueWriter::Uint(std::uint64_t value) {
  if (std::in_range<std::int64_t>(value)) return Add(static_cast<std::int64_t>(value));
  // Above the signed range only a double is left, which rounds large values: 18446744073709551615
  // becomes 18446744073709551616.
  Add(static_cast<double>(value));
}

void ValueWriter::Double(double value) {
  if (!std::isfinite(value)) {
    bool isMember = !_open.empty() && !_open.back().isList;
    throw JsonError((isMember ? _open.back().members.back().name : "A value") + " is no number");
  }
  Add(value);
}

/// The text of 0.1f is "0.1", which is another number than 0.1f when it is read as a double.
void ValueWriter::Float(float value) {
  // 2^24, below which whole floats have the same digits as doubles and need no detour through
  // text. Larger ones may differ: 1e20f is exactly 100000002004087734272, but its text is "1e+20".
  // Values that aren't finite go to Double as well, which refuses them.
  constexpr float kWhole = 1 << std::numeric_limits<float>::digits;
  if (!std::isfinite(value) || (std::abs(value) < kWhole && value == std::trunc(value))) {
    return Double(value);
  }
  char digits[40];
  double read = value;
  std::from_chars(digits, WriteDigits(digits, value), read);
  Add(read);
}

}  // namespace ambervine
