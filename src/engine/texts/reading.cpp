/*
 * Cuts texts into views that point into the given text, which must therefore outlive them.
 */
#include "engine/texts/reading.h"

#include <algorithm>

namespace ambervine {

std::string_view Trimmed(std::string_view text) {
  constexpr std::string_view kSpace = " \t\n\v\f\r";
  // With nothing but white space, `min` turns `npos` into the whole size, and below `npos + 1` is
  // 0.
  text.remove_prefix(std::min(text.find_first_not_of(kSpace), text.size()));
  return text.substr(0, text.find_last_not_of(kSpace) + 1);
}

std::vector<std::string_view> Split(std::string_view text, std::string_view separator) {
  std::vector<std::string_view> pieces;
  // Needs a separator that isn't empty, since an empty one is found at 0 without end.
  for (std::size_t end; (end = text.find(separator)) != std::string_view::npos;) {
    pieces.push_back(text.substr(0, end));
    text.remove_prefix(end + separator.size());
  }
  pieces.push_back(text);
  return pieces;
}

}  // namespace ambervine
