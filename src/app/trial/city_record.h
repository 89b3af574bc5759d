#pragma once

#include <algorithm>
#include <string>
#include <vector>

namespace ambervine::app {

/// How a player has fared in a city, in few figures.
class CityRecord {
 public:
  struct Minute {
    double earned = 0, awayPays = 0;  // money
    double served = 0, left = 0;      // guests who went home: fed, and unfed
    double eventPoints = 0;           // so far
  };
  explicit CityRecord(std::string city) : _city(std::move(city)) {}
  const std::string& City() const { return _city; }
  int Minutes() const { return static_cast<int>(_minutes.size()); }
  void Add(const Minute& minute) { _minutes.push_back(minute); }
  /// A quest has paid now. What a whole group brings ends with "_PRIZE".
  void AddReward(const std::string& questId, int second);
  /// A quest has appeared.
  void AddQuest(const std::string& id, bool isDone);
  /// A cook has waited so long for something that the city can make.
  void AddCooksWait(int seconds) { _longestCooksWait = std::max(_longestCooksWait, seconds); }
  void Print() const;

 private:
  /// Of the five minutes that end with this one.
  double Average(double Minute::*figure, int minute) const;

  std::string _city;
  std::vector<Minute> _minutes;
  std::string _longestGroup;
  int _groups = 0;
  // Seconds, since the arrival or that some took.
  int _lastReward = 0, _longestPause = 0;
  int _groupStart = 0, _longestGroupTime = 0;
  int _longestCooksWait = 0;
  int _quests = 0;
  std::vector<std::string> _doneAtOnce;
};

}  // namespace ambervine::app
