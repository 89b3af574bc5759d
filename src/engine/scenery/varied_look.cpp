/*
 * Picks a skin, a hair colour and complements from the record by numbers drawn from the seed, so
 * that equal input gives an equal look.
 */
#include "engine/scenery/varied_look.h"

#include <algorithm>
#include <iterator>

#include "engine/scenery/hues.h"
#include "engine/scenery/people_record.h"

namespace ambervine {

PersonLook MakeVariedLook(const PeopleRecord& people, const std::string& body, int seed) {
  auto pick = [seed](const auto& choices, int turn) {
    // With 5 choices, 0.5 gives index 2. The limit below keeps a number of 1 from pointing past
    // the end; no choices give an empty name.
    auto index = static_cast<std::size_t>(Variety(seed, turn) * static_cast<float>(choices.size()));
    return choices.empty() ? std::string()
                           : std::next(choices.begin(), std::min(index, choices.size() - 1))->first;
  };
  PersonLook look{body, pick(people.skins, 1), pick(people.hairColors, 2), {}};
  for (const char* category : {"head", "eye", "hair"}) {
    if (const auto* known = people.complements.Find(category)) {
      look.complements[category] = pick(*known, category[0]);
    }
  }
  return look;
}

}  // namespace ambervine
