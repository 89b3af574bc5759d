#pragma once

#include <ranges>
#include <string>
#include <utility>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "kernel/data/game_static_model.h"
#include "production/products/product_models.h"

namespace ambervine::production {

struct ItemGameStaticModel;
struct RecipeGameStaticModel;

/// The catalogue of items and recipes. It is made from the game data on first use and stays as it
/// is. What the data have wrong is logged and left out.
class ProductsRepository {
 public:
  const Table<std::string, AmbervineItemStaticModel>& Items() const;
  const Table<std::string, RecipeStaticModel>& Recipes() const;

  // Null, with an error in the log, when there is none.
  const AmbervineItemStaticModel* GetItem(const std::string& id) const;
  const RecipeStaticModel* GetRecipe(const std::string& id) const;
  bool HasItem(const std::string& id) const { return Items().contains(id); }
  /// All that make the item, with their ids: a view, in the order of the game data.
  auto GetRecipesForItem(std::string itemId) const {
    return Recipes() | std::views::filter([id = std::move(itemId)](const auto& recipe) {
             return recipe.second.Item->Id == id;
           });
  }

 private:
  void AddRecipe(const RecipeGameStaticModel& data) const;

  Inject<kernel::GameTable<ItemGameStaticModel>> _itemsData{"kitchenItems"};
  Inject<kernel::GameTable<RecipeGameStaticModel>> _recipesData{"recipes"};
  mutable Table<std::string, AmbervineItemStaticModel> _items;
  mutable Table<std::string, RecipeStaticModel> _recipes;
  mutable bool _hasItems = false;
  mutable bool _hasRecipes = false;
};

}  // namespace ambervine::production
