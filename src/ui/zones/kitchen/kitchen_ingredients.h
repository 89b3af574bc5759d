#pragma once

#include <optional>
#include <string>
#include <vector>

#include "ui/kit/common.h"
#include "ui/kit/list.h"

namespace ambervine::ui {

/// What a recipe needs of something.
struct KitchenIngredientUIModel {
  std::string icon;
  int amount = 0;
  std::optional<int> stock = {};  // that is there for it; none: it doesn't matter here
  bool IsFull() const { return stock && *stock >= amount; }
  float Fill() const;  // from 0 to 1
};

/// The ingredients of a recipe, with a plus between them.
class KitchenIngredient final : public Widget {
 public:
  Label& plus = Add<Label>("plus");
  Chip& part = Add<Chip>("part");
  Bar& fill = Add<Bar>("fill");

  void Fill(const KitchenIngredientUIModel& model, const KitchenIngredientUIModel* first);
};

class KitchenIngredients final : public Widget {
 public:
  List<KitchenIngredient>& parts = Add<List<KitchenIngredient>>("parts");
  void Fill(const std::vector<KitchenIngredientUIModel>& models) {
    parts.Fill(models, models.data());
  }
};

}  // namespace ambervine::ui
