#pragma once

#include <string>
#include <vector>

#include "ui/kit/label.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::ui {

/// Something that was just paid.
class ExpenseLine final : public Widget {
 public:
  Label& title = Add<Label>("title");
  Icon& icon = Add<Icon>("icon");
  Label& amount = Add<Label>("amount");
  ElementGroup& group = Object().Add<ElementGroup>();
};

/// Each line goes by itself after a short while.
class ExpensesList final : public Widget {
 public:
  bool IsVisible() const;
  void SpawnExpense(std::string title, std::string icon, const std::string& amount);

 private:
  ExpenseLine& FreeLine();
  std::vector<ExpenseLine*> _lines;
  Inject<Tweens> _tweens;
};

}  // namespace ambervine::ui
