#pragma once

#include <charconv>
#include <string_view>
#include <vector>

namespace ambervine {

/// Without the white space around it.
std::string_view Trimmed(std::string_view text);

/// The pieces between the separators, also empty ones; one when there is no separator.
std::vector<std::string_view> Split(std::string_view text, std::string_view separator);

/// Whether the whole text is a number, which may have white space around it and a plus before it.
/// Else the old value stays.
template <class Number>
bool ReadNumber(std::string_view text, Number& number) {
  text = Trimmed(text);
  if (text.size() > 1 && text[0] == '+' && text[1] != '-') text.remove_prefix(1);
  Number read{};
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), read);
  if (error != std::errc() || end != text.data() + text.size()) return false;
  number = read;
  return true;
}

}  // namespace ambervine
