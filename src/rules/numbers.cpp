/*
 * Reads numbers from the start of loosely written texts and replaces parts of a text.
 */
#include "rules/numbers.h"

#include <charconv>
#include <cmath>

namespace ambervine::rules {

static std::string_view StartOfNumber(std::string_view text) {
  std::size_t start = text.find_first_not_of(" \t\r\n");
  text.remove_prefix(std::min(start, text.size()));
  // `from_chars` takes no plus sign, so it is cut off; "+-5" keeps its plus and gives no number
  // instead of -5.
  if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
  return text;
}

std::optional<int> ReadWhole(std::string_view text) {
  text = StartOfNumber(text);
  int number = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // A number that is too wide stops at the limit on its side: "99999999999" gives 2147483647.
  if (error == std::errc::result_out_of_range) {
    return text.starts_with('-') ? std::numeric_limits<int>::min()
                                 : std::numeric_limits<int>::max();
  }
  if (error != std::errc()) return std::nullopt;
  return number;
}

std::optional<double> ReadNumber(std::string_view text) {
  text = StartOfNumber(text);
  double number = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // `from_chars` also accepts "inf" and "nan", which count as no number here.
  if (error != std::errc() || !std::isfinite(number)) return std::nullopt;
  return number;
}

std::string Replaced(std::string_view text, std::string_view part, std::string_view replacement) {
  if (part.empty()) return std::string(text);
  std::string result;
  for (std::string_view piece : Split(text, part)) {
    // Only the first piece starts where the text does, so each later one gets the replacement
    // before it. This needs pieces that are views into the text.
    if (piece.data() != text.data()) result += replacement;
    result += piece;
  }
  return result;
}

}  // namespace ambervine::rules
