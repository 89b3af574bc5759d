/*
 * Turns the recorded look of a person into the PortraitLook that the screens draw. Both overloads
 * of GetLook end in the one that takes a PersonLook: it loads two tables on the first call,
 * translates hair and hat through the word maps below, and finds colours by name. A part or colour
 * that is not found falls back to a default, so gaps in the data give a plainer portrait.
 */
#include "ui/staff/portraits_service.h"

#include <string_view>

#include "engine/assets/content.h"
#include "engine/scenery/hues.h"
#include "engine/scenery/people_record.h"
#include "engine/scenery/person_look.h"
#include "people/appearance/people_appearance.h"
#include "people/game/ambervine_people_controller.h"

namespace ambervine::ui {

namespace {

using Words = std::map<std::string, std::string, std::less<>>;

/// What the drawing of a portrait calls a part of the people in the city.
std::string WordFor(const Words& words, const std::string& part, const char* otherwise) {
  auto word = words.find(part);
  return word == words.end() ? otherwise : word->second;
}

const Words kHair = {{"long", "long"}, {"bob", "bob"},     {"bun", "bun"},
                     {"tail", "tail"}, {"curls", "curly"}, {"bald", "none"}};
// Two parts may share one drawing: "visor" and "helmet" both become "cap".
const Words kHats = {{"toque", "chef"}, {"band", "headband"},   {"straw", "straw"},
                     {"visor", "cap"},  {"rainhat", "rainhat"}, {"helmet", "cap"}};

}  // namespace

struct PortraitsService::Parts {
  PeopleRecord people;
  Table<std::string, std::string> palette;
};

PortraitsService::PortraitsService() = default;
PortraitsService::~PortraitsService() = default;

PortraitLook PortraitsService::GetLook(const people::AmbervinePeopleController& person) const {
  if (!person.Visuals || !person.Visuals->HasVisualData()) return {};
  return GetLook(person.Visuals->VisualData()->Get().look);
}

PortraitLook PortraitsService::GetLook(const PersonLook& look) const {
  if (!_parts) {
    // Filled once and kept as long as the service lives; the member is mutable because this method
    // is const.
    _parts = std::make_unique<Parts>(
        Parts{LoadContent<PeopleRecord>(*_assets, "people"),
              LoadContent<Table<std::string, std::string>>(*_assets, "palette")});
  }
  auto complement = [&](const char* category) {
    auto found = look.complements.find(category);
    return found == look.complements.end() ? std::string() : found->second;
  };
  auto paint = [](const Table<std::string, std::string>& colors, const std::string& name,
                  Color& color) {
    // An unknown name leaves the colour that PortraitLook starts with.
    if (const std::string* found = colors.Find(name)) color = ParseColor(*found);
  };
  PortraitLook portrait;
  portrait.hair = WordFor(kHair, complement("hair"), "short");
  portrait.hasBeard = complement("facial") == "beard";
  // Takes the parts of all categories, hair and beard included; those of the body follow further
  // down.
  for (const auto& [category, part] : look.complements) portrait.wears.push_back(part);
  portrait.hasGlasses = complement("extra") == "glasses";
  paint(_parts->people.skins, look.skin, portrait.skin);
  paint(_parts->people.hairColors, look.hair, portrait.hairColor);
  if (const PersonBodyRecord* body = _parts->people.bodies.Find(look.body)) {
    // Without a known body the hat and both clothing colours stay as PortraitLook sets them.
    portrait.hat = WordFor(kHats, body->hat, "none");
    paint(_parts->palette, body->clothes, portrait.clothes);
    paint(_parts->palette, body->accent, portrait.accent);
    portrait.wears.insert(portrait.wears.end(), body->parts.begin(), body->parts.end());
  }
  return portrait;
}

}  // namespace ambervine::ui
