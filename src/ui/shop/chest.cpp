/*
 * Dresses a chest for its rarity: the lowercase rarity name picks the cloth, and the flag opens
 * the box.
 */
#include "ui/shop/chest.h"

#include "core/text/string_extensions.h"

namespace ambervine::ui {

void Chest::Set(economy::eCardRarity rarity, bool isOpen, const std::string& drawing) {
  name = drawing;
  traits = {{"cloth", core::StringExtensions::ToLower(std::string(NameOf(rarity)))},
            {"box", isOpen ? "open" : "closed"}};
}

}  // namespace ambervine::ui
