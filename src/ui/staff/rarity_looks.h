#pragma once

#include <string>

#include "people/employees/employee_model.h"

namespace ambervine {
class Texts;
}

namespace ambervine::economy {
enum class eCardRarity;
}

namespace ambervine::ui {

class Label;

// Rarities by the entries of the style that a widget wears: "Stage" gives "StageEpic".

std::string RarityLook(const char* kind, people::eEmployeeRarity rarity);
std::string RarityLook(const char* kind, people::eEmployeeTraitRarity rarity);
std::string RarityLook(const char* kind, economy::eCardRarity rarity);
/// Also names the rarity.
void ShowRarity(Label& label, people::eEmployeeRarity rarity, const Texts& texts);
void ShowRarity(Label& label, economy::eCardRarity rarity, const Texts& texts);
int GetStarsAmountByRarity(people::eEmployeeRarity rarity);

}  // namespace ambervine::ui
