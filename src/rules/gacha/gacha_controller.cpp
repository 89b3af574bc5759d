/*
 * Keeps working copies of prize categories and chests and draws from them. Draw picks a chest by
 * weight, goes through its rows, lets MakePrize fill each prize and finally shifts amounts towards
 * a forced total; Launch turns the outcome into JSON. Draws lower the quantities in `gachas`,
 * while `definition` stays as it was loaded.
 */
#include "rules/gacha/gacha_controller.h"

#include <algorithm>
#include <cstdint>

#include "engine/base/random.h"
#include "engine/records/json.h"
#include "rules/numbers.h"

namespace ambervine::rules {

void GachaController::SetDefinition(std::string_view json) {
  // The text is parsed in full before anything is assigned, so a parse error leaves the tables as
  // they were.
  SetDefinition(FromJson<GachaDefinition>(json));
}

void GachaController::SetDefinition(GachaDefinition loaded) {
  definition = std::move(loaded);
  for (const auto& [name, prizes] : definition.categories) categories[name] = prizes;
  for (const auto& [name, chests] : definition.gachas) gachas[name] = chests;
}

// Compares the whole text, so "a" doesn't touch a choice such as "%a,b". A category may end up
// empty, and Draw then skips its rows.
void GachaController::RemoveJsonFromCategoriesPrizes(const std::string& json) {
  for (auto& [name, prizes] : categories) {
    std::erase_if(prizes, [&](const PrizeCategory& prize) { return prize.json == json; });
  }
}

Chest* GachaController::GetRandomChest(const std::string& gacha) {
  std::vector<Chest>* chests = gachas.Find(gacha);
  if (!chests) return nullptr;
  std::int64_t total = 0;
  for (const Chest& chest : *chests) total += std::max(chest.weight, 0);
  std::int64_t drawn = _random.Range(0, Limited(total));
  for (Chest& chest : *chests) {
    // With weights 2 and 3, a drawn 1 falls below 0 at the first chest; a drawn 2 reaches 0 there
    // and -3 at the second.
    drawn -= std::max(chest.weight, 0);
    if (drawn < 0) return &chest;
  }
  return nullptr;
}

PrizeResult GachaController::MakePrize(const PrizeChest& row,
                                       const std::vector<PrizeCategory>& category) {
  const PrizeCategory& drawn = _random.Pick(category);
  PrizeResult prize;
  prize.type = drawn.type;
  prize.json = drawn.json;
  if (drawn.json.starts_with('%')) {
    auto choices = Split(std::string_view(drawn.json).substr(1), ",");
    prize.json = _random.Pick(choices);
  }
  prize.highlight = row.highlight;
  prize.value = row.GetFinalQuantity(_random);
  prize.min = row.GetMin();
  prize.max = row.GetMax();
  return prize;
}

namespace {

/// The prizes of a launch, and which of them each row gave that no earlier prize was like.
struct Launched {
  explicit Launched(std::size_t rows) : columns(rows) {}
  std::vector<PrizeResult> prizes;
  // Indices instead of pointers, since `prizes` may move its elements as it grows.
  std::vector<std::vector<std::size_t>> columns;

  bool Has(const PrizeResult& prize) const {
    return std::any_of(prizes.begin(), prizes.end(), [&](const PrizeResult& earlier) {
      return earlier.type == prize.type && earlier.json == prize.json;
    });
  }
};

/// Changes the amounts of these rows, within their bounds, until they add up to the total.
void ForceTotal(int total, const std::vector<int>& rows, Launched& launched) {
  std::vector<PrizeResult*> forced;
  std::int64_t missing = total;
  for (int row : rows) {
    if (row < 1 || row > static_cast<int>(launched.columns.size())) continue;
    auto column = launched.columns[static_cast<std::size_t>(row - 1)];
    std::for_each(column.rbegin(), column.rend(), [&](std::size_t index) {
      forced.push_back(&launched.prizes[index]);
      missing -= forced.back()->value;
    });
  }
  for (PrizeResult* prize : forced) {
    if (missing == 0) return;
    // With a total of 20 and prizes of 8 and 5, both bounded by 5 and 10, 7 are missing: the 8
    // becomes 10, and the remaining 5 turn the other into 10. What the bounds don't allow stays
    // missing.
    std::int64_t target = prize->value + missing;
    prize->value = Limited(missing < 0 ? std::max<std::int64_t>(target, prize->min)
                                       : std::min<std::int64_t>(target, prize->max));
    missing = target - prize->value;
  }
}

}  // namespace

std::vector<PrizeResult> GachaController::Draw(const std::string& gacha) {
  constexpr int kTries = 15;  // to find a prize that isn't among the others
  Chest* chest = GetRandomChest(gacha);
  if (!chest) return {};
  Launched launched(chest->prizes.size());
  for (std::size_t i = 0; i < chest->prizes.size(); ++i) {
    PrizeChest& row = chest->prizes[i];
    const std::vector<PrizeCategory>* category = categories.Find(row.category);
    if (!category || category->empty()) continue;
    // The chance is tested anew before each prize, and the first failure ends the row: at 0.5, all
    // three of a quantity of 3 come in one of eight launches.
    while (row.qty >= 1 && _random.Range(0, 10000) < row.probability * 10000) {
      PrizeResult prize;
      bool isNew = false;
      for (int attempt = 0; attempt < kTries && !isNew; ++attempt) {
        prize = MakePrize(row, *category);
        isNew = !launched.Has(prize);
      }
      // A repeat after the last try is still given and used up, but it enters no column, so
      // ForceTotal neither counts nor changes it.
      if (isNew) launched.columns[i].push_back(launched.prizes.size());
      launched.prizes.push_back(std::move(prize));
      --row.qty;
    }
  }
  if (chest->force_total > 0) ForceTotal(chest->force_total, chest->force_qty_columns, launched);
  return launched.prizes;
}

std::string GachaController::Launch(const std::string& gacha) {
  return gachas.contains(gacha) ? ToJson(Draw(gacha)) : "";
}

}  // namespace ambervine::rules
