/*
 * Gathers what happens to a player in one city and prints it in a few lines. Pauses and group
 * times are differences between the seconds of successive calls, so rewards have to be added in
 * order of time. Print sums up all minutes, then samples averages at fixed minutes until the
 * record ends, and prints nothing as long as no minute has been added.
 */
#include "app/trial/city_record.h"

#include <algorithm>
#include <cstdio>

namespace ambervine::app {

void CityRecord::AddReward(const std::string& questId, int second) {
  _longestPause = std::max(_longestPause, second - _lastReward);
  _lastReward = second;
  const bool isPrize = questId.ends_with("_PRIZE");
  if (isPrize) ++_groups;
  // Only a strictly longer group replaces the record, so the first of equals stays. A group that
  // starts at second 120 and pays its prize at 300 counts 180.
  if (isPrize && second - _groupStart > _longestGroupTime) {
    _longestGroupTime = second - _groupStart;
    _longestGroup = questId.substr(0, questId.rfind('_'));
  }
  // The first lessons have no prize, and the story begins after them.
  if (isPrize || questId.starts_with("TUTORIAL")) _groupStart = second;
}

void CityRecord::AddQuest(const std::string& id, bool isDone) {
  ++_quests;
  if (isDone) _doneAtOnce.push_back(id);
}

double CityRecord::Average(double Minute::*figure, int minute) const {
  constexpr int kMinutes = 5;
  double sum = 0;
  // The minute counts from 1 and must lie between 5 and Minutes(): for 5 this reads the entries 0
  // to 4.
  for (int i = minute - kMinutes; i < minute; ++i) {
    sum += _minutes[static_cast<std::size_t>(i)].*figure;
  }
  return sum / kMinutes;
}

void CityRecord::Print() const {
  if (_minutes.empty()) return;
  double served = 0, left = 0;
  for (const Minute& minute : _minutes) {
    served += minute.served;
    left += minute.left;
  }
  std::printf(
      "%s: %d minutes, %.0f guests, of whom %.1f %% left; %d groups of quests, the longest of %.1f "
      "minutes (%s); at most %.1f minutes without a reward\n",
      _city.c_str(), Minutes(), served + left, 100 * left / std::max(1.0, served + left), _groups,
      _longestGroupTime / 60.0, _longestGroup.c_str(), _longestPause / 60.0);
  std::printf("%s: %zu of %d quests were done when they appeared:", _city.c_str(),
              _doneAtOnce.size(), _quests);
  for (const std::string& id : _doneAtOnce) std::printf(" %s", id.c_str());
  std::printf("; a cook waited at most %d seconds for what the city can make\n", _longestCooksWait);
  for (int minute : {5, 10, 15, 40, 65, 90, 115, 165, 215}) {
    if (minute > Minutes()) break;
    const double earned = Average(&Minute::earned, minute);
    std::printf("%s minute %3d: earned %7.0f, a minute away pays %2.0f %% of it\n", _city.c_str(),
                minute, earned, 100 * Average(&Minute::awayPays, minute) / std::max(1.0, earned));
  }
  // The points are a running total, so the last minute holds them all.
  const double points = _minutes.back().eventPoints;
  if (points > 0) std::printf("%s: %.0f points\n", _city.c_str(), points);
}

}  // namespace ambervine::app
