/*
 * Small helpers that reshape text: separating words, filling placeholders, reading numbers and
 * changing case. They work on copies and return the result, so the caller's text stays as it was.
 * Letters are judged by ASCII ranges, whatever the locale; other bytes, such as those of UTF-8
 * characters, keep their case.
 */
#include "core/text/string_extensions.h"

#include <algorithm>
#include <cctype>
#include <stdexcept>

#include "engine/texts/reading.h"

namespace ambervine::core {

namespace {

bool IsUpper(char c) {
  return c >= 'A' && c <= 'Z';
}
bool IsLower(char c) {
  return c >= 'a' && c <= 'z';
}
bool IsSpace(char c) {
  // std::isspace is undefined for negative values, which a plain char can have; hence the cast.
  return std::isspace(static_cast<unsigned char>(c)) != 0;
}

template <class T>
std::vector<T> ParseAll(const std::vector<std::string>& texts) {
  std::vector<T> numbers;
  for (const std::string& text : texts) {
    T number;
    // The first text that can't be read ends the whole call, and no partial list is returned. An
    // empty list gives an empty list.
    if (!ReadNumber(text, number)) throw std::invalid_argument("\"" + text + "\" is no number");
    numbers.push_back(number);
  }
  return numbers;
}

}  // namespace

std::string StringExtensions::ToDashSeparated(const std::string& text) {
  if (text.size() < 2) return text;
  std::string result(1, text.front());
  // The first and last characters are copied as they are. "playerLevel" becomes "player_Level",
  // and "my Level" becomes "my_Level" with one underscore, because L follows a space and no small
  // letter.
  for (std::size_t i = 1; i + 1 < text.size(); ++i) {
    char c = text[i];
    if ((IsUpper(c) && IsLower(text[i - 1])) || IsSpace(c)) result += '_';
    if (!IsSpace(c)) result += c;
  }
  return result + text.back();
}

std::string StringExtensions::Fill(std::string text, std::string_view value) {
  // Moving on by the value's length skips what was just inserted, so a value that contains "{0}"
  // can't loop forever. "{0}-{0}" with "ab" gives "ab-ab".
  for (std::size_t at = 0; (at = text.find("{0}", at)) != std::string::npos; at += value.size()) {
    text.replace(at, 3, value);
  }
  return text;
}

std::string StringExtensions::Fill(std::string text, std::string_view value,
                                   std::string_view second) {
  // Done before {0} is filled, so a "{1}" inside value stays as text.
  std::size_t place = text.find("{1}");
  if (place != std::string::npos) text.replace(place, 3, second);
  return Fill(std::move(text), value);
}

std::vector<int> StringExtensions::ToIntegersArray(const std::vector<std::string>& texts) {
  return ParseAll<int>(texts);
}
std::vector<float> StringExtensions::ToFloatArray(const std::vector<std::string>& texts) {
  return ParseAll<float>(texts);
}

std::string StringExtensions::ToUpper(std::string text) {
  for (char& c : text) c = IsLower(c) ? static_cast<char>(c - 'a' + 'A') : c;
  return text;
}
std::string StringExtensions::ToLower(std::string text) {
  for (char& c : text) c = IsUpper(c) ? static_cast<char>(c - 'A' + 'a') : c;
  return text;
}

}  // namespace ambervine::core
