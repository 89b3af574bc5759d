/*
 * Forms names of style entries by joining a kind with the name of a rarity, and puts a rarity on a
 * label as text and look.
 */
#include "ui/staff/rarity_looks.h"

#include "core/text/string_extensions.h"
#include "economy/cards/cards_system.h"
#include "engine/base/log.h"
#include "engine/texts/texts.h"
#include "ui/kit/label.h"

namespace ambervine::ui {

using people::eEmployeeRarity;
using people::eEmployeeTraitRarity;

namespace {

/// "EPIC" gives "Epic".
std::string WordOf(std::string_view name) {
  // The name must not be empty, as substr(1) would throw.
  return std::string(name.substr(0, 1)) +
         core::StringExtensions::ToLower(std::string(name.substr(1)));
}

}  // namespace

std::string RarityLook(const char* kind, eEmployeeRarity rarity) {
  // UNKNOWN is logged and then looks like COMMON, so "Stage" gives "StageCommon".
  if (rarity == eEmployeeRarity::UNKNOWN) {
    Log::Error("unhandled rarity = " + std::string(ambervine::NameOf(rarity)));
    rarity = eEmployeeRarity::COMMON;
  }
  return kind + WordOf(ambervine::NameOf(rarity));
}

std::string RarityLook(const char* kind, eEmployeeTraitRarity rarity) {
  // The same fallback, but without a log entry.
  if (rarity == eEmployeeTraitRarity::UNKNOWN) rarity = eEmployeeTraitRarity::COMMON;
  return kind + WordOf(ambervine::NameOf(rarity));
}

std::string RarityLook(const char* kind, economy::eCardRarity rarity) {
  return kind + WordOf(ambervine::NameOf(rarity));
}

void ShowRarity(Label& label, eEmployeeRarity rarity, const Texts& texts) {
  // The key takes the name in capitals, as in UI_RARITY_EPIC. The fallback to COMMON applies to
  // the look alone, not to this text.
  label.text = texts.Get("UI_RARITY_" + std::string(ambervine::NameOf(rarity)), "UI");
  label.Wear(RarityLook("Rarity", rarity));
}

void ShowRarity(Label& label, economy::eCardRarity rarity, const Texts& texts) {
  label.text = texts.Get("RARITY_" + std::string(ambervine::NameOf(rarity)) + "_NAME", "CARDS");
  label.Wear(RarityLook("Rarity", rarity));
}

int GetStarsAmountByRarity(eEmployeeRarity rarity) {
  if (rarity == eEmployeeRarity::LEGENDARY) return 3;
  // Whatever is neither LEGENDARY nor EPIC gets one star, UNKNOWN included.
  return rarity == eEmployeeRarity::EPIC ? 2 : 1;
}

}  // namespace ambervine::ui
