#pragma once

#include "ui/kit/button.h"
#include "ui/kit/list.h"
#include "ui/kit/scroll.h"

namespace ambervine::ui {

/// A scroll with arrows over it that lead to its ends, each seen until it is there. What has left
/// the view with more than a half is dim.
class ScrollRow : public Widget {
 public:
  Scroll& scroll = Add<Scroll>("scroll");
  TextButton& toStart = Add<TextButton>("toStart");
  TextButton& toEnd = Add<TextButton>("toEnd");

  ScrollRow();

 protected:
  void OnPlaced() override;

 private:
  void DimWhatIsOut() const;
  Subscription _toStart, _toEnd;
};

template <class T>
class ScrollWidgetsDisplayer final : public ScrollRow {
 public:
  List<T>& list = scroll.Add<List<T>>("list");

  /// From the beginning.
  template <class Models, class... More>
  void ShowWidgets(const Models& models, const More&... more) {
    list.Fill(models, more...);
    scroll.SetPosition(0);
  }
};

}  // namespace ambervine::ui
