#pragma once

#include <functional>
#include <vector>

#include "ui/kit/widget.h"

namespace ambervine::ui {

/// A line for each model. Lines are used again, so `T::Fill` must set everything that they show.
template <class T>
class List final : public Widget {
 public:
  /// Called once for every new line: subscribe to its buttons here.
  std::function<void(T&)> onMade;

  template <class Models, class... More>
  void Fill(const Models& models, const More&... more) {
    std::size_t count = 0;
    for (const auto& model : models) Line(count++).Fill(model, more...);
    for (std::size_t i = 0; i < _lines.size(); ++i) _lines[i]->SetShown(i < count);
    _count = static_cast<int>(count);
  }
  int Count() const { return _count; }
  T& operator[](int index) const { return *_lines.at(static_cast<std::size_t>(index)); }

 private:
  T& Line(std::size_t index) {
    while (_lines.size() <= index) {
      _lines.push_back(&Add<T>("line"));
      if (onMade) onMade(*_lines.back());
    }
    return *_lines[index];
  }
  std::vector<T*> _lines;
  int _count = 0;
};

}  // namespace ambervine::ui
