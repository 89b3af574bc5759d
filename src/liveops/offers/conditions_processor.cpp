/*
 * Evaluates the text that says which players an offer is meant for. Process cuts the text at the
 * gates and folds the answers into one; ProcessPhrase takes off a leading "not", and ProcessWord
 * compares a statistic with a number or hands a single word to Exists. A comparison that can't be
 * read is reported and counts as false, so a "not" in front of it makes it true.
 */
#include "liveops/offers/conditions_processor.h"

#include <algorithm>
#include <cctype>
#include <limits>
#include <sstream>

#include "economy/statistics/statistics_system.h"
#include "engine/base/log.h"
#include "engine/texts/reading.h"

namespace ambervine::liveops {

namespace {

/// One blank between words, none around them.
std::string Clean(const std::string& text) {
  std::string clean;
  bool isBetween = false;
  for (const char letter : text) {
    const bool isBlank = std::isspace(static_cast<unsigned char>(letter)) != 0;
    // The blank is written only once another letter follows, which drops those at the end; the
    // check for empty drops those at the start.
    if (!isBlank && isBetween && !clean.empty()) clean += ' ';
    if (!isBlank) clean += letter;
    isBetween = isBlank;
  }
  return clean;
}

bool Compare(double left, const std::string& comparison, double right, bool& isKnown) {
  isKnown = true;
  if (comparison == "=") return left == right;
  if (comparison == ">") return left > right;
  if (comparison == "<") return left < right;
  if (comparison == ">=") return left >= right;
  if (comparison == "<=") return left <= right;
  return isKnown = false;
}

}  // namespace

double GetOfferStatistic(const economy::StatisticsSystem& statistics, const std::string& id,
                         double fallback) {
  // A whole number of 0 counts as none here, so the other number is asked next.
  if (int value = statistics.GetInt(id)) return value;
  float value = statistics.GetFloat(id);
  return value != 0 ? value : fallback;
}

bool ConditionsProcessor::Process(const std::string& text) const {
  std::string rest = Clean(text);
  bool result = true, isAnd = true;
  while (true) {
    // npos is the greatest size_t, so the minimum is the nearer gate, or npos when neither is
    // left.
    std::size_t gate = std::min(rest.find("and"), rest.find("or"));
    bool holds = ProcessPhrase(Clean(rest.substr(0, gate)));
    // Starting from true and "and", the first phrase gives its own answer. Later, false and true
    // or true becomes false, then true.
    result = isAnd ? result && holds : result || holds;
    if (gate == std::string::npos) return result;
    isAnd = rest[gate] == 'a';
    rest.erase(0, gate + (isAnd ? 3 : 2));
  }
}

bool ConditionsProcessor::ProcessPhrase(std::string phrase) const {
  if (!phrase.starts_with("not")) return ProcessWord(phrase);
  return !ProcessWord(Clean(phrase.substr(3)));
}

bool ConditionsProcessor::ProcessWord(const std::string& word) const {
  if (word.empty()) return CONDITIONS_PROCESSOR_DEFAULT_RESULT;
  if (word.find(' ') == std::string::npos) return Exists(word);
  std::istringstream fields(word);
  std::string statistic, comparison, number, more;
  fields >> statistic >> comparison >> number;
  double value = 0;
  bool isNumber = ReadNumber(number, value);
  // Stands for a statistic without a value. It is below every ordinary number, so "MONEY < 5"
  // would hold for 0 MONEY without the check at the end; with it the answer is false, and "not
  // MONEY < 5" is true.
  constexpr double kNone = std::numeric_limits<double>::lowest();
  double current = GetOfferStatistic(*_statistics, statistic, kNone);
  bool isKnown = false;
  bool holds = Compare(current, comparison, value, isKnown);
  // A fourth field, as in "MONEY > 5 6", makes the whole comparison unreadable.
  if (!isKnown || !isNumber || fields >> more) {
    Report("The condition can't be read: " + word);
    return false;
  }
  return current != kNone && holds;
}

bool ConditionsProcessor::Exists(const std::string& condition) const {
  Report("Condition not implemented for id " + condition);
  return true;
}

void ConditionsProcessor::Report(const std::string& problem) const {
  // The insertion succeeds only for a new text, so the same problem is logged once.
  if (_reported.insert(problem).second) Log::Error("#LIVEOPS OFFERS# " + problem);
}

}  // namespace ambervine::liveops
