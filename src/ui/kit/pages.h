#pragma once

#include <string_view>
#include <vector>

#include "engine/base/observable.h"
#include "engine/container/inject.h"
#include "ui/kit/widget.h"

namespace ambervine {
class Tweens;
class View;
}  // namespace ambervine

namespace ambervine::ui {

/// Shows one after the other of the cards in its only part, a row; their neighbours are seen beside
/// them, and a tap brings them. A wide window that has room for all of them shows them so.
class Pages : public Widget, public IPointerHandler {
 public:
  Signal<int> onSelected;  // by the player, or anew
  /// What a short but quick drag does while the old page is still the nearest.
  enum class ePaginationMode { CenterNearElement, Slide };
  ePaginationMode behaviourWhenSameElement = ePaginationMode::Slide;
  /// None of them has to be brought.
  bool ShowsAll() const;
  int Current() const { return _current; }
  void Select(int index, bool isInstant = true);
  /// For other cards: they come gently, with this one selected.
  void Refresh(int index);

  bool CatchesPointers() const override { return true; }
  void OnPointerDown(const Pointer& pointer) override;
  void OnPointerDrag(const Pointer& pointer) override;
  void OnPointerUp(const Pointer& pointer) override;
  void OnPointerCancel(const Pointer& pointer) override;
  bool LetsGo(const Pointer& pointer) const override;
  bool TakesDrag(const Vector2& way) const override;
  bool TakesPress(const Pointer& pointer) override { return NeighbourAt(pointer) != 0; }
  bool TakesClicks() const override { return false; }

 protected:
  bool OnlyGroups() const override { return true; }
  void OnPlaced() override;

 private:
  /// Where the touch began: -1 on the card before the current one, 2 on the one after the next.
  int NeighbourAt(const Pointer& pointer) const;
  const std::vector<Widget*>& Cards() const { return Parts().at(0)->Parts(); }
  int Count() const;
  void Settle(int index);

  float _step = 1;  // points from one page to the next
  Inject<Tweens> _tweens;
  Inject<View> _view;
  float _position = 0;  // in pages
  float _dragged = 0;   // points since the touch
  int _current = 0;
  bool _showedAll = false;
};

/// A dot for each page.
class PaginationDotsWidget final : public Widget {
 public:
  void SetNumDots(int count);
  /// That one wears an entry of the style, which says its colour.
  void SelectDot(int index, std::string_view look);

 private:
  std::vector<Box*> _dots;
};

}  // namespace ambervine::ui
