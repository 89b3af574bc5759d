/*
 * Reads the text of a server variable as the type that a caller asks for. Each getter first has Is
 * compare the declared type, which logs a mismatch, and only then looks at the content; whatever
 * fails ends in the caller's default. The image getter reads no text: it hands out the picture
 * that SetFinalImage stored.
 */
#include "kernel/data/game_variable_model.h"

#include <algorithm>
#include <cmath>

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/texts/reading.h"

namespace ambervine::kernel {

RECORD_FIELDS(GameVariableModel, name, type, value)

namespace {

/// Reads exactly so many digits from a place of the text.
bool ParseDigits(std::string_view text, std::size_t at, std::size_t count, int& value) {
  std::string_view digits = text.substr(at, count);
  // The check of each character keeps out signs and spaces, so "-5" is no two-digit number. The
  // place must lie within the text, or substr throws.
  return std::all_of(digits.begin(), digits.end(), [](char c) { return c >= '0' && c <= '9'; }) &&
         ReadNumber(digits, value);
}

}  // namespace

bool GameVariableModel::Is(const char* wanted, const char* words) const {
  if (type == wanted) return true;
  Log::Error("Trying to read " + name + words + type + ". Returning default value");
  return false;
}

void GameVariableModel::LogUnreadable() const {
  Log::Error("Unable to parse server value for " + name + ", returning provided default value.");
}

std::int64_t GameVariableModel::GetAsLong(std::int64_t defaultValue) const {
  if (!Is(GameVariableType::TYPE_LONG, " as an int variable, it's of type ")) return defaultValue;
  std::int64_t read;
  if (ReadNumber(value, read)) return read;
  LogUnreadable();
  return defaultValue;
}

std::string GameVariableModel::GetAsString(const std::string& defaultValue) const {
  return Is(GameVariableType::TYPE_STRING, " as an string variable, it's of type ") ? value
                                                                                    : defaultValue;
}

DateTime GameVariableModel::GetAsDateTime(DateTime defaultValue) const {
  if (!Is(GameVariableType::TYPE_DATETIME, " as an DateTime variable, it's of type ")) {
    return defaultValue;
  }
  using namespace std::chrono;
  int y, m, d, hour, minute;
  // The order matters: the length comes first, as it makes the fixed places valid, and the numbers
  // are compared only after ParseDigits has filled them, since they start without a value.
  if (value.size() == 16 && value[4] == '-' && value[7] == '-' && value[10] == ' ' &&
      value[13] == ':' && ParseDigits(value, 0, 4, y) && ParseDigits(value, 5, 2, m) &&
      ParseDigits(value, 8, 2, d) && ParseDigits(value, 11, 2, hour) &&
      ParseDigits(value, 14, 2, minute) && hour <= 12 && minute < 60 && y >= 1) {
    year_month_day date = year(y) / m / d;
    // A day such as 30 February passes the digit checks and is stopped by ok(). The remainder
    // turns hour 12 into 0, so "2024-03-05 12:30" gives 00:30 of that day, as "00:30" does, while
    // 11 stays 11.
    if (date.ok()) return sys_days(date) + hours(hour % 12) + minutes(minute);
  }
  LogUnreadable();
  return defaultValue;
}

double GameVariableModel::GetAsDouble(double defaultValue) const {
  if (!Is(GameVariableType::TYPE_FLOAT, " as an double variable, it's of type ")) {
    return defaultValue;
  }
  std::string digits(Trimmed(value));
  // Commas separate thousands, so they stand before the decimal point and the exponent only.
  auto end = std::min(digits.find_first_of(".eE"), digits.size());
  // With "1,234.5e3" the end is 5: "1,234" becomes "1234", and joined with ".5e3" it reads as
  // 1234500. Without a point or exponent the end is the text's length, so the rest is empty.
  std::string whole = digits.substr(0, end);
  // Looked at before the commas are erased, as ",5" would pass for 5 afterwards.
  bool startsWithDigit = !whole.starts_with(',');
  std::erase(whole, ',');
  double read;
  if (startsWithDigit && ReadNumber(whole + digits.substr(end), read) && std::isfinite(read)) {
    return read;
  }
  LogUnreadable();
  return defaultValue;
}

std::shared_ptr<const Picture> GameVariableModel::GetAsSprite(
    std::shared_ptr<const Picture> defaultValue) const {
  if (!Is(GameVariableType::TYPE_IMAGE, " as an sprite variable, it's of type ")) {
    return defaultValue;
  }
  // Null until the picture has arrived, so asking too early logs the same error as a failed
  // download.
  if (_finalImage) return _finalImage;
  Log::Error("Unable to download image for " + name + ", returning provided default value.");
  return defaultValue;
}

}  // namespace ambervine::kernel
