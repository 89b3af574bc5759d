#pragma once

#include <functional>
#include <sstream>
#include <string>
#include <utility>
#include <vector>

namespace ambervine::core {

/// Gives out the smallest element first. Among equal ones the order is that of the heap.
template <class T>
class PriorityQueue {
 public:
  /// Negative when the first one comes before the second.
  using CompareFunction = std::function<int(const T&, const T&)>;

  explicit PriorityQueue(CompareFunction compare, int size = 1) : _compare(std::move(compare)) {
    _heap.reserve(static_cast<std::size_t>(size));
  }

  PriorityQueue& Enqueue(T element) {
    std::size_t slot = _heap.size();
    _heap.push_back(element);
    while (slot > 0) {
      std::size_t parent = (slot - 1) / 2;
      if (_compare(element, _heap[parent]) >= 0) break;
      _heap[slot] = std::move(_heap[parent]);
      slot = parent;
    }
    _heap[slot] = std::move(element);
    return *this;
  }
  PriorityQueue& EnqueueArray(const std::vector<T>& elements) {
    for (const T& element : elements) Enqueue(element);
    return *this;
  }
  /// An empty T when nothing is left.
  T Dequeue() {
    if (_heap.empty()) return T();
    T first = std::move(_heap.front());
    T sinking = std::move(_heap.back());
    _heap.pop_back();
    if (_heap.empty()) return first;
    std::size_t slot = 0;
    for (std::size_t child = 1; child < _heap.size(); child = 2 * slot + 1) {
      if (child + 1 < _heap.size() && _compare(_heap[child + 1], _heap[child]) < 0) ++child;
      if (_compare(_heap[child], sinking) >= 0) break;
      _heap[slot] = std::move(_heap[child]);
      slot = child;
    }
    _heap[slot] = std::move(sinking);
    return first;
  }
  T Peek() const { return _heap.empty() ? T() : _heap.front(); }
  bool IsEmpty() const { return _heap.empty(); }
  int length() const { return static_cast<int>(_heap.size()); }
  PriorityQueue Clone() const { return *this; }
  /// The elements in the order in which they would come out.
  std::vector<T> ToArray() const {
    PriorityQueue rest = *this;
    std::vector<T> elements;
    while (!rest.IsEmpty()) elements.push_back(rest.Dequeue());
    return elements;
  }
  std::string ToString() const {
    std::ostringstream text;
    const char* separator = "";
    for (const T& element : ToArray()) text << std::exchange(separator, ",") << element;
    return "[" + text.str() + "]";
  }
  void Clear() { _heap.clear(); }

 private:
  CompareFunction _compare;
  std::vector<T> _heap;
};

}  // namespace ambervine::core
