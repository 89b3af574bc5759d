#pragma once

#include <array>
#include <cstdint>
#include <type_traits>
#include <vector>

namespace ambervine {

class Component;

/// The components that want to be called every frame, in the order in which they became active.
class Ticks {
 public:
  enum Kind : std::uint8_t { Update, LateUpdate, FixedStep, KindCount };

  /// Which of the three T overrides, as bits.
  template <class T>
  static constexpr std::uint8_t KindsOf() {
    return Bit<decltype(&T::OnUpdate)>(Update) | Bit<decltype(&T::OnLateUpdate)>(LateUpdate) |
           Bit<decltype(&T::OnFixedStep)>(FixedStep);
  }

  void Add(Component& component);
  void Remove(Component& component);
  /// Starts the components that became active since the last frame.
  void StartNew();
  void Run(Kind kind);

 private:
  template <class Operation>
  static constexpr std::uint8_t Bit(Kind kind) {
    return std::is_same_v<Operation, void (Component::*)()> ? 0 : 1 << kind;
  }

  // A component knows its index in each list; removing one leaves null until the next run.
  std::array<std::vector<Component*>, KindCount> _lists;
  std::vector<Component*> _new;
};

}  // namespace ambervine
