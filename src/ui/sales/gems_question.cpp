/*
 * Decides whether a payment in gems needs the player's consent, and if so hands the question and
 * the action to a popup with two buttons.
 */
#include "ui/sales/gems_question.h"

#include <string>
#include <utility>

#include "core/text/string_extensions.h"
#include "economy/currencies/currency_service.h"
#include "engine/texts/texts.h"
#include "ui/popups/generic_popups.h"

namespace ambervine::ui {

namespace {
constexpr int kSmallSum = 10;
constexpr int kLargePart = 3;  // a third
}  // namespace

bool GemsQuestion::Ask(int gems, std::function<void()> onAgreed) {
  const int owned = _currencies->GetGems();
  // Asks from 10 gems on, when they are at least a third of what is owned. With 100 owned, 33
  // gives 99 and passes unasked, while 34 gives 102 and asks. False means that onAgreed was
  // dropped uncalled, so the caller has to go on by itself.
  if (gems < kSmallSum || gems * kLargePart < owned) return false;
  auto text = [this](const char* key, int amount) {
    return core::StringExtensions::Fill(_texts->Get(key, "UI"), std::to_string(amount));
  };
  _popup->Ask({.title = text("UI_SPEND_GEMS", gems),
               .text = text("UI_GEMS_YOU_HAVE", owned),
               .accept = _texts->Get("UI_YES", "UI"),
               .decline = _texts->Get("UI_NO", "UI"),
               .onAccept = std::move(onAgreed),
               .isAboutGems = true});
  return true;
}

}  // namespace ambervine::ui
