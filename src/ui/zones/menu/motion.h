#pragma once

#include <algorithm>

#include "engine/container/inject.h"
#include "engine/tweens/tween.h"
#include "ui/kit/label.h"
#include "ui/kit/motions.h"

namespace ambervine::ui {

/// Lets a bar fill up to the value that it was given: a whole one takes a second. It falls at once.
class RisingBar {
 public:
  void Show(Bar& bar, float seconds, bool isNew) {
    _value = isNew || bar.value < _value ? bar.value : std::min(bar.value, _value + seconds);
    bar.value = _value;
  }

 private:
  float _value = 0;
};

/// A part of a column that grows and shrinks to the height that it needs, instead of jumping there.
/// A screen that opens has it at once.
class EasedPanel : public Widget {
 public:
  void OnDisable() override { Reset(); }

 protected:
  /// Does nothing if it is open.
  void Open();
  /// It is hidden as soon as it has shrunk.
  void Close();
  void OnPlaced() override;

 private:
  float NeededHeight();
  float Nothing() const { return -Whole()->GetLook().gap; }
  bool IsSeen() const { return Whole()->Object().IsActiveInTree() && Whole()->size.y > 0; }
  void Reset();

  Inject<Tweens> _tweens;
  bool _isOpen = true;
  float _end = 0;  // the height that it is on its way to
  Tween _way;
};

}  // namespace ambervine::ui
