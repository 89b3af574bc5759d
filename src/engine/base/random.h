#pragma once

#include <cstddef>
#include <cstdint>
#include <iterator>
#include <random>

namespace ambervine {

/// The game's random numbers. One shared source, so that a seeded run repeats itself.
class Random {
 public:
  explicit Random(std::uint64_t seed = 1) : _source(seed) {}
  void Seed(std::uint64_t seed) { _source.seed(seed); }

  /// A whole number from `low` up to, but without, `high`; `low` when the range is empty.
  int Range(int low, int high);
  /// A number from `low` to `high`, both included.
  float Range(float low, float high);
  /// A number from 0 to 1, both included.
  float Value() { return Range(0.0f, 1.0f); }
  /// One of a list that isn't empty.
  template <class List>
  auto& Pick(List& list) {
    return list[static_cast<std::size_t>(Range(0, static_cast<int>(std::size(list))))];
  }

 private:
  std::mt19937_64 _source;
};

}  // namespace ambervine
