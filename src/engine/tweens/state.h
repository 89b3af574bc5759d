#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/tweens/tween.h"

namespace ambervine {

/// What is behind a `Tween`: either a value that is applied, or a sequence of items.
struct Tween::State {
  struct Item {
    double at;
    std::shared_ptr<State> tween;  // or else
    std::function<void()> action;
    bool isDone = false;
  };

  std::function<void(std::function<void(float)>&)> begin;
  std::function<void(float)> apply;
  bool isSequence = false;
  std::vector<Item> items;  // by their time; those of one time in the order they were added
  double lastAt = 0;        // where the last appended item began

  double duration = 0;
  int loops = 1;
  bool isYoyo = false;
  Ease ease = Ease::OutQuad;
  float strength = 1.70158f;
  bool isOnRealTime = false;
  const void* target = nullptr;
  Ref<Referable> life;
  bool hasLife = false;

  bool isNested = false, isStarted = false, isPaused = false, isActive = true;
  bool isKilled = false, isCompleting = false;
  double elapsed = 0;
  std::vector<std::function<void()>> onStart, onUpdate, onComplete;

  void AddItem(Item item) {
    auto place = items.end();
    while (place != items.begin() && std::prev(place)->at > item.at) --place;
    items.insert(place, std::move(item));
  }
  /// With everything in it.
  void Kill();
  /// Kills what has this target, here or within.
  void KillAllOf(const void* killed);
  double TotalDuration() const;
  void MoveTo(double time);
  std::pair<int, double> LoopAt(double time) const;
  void ApplyAt(double time);

 private:
  float PartAt(double time) const;
  void RunSequence(double time);
  void PlayPart(int loop, double to);
  void RewindItems();
};

}  // namespace ambervine
