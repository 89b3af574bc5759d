/*
 * Works out how far the stock covers an ingredient, and dresses its chip, bar and plus to match.
 */
#include "ui/zones/kitchen/kitchen_ingredients.h"

#include <algorithm>

namespace ambervine::ui {

float KitchenIngredientUIModel::Fill() const {
  // An unknown stock counts as covered, and so does an amount below 1, which also keeps the
  // division from a zero.
  if (!stock || amount < 1) return 1;
  return std::clamp(static_cast<float>(*stock) / static_cast<float>(amount), 0.0f, 1.0f);
}

void KitchenIngredient::Fill(const KitchenIngredientUIModel& model,
                             const KitchenIngredientUIModel* first) {
  bool isMissing = model.stock && !model.IsFull();
  plus.text = "+";
  // The first part is told by its address, so the model must be the vector's own element and not a
  // copy.
  plus.SetShown(&model != first);
  part.Set(model.icon, model.IsFull() ? "" : "x" + std::to_string(model.amount));
  part.Wear(model.IsFull() ? "GoodChip" : isMissing ? "BadChip" : "");
  fill.SetShown(isMissing);
  fill.value = model.Fill();
}

}  // namespace ambervine::ui
