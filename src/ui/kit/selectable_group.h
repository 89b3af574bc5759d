#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/log.h"
#include "ui/kit/button.h"
#include "ui/kit/motions.h"

namespace ambervine::ui {

/// Can be picked out of a group, and stays pressed down for as long.
class AmbervineSelectableWidget : public Button {
 public:
  virtual void Refresh() {}
  bool IsSelected() const { return _selected; }
  void SetSelected(bool isSelected, bool isInstant) {
    _selected = isSelected;
    SetSelectedInternal(isSelected, isInstant);
  }

 protected:
  virtual void SetSelectedInternal(bool isSelected, bool isInstant) {
    if (isSelected) state = State::Selected;
    if (!isSelected && state == State::Selected) state = State::None;
    _shift.ToggleSelect(isSelected, isInstant);
  }

 private:
  bool _selected = false;
  ButtonVisualShift _shift{*this};
};

/// Widgets in a container, one of which is the current one. It uses those that it made again.
template <class T>
class SelectableWidgetGroup final {
 public:
  explicit SelectableWidgetGroup(Widget& container) : _container(container) {}

  int Count() const { return static_cast<int>(_widgets.size()); }
  T& operator[](int index) const { return *_widgets.at(static_cast<std::size_t>(index)); }
  /// Null without one.
  T* Current() const { return _index < 0 ? nullptr : &(*this)[_index]; }

  T& Create() {
    auto free = std::ranges::find_if_not(_made, &Widget::IsShown);
    T& widget = free != _made.end() ? **free : *_made.emplace_back(&_container.Add<T>("option"));
    widget.SetShown(true);
    Add(widget);
    return widget;
  }
  /// One that stands elsewhere.
  void Add(T& widget) { _widgets.push_back(&widget); }

  void ClearSelection() {
    _index = -1;
    Tell([](int) { return false; }, false);
  }
  void SelectFirst(bool isInstant) {
    if (!_widgets.empty()) _index = 0;
    Tell([](int i) { return i == 0; }, isInstant);
  }
  /// All that fit are selected; the last of them is the current one.
  void SetSelected(const std::function<bool(const T&)>& fits, bool isInstant) {
    _index = -1;
    Tell(
        [&](int i) {
          bool isFitting = fits((*this)[i]);
          if (isFitting) _index = i;
          return isFitting;
        },
        isInstant);
  }
  void SetSelected(int index, bool isInstant) {
    if (index < 0 || index >= Count()) {
      return Log::Error("Trying to access an invalid index " + std::to_string(index) +
                        " in collection.");
    }
    if (index == _index) return;
    _index = index;
    Tell([index](int i) { return i == index; }, isInstant);
  }
  void Refresh() {
    for (T* widget : _widgets) widget->Refresh();
  }
  /// Hides those that it made.
  void Clear() {
    _index = -1;
    _widgets.clear();
    for (T* widget : _made) widget->SetShown(false);
  }

 private:
  void Tell(const std::function<bool(int)>& isSelected, bool isInstant) {
    for (int i = 0; i < Count(); ++i) (*this)[i].SetSelected(isSelected(i), isInstant);
  }

  Widget& _container;
  std::vector<T*> _widgets, _made;
  int _index = -1;
};

}  // namespace ambervine::ui
