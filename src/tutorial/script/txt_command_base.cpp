/*
 * Turns the text of a script's line into fields, and fields into numbers, flags and vectors for
 * the commands. There are two ways to fail: `Field`, `ToBool` and the strict `ToInt` throw
 * `BadLine`, which costs the script that line, while the float and vector readers fall back to
 * zero and let the command run.
 */
#include "tutorial/script/txt_command_base.h"

#include <cmath>

#include "core/text/string_extensions.h"
#include "engine/base/log.h"
#include "engine/texts/reading.h"

namespace ambervine::tutorial {

namespace {

std::vector<std::string> Fields(std::string_view text, std::string_view separator) {
  auto pieces = Split(text, separator);
  return {pieces.begin(), pieces.end()};
}

}  // namespace

std::vector<std::string> TxtCommandBase::GetParsedLine(const std::string& line) const {
  return Fields(line, " ");
}

const std::string& TxtCommandBase::Field(const std::vector<std::string>& fields,
                                         std::size_t index) {
  if (index >= fields.size()) throw BadLine("it has no field " + std::to_string(index));
  return fields[index];
}

int TxtCommandBase::ToInt(const std::string& field) {
  int value = 0;
  if (!ReadNumber(field, value)) throw BadLine("\"" + field + "\" is no whole number");
  return value;
}

int TxtCommandBase::ToInt(const std::string& field, int fallback) {
  int value = 0;
  // Any text that can't be read gives the fallback, so this one doesn't throw `BadLine`.
  return ReadNumber(field, value) ? value : fallback;
}

bool TxtCommandBase::ToBool(const std::string& field) {
  std::string text = core::StringExtensions::ToLower(field);
  if (text != "true" && text != "false") {
    throw BadLine("\"" + field + "\" is neither true nor false");
  }
  return text == "true";
}

bool TxtCommandBase::TryParseFloat(const std::string& text, float& value) {
  // Infinity and NaN count as unreadable too. The value is then set back to 0, as the reading may
  // already have changed it.
  if (ReadNumber(text, value) && std::isfinite(value)) return true;
  value = 0;
  return false;
}

std::vector<std::string> TxtCommandBase::GetVectorNumbers(const std::string& field) {
  std::string numbers = field;
  // Brackets are dropped wherever they stand: "(0.5,1)" becomes "0.5,1" and then the fields "0.5"
  // and "1", so a vector without brackets reads the same.
  std::erase_if(numbers, [](char letter) { return letter == '(' || letter == ')'; });
  return Fields(numbers, ",");
}

Vector2 TxtCommandBase::ParseToVector2(const std::string& field) {
  auto numbers = GetVectorNumbers(field);
  Vector2 vector{0, 0};
  // The count is checked first, so that both indices exist. In "(3,a)" x is already 3 when y
  // fails, hence the fresh zero at the end instead of `vector`.
  if (numbers.size() == 2 && TryParseFloat(numbers[0], vector.x) &&
      TryParseFloat(numbers[1], vector.y)) {
    return vector;
  }
  Log::Error("Invalid Vector2 parse from field: " + field);
  return {0, 0};
}

Vector3 TxtCommandBase::ParseToVector3(const std::string& field) {
  auto numbers = GetVectorNumbers(field);
  Vector3 vector{0, 0, 0};
  bool isRead = numbers.size() == 3 && TryParseFloat(numbers[0], vector.x) &&
                TryParseFloat(numbers[1], vector.y) && TryParseFloat(numbers[2], vector.z);
  // As with two numbers, a half-read vector is dropped whole, but here without a word in the log.
  return isRead ? vector : Vector3{0, 0, 0};
}

}  // namespace ambervine::tutorial
