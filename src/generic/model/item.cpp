/*
 * Turns an item's template into its type and categories, and its record into the modifiers that a
 * wearer's stats receive.
 */
#include "generic/model/item.h"

#include "generic/stats/stat_modifier.h"

namespace ambervine::generic {

Item::Item(std::shared_ptr<kernel::ItemStaticModel> itsTemplate,
           std::shared_ptr<kernel::ItemDynamicModel> data)
    : TemplateModel(std::move(itsTemplate), std::move(data)),
      Type(EnumBaseType::Parse<ItemType>(Template().type)),
      Categories(EnumBaseType::Parse<ItemCategory>(Template().categories)) {
  Refresh();
}

void Item::Refresh() {
  _modifiers.clear();
  const std::vector<std::string>& values = StatsModifiedValues();
  // Names and values pair by index, also after a skipped name: with a blank second name, the third
  // still takes the third value. A name without a value is parsed with an empty text.
  for (std::size_t i = 0; i < StatsModified().size(); ++i) {
    const std::string& name = StatsModified()[i];
    if (name.empty()) continue;
    auto type = EnumBaseType::Parse<StatType>(name);
    if (type == StatType::NONE) continue;
    _modifiers.push_back(StatModifierFactory::Parse(i < values.size() ? values[i] : "", type, false,
                                                    false, EStatValueType::Equipped));
  }
}

}  // namespace ambervine::generic
