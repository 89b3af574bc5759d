/*
 * Shows each expense in a line of its own for two seconds, fades it out over 0.4 seconds and then
 * hides it. Hidden lines are used again, so the list grows only when all its lines are in use.
 */
#include "ui/hud/expenses_list.h"

#include <algorithm>

#include "engine/tweens/tweens.h"

namespace ambervine::ui {

namespace {
constexpr double kStaying = 2, kGoing = 0.4;
}

bool ExpensesList::IsVisible() const {
  return std::ranges::any_of(_lines, &ExpenseLine::IsShown);
}

// A line counts as free once its sequence has hidden it, so a new expense doesn't share a line
// with a running fade.
ExpenseLine& ExpensesList::FreeLine() {
  auto free = std::ranges::find_if_not(_lines, &ExpenseLine::IsShown);
  if (free != _lines.end()) return **free;
  _lines.push_back(&Add<ExpenseLine>("line"));
  return *_lines.back();
}

void ExpensesList::SpawnExpense(std::string title, std::string icon, const std::string& amount) {
  ExpenseLine& line = FreeLine();
  line.title.text = std::move(title);
  line.title.SetShown(!line.title.text.empty());
  line.icon.picture = std::move(icon);
  line.amount.text = "-" + amount;
  // A line that is used again still has the opacity 0 its last fade ended with.
  line.group.opacity = 1;
  line.SetShown(true);
  _tweens->Sequence()
      .SetTarget(this)
      .OnRealTime()
      .Wait(kStaying)
      .Append(_tweens->Change<float>(1, 0, kGoing,
                                     [&line](float opacity) { line.group.opacity = opacity; }))
      .Call([&line] { line.SetShown(false); });
}

}  // namespace ambervine::ui
