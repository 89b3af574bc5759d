/*
 * Works out how much a modifier adds to a layer, and makes modifiers from numbers or text.
 * Relative kinds take their amount from the layer below the one they change, so several on one
 * layer share the same starting value. Amounts reach the stat through Change and InternalSetValue,
 * which leaves any rebuilding to the stat. Parse picks the kind by the first character, cleans the
 * number and falls back on NullModifier.
 */
#include "generic/stats/stat_modifier.h"

#include <algorithm>
#include <cmath>

#include "core/text/string_extensions.h"

namespace ambervine::generic {

namespace {

// Its amount is 0, so applying it or taking it away leaves the layer as it was.
class NoChange final : public StatModifier {
 public:
  NoChange() : StatModifier(StatType::NONE, "null modifier", 0, false, EStatValueType::Modified) {}

 protected:
  float AmountFor(const Stat&) const override { return 0; }
};

}  // namespace

const std::shared_ptr<StatModifier> StatModifier::NullModifier = std::make_shared<NoChange>();

void StatModifier::Change(Stat& stat, float amount) const {
  stat.InternalSetValue(valueType, stat.GetValue(valueType) + amount);
}

float StatModifier::PreviousLayer(const Stat& stat) const {
  // Character has nothing below it and is its own basis: 100 with a multiplier of 0.5 becomes 150.
  return stat.GetValue(valueType == EStatValueType::Modified ? EStatValueType::Equipped
                                                             : EStatValueType::Character);
}

float RoundedPercentageStatModifier::AmountFor(const Stat& stat) const {
  // Relies on the default rounding mode: 50 percent of 5 gives 2, and 50 percent of 7 gives 4.
  return static_cast<float>(std::nearbyint(double{PreviousLayer(stat) * (value / 100)}));
}

// Making

StatModifierFactory::Made StatModifierFactory::CreateAddModifier(StatType type, std::string id,
                                                                 float value, bool isPermanent,
                                                                 EStatValueType layer) {
  return std::make_shared<AddStatModifier>(std::move(type), std::move(id), value, isPermanent,
                                           layer);
}
StatModifierFactory::Made StatModifierFactory::CreateSubModifier(StatType type, std::string id,
                                                                 float value, bool isPermanent,
                                                                 EStatValueType layer) {
  // The result is an ordinary AddStatModifier with the sign turned, so StatLocker bounds it like
  // any other addition.
  return CreateAddModifier(std::move(type), std::move(id), -value, isPermanent, layer);
}
StatModifierFactory::Made StatModifierFactory::CreateMultModifier(StatType type, std::string id,
                                                                  float value, bool isPermanent,
                                                                  EStatValueType layer) {
  return std::make_shared<MultiplyStatModifier>(std::move(type), std::move(id), value, isPermanent,
                                                layer);
}
StatModifierFactory::Made StatModifierFactory::CreateSubMultModifier(StatType type, std::string id,
                                                                     float value, bool isPermanent,
                                                                     EStatValueType layer) {
  // A value of 0.25 takes a quarter of the layer below away.
  return CreateMultModifier(std::move(type), std::move(id), -value, isPermanent, layer);
}

StatModifierFactory::Made StatModifierFactory::Parse(std::string_view text, StatType type,
                                                     bool isPermanent, bool isRounded,
                                                     EStatValueType layer) {
  // An empty text has no front character to read, so it gets a blank kind and its number is left
  // to fail below.
  char kind = text.empty() ? ' ' : text.front();
  if (kind == '%' || kind == '*') text.remove_prefix(1);
  std::string number(text);
  // Commas may stand between digits before the point.
  auto point = std::find(number.begin(), number.end(), '.');
  auto digit = std::find_if(number.begin(), point, [](char c) { return c >= '0' && c <= '9'; });
  // "1,250.5" becomes "1250.5". A comma before the first digit or after the point stays in for the
  // number parser to judge.
  number.erase(std::remove(digit, point, ','), point);
  float value = NAN;
  try {
    // Only `std::invalid_argument` counts as "no number"; another exception would reach the
    // caller.
    value = core::StringExtensions::ToFloatArray({number})[0];
  } catch (const std::invalid_argument&) {  // it stays none
  }
  // NAN left by a failed parse and a number that came out infinite both end here, before they
  // could spoil a layer's sum.
  if (!std::isfinite(value)) return StatModifier::NullModifier;
  if (kind == '*') return CreateMultModifier(std::move(type), "", value, isPermanent, layer);
  if (kind != '%') return CreateAddModifier(std::move(type), "", value, isPermanent, layer);
  constexpr EStatValueType current = EStatValueType::Modified;
  if (isRounded) {
    return std::make_shared<RoundedPercentageStatModifier>(std::move(type), "", value, isPermanent,
                                                           current);
  }
  // "%10" adds 20 when the Equipped value is 200.
  return std::make_shared<PercentageStatModifier>(std::move(type), "", value, isPermanent, current);
}

}  // namespace ambervine::generic
