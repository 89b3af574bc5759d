/*
 * Puts a price on a button and decides from the balances what a tap does. Unless isLackPaid is
 * set, a lack of anything but gems makes it uninteractable, so the tap ends in OnRefused; missing
 * gems leave it clickable, and AcceptsClick opens the popup. Refresh has to follow a change of
 * balances, as it rewrites what is shown.
 */
#include "ui/kit/buy_button.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/audio/sound_service.h"
#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "shell/numbers/prettifier_service.h"
#include "shell/screens/ui_ports.h"
#include "ui/services/ui_currency_service.h"

namespace ambervine::ui {

namespace {
bool IsGems(const std::string& id) {
  return core::StringExtensions::ToUpper(id) == "GEMS";
}

constexpr double kShakeSeconds = 0.4;
constexpr float kShake = 7, kSwings = 3;  // points; there and back again

}  // namespace

void BuyButton::SetPrice(std::string word, const Table<std::string, double>& prices) {
  _word = std::move(word);
  _prices = {};
  for (const auto& [id, amount] : prices) {
    if (amount > 0) _prices.insert_or_assign(id, amount);
  }
  // A table with nothing but zeros means free; an empty table means no price at all, and just the
  // word is shown.
  _isFree = _prices.empty() && !prices.empty();
  Refresh();
}

void BuyButton::Refresh() {
  std::vector<Price> shown;
  for (const auto& [id, amount] : _prices) {
    // Nobody should have to guess at what a price in gems leaves out. What the player owns is shown
    // without its fraction, so a price is rounded up.
    shown.push_back({_currencies->GetResourceIcon(id),
                     IsGems(id) ? std::to_string(static_cast<int>(amount))
                                : _numbers->ToShortNumber(std::ceil(amount)),
                     !isLackPaid && !_currencies->HasEnoughCurrency(id, amount)});
  }
  clickFx = shown.empty() ? "" : shown.front().icon;
  if (_isFree) shown.push_back({"", _texts->Get("UI_FREE", "UI")});
  Set(_word, shown);
}

bool BuyButton::HasEnough(bool ofGems) const {
  if (isLackPaid && !ofGems) return true;
  for (const auto& [id, amount] : _prices) {
    if (IsGems(id) == ofGems && !_currencies->HasEnoughCurrency(id, amount)) return false;
  }
  return true;
}

int BuyButton::GemsToPay() const {
  double gems = 0;
  for (const auto& [id, amount] : _prices) gems += IsGems(id) ? amount : 0;
  return static_cast<int>(gems);
}

void BuyButton::OnPointerDown(const Pointer& pointer) {
  _pressed = _prices;
  PriceButton::OnPointerDown(pointer);
}

bool BuyButton::IsDearerThanPressed() const {
  // Pressed at 10 coins, 12 is dearer and 8 isn't. A currency that wasn't in the price at the
  // press counts as dearer, too.
  return std::ranges::any_of(_prices, [this](const auto& price) {
    const double* pressed = _pressed.Find(price.first);
    return !pressed || price.second > *pressed;
  });
}

void BuyButton::OnRefused() {
  if (ShownState() == State::Disabled) return;  // its price isn't what is missing
  // Two shakes at once would both write the offset. One makes three swings that die away: a
  // twelfth of the way in, the price stands 7 * 11/12, about 6.4 points, aside, and at the end it
  // is back at 0.
  _tweens->KillAllOf(&price);
  _tweens
      ->Change<float>(0, 1, kShakeSeconds,
                      [this](float part) {
                        price.offset.x = kShake * (1 - part) *
                                         std::sin(2 * std::numbers::pi_v<float> * kSwings * part);
                      })
      .SetTarget(&price)
      .OnRealTime();
  if (_sounds) _sounds->PlaySound("GardenToolError");
  for (const auto& [id, amount] : _prices) {
    if (IsGems(id) || _currencies->HasEnoughCurrency(id, amount)) continue;
    std::string key = "UI_MORE_" + core::StringExtensions::ToUpper(id);
    if (_texts->Has(key, "UI")) Explain(_texts->Get(key, "UI"));
    return;
  }
}

bool BuyButton::AcceptsClick() {
  // A repeating button may become dearer with each click while _pressed stays as it was, so it
  // isn't compared.
  if (!repeats && IsDearerThanPressed()) return false;
  if (HasEnoughGems()) return true;
  _notEnoughGems->Show();
  return false;
}

}  // namespace ambervine::ui
